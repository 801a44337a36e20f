#include "game/minigames/stadium/stadium_type_battle.h"

#include "game/battle/flow/battle_info.h"

namespace game {

REGISTER(StadiumTypeBattle)

void StadiumTypeBattle::SetData(int battleUnitId, int amount) {
    baseStadiumType->SetData(battleUnitId, Game::BattleInfo->SceneData());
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

void StadiumTypeBattle::SetEffect(CardEffectType effectType) {
    baseStadiumType->SetClassIConEffect(effectType);
    SetGrayEffect(*bgImage, effectType, grayMaterial);
}

}  // namespace game
