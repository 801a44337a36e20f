// The message box. Open one through Game::ShowMessageBox.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"
#include "game/ui/common/message_box_arguments.h"

namespace game {

class UIMessageBox : public UICanvasBase {
    COMPONENT(UIMessageBox, UICanvasBase)
    FIELDS(titleText, contentText, confirmBtnText, cancelBtnText, confirmBtn, cancelBtn, centerPanelImage, checkBox, checkBoxRect,
           checkText)

public:
    static constexpr const char* AssetName = "ui_message_box";

    // Can also update a box that is already open.
    void InitArguments(const MessageBoxArguments& to);
    // The box is destroyed when a button is pressed.
    void Open(Action<> closed = {}) override;
    // For a reusable box that is part of a scene: a button press only closes it.
    void Init(const MessageBoxDefaultResString& to);
    void GetBackButtonClick() override;
    void PutAboveAll();

    const MessageBoxArguments& Arguments() const { return arguments; }
    void OnConfirmButtonClicked() { RunAndClose(arguments.OnConfirmButtonClicked); }
    void OnCancelButtonClicked() { RunAndClose(arguments.OnCancelButtonClicked); }

protected:
    void Awake() override;

private:
    void SetCheckBoxOnConfirm(bool isOn);
    void OnCheckBoxValueChanged(NorvaneToggle& toggle);
    void RunAndClose(Action<> action);
    void FitPanel();
    bool HasCheckBox() const { return arguments.OnCheckBoxValueChanged || arguments.UseCheckBoxOnConfirm; }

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
