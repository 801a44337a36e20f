#include "game/minigames/stadium/stadium_type_battle.h"

namespace game {

REGISTER(StadiumTypeBattle)

void StadiumTypeBattle::SetData(int battleUnitId, int amount) {
    badge->Set(GameTable::BattleUnitData(battleUnitId));
    SetAliveMount(amount, amount);
}

void StadiumTypeBattle::SetAliveMount(int total, int alive) {
    deadEffect->SetActive(alive == 0);
    for (int i = 0; auto& marker : aliveImages) {
        SetShown(marker, alive > 0 && i < total);
        marker->SetSpriteState(i >= alive);
        ++i;
    }
}

}  // namespace game
