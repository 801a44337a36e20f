// The message box, which stays above every screen. Open one through Game::ShowMessageBox; a button press destroys it.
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
    static constexpr auto Lifetime = CacheMethod::Permanent;  // a message is not lost with the scene that it came from

    // Can also update a box that is already open.
    void InitArguments(const MessageBoxArguments& to);
    // For a reusable box that is part of a scene: a button press only closes it.
    void Init(const MessageBoxDefaultResString& to);
    void GetBackButtonClick() override;
    // A box that restarts the game is above one that reports an error, and both are above a question or a message.
    ScreenLayer Layer() const override;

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
