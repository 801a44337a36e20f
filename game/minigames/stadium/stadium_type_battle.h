// One unit type on the roster of a stadium battle, with a marker for each member. The layout part is "stadium_type_battle".
#pragma once
#include "game/minigames/stadium/stadium_type.h"

namespace game {

class StadiumTypeBattle : public Component {
    COMPONENT(StadiumTypeBattle, Component)
    FIELDS(baseStadiumType, grayMaterial, bgImage, aliveImages, deadEffect)

public:
    void SetData(int battleUnitId, int amount);
    void SetAliveMount(int total, int alive);
    void SetEffect(CardEffectType effectType);

private:
    Ref<StadiumType> baseStadiumType;
    MaterialPtr grayMaterial;
    Ref<Image> bgImage;
    std::vector<Ref<NorvaneMultiStateImage>> aliveImages;  // state 0 is alive, 1 dead
    Ref<Object> deadEffect;
};

}  // namespace game
