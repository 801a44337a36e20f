// The models and effects loaded for a battle, or for a map that shows units.
#pragma once
#include "game/common.h"

namespace game {

class IBattleResourceLibrary {
public:
    virtual ~IBattleResourceLibrary() = default;
    virtual Ref<Object> InstantiateBattleUnitPrefab(const struct BattleUnitData& battleUnitData, Transform& parent,
                                                    const struct HeroSkinData* skinData) = 0;
};

}  // namespace game
