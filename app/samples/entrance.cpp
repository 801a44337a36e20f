// The first screens of a game: the title, and the dialog that asks for a name.
#include "app/samples/controls.h"
#include "runtime/base/type.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/label.h"

namespace samples {

using namespace rt;

class SampleTitle : public Component {
    COMPONENT(SampleTitle, Component)
    FIELDS(versionText, copyrightText, startGamePanel, arrowLeft, arrowRight)
    METHODS(OnClickStartGame, OnClickSwitchServer, OnClickClearCache, OnClickAnnouncement, OnClickLogout)

public:
    std::string pressed;

protected:
    void Start() override {
        versionText->SetText("1.0.5.123-17.42");
        copyrightText->SetText("© Sample Studio");
    }

private:
    void OnClickStartGame() { pressed = "start"; }
    void OnClickSwitchServer() { pressed = "server"; }
    void OnClickClearCache() { pressed = "cache"; }
    void OnClickAnnouncement() { pressed = "announcement"; }
    void OnClickLogout() { pressed = "logout"; }

    Ref<Label> versionText, copyrightText;
    Ref<CanvasGroup> startGamePanel;
    Ref<RectTransform> arrowLeft, arrowRight;
};
REGISTER(SampleTitle)
HINTS(SampleTitle, {.caption = "silver oath"})

class SampleNaming : public Component {
    COMPONENT(SampleNaming, Component)
    FIELDS(nameInput, errorText, confirmButton)

private:
    Ref<InputField> nameInput;
    Ref<Label> errorText;
    Ref<SampleButton> confirmButton;
};
REGISTER(SampleNaming)
HINTS(SampleNaming, {.caption = "character create"})

}  // namespace samples
