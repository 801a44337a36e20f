// One unit type of a stadium camp: portrait, job, stars and name. The layout part is "stadium_type".
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

// Gray applies the material and None removes it; other effects change nothing.
void SetGrayEffect(Image& image, CardEffectType effectType, const MaterialPtr& grayMaterial);

class StadiumType : public Component {
    COMPONENT(StadiumType, Component)
    FIELDS(classIcon, typeIcon, stars, className, graymaterial)
    METHODS(ShowTip)

public:
    static constexpr int noUnit = -1;

    void SetData(int key, Shared<const SceneData> data);  // `key` is a battle unit id, or noUnit for an empty slot
    void SetClassIConEffect(CardEffectType effectType) { SetGrayEffect(*classIcon, effectType, graymaterial); }
    void ShowTip();

private:
    Ref<Image> classIcon, typeIcon;
    Ref<StarLayout> stars;
    Ref<NorvaneText> className;
    MaterialPtr graymaterial;

    int classKey = noUnit;
    Shared<const SceneData> sceneData;
};

}  // namespace game
