#include "game/shell/components/ui_canvas_base_blur.h"

#include "framework/ui/camera_helper.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/components/blur_capture.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"
#include "runtime/draw/camera.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(UICanvasBaseBlur)

Routine UICanvasBaseBlur::StartGetBlurTexture(Action<TexturePtr> onFinish) {
    Ref<BlurSource> source = &Game::UIManager().UICamera().GetObject().GetOrAdd<BlurSource>();
    ScopedBlur blur(source);
    co_await Game::UIManager().UICameraHelper().WaitPostRender();
    onFinish(source->Image());
}

}  // namespace game
