#include "game/shell/components/avendel_blur.h"

#include "game/shell/game.h"
#include "runtime/base/type.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/ui/raw_image.h"

namespace game {

REGISTER(AvendelBlur)

void AvendelBlur::Awake() {
    Game::EventManager().AddEventHandler(EUIEvent::UpdateBlurUITexture, {this, &AvendelBlur::OnTexture}, CacheMethod::Permanent);
}
void AvendelBlur::OnDestroy() {
    Game::EventManager().RemoveHandler(EUIEvent::UpdateBlurUITexture, {this, &AvendelBlur::OnTexture});
}

void AvendelBlur::Show(bool on) {
    Image->SetEnabled(on);
    if (Canvas) Canvas->SetEnabled(on);
}

void AvendelBlur::OnEnable() {
    blur = true;
    Show(false);
}
void AvendelBlur::OnDisable() {
    blur = false;
    id = 0;
    if (Image) Image->SetTexture(nullptr);
}

void AvendelBlur::Update() {
    if (!std::exchange(blur, false)) return;
    id = UseOldTexture && !ForceBlur ? shared : Id();
    Game::EventManager().SendEvent(EUIEvent::SetBlurUICamera, id);
    ForceBlur = false;
}

void AvendelBlur::OnTexture(const EventArguments& response) {
    auto* requestId = response.Get<int>(0);
    auto* texture = response.Get<TexturePtr>(1);
    if (!requestId || *requestId != id || !texture) return;
    KillTweens(Image, true);  // complete the previous fade, or its intermediate color would stay
    ColorTo(Image, Image->GetColor(), FADE_TIME).From(Color());
    Image->SetTexture(*texture);
    Show(true);
    if (!CanvasGroup) return;
    CanvasGroup->SetAlpha(0);
    FadeTo(CanvasGroup, 1, FADE_TIME);
}

}  // namespace game
