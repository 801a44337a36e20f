// The first screens of a game: the title, and the dialog that asks for a name.
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/rect_transform.h"

namespace samples {

using namespace Norvane;

// The click handlers are not bound in Start. They are listed by name in METHODS, so a renamed
// handler has to be renamed there too.
class SampleTitle : public UICanvasBase {
    COMPONENT(SampleTitle, UICanvasBase)
    FIELDS(versionText, copyrightText, startGamePanel, arrowLeft, arrowRight)
    METHODS(OnClickStartGame, OnClickSwitchServer, OnClickClearCache, OnClickAnnouncement, OnClickLogout)

public:
    // Holds the last button pressed, and stays empty until the first click. Each click overwrites
    // the one before, so a reader that needs every press must look in between.
    std::string pressed;

protected:
    void Start() override {
        UICanvasBase::Start();
        versionText->SetText("1.0.5.123-17.42");
        copyrightText->SetText("© Sample Studio");
    }

private:
    // Like the four handlers below, only notes which button it was; nothing is started from here.
    void OnClickStartGame() { pressed = "start"; }
    void OnClickSwitchServer() { pressed = "server"; }
    void OnClickClearCache() { pressed = "cache"; }
    void OnClickAnnouncement() { pressed = "announcement"; }
    void OnClickLogout() { pressed = "logout"; }

    Ref<NorvaneText> versionText, copyrightText;
    Ref<CanvasGroup> startGamePanel;
    Ref<RectTransform> arrowLeft, arrowRight;
};
REGISTER(SampleTitle)
HINTS(SampleTitle, {.caption = "silver oath"})

class SampleNaming : public UICanvasBase {
    // Has no Start of its own, so the base class's runs, and the field, the error text and the
    // button keep what they were loaded with.
    COMPONENT(SampleNaming, UICanvasBase)
    FIELDS(nameInput, errorText, confirmButton)

private:
    Ref<InputField> nameInput;
    Ref<NorvaneText> errorText;
    Ref<NorvaneButton> confirmButton;
};
REGISTER(SampleNaming)
HINTS(SampleNaming, {.caption = "character create"})

}  // namespace samples
