/*
 * Builds the contents of message boxes from three sources: texts built into the program, texts
 * composed by the caller, and ids of the message table. In the first two families one constructor
 * does the work, and the others delegate to it and then add what is special to them. The message
 * table form resolves its ids and passes the texts on to the family for composed texts. Apart from
 * the check box label, which stays an id, these constructors turn ids into finished texts at once.
 */
#include "game/ui/common/message_box_arguments.h"

#include "framework/core/default_res_string.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"

namespace game {
namespace {

// Reads the language setting at the time of the call, so a box that is already built keeps its
// texts if the language changes.
std::string BuiltIn(const std::string& id, const std::vector<FormatArg>& args = {}) {
    return DefaultResString::Get(id, Game::Settings().GameLanguage(), args);
}

}  // namespace

MessageBoxDefaultResString::MessageBoxDefaultResString(const std::string& contentMsgId, Action<> onConfirm)
    : MessageBoxDefaultResString(MESSAGEID_TITLE, contentMsgId, std::move(onConfirm), MESSAGEID_OK, {}) {}

// Leaves OnCancelButtonClicked empty, which hides the cancel button. CancelBtnMessage therefore
// still holds its default id here, and the forms with a cancel action must replace it.
MessageBoxDefaultResString::MessageBoxDefaultResString(const std::string& titleMsgId, const std::string& contentMsgId,
                                                       Action<> onConfirm, const std::string& btnOkMsgId,
                                                       const std::vector<FormatArg>& contentMsgArgs) {
    TitleMessage = BuiltIn(titleMsgId);
    ContentMessage = BuiltIn(contentMsgId, contentMsgArgs);
    ConfirmBtnMessage = BuiltIn(btnOkMsgId);
    OnConfirmButtonClicked = std::move(onConfirm);
}

MessageBoxDefaultResString::MessageBoxDefaultResString(const std::string& contentMsgId, Action<> onConfirm, Action<> onCancel,
                                                       const std::vector<FormatArg>& contentMsgArgs)
    : MessageBoxDefaultResString(MESSAGEID_TITLE, contentMsgId, std::move(onConfirm), MESSAGEID_OK, contentMsgArgs) {
    // Runs after the delegated constructor has filled the other fields, so only the cancel side
    // remains to be set.
    CancelBtnMessage = BuiltIn(MESSAGEID_CANCEL);
    OnCancelButtonClicked = std::move(onCancel);
}

MessageBoxDefaultResString::MessageBoxDefaultResString(const std::string& titleMsgId, const std::string& contentMsgId,
                                                       Action<> onConfirm, Action<> onCancel)
    : MessageBoxDefaultResString(titleMsgId, contentMsgId, std::move(onConfirm), MESSAGEID_OK, {}) {
    CancelBtnMessage = BuiltIn(MESSAGEID_CANCEL);
    OnCancelButtonClicked = std::move(onCancel);
}

MessageBoxDirectly::MessageBoxDirectly(std::string contentMsgText, Action<> onConfirm, Action<> onCancel, Action<bool> onCheck)
    : MessageBoxDirectly(Game::GetMessage(MESSAGEID_TITLE), std::move(contentMsgText), std::move(onConfirm), std::move(onCancel),
                         std::move(onCheck)) {}

MessageBoxDirectly::MessageBoxDirectly(std::string titleMsgText, std::string contentMsgText, Action<> onConfirm,
                                       Action<> onCancel, Action<bool> onCheck) {
    TitleMessage = std::move(titleMsgText);
    ContentMessage = std::move(contentMsgText);
    ConfirmBtnMessage = Game::GetMessage(MESSAGEID_OK);
    // Set even if onCancel is empty, because the empty action alone decides that the button is
    // hidden.
    CancelBtnMessage = Game::GetMessage(MESSAGEID_CANCEL);
    OnConfirmButtonClicked = std::move(onConfirm);
    OnCancelButtonClicked = std::move(onCancel);
    OnCheckBoxValueChanged = std::move(onCheck);
}

MessageBoxTable::MessageBoxTable(std::string_view contentMsgId, Action<> onConfirm, Action<> onCancel, Action<bool> onCheck,
                                 const std::string& oncheckMsgId, bool useCheckBoxOnConfirm)
    : MessageBoxTable(MESSAGEID_TITLE, contentMsgId, std::move(onConfirm), std::move(onCancel), std::move(onCheck)) {
    // An empty id keeps the default label from MessageBoxArguments. The id is stored as it is, not
    // looked up like the title and content.
    if (!oncheckMsgId.empty()) CheckToggleMessage = oncheckMsgId;
    UseCheckBoxOnConfirm = useCheckBoxOnConfirm;
}

// Keeps only the MessageBoxArguments part of a temporary MessageBoxDirectly. Nothing is lost, as
// that type adds no fields of its own.
MessageBoxTable::MessageBoxTable(std::string_view titleMsgId, std::string_view contentMsgId, Action<> onConfirm,
                                 Action<> onCancel, Action<bool> onCheck)
    : MessageBoxArguments(MessageBoxDirectly(Game::GetMessage(titleMsgId), Game::GetMessage(contentMsgId), std::move(onConfirm),
                                             std::move(onCancel), std::move(onCheck))) {}

}  // namespace game
