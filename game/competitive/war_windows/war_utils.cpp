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

std::int64_t WarUtils::TodayAt(const std::string& hourParameter) {
    auto midnight = DateTimeUtils::DataTimeLocalToUnix(DateTimeUtils::NowSync().Date());
    return midnight + std::int64_t(WholeParameter(hourParameter)) * 3600;
}

}  // namespace game
