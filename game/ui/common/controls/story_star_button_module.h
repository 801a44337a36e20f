// The tab for one quality on the hero story screen.
#pragma once
#include "game/ui/screen.h"

namespace game {

class StoryStarButtonModule : public Component {
    COMPONENT(StoryStarButtonModule, Component)
    FIELDS(quality, starSprite, lockSprite, normalContain, interactiveCotain, prompt)

public:
    EQualityColor Quality() const { return quality; }
    bool Init(bool canUse);  // returns canUse
    void SetEnable(bool isEnable);
    void SetPrompt(bool isShow) { prompt->SetActive(isShow); }

private:
    EQualityColor quality = EQualityColor::Blue;
    Ref<Image> starSprite;
    Ref<Object> lockSprite, normalContain, interactiveCotain, prompt;  // i.e. contain

public:
    // Unused interface (docs/architecture.md)
    static bool IsValidQuality(EQualityColor source);
};

}  // namespace game
