/*
 * Takes a name from the player, sends it to the server with the given units and reports the new
 * user id. Setup resets and opens the window, and the create button starts StartCreateUser unless
 * the name contains a forbidden word. That routine locks input while the request runs. Success
 * calls the callback and keeps the lock, while a failure goes to ShowRefusal, which shows a text
 * or restarts the game.
 */
#include "game/shell/entry/ui_create_user.h"

#include "framework/core/utils/localization_utils.h"
#include "framework/ui/controls/norvane_button.h"
#include "game/platform/analytics/event_log.h"
#include "game/server/command.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/player_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/shell/scoped_switches.h"
#include "game/tables/game_table.h"
#include "game/tables/texts/random_name_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/motion/particles.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"
#include "runtime/ui/input_field.h"

#include <algorithm>

namespace game {

REGISTER(UICreateUser)

void UICreateUser::Setup(std::vector<int> units, Action<const std::string&> onCreated) {
    listBattleUnitId = std::move(units);
    onClickBtnCreateUser = std::move(onCreated);
    // Setup can run more than once on the same window. Without clearing, each run would add
    // another handler and the log line would repeat.
    inputFieldName->onEndEdit.Clear();
    inputFieldName->SetText("");
    inputFieldName->onEndEdit += [](const std::string& value) { LogInfo("OnInputEndEdit: value=" + value); };
    textError->SetText("");
    // A parameter value of 0 turns the random name button off.
    btnRandomName->GetObject().SetActive(Game::GetParameterTableValue("AUTONAME") != 0);
    EnableBackButton(false);  // without a name there is nothing to go back to
    Open();
    Game::EventLogProcessor().SendEvent(EventLogPoint::CreateCharacterStart);
    StartRoutine(this, "entrance", IfRunning::Replace, StopWhen::Destroyed, PlayEntrance());
}

// The panel widens, then its content fades in.
Routine UICreateUser::PlayEntrance() {
    auto& panel = RectTransform::Of(*layoutInput);
    // The start state is set before the tweens, so that a replayed entrance does not begin from
    // the end of the last one.
    panel.SetSizeDelta({420, 480});
    layoutInput->SetAlpha(0);
    content->SetAlpha(0);
    Resize(&panel, {1100, 480}, 0.5).SetEase(Ease::InOutExpo);
    FadeTo(layoutInput, 1, 0.5).SetEase(Ease::InOutExpo);
    e80534->Play();
    e80544->Play();
    // Shorter than the panel's 0.5 seconds, so the content starts to appear while the panel is
    // still widening and is fully visible after 0.7 seconds.
    co_await Seconds(0.4);
    FadeTo(content, 1, 0.3).SetEase(Ease::InOutExpo);
}

void UICreateUser::OnClickBtnRandomName() {
    textError->SetText("");
    inputFieldName->SetText(GameTable::RandomName->GetRandomName());
    LogInfo("OnClickBtnRandomName: " + inputFieldName->Text());
}

// A forbidden word is answered here without a request. A second click during a running request is
// refused by the routine's name, so it does not create another user.
void UICreateUser::OnClickBtnCreateUser() {
    textError->SetText("");
    // "This text cannot be used"
    if (Game::IsForbiddenWord(inputFieldName->Text(), 1)) textError->SetText(Game::GetMessage("1428"));
    else StartRoutine(this, "create", IfRunning::Refuse, StopWhen::Destroyed, StartCreateUser());
}

Routine UICreateUser::StartCreateUser() {
    // Released when the routine ends, by whichever path, unless Keep is called.
    ScopedScreenLock lock(*this);
    auto& events = Game::EventLogProcessor();
    events.SendEvent(EventLogPoint::TryCreateCharacter);
    LogInfo("userName=" + inputFieldName->Text());
    UCreateUser user;
    user.ServerId(ServerAPI::server_id);
    user.Name(inputFieldName->Text());
    user.CardList(listBattleUnitId);
    user.Lang(std::string(LocalizationUtils::GetCountryCode(Game::Settings().GameLanguage())));
    user.logParams(events.GetLogParamForServer("CreateUser"));
    auto response = co_await ServerAPI::RequestCreateUser.SendAsync(user);
    // The response is null if none arrived, so it is tested before its result is read.
    if (response && response->Succeeded()) {
        LogInfo("RequestCreateUser SUCCESS");
        // Has to come before the return, or leaving the scope would let the player create a second
        // user while the callback's work goes on.
        lock.Keep();
        onClickBtnCreateUser(response->UserId);
        co_return;
    }
    Game::EventLogProcessor().SendEvent(EventLogPoint::CreateCharacterFailed);
    ShowRefusal(response.get());
}

// Without a response the player can retry.
void UICreateUser::ShowRefusal(const DCreateUser* response) {
    using enum EReturnCodeCommon;
    if (!response) {
        textError->SetText(Game::GetMessage("create_unreachable"));  // the name is kept
        return;
    }
    // Holds the codes that need nothing but a fixed text. A code that restarts the game or fills
    // in numbers is handled before the lookup.
    static const struct {
        Norvane::ReturnCode code;
        const char* message;
    } refusals[] = {{SERVER_ONLINE_LIMIT, "1523"},                     // "This server is full"
                    {USER_EXIST_ERROR, "1420"},                        // "This name is already taken"
                    {NAME_IS_EMPTY, "1400"},                           // "Every hero needs a name"
                    {EReturnCodeCustom::NEWBIE_GACHA_ERROR, "1703"}};  // "This hero cannot begin the journey"
    auto code = response->ReturnCode();
    if (code == NOT_CORRECT) {
        Game::ShowMessageBox("264", &Game::ReStart);  // "Login failed"
        return;
    }
    // "A name must have {0} to {1} characters"
    if (code == NAME_LENGTH_ERROR) {
        // The limits come from the response, so the text follows the server's rule: 2 and 12 would
        // fill {0} and {1}.
        textError->SetText(Game::GetMessage("3670", response->min, response->max));
        return;
    }
    auto* row = std::ranges::find(refusals, code, [](auto& refusal) { return refusal.code; });
    // A code without a row gets the general text, so a new server code still shows an error.
    textError->SetText(Game::GetMessage(row == std::end(refusals) ? "1428" : row->message));  // "This text cannot be used"
}

void UICreateUser::Lock() {
    UICanvasBase::Lock();
    TakeInput(false);
}
void UICreateUser::Unlock() {
    UICanvasBase::Unlock();
    TakeInput(true);
}
// Lock passes false and Unlock true. The buttons are switched separately from the content group.
void UICreateUser::TakeInput(bool on) {
    content->SetBlocksRaycasts(on);
    content->SetInteractable(on);
    btnRandomName->SetInteractable(on);
    btnCreateUser->SetInteractable(on);
}

}  // namespace game
