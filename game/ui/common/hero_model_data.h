// What is needed to show a unit's 3D model, in a battle or on a screen.
#pragma once
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/growth/hero_skin_table.h"

namespace game {

struct HeroModelData {
    explicit HeroModelData(const BattleUnitData& unit, const HeroSkinData* skin = nullptr);

    std::string modelIndex;
    std::string vfxQuality01, vfxQuality02, vfxQuality03, vfxQuality04;  // effect addresses; may be empty
    int summonAmount;
    float modelScale;
    bool isHero;
};

}  // namespace game
