/*
 * Logs responses, sends profile edits and shows received items in the reward popup.
 */
#include "game/ui/common/request_utils.h"

#include "game/ui/common/popups/ui_item_check_box.h"

namespace game {

bool LogOutcome(const DBase& response, std::string_view action) {
    LogInfo(Format("{0} <b>{1}</b>", action, response.Succeeded() ? "SUCCESS" : "Fail"));
    return response.Succeeded();
}

void ModifyUser(const std::string& command, const std::string& data, Action<DModifyUser&> callback) {
    UModifyUser request;
    request.Command(command);
    request.Data(data);
    ServerAPI::RequestModifyUser(request, std::move(callback));
}

bool OpenRewardPopup(std::string_view titleId, std::string_view hintId, const Amounts& items, bool fly, Action<> onClosed) {
    // The lambda may run after this function has returned, so it holds copies. The ids are only
    // views, which is why the texts are looked up now and not inside it.
    bool accepted =
        WithScreen<UIItemCheckBox>([=, title = Game::GetMessage(titleId), hint = MessageOf(hintId)](UIItemCheckBox& popup) {
            if (hint.empty()) popup.Set(title, items, {}, fly);
            else popup.Set(title, hint, items, {}, fly);
            popup.Open(onClosed);
        });
    if (!accepted) onClosed();
    return accepted;
}

}  // namespace game
