// Base class of screens that show a blurred capture of the background:
//
//   co_await StartGetBlurTexture({this, &UIQuestInfo::ShowBackground});
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"
#include "runtime/draw/texture.h"

namespace game {

class UICanvasBaseBlur : public UICanvasBase {
    COMPONENT(UICanvasBaseBlur, UICanvasBase)
    FIELDS()

public:
    Routine StartGetBlurTexture(Action<TexturePtr> onFinish);  // after the next frame
};

}  // namespace game
