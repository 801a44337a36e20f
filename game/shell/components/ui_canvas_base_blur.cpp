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

// Each picture takes time, so it works no longer than somebody waits for one, even if the wait is broken off.
struct Working {
    explicit Working(BlurSource& source) : source(&source) { source.SetEnabled(true); }
    ~Working() {
        if (source) source->SetEnabled(false);
    }
    Working(const Working&) = delete;
    Ref<BlurSource> source;
};

}  // namespace

Routine UICanvasBaseBlur::StartGetBlurTexture(Action<TexturePtr> onFinish) {
    Working camera(Game::UIManager().UICamera().GetObject().GetOrAdd<BlurSource>());
    co_await Game::UIManager().UICameraHelper().WaitPostRender();
    onFinish(camera.source->Picture());
}

}  // namespace game
