/*
 * Shows a blurred capture of the screen behind a panel. Enabling starts a routine that hides the
 * image, waits for the render and reveals the result; disabling stops it and drops the texture.
 */
#include "game/ui/common/controls/blur_image.h"
#include "framework/ui/camera_helper.h"
#include "game/shell/components/blur_capture.h"
#include "runtime/draw/camera.h"

namespace game {

REGISTER(BlurImage)

void BlurImage::OnEnable() { StartRoutine(this, "capture", IfRunning::Refuse, StopWhen::Destroyed, Capture()); }

void BlurImage::OnDisable() {
    // Stopped first, so the routine cannot set a texture or start a fade after the cleanup.
    StopRoutines(this, "capture");
    fade.Kill();
    if (Image) Image->SetTexture(nullptr);
}

Routine BlurImage::Capture() {
    // Hidden until the frame is rendered, which keeps the image out of its own capture.
    if (CanvasGroup) CanvasGroup->SetAlpha(0);
    else Image->SetEnabled(false);
    if (!ImageSource) ImageSource = &Game::UIManager().UICamera().GetObject().GetOrAdd<BlurSource>();
    ScopedBlur blur(ImageSource);
    co_await Game::UIManager().UICameraHelper().WaitPostRender();
    Image->SetTexture(ImageSource->Image());
    if (CanvasGroup) fade = FadeTo(CanvasGroup, 1, FadeTime).SetUnscaled(IgnoreTimeScale);
    else Image->SetEnabled(true);
}

}  // namespace game
