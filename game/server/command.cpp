/*
 * Sends requests to the game server and turns each response into its effects: merged player data,
 * a message, the caller's callback or a restart. SendRecord transmits a request, ProcessResponse
 * sorts out stale and fatal responses, and Handle carries out the action that ActionFor picks from
 * the command's table. Requests sent in the background take the same path, but show no indicator
 * and fail quietly. A shared counter tells whether the player has done something in the meantime,
 * in which case a background response is discarded and requested again.
 */
#include "game/server/command.h"

#include "framework/net/background_requests.h"
#include "game/server/merge.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/prompt_batch.h"
#include "game/ui/common/message_box_arguments.h"
#include "game/ui/common/news_box.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/input/double_tap.h"

#include <algorithm>

namespace game {
namespace {

struct FatalCode {
    EReturnCodeCommon code;
    const char* message;
};
// Codes of the response as a whole, checked before its record is looked at, since there may be
// none. The codes in the second table come from the record itself. Both lead to a restart for any
// command.
constexpr FatalCode envelopeCodes[] = {{EReturnCodeCommon::TOKEN_EXPIRED, "3668"},         // "Your login has expired"
                                       {EReturnCodeCommon::INTERNAL_SERVER_ERROR, "252"},  // "The request could not be completed"
                                       {EReturnCodeCommon::SERVER_MAINTAIN, "1437"},       // "The servers are under maintenance"
                                       {EReturnCodeCommon::AUTH_SESSION_FAILED, "api_502"},  // "The connection has expired"
                                       {EReturnCodeCommon::LOGIN_FAIL, "264"}};              // "Login failed"
constexpr FatalCode recordCodes[] = {{EReturnCodeCommon::AUTH_SESSION_FAILED, "api_502"},    // "The connection has expired"
                                     {EReturnCodeCommon::DEADLINE_ERROR, "222"},             // "This has already ended"
                                     // "This account has logged in on another device"
                                     {EReturnCodeCommon::DUPLICATE_FAILED, "2056"},
                                     {EReturnCodeCommon::ACCOUNT_INVALID, "2053"}};  // "This account cannot be used"

// Counts the player's commands and their responses. A response in the background may predate the result of either.
int playerActions = 0;
std::map<int, int> actionsBefore;  // by background command, when it was last sent

// Null means that the code is not fatal and processing goes on.
const char* MessageFor(std::span<const FatalCode> codes, Norvane::ReturnCode code) {
    auto found = std::ranges::find(codes, code, [](auto& row) { return Norvane::ReturnCode(row.code); });
    return found == codes.end() ? nullptr : found->message;
}

void ShowAndRestart(const char* message) {
    Game::Connecting(false);
    Game::ShowMessageBox(message, &Game::ReStart);
}

}  // namespace

// Each command puts itself at the head of a linked list: after A and then B are constructed, first
// is B and B.next is A. The list holds plain pointers and nothing here takes them out, so a
// command must live as long as the list is used.
AnyCommand::AnyCommand(int mode, Codes codes, Indicator indicator, std::string_view successLog)
    : mode(mode), codes(std::move(codes)), indicator(indicator), successLog(successLog), next(std::exchange(first, this)) {}

// Null for an unknown mode. If two commands share a mode, the one constructed last is found.
const AnyCommand* AnyCommand::Find(int mode) {
    auto* command = first;
    while (command && command->mode != mode) command = command->next;
    return command;
}

std::vector<const AnyCommand*> AnyCommand::All() {
    std::vector<const AnyCommand*> all;
    for (auto* command = first; command; command = command->next) all.push_back(command);
    return all;
}

// One owner shared by all callbacks. Being static, it outlives the individual requests.
Entity* AnyCommand::Owner() {
    static Entity owner;
    return &owner;
}

void AnyCommand::SendRecord(const UBase& request, Callback callback) const {
    if (BackgroundRequests::AreSent()) {
        // Remembers the count at the time of sending, for the comparison in ProcessResponse.
        actionsBefore[request.Mode()] = playerActions;
        Transmit(request, std::move(callback));
        return;
    }
    ++playerActions;
    DoubleTap::ForgetControl();
    if (indicator == Indicator::Plain) Game::Connecting(true);
    // "Checking your purchase ..."
    if (indicator == Indicator::Purchase) Game::Connecting(true, Game::GetMessage("343"), EConnectingAnchor::Center);
    Transmit(request, std::move(callback));
}

// The order of the checks matters. Background failures are sorted out first, so they show no
// message and cause no restart; then come the fatal codes, and only a usable record reaches
// Handle.
void AnyCommand::ProcessResponse(int code, const Shared<DBase>& response, const UBase& request, const Callback& callback) const {
    if (!BackgroundRequests::AreSent()) {
        ++playerActions;
    } else if (!response || !response->Succeeded()) {
        LogWarning(Format("{0} failed in the background: {1}", NameOf(MessageMode(request.Mode())),
                          response ? response->ReturnCode().Text() : std::to_string(code)));
        // The caller still learns of the failure if there is a record to show it. Without one the
        // callback is not called.
        if (response) callback(*response);
        return;
    } else if (actionsBefore[request.Mode()] != playerActions) {
        SendRecord(request, callback);
        return;
    }
    if (auto* message = MessageFor(envelopeCodes, EReturnCodeCommon(code))) {
        ShowAndRestart(message);
        return;
    }
    if (!response || response->ReturnCode() == Norvane::ReturnCode()) {  // unparsable or empty
        LogError(Format("ProcessResponse response.Output == null,code:{0}, request Mode:{1} ,FullName:{2}", code, request.Mode(),
                        NameOf(MessageMode(request.Mode()))));
        ShowAndRestart("api_502");  // "The connection has expired"
        return;
    }
    // These codes take precedence over the command's own table, so a row for one of them there has
    // no effect.
    if (auto* message = MessageFor(recordCodes, response->ReturnCode())) {
        ShowAndRestart(message);
        return;
    }
    try {
        Handle(response, request, callback);
    } catch (const std::exception& e) {  // the player's data may be half merged
        LogError(Format("{0}: {1}", NameOf(MessageMode(request.Mode())), e.what()));
        ShowAndRestart("api_502");  // "The connection has expired"
        return;
    }
    if (response->Mode() != int(MessageMode::D_CREATE_USER_DATA)) ServerAPI::UpdateCommonPromptNode();
}

void AnyCommand::Handle(const Shared<DBase>& response, const UBase& request, const Callback& callback) const {
    if (indicator != Indicator::None && !BackgroundRequests::AreSent()) Game::Connecting(false);
    // Chosen before the merge, so a choose function still sees the player's data as it was before
    // the response.
    auto action = ActionFor(request, *response);
    if (response->Succeeded() && !successLog.empty()) LogInfo(successLog);
    // The data is merged before any message or callback, so both can rely on the new state. The
    // batch ends with this block.
    if (action.merges) {
        PromptBatch redDots;
        Merge(request, *response);
        merge::Progress(*response);
    }
    Action<> back;
    // Copies the callback and the shared response, because the player may confirm long after this
    // function has returned.
    if (callback) back = {Owner(), [=] { callback(*response); }};
    Action<> confirm;
    if (action.callbackTime == ResponseAction::OnConfirm) confirm = back;
    if (action.callbackTime == ResponseAction::Restart) confirm = &Game::ReStart;
    if (action.messageId) {
        MessageBoxDirectly box(Game::GetMessage(action.messageId, std::span<const FormatArg>(action.values)), confirm);
        box.IsError = !response->Succeeded();
        // A success appears as news, a failure as a message box. An action can combine a message
        // with an immediate callback, which then does not wait for the player.
        response->Succeeded() ? ShowNews(box) : Game::ShowMessageBox(box);
    } else if (action.callbackTime == ResponseAction::OnConfirm) ServerAPI::ShowErrorMessageBox(*response, confirm);
    if (action.callbackTime == ResponseAction::Immediately) back();
}

// Looks for the exact code first. A success without a row gets the default success action; a
// failure falls back to the row with the empty code, if the table has one, and else to an action
// with default values. The empty code is free for this purpose, since ProcessResponse does not let
// a response with it through.
ResponseAction AnyCommand::ActionFor(const UBase& request, const DBase& response) const {
    auto find = [&](Norvane::ReturnCode code) { return std::ranges::find(codes, code, &CodeRow::code); };
    auto row = find(response.ReturnCode());
    if (row == codes.end() && response.Succeeded()) return action::Success;
    if (row == codes.end()) row = find({});
    if (row == codes.end()) return {};
    return row->action.choose ? row->action.choose(request, response) : row->action;
}

}  // namespace game
