#include "game/ui/common/controls/story_star_button_module.h"

namespace game {

REGISTER(StoryStarButtonModule)

bool StoryStarButtonModule::Init(bool canUse) {
    starSprite->SetSprite(Game::GetIcStarSprite(quality));
    starSprite->SetColor({1, 1, 1, canUse ? 1 : 0.3f});
    lockSprite->SetActive(!canUse);
    SetEnable(false);
    return canUse;
}

void StoryStarButtonModule::SetEnable(bool isEnable) {
    normalContain->SetActive(!isEnable);
    interactiveCotain->SetActive(isEnable);
}

bool StoryStarButtonModule::IsValidQuality(EQualityColor source) {
    using enum EQualityColor;
    return (source >= Blue && source <= Golden) || source == Rainbow;
}

}  // namespace game
