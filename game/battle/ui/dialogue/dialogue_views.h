// The two ways to show a dialogue line: a speaking character, or a narrator's voice-over.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

// The text of a line, and the bobbing arrow that indicates that another line follows.
class UIDialogueView : public Component {
    COMPONENT(UIDialogueView, Component)
    FIELDS(textDialog, dialogSign, defaultSignAnchorPos)

protected:
    void OnEnable() override;
    void OnDisable() override { KillTweens(dialogSign); }
    void ShowLine(const DialogData& line);

private:
    Ref<NorvaneText> textDialog;
    Ref<RectTransform> dialogSign;
    Vector2 defaultSignAnchorPos;
};

class UIDialogueCharacter : public UIDialogueView {
    COMPONENT(UIDialogueCharacter, UIDialogueView)
    FIELDS(charIcon, charName, spineModel)

public:
    void Set(const DialogData& line);

private:
    Ref<Image> charIcon;
    Ref<Label> charName;
    Ref<UISpineModel> spineModel;  // optional
};

class UIDialogueVoiceOver : public UIDialogueView {
    COMPONENT(UIDialogueVoiceOver, UIDialogueView)
    FIELDS(bubble)

public:
    void Set(const DialogData& line);

private:
    Ref<Image> bubble;
};

}  // namespace game
