// People who talk, over whatever is behind them.
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/motion/skeleton.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"

namespace samples {

using namespace Norvane;

// One fixed line of talk. Start sets the background and the texts and leaves both figures and the
// auto toggle as they are.
class SampleDialogue : public UICanvasBase {
    COMPONENT(SampleDialogue, UICanvasBase)
    FIELDS(backgroundImage, leftFigure, rightFigure, speakerNameText, contentText, autoToggle, skipButton)

protected:
    void Start() override {
        // The base class has its own Start, which this override hides, so it must be called here.
        UICanvasBase::Start();
        backgroundImage->SetSprite(GetContent<Sprite>("bg_memory_03"));
        speakerNameText->SetText("별빛 기사 아린");
        contentText->SetText("관문 너머에서 불빛이 보입니다. 해가 지기 전에 움직이는 편이 좋겠어요.");
        // Skipping closes the whole screen, as there is no further line to go to. The handler is
        // bound to this screen and uses the base class's Close directly.
        skipButton->OnClick += {this, &UICanvasBase::Close};
    }

private:
    Ref<Image> backgroundImage;
    Ref<SkeletonGraphic> leftFigure, rightFigure;
    Ref<NorvaneText> speakerNameText, contentText;
    Ref<NorvaneToggle> autoToggle;
    Ref<NorvaneButton> skipButton;
};
REGISTER(SampleDialogue)
HINTS(SampleDialogue, {.form = ScreenForm::Overlay})

}  // namespace samples
