// The window that tells the player something, or asks. Features open one through Game::ShowMessageBox.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/ui/common/message_box_arguments.h"

namespace rt {
class Image;
class Label;
}  // namespace rt

namespace Norvane {
class NorvaneButton;
class NorvaneText;
class NorvaneToggle;
}  // namespace Norvane

namespace game {

class UIMessageBox : public UICanvasBase {
    COMPONENT(UIMessageBox, UICanvasBase)
    FIELDS(titleText, contentText, confirmBtnText, cancelBtnText, confirmBtn, cancelBtn, centerPanelImage, checkBox, checkBoxRect,
           checkText)

public:
    static constexpr const char* AssetName = "ui_message_box";

    // Also for a box that is open and is to say something else.
    void InitArguments(const MessageBoxArguments& to);
    // It lasts until it is answered.
    void Open(Action<> closed = {}) override;
    // For one that stands in its scene and is shown again and again: an answer only closes it.
    void Init(const MessageBoxDefaultResString& to);
    void GetBackButtonClick() override;
    void PutAboveAll();

    const MessageBoxArguments& Arguments() const { return arguments; }
    void OnConfirmButtonClicked() { Answer(arguments.OnConfirmButtonClicked); }
    void OnCancelButtonClicked() { Answer(arguments.OnCancelButtonClicked); }

protected:
    void Awake() override;

private:
    void OnCheckBoxValueChanged(NorvaneToggle& toggle);
    void Answer(Action<> action);
    void FitPanel();
    bool Asks() const { return arguments.OnCheckBoxValueChanged || arguments.UseCheckBoxOnConfirm; }

    Ref<Label> titleText, contentText, confirmBtnText, cancelBtnText;
    Ref<NorvaneButton> confirmBtn, cancelBtn;
    Ref<Image> centerPanelImage;
    Ref<NorvaneToggle> checkBox;
    Ref<RectTransform> checkBoxRect;
    Ref<NorvaneText> checkText;

    MessageBoxArguments arguments;
    bool stays = false;
};

}  // namespace game
