// The texts and button callbacks of a message box.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/format.h"

namespace game {

struct MessageBoxArguments {
    static constexpr const char *MESSAGEID_TITLE = "1648", *MESSAGEID_CONTENT = "1427", *MESSAGEID_OK = "1427",
                                *MESSAGEID_CANCEL = "1329", *CHECKMESSAGE = "289";

    std::string TitleMessage = MESSAGEID_TITLE, ContentMessage = MESSAGEID_CONTENT;
    std::string ConfirmBtnMessage = MESSAGEID_OK, CancelBtnMessage = MESSAGEID_CANCEL;
    std::string CheckToggleMessage = CHECKMESSAGE;  // a message id, unlike the other texts
    bool UseCheckBoxOnConfirm = false;              // confirm is disabled until the box is ticked
    bool CanvasLayerMax = false;                    // above every other box
    bool IsError = false;
    Action<> OnConfirmButtonClicked;
    Action<> OnCancelButtonClicked;       // if empty, the button is hidden
    Action<bool> OnCheckBoxValueChanged;  // if empty, the check box is hidden
};

// Uses built-in texts, for use before the message table is loaded.
struct MessageBoxDefaultResString : MessageBoxArguments {
    explicit MessageBoxDefaultResString(const std::string& contentMsgId, Action<> onConfirm = {});
    MessageBoxDefaultResString(const std::string& titleMsgId, const std::string& contentMsgId, Action<> onConfirm,
                               const std::string& btnOkMsgId, const std::vector<FormatArg>& contentMsgArgs);
    MessageBoxDefaultResString(const std::string& contentMsgId, Action<> onConfirm, Action<> onCancel,
                               const std::vector<FormatArg>& contentMsgArgs = {});
    MessageBoxDefaultResString(const std::string& titleMsgId, const std::string& contentMsgId, Action<> onConfirm,
                               Action<> onCancel = {});
};

// Uses texts composed by the caller.
struct MessageBoxDirectly : MessageBoxArguments {
    MessageBoxDirectly(std::string contentMsgText, Action<> onConfirm, Action<> onCancel = {}, Action<bool> onCheck = {});
    MessageBoxDirectly(std::string titleMsgText, std::string contentMsgText, Action<> onConfirm, Action<> onCancel = {},
                       Action<bool> onCheck = {});
};

// Uses message ids.
struct MessageBoxTable : MessageBoxArguments {
    explicit MessageBoxTable(std::string_view contentMsgId, Action<> onConfirm = {}, Action<> onCancel = {},
                             Action<bool> onCheck = {}, const std::string& oncheckMsgId = {}, bool useCheckBoxOnConfirm = false);
    MessageBoxTable(std::string_view titleMsgId, std::string_view contentMsgId, Action<> onConfirm, Action<> onCancel = {},
                    Action<bool> onCheck = {});
};

}  // namespace game
