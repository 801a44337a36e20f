/*
 * Runs the login screen from account check to server selection. Setup opens it, initializes the
 * login manager and calls CheckAccount; a known account goes straight to the server choice, others
 * first pass through the sign-in window and then start at once. The answer is kept in
 * authUserCheck, whose characters decide which servers are hidden or full, so it has to be stored
 * before ShowServerChoice. A server confirmed in the list goes to OnServerChosen, which checks it
 * against a new response before EnterServer makes it current.
 */
#include "game/shell/entry/ui_login.h"

#include "framework/core/build_info.h"
#include "framework/ui/ui_manager.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/server_general_data.h"
#include "game/server/game_server_settings.h"
#include "game/server/records/server_data.h"
#include "game/server/server_api.h"
#include "game/shell/entry/server_choice.h"
#include "game/shell/entry/server_list_layout.h"
#include "game/shell/entry/ui_third_party_login.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/ui/common/message_box_arguments.h"
#include "game/ui/progression/news/ui_announcement.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"

#include <algorithm>
#include <ranges>
#include "game/tables/tokens.h"

namespace game {

REGISTER(UILoginSubCanvas)
REGISTER(UILogin)

namespace {

// Moves an arrow back and forth forever.
void AnimateArrow(const Ref<RectTransform>& arrow, float x) {
    // One cycle lasts 1.2 seconds: 0.2 out, 0.2 back and a pause of 0.8.
    NewSequence().Append(MoveAnchoredX(arrow, x, 0.2).SetLoops(2, Loops::PingPong)).AppendGap(0.8).SetLoops(-1);
}

}  // namespace

void UILogin::Setup(Action<> finish) {
    onFinish = std::move(finish);
    layoutStartGame->GetObject().SetActive(false);
    ShowVersion();
    textCopyright->SetText(Game::GetMessage("1439"));  // "© 2026 Silver Oath. All rights reserved"
    AnimateArrow(image_l, -20);
    AnimateArrow(image_r, 20);
    layoutInfo->SetActive(true);
    ShowLoginRecord();
    Game::PlayBGM(BGM_NAME, 1);
    Open();
    ListenForErrors();
    Game::LoginManager().Init();
    // Set only after Init, because the switch and logout buttons do nothing but log until then.
    isLoginInit = true;
    CheckAccount();
}

void UILogin::ShowVersion() {
    // The client version may not be known yet; a default record then stands in, so the label can
    // still be built.
    auto version = GameServerSettings::ClientVersion ? *GameServerSettings::ClientVersion : DVersionInfo();
    auto patch = Split(version.patch_version, '.');
    textVersion->SetText(Format("{0}.{1}-{2}.{3}", ThisDevice().version, BuildInfo::Instance().buildVersion,
                                patch.size() > 3 ? patch[3] : "", version.table_version));
}

// The player's best heroes: a star for each, and a crown for five.
void UILogin::ShowLoginRecord() {
    // The list is emptied as its old icons are destroyed, so a repeated call does not add to them.
    for (auto& record : std::exchange(records, {}))
        if (record) record->Destroy();
    // For example, 13 heroes give 2 crowns and 3 stars.
    int heroes = Preferences::GetInt(PlayerPrefsKey::LOGIN_RECORD_HERO_SUM), crowns = heroes / 5, stars = heroes % 5;
    loginRecordContain->SetActive(heroes > 0);
    if (heroes <= 0) return;
    auto add = [&](int count, Object& sample, Object& row) {
        for (; count > 0; --count) records.emplace_back(&Instantiate(sample, &row))->SetActive(true);
    };
    // Without stars the crowns take the star row: 10 heroes put 2 crowns there and leave the crown
    // row unused.
    add(crowns, *crownRecordPreb, stars > 0 ? *crownRecordContain : *starRecordContain);
    add(stars, *starRecordPreb, *starRecordContain);
    // The line follows the longer row. With 2 crowns and 3 stars it is 3 * 55 + 25 = 190 wide.
    divideLing->SetSizeDelta({float(std::max(crowns, stars) * 55 + 25), 10});
}

void UILogin::CheckAccount() {
    Game::EventLogProcessor().SendEvent(EventLogPoint::LoginStart);
    Game::EventLogProcessor().SendEvent(EventLogPoint::CheckGameServerStart);
    auto onResponse = [this](const AuthUserCheck& check) {
        Game::EventLogProcessor().SendEvent(EventLogPoint::CheckGameServerEnd);
        Game::EventLogProcessor().SendEvent(EventLogPoint::ConnectGameServerStart);
        authUserCheck = check;
        if (check.hasAccount) ShowServerChoice();
        else AskHowToSignIn();
    };
    Game::LoginManager().CheckAccount({this, onResponse});
}

void UILogin::AskHowToSignIn() {
    auto onLoaded = [this](UIThirdPartyLogin& window) {
        window.Set(UIThirdPartyLogin::WindowType::Login, {this, &UILogin::OnSignedIn});
        window.Open();
    };
    Game::UIManager().GetUICanvas<UIThirdPartyLogin>(UIThirdPartyLogin::AssetName, {this, onLoaded});
}

// A third-party account may already have characters.
void UILogin::OnSignedIn(const std::string& how) {
    // A guest needs no second check, and the answer from CheckAccount stays in use.
    if (how == UIThirdPartyLogin::Guest) {
        StartAtOnce();
        return;
    }
    auto onResponse = [this](const AuthUserCheck& check) {
        authUserCheck = check;
        StartAtOnce();
    };
    Game::LoginManager().CheckAccount({this, onResponse});
}

void UILogin::StartAtOnce() {
    ShowServerChoice();
    OnClickBtnStartGame();
}

// Built anew on each call, so it reflects the latest account check and not the characters of an
// earlier one.
ServerChoice UILogin::Choice() const {
    ServerChoice choice;
    choice.AddCharacters(authUserCheck.characterList);
    return choice;
}

void UILogin::ShowServerChoice() {
    layoutServerList->Set(ServerAPI::groupList, ServerAPI::gameList, authUserCheck.characterList,
                          {this, &UILogin::OnServerChosen});
    layoutStartGame->GetObject().SetActive(true);
    auto server = ServerToEnter();
    textServer->SetText(server ? server->name : "");
}

Shared<ServerData> UILogin::ServerToEnter() const {
    auto choice = Choice();
    auto& all = ServerAPI::gameList;
    auto last = std::ranges::find(all, Preferences::GetText(PlayerPrefsKey::LAST_LOGIN_SERVERID), &ServerData::server_id);
    // The last server wins regardless of traffic or status, and gives null only if it has no
    // address. The ranking below is used when no listed server has the saved id.
    if (last != all.end()) return (*last)->host.empty() ? nullptr : *last;
    for (auto& server : choice.Sorted(all))
        if (!choice.IsHidden(*server)) return choice.IsFull(*server) ? nullptr : server;
    return nullptr;
}

void UILogin::EnterServer(const ServerData& server) {
    // The current server, the saved id and the label change together, so that the next start finds
    // the server shown here.
    ServerAPI::SetGameServerId(server.server_id);
    Preferences::SetText(PlayerPrefsKey::LAST_LOGIN_SERVERID, server.server_id);
    textServer->SetText(server.name);
}

// The list may be stale, so it is requested again.
void UILogin::OnServerChosen(const std::string& serverId) {
    // The id is captured by copy, because the answer arrives after this method has returned and
    // the caller's string may be gone.
    auto decide = [=, this](DServerInfo& response) {
        if (!response.Succeeded()) {
            layoutServerList->Show(false);
            Game::ShowMessageBox("api_500", &Game::ReStart);  // "The server did not respond"
            return;
        }
        auto chooseAgain = [this] {
            layoutServerList->RefreshServerList(ServerAPI::groupList, ServerAPI::gameList);
            layoutServerList->Show(true);
        };
        // Also false for an id that has left the list, so the player is sent back to a refreshed
        // list in that case too.
        if (!IsSelectedServerValid(serverId)) {
            Game::ShowMessageBox("1523", {this, chooseAgain});  // "This server is full"
            return;
        }
        LogInfo("Login ServerId: " + serverId);
        layoutServerList->Show(false);
        // The check above has found this id in the same list, so the search cannot end without a
        // result.
        EnterServer(**std::ranges::find(ServerAPI::gameList, serverId, &ServerData::server_id));
        Preferences::SetInt(PlayerPrefsKey::HAS_LAST_LOGIN, 1);
    };
    ServerAPI::RequestGetServerInfo({this, decide}, false);
}

bool UILogin::IsSelectedServerValid(const std::string& serverId) const {
    auto choice = Choice();
    return std::ranges::any_of(ServerAPI::gameList,
                               [&](auto& server) { return server->server_id == serverId && !choice.IsFull(*server); });
}

void UILogin::OnClickBtnSwitchServer() {
    if (!isLoginInit) {
        LogInfo("登入尚未初始化");  // the login is not initialized yet
        return;
    }
    if (isWaitMsg) return;
    Game::ServerGeneralData()->ClearLeaderboardCdnTime();
    layoutServerList->Show(true);
}

void UILogin::OnClickBtnClearCache() {
    Game::ShowMessageBox(MessageBoxTable("2567", "2568", &Game::ClearCacheAndRestart, [] {}));  // "Repair data"
}

void UILogin::OnClickBtnAnnouncement() {
    Game::UIManager().GetUICanvas<UIAnnouncement>(UIAnnouncement::AssetName, [](UIAnnouncement& window) {
        window.Set(0, true);
        window.Open();
    });
}

void UILogin::OnClickBtnLogout() {
    if (!isLoginInit) {
        LogInfo("登入尚未初始化");  // the login is not initialized yet
        return;
    }
    Lock();
    auto logOut = [] {
        // Local data is cleared before the logout is requested, and the restart is handed over as
        // its callback.
        Game::ClearPlayerLocalData();
        Game::LoginManager().LogoutAccount(&Game::ReStart);
    };
    Game::ShowMessageBox(MessageBoxTable("324", logOut, [] {}));
}

void UILogin::GetBackButtonClick() {
    // An open server list uses up the back press, so the quit message needs another one.
    if (layoutServerList->TryClose()) return;
    if (Closeable() && !isWaitMsg) Game::ShowQuitGameMessage();
}

}  // namespace game
