// Attaches the particle effects that show a hero's quality to its model.
#pragma once
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/ui/common/hero_model_data.h"
#include "runtime/motion/particles.h"

namespace game {

class BattleUnitVfx : public Component {
    COMPONENT(BattleUnitVfx, Component)
    FIELDS(anchorMap)

public:
    // Replaces the attached effects. A hero that the player does not own shows none.
    void SetVfx(const HeroModelData& data, bool isSummoned);
    bool Active() const { return active; }
    void SetActive(bool on);

    Ref<BattleUnitAnchorMap> anchorMap;

private:
    void Attach(const std::string& address, Ref<Transform> anchor);

    bool active = true;
    std::vector<Ref<ParticleSystem>> particles;
    int generation = 0;  // identifies the SetVfx call that a load belongs to
};

}  // namespace game
