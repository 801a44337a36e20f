#include "game/competitive/war_windows/war_utils.h"

namespace game {

int WarUtils::OwnCamp() {
    auto& war = Game::PlayerData()->worldwar;
    return war ? war->campId : 0;
}

void WarUtils::ShowCampName(NorvaneText& text, int campId) {
    if (campId >= int(EWorldWar_Camp::Lancelot) && campId <= int(EWorldWar_Camp::Gil))
        text.SetText(Game::GetCampName(EWorldWar_Camp(campId)));
}

}  // namespace game
