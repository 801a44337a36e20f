// What a message box says and does: finished texts, and what its buttons are for.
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
    std::string CheckToggleMessage = CHECKMESSAGE;  // the only one that is an id: its label looks it up
    bool UseCheckBoxOnConfirm = false;              // nobody can confirm before ticking the box
    bool CanvasLayerMax = false;                    // above every other screen
    Action<> OnConfirmButtonClicked;
    Action<> OnCancelButtonClicked;       // without one there is no such button
    Action<bool> OnCheckBoxValueChanged;  // nor a check box
};

// Of texts that come with the program, for as long as there is no message table.
struct MessageBoxDefaultResString : MessageBoxArguments {
    explicit MessageBoxDefaultResString(const std::string& contentMsgId, Action<> onConfirm = {});
    MessageBoxDefaultResString(const std::string& titleMsgId, const std::string& contentMsgId, Action<> onConfirm,
                               const std::string& btnOkMsgId, const std::vector<Writable>& contentMsgArgs);
    MessageBoxDefaultResString(const std::string& contentMsgId, Action<> onConfirm, Action<> onCancel,
                               const std::vector<Writable>& contentMsgArgs = {});
    MessageBoxDefaultResString(const std::string& titleMsgId, const std::string& contentMsgId, Action<> onConfirm,
                               Action<> onCancel = {});
};

// Of texts that the caller has composed.
struct MessageBoxDirectly : MessageBoxArguments {
    MessageBoxDirectly(std::string contentMsgText, Action<> onConfirm, Action<> onCancel = {}, Action<bool> onCheck = {});
    MessageBoxDirectly(std::string titleMsgText, std::string contentMsgText, Action<> onConfirm, Action<> onCancel = {},
                       Action<bool> onCheck = {});
};

// Of messages by id.
struct MessageBoxTable : MessageBoxArguments {
    explicit MessageBoxTable(std::string_view contentMsgId, Action<> onConfirm = {}, Action<> onCancel = {},
                             Action<bool> onCheck = {}, const std::string& oncheckMsgId = {}, bool useCheckBoxOnConfirm = false);
    MessageBoxTable(std::string_view titleMsgId, std::string_view contentMsgId, Action<> onConfirm, Action<> onCancel = {},
                    Action<bool> onCheck = {});
};

}  // namespace game
