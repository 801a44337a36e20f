#include "game/ui/common/controls/blur_image.h"
#include "framework/ui/camera_helper.h"
#include "runtime/draw/camera.h"

namespace game {

REGISTER(BlurImage)

namespace {

// Keeps the source enabled until the last waiting capture has ended or was cancelled.
class ScopedBlur {
public:
    explicit ScopedBlur(Ref<BlurSource> blur) : source(std::move(blur)) {
        source->SetEnabled(true);
        users.push_back(source);
    }
    ScopedBlur(const ScopedBlur&) = delete;
    ~ScopedBlur() {
        users.erase(std::ranges::find_if(users, [&](auto& used) { return used.Same(source); }));
        if (source && !std::ranges::count(users, source)) source->SetEnabled(false);
    }

private:
    static inline std::vector<Ref<BlurSource>> users;
    Ref<BlurSource> source;
};

}  // namespace

void BlurImage::OnEnable() { StartRoutine(this, "capture", Again::Refuse, Tie::Life, Capture()); }

void BlurImage::OnDisable() {
    StopRoutines(this, "capture");
    fade.Kill();
    if (Image) Image->SetTexture(nullptr);
}

Routine BlurImage::Capture() {
    if (CanvasGroup) CanvasGroup->SetAlpha(0);
    else Image->SetEnabled(false);
    if (!ImageSource) ImageSource = &Game::UIManager().UICamera().GetObject().GetOrAdd<BlurSource>();
    ScopedBlur blur(ImageSource);
    co_await Game::UIManager().UICameraHelper().WaitPostRender();
    Image->SetTexture(ImageSource->Picture());
    if (CanvasGroup) fade = FadeTo(CanvasGroup, 1, FadeTime).SetUnscaled(IgnoreTimeScale);
    else Image->SetEnabled(true);
}

}  // namespace game
