#include "game/ui/heroes/growth/ui_skip.h"

namespace game {

REGISTER_SCREEN(UISkip, UISkip::AssetName)

void UISkip::Awake() {
    UIPopupBase::Awake();
    skipBtn->OnClick += {this, &UISkip::Skip};
}

void UISkip::Open(Action<> closed) {
    BeginOpen();
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

void UISkip::Set(Action<> callback) {
    constexpr int skipLayer = 17;
    onSkip = std::move(callback);
    PlaceableUtils::SetLayerRecursively(GetObject(), skipLayer);
    UICamera::Instance()->SetCullingMask(1u << skipLayer);
}

// Also runs when a scene change or a restart destroys the overlay.
void UISkip::OnDisable() {
    if (auto* camera = UICamera::Instance()) camera->ResetCullingMask();
}

void UISkip::Skip() {
    std::exchange(onSkip, {})();
    Close();
}

}  // namespace game
