// The login flow: from pressing start until the player's data is loaded.
#include "framework/core/event_manager.h"
#include "framework/net/background_requests.h"
#include "framework/net/network_manager.h"
#include "framework/ui/ui_manager.h"
#include "game/platform/accounts/third_party_login.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/command.h"
#include "game/server/records/server_data.h"
#include "game/server/requests/account_requests.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/account_responses.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/shell/entry/server_choice.h"
#include "game/shell/entry/server_list_layout.h"
#include "game/shell/entry/ui_contract.h"
#include "game/shell/entry/ui_create_user.h"
#include "game/shell/entry/ui_login.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/shop/gacha/ui_first_gacha.h"
#include "runtime/base/log.h"
#include "runtime/files/preferences.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/motion/particles.h"
#include "runtime/object/object.h"

#include <algorithm>

namespace game {
namespace {

// A missing response is judged by a default ReturnCode, so callers may pass null. The result is
// also returned, but in Load only the user data request stops the flow over it; the arena and
// match list outcomes are just logged.
bool LogOutcome(const char* request, const DBase* response) {
    auto code = response ? response->ReturnCode() : ReturnCode();
    bool success = code == EReturnCodeCommon::RETURN_SUCCESS;
    LogInfo(std::string(request) + (success ? " SUCCESS" : " FAIL: " + code.Text()));
    return success;
}

void OfferRestart() { Game::ShowMessageBox("api_500", &Game::ReStart); }  // "The server did not respond"

}  // namespace

// Both guards come before any effect or event, so an early or repeated tap changes nothing. In
// this flow isWaitMsg stays set until GiveUpStart clears it; a login that succeeds never hands the
// button back.
void UILogin::OnClickBtnStartGame() {
    if (!isLoginInit) {
        LogInfo("登入尚未初始化");  // the login is not initialized yet
        return;
    }
    if (isWaitMsg) {
        LogInfo("已經開始登入不要再點了");  // the login has begun: stop tapping
        return;
    }
    isWaitMsg = true;
    for (auto* effect : e80281->GetAllInChildren<ParticleSystem>()) effect->Play(false);
    layoutStartGame->SetInteractable(false);
    // GiveUpStart may still be fading the same group in, for example when the player taps again
    // right after declining a contract. Two running fades would pull the alpha in opposite
    // directions.
    KillTweens(layoutStartGame);
    FadeTo(layoutStartGame, 0, 0.5);
    Game::EventLogProcessor().SendEvent(EventLogPoint::ClickRegisterButton);
    Game::EventLogProcessor().SendEvent(EventLogPoint::GameStartBtn);
    StartLogin();
}

// With no server to enter, the start button is restored first and the server list opens once the
// box is confirmed. The player can then choose another server and press start again.
void UILogin::StartLogin() {
    auto server = ServerToEnter();
    if (!server) {
        GiveUpStart(0);
        Game::ShowMessageBox("1523", {this, [this] { layoutServerList->Show(true); }});  // "This server is full"
        return;
    }
    // This only picks the wording of the log line; both cases log in the same way.
    bool isLast = server->server_id == Preferences::GetText(PlayerPrefsKey::LAST_LOGIN_SERVERID);
    LogInfo(Format("{0} Login ServerId: {1}", isLast ? "Last" : "Auto Select", server->server_id));
    EnterServer(*server);
    Game::LoginManager().LoginAccount({this, &UILogin::OnLoggedIn});
}

// Undoes what OnClickBtnStartGame did to the screen. The running fade must be stopped first: a
// full server is found in the same call that began the 0.5 second fade-out, and that fade would
// otherwise hide the button again.
void UILogin::GiveUpStart(double fadeTime) {
    isWaitMsg = false;
    layoutStartGame->SetInteractable(true);
    KillTweens(layoutStartGame);
    FadeTo(layoutStartGame, 1, fadeTime);
}

// The end event is sent for both outcomes, before the one that tells them apart. A failure leaves
// isWaitMsg set and the button disabled, because the way on is the error box and not another tap.
void UILogin::OnLoggedIn(bool isSuccess) {
    auto& events = Game::EventLogProcessor();
    events.SendEvent(EventLogPoint::ConnectGameServerEnd);
    LogInfo(Format("Login account isSuccess:[{0}]", isSuccess));
    if (!isSuccess) {
        events.SendEvent(EventLogPoint::ConnectGameServerFailed);  // an error box is already open
        return;
    }
    events.SendEvent(EventLogPoint::LoginSuccess, Game::AuthUserInfo()->accountId);
    // The earlier account check decides this: an account it did not find has just been created by
    // this login.
    if (!authUserCheck.hasAccount)
        events.SendEvent(EventLogPoint::CreateAccount, Preferences::GetText(VaskThirdPartyLogin::THIRD_PARTY_ID));
    // DirectNewStart uses the same routine name, so the two ways into the flow replace each other
    // instead of running side by side.
    StartRoutine(this, "start game", IfRunning::Replace, StopWhen::Destroyed, StartGame());
}

Routine UILogin::StartGame() {
    // This must stay the first step, so that an exception in a later one ends in the fatal error
    // box.
    co_await OnError(&Game::ShowFatalError);
    co_await StartCheckContract();
    // StartCheckContract returns in the same way after consent, refusal and failure. The flag is
    // the only sign that the flow may go on.
    if (!Game::AuthUserInfo()->seen_rule) co_return;
    // Characters belong to a server. With characters on servers A and C, entering B finds none and
    // leads to the first battle. An entry with an empty user id counts as no character too.
    auto character = std::ranges::find(authUserCheck.characterList, ServerAPI::server_id, &RoleData::serverId);
    if (character == authUserCheck.characterList.end() || character->userId.empty()) {
        co_await StartFirstBattle();
        co_return;
    }
    ServerAPI::userId = character->userId;
    co_await Load(ServerAPI::userId);
}

// Shows two contracts in turn. After declining, the player can press start again.
Routine UILogin::StartCheckContract() {
    LogInfo(Format("authUserInfo.seen_rule={0}", Game::AuthUserInfo()->seen_rule));
    if (Game::AuthUserInfo()->seen_rule) co_return;
    for (auto [title, content] : {std::pair("1408", "1409"), std::pair("1645", "1647")}) {  // "Terms of use", "Privacy"
        // Without the reset, the answer to the first contract would still be there while the
        // second one is being opened.
        stepResult.reset();
        auto show = [=, this](UIContract& window) {
            stepResult = false;                           // closing with the back key counts as declining
            window.Init(title, content, "1410", "1411");  // "I agree", "I do not agree"
            auto onChosen = [&window, this](bool agree) {
                stepResult = agree;
                window.Close();
            };
            window.SetCallBack({this, onChosen});
        };
        Game::UIManager().GetUICanvas<UIContract>(UIContract::AssetName, {this, show});
        // An answer alone is not enough, since stepResult is already false when the window is
        // shown. The routine resumes only once this screen is on top again: opening gives false,
        // agreeing gives true, and closing lets the wait end with true.
        co_await Until([this] { return stepResult && Game::UIManager().GetLastUICanvas() == this; });
        // Refusing either contract ends the check before anything is sent. Agreeing to the first
        // and declining the second is therefore not recorded, and the next attempt shows both
        // again.
        if (!*stepResult) {
            GiveUpStart(0.5);
            co_return;
        }
    }
    UUpdateAccount change;
    change.commandLine("seen_rule");
    change.fb_id("");
    change.google_id("");
    change.apple_id("");
    change.twitter_id("");
    change.thirdparty_id("");
    // The request is captured by reference. It lives in the coroutine's frame, so it outlasts the
    // wait.
    auto changed = co_await PendingResponse<DUpdateAccount>([&](auto callback) { ServerAPI::RequestModify(change, callback); });
    if (!changed) co_return;
    LogInfo(changed->Succeeded() ? "RequestAuthModify SUCCESS" : "RequestAuthModify Fail");
    // The local flag follows the server's confirmation, never the tap alone, because StartGame
    // reads it next to decide whether to continue.
    if (changed->Succeeded()) Game::AuthUserInfo()->seen_rule = true;
    else OfferRestart();
}

Routine UILogin::StartFirstBattle() {
    stepResult.reset();
    // The callback carries no result, so stepResult only says that the request is over. Whether it
    // brought usable data is checked through PlayerData below.
    ServerAPI::RequestBattleDemo({this, [this] { stepResult = true; }});
    co_await Until([this] { return stepResult.has_value(); });
    // A nonzero value skips the battle and goes straight to naming the character. It is tested
    // before PlayerData, so missing demo data does not block this path.
    if (Preferences::GetInt(PlayerPrefsKey::FIRST_BATTLE_TUTORIAL)) {
        co_await NewStart();
        co_return;
    }
    if (!Game::PlayerData()) {
        OfferRestart();  // the demo battle has no deck
        co_return;
    }
    TutorialManager::instance().Init();
    Game::EnterFirstTutorialQuest();
}

// The optional tells "not chosen yet" from "chose nothing". If the screen cannot be opened, an
// empty list is stored at once, so the wait ends and onChosen still runs. The shared pointer keeps
// the result valid for the callback even if this routine has gone.
Routine UILogin::StartFirstGacha(Action<const std::vector<int>&> onChosen) {
    auto chosen = MakeShared<std::optional<std::vector<int>>>();
    Action<const std::vector<int>&> keep(this, [chosen](const std::vector<int>& unitIds) { *chosen = unitIds; });
    if (!WithScreen<UIFirstGacha>([keep](UIFirstGacha& screen) { screen.OpenToChoose(keep); })) keep({});
    co_await Until([&] { return chosen->has_value(); });
    onChosen(**chosen);
}

void UILogin::DirectNewStart(Action<> finish) {
    onFinish = std::move(finish);
    // The handlers are in place before the routine sends its first request, so no failure goes
    // unnoticed.
    ListenForErrors();
    StartRoutine(this, "start game", IfRunning::Replace, StopWhen::Destroyed, NewStart());
}

void UILogin::ListenForErrors() {
    for (auto lost : {ENetworkEvent::HttpError, ENetworkEvent::DataParseError})
        Game::EventManager().AddEventHandler(lost, {this, &UILogin::OnRequestFailed}, CacheMethod::CacheUntilSceneExit);
}

// With the title screen initialized, the routines stop and Load never resumes. Otherwise the
// failure is only noted for Load, which decides whether it matters, and the connecting indicator
// is hidden here because no error box will do it.
void UILogin::OnRequestFailed() {
    if (isLoginInit) {
        StopRoutines(this);  // the start-up scene's error box restarts the game
        return;
    }
    hasUnreportedError = true;
    Game::Connecting(false);
}

Routine UILogin::StartCreateUserData(std::vector<int> listBattleUnitId) {
    stepResult.reset();
    auto show = [=, this](UICreateUser& window) { window.Setup(listBattleUnitId, {this, [this] { stepResult = true; }}); };
    Game::UIManager().GetUICanvas<UICreateUser>(UICreateUser::AssetName, {this, show});
    co_await Until([this] { return stepResult.has_value(); });
}

Routine UILogin::NewStart() {
    co_await OnError(&Game::ShowFatalError);
    co_await StartCreateUserData({});
    // The id is read only after the creation window has reported back; a new player has none
    // before that.
    co_await Load(ServerAPI::userId);
}

// Only the player's data is required; the other requests may fail.
Routine UILogin::Load(std::string userId) {
    LogInfo("userId=" + userId);
    // An error left over from an earlier request must not be taken for a failure of the first one
    // below.
    hasUnreportedError = false;
    // Tells the two kinds of missing response apart. Null with the flag set is a silent failure,
    // and the load goes on; null without it means an error box is open, and the load stops. The
    // flag is cleared on every call, even after a good response, so each request is judged by its
    // own error.
    auto endedInErrorBox = [this](auto& response) {
        bool silent = std::exchange(hasUnreportedError, false);
        return !response && !silent;
    };

    UGetUserData request;
    request.UserId(userId);
    request.logParams(Game::EventLogProcessor().GetLogParamForServer(""));
    auto player = co_await ServerAPI::RequestGetUserData.SendAsync(request);
    if (endedInErrorBox(player)) co_return;
    if (!LogOutcome("RequestGetUserData", player.get())) {
        OfferRestart();
        co_return;
    }

    auto arena = co_await ServerAPI::RequestGetPvp.SendAsync({});
    if (endedInErrorBox(arena)) co_return;
    LogOutcome("RequestGetPvp", arena.get());

    if (Game::ServerGeneralData()->IsLeaderBoardExpired()) {
        stepResult.reset();
        // Either outcome gives stepResult a value, so a failed leaderboard request also ends the
        // wait.
        auto onResponse = [this](DLeaderboardMap* ranks) { stepResult = LogOutcome("RequestGetLeaderboard", ranks); };
        InBackground([&] { ServerAPI::RequestGetLeaderboard({this, onResponse}); });
        co_await Until([this] { return stepResult.has_value(); });  // never, if the login has expired: a box restarts the game
    }

    // Skipped when there is no arena record or its match list is already filled. The check has to
    // follow the arena request.
    if (auto& pvp = Game::PlayerData()->pvp; pvp && pvp->matchList.empty()) {
        UMatchList list;
        list.type(0);
        auto matches = co_await ServerAPI::RequestMatchList.SendAsync(list);
        if (endedInErrorBox(matches)) co_return;
        LogOutcome("RequestGetPVPMatchData", matches.get());
    }
    InvokeOnFinish();
}

// The screen is locked before the callback, so whatever the callback starts finds it locked
// already.
void UILogin::InvokeOnFinish() {
    Lock();
    onFinish();
}

}  // namespace game
