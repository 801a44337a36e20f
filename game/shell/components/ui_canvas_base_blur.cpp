#include "game/shell/components/ui_canvas_base_blur.h"

#include "framework/ui/camera_helper.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"
#include "runtime/draw/blur_source.h"
#include "runtime/draw/camera.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(UICanvasBaseBlur)

namespace {

// Capturing is expensive, so the source is enabled only while a coroutine waits, even if that is cancelled.
struct ScopedCapture {
    explicit ScopedCapture(BlurSource& source) : source(&source) { source.SetEnabled(true); }
    ~ScopedCapture() {
        if (source) source->SetEnabled(false);
    }
    ScopedCapture(const ScopedCapture&) = delete;
    Ref<BlurSource> source;
};

}  // namespace

Routine UICanvasBaseBlur::StartGetBlurTexture(Action<TexturePtr> onFinish) {
    ScopedCapture camera(Game::UIManager().UICamera().GetObject().GetOrAdd<BlurSource>());
    co_await Game::UIManager().UICameraHelper().WaitPostRender();
    onFinish(camera.source->Picture());
}

}  // namespace game
