/*
 * Fills the window with texts looked up by message id and hands the player's answer to a callback.
 * The number of button texts given to Init decides between a single button and a pair. Init
 * belongs before SetCallBack, which opens the window.
 */
#include "game/shell/entry/ui_contract.h"

#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(UIContract)

void UIContract::Init(const std::string& titleMsgId, const std::string& contentMsgId, const std::string& confirmBtnMsgId) {
    contentTransform->SetLocalPosition({});
    Fill(titleMsgId, contentMsgId, false);
    okBtnText->SetMessageIndex(confirmBtnMsgId);
}

void UIContract::Init(const std::string& titleMsgId, const std::string& contentMsgId, const std::string& confirmBtnMsgId,
                      const std::string& cancelBtnMsgId) {
    Fill(titleMsgId, contentMsgId, true);
    confirmBtnText->SetMessageIndex(confirmBtnMsgId);
    cancelBtnText->SetMessageIndex(cancelBtnMsgId);
}

void UIContract::Fill(const std::string& titleMsgId, const std::string& contentMsgId, bool offersChoice) {
    // Both layouts share one window, so each call sets all three buttons; otherwise those of an
    // earlier use could remain visible.
    confirmBtn->GetObject().SetActive(offersChoice);
    cancelBtn->GetObject().SetActive(offersChoice);
    okBtn->GetObject().SetActive(!offersChoice);
    titleText->SetMessageIndex(titleMsgId);
    contentText->SetMessageIndex(contentMsgId);
}

void UIContract::SetCallBack(Action<bool> callback) {
    LogInfo("[CrashDebug] ShowUserContract");
    // Stored before the window opens, so that a click finds the new callback.
    onClickAgreeBtn = std::move(callback);
    Open();
}

}  // namespace game
