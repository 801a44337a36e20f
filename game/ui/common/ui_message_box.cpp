#include "game/ui/common/ui_message_box.h"

#include "framework/core/engine.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/screen_names.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/game.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace game {

REGISTER_SCREEN(UIMessageBox, UIMessageBox::AssetName)

namespace {

constexpr float contentTextDefaultHeight = 240, centerPanelImageDefaultHeight = 600, panelWidth = 805;
constexpr float tallestText = 540;

}  // namespace

void UIMessageBox::Awake() {
    UICanvasBase::Awake();
    confirmBtn->OnClick += {this, &UIMessageBox::OnConfirmButtonClicked};
    cancelBtn->OnClick += {this, &UIMessageBox::OnCancelButtonClicked};
    checkBox->OnValueChanged += {this, &UIMessageBox::OnCheckBoxValueChanged};
}

void UIMessageBox::InitArguments(const MessageBoxArguments& to) {
    arguments = to;
    titleText->SetText(to.TitleMessage);
    contentText->SetText(to.ContentMessage);
    confirmBtnText->SetText(to.ConfirmBtnMessage);
    cancelBtnText->SetText(to.CancelBtnMessage);
    cancelBtn->GetObject().SetActive(bool(to.OnCancelButtonClicked));
    checkBoxRect->GetObject().SetActive(HasCheckBox());
    if (to.UseCheckBoxOnConfirm) checkBox->SetIsOnSilently(false);
    SetCheckBoxOnConfirm(!to.UseCheckBoxOnConfirm);
    if (!to.CheckToggleMessage.empty()) checkText->SetMessageIndex(to.CheckToggleMessage);
    FitPanel();
}

// The panel grows with the text and never shrinks, or a countdown would make it jitter. A text too long for the screen is
// scaled down so that the buttons stay visible.
void UIMessageBox::FitPanel() {
    float wanted = contentText->PreferredHeight(), height = std::min(wanted, tallestText);
    contentText->SetAutoSize(height < wanted);
    RectTransform::Of(*contentText).SetSize(Axis::Vertical, height);
    float extra = std::max(height - contentTextDefaultHeight, 0.f);
    if (HasCheckBox()) extra += checkBoxRect->Size().y;
    if (extra > 0) RectTransform::Of(*centerPanelImage).SetSize({panelWidth, centerPanelImageDefaultHeight + 1.2f * extra});
}

ScreenLayer UIMessageBox::Layer() const {
    if (arguments.CanvasLayerMax || arguments.OnConfirmButtonClicked == Action<>(&Game::ReStart)) return ScreenLayer::Restart;
    return arguments.IsError ? ScreenLayer::Error : ScreenLayer::Message;
}

void UIMessageBox::Init(const MessageBoxDefaultResString& to) {
    stays = true;
    // If the previous message is still fading out, the new one would fade with it.
    if (Engine::UIManager()->IsStacked(*this)) CloseAtOnce();
    InitArguments(to);
    UICanvasBase::Open();
}

void UIMessageBox::SetCheckBoxOnConfirm(bool isOn) { confirmBtn->SetInteractable(isOn); }

void UIMessageBox::OnCheckBoxValueChanged(NorvaneToggle& toggle) {
    arguments.OnCheckBoxValueChanged(toggle.IsOn());
    if (arguments.UseCheckBoxOnConfirm) SetCheckBoxOnConfirm(toggle.IsOn());
}

// The box stays open while the action runs, so a box opened by the action appears above it. The action may destroy it.
void UIMessageBox::RunAndClose(Action<> action) {
    Ref<UIMessageBox> self = this;
    action();
    if (!self) return;
    if (stays) Close();
    else Destroy();
}

void UIMessageBox::GetBackButtonClick() {
    if (arguments.OnCancelButtonClicked) OnCancelButtonClicked();
    else if (confirmBtn->Interactable()) OnConfirmButtonClicked();
}

}  // namespace game
