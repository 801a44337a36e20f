/*
 * Answers questions about camps from the player's war data, and about time from the server's war
 * list and the parameter table, reading the current state at each call.
 */
#include "game/competitive/war_windows/war_utils.h"

namespace game {

int WarUtils::OwnCamp() {
    auto& war = Game::PlayerData()->worldwar;
    return war ? war->campId : 0;
}

EWorldWar_Camp WarUtils::OwnSide() {
    return OwnCamp() == int(EWorldWar_Camp::Lion) ? EWorldWar_Camp::Lion : EWorldWar_Camp::Lancelot;
}

void WarUtils::ShowCampName(NorvaneText& text, int campId) {
    if (campId >= int(EWorldWar_Camp::Lancelot) && campId <= int(EWorldWar_Camp::Gil))
        text.SetText(Game::GetCampName(EWorldWar_Camp(campId)));
}

bool WarUtils::IsFirstWarRunning() {
    auto& wars = Game::ServerGeneralData()->warList;
    auto now = DateTimeUtils::UtcNowTimestampSync();
    // The start second belongs to the war and the end second does not. The empty check must come
    // first, because front() needs an element.
    return !wars.empty() && wars.front()->start_time <= now && now < wars.front()->end_time;
}

std::int64_t WarUtils::TodayAt(const std::string& hourParameter) {
    auto midnight = DateTimeUtils::DataTimeLocalToUnix(DateTimeUtils::NowSync().Date());
    // A parameter of 4 adds 4 * 3600 = 14400 seconds to midnight.
    return midnight + std::int64_t(ToInt(Game::GetParameterTableValue(hourParameter))) * 3600;
}

}  // namespace game
