/*
 * Takes the player from launch to the world map in a chain of coroutines that run one after
 * another. OnEnterScene picks the route: the full start-up, or a shorter one after the tutorial
 * stage; both end in EnterWorldMapScene. The steps return no result: one that cannot go on leaves
 * isProcessGreen false, and StartBootup checks the flag before it begins the next. Server requests
 * take callbacks and are turned into waits by AwaitCallback, which may never end, or by
 * PendingResponse, which gives null when no response comes.
 */
#include "game/shell/boot/bootup_scene.h"

#include "framework/core/asset_manager.h"
#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/core/utils/plinth_utils.h"
#include "framework/net/connect_settings.h"
#include "framework/net/network_manager.h"
#include "framework/ui/ui_manager.h"
#include "game/maps/world_map_manager.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/game_server_settings.h"
#include "game/server/pending_response.h"
#include "game/server/records/banner_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/records/server_data.h"
#include "game/server/records/word_ban_list.h"
#include "game/server/server_api.h"
#include "game/shell/boot/await_callback.h"
#include "game/shell/boot/bootup_choose_voice.h"
#include "game/shell/boot/content_catalog.h"
#include "game/shell/boot/store_start.h"
#include "game/shell/boot/ui_loading.h"
#include "game/shell/boot/ui_maintenance.h"
#include "game/shell/bootup_scene_argument.h"
#include "game/shell/daily_marks.h"
#include "game/shell/entry/ui_login.h"
#include "game/shell/fatal_errors.h"
#include "game/shell/file_notices.h"
#include "game/shell/game.h"
#include "game/shell/prompt_cache.h"
#include "game/ui/common/menus/ui_system_alarm.h"
#include "game/ui/common/ui_message_box.h"
#include "game/ui/progression/news/ui_news_ticker.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/services.h"
#include "runtime/files/preferences.h"
#include "runtime/frame/clock.h"
#include "runtime/media/video_player.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(BootupScene)

namespace {

void SendAnalytics(EventLogPoint point) { Game::EventLogProcessor().SendEvent(point); }

// Waits for any response. Without one, an error box is open and the wait never ends.
template <class D> AwaitCallback WaitForResponse(void (*request)(Action<D*>)) {
    // The outer callback belongs to the Game object and ignores the record it is given. The inner
    // one belongs to the wait, so a response that comes after the routine was stopped does
    // nothing.
    return AwaitCallback([=](Action<> done) { request({Game::Instance(), [=] { done(); }}); });
}

template <class D> Routine Refresh(bool (ServerGeneralData::*isExpired)() const, void (*request)(Action<D*>)) {
    if ((*Game::ServerGeneralData().*isExpired)()) co_await WaitForResponse(request);
}

}  // namespace

void BootupScene::Awake() { SetLogLevel(LogLevel::Error); }

void BootupScene::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    if (uiLogo) uiLogo->GetObject().SetActive(false);
    // The scene counts as ready before start-up begins, so loading it does not wait for the server
    // or the player.
    onSceneReady();
    auto* from = dynamic_cast<BootupSceneArgument*>(arguments.get());
    if (!from || !from->IsBackFromTutorialStage) {
        BeginStartUp();
        return;
    }
    HideHint();
    StartRoutine(this, "back from tutorial", IfRunning::Refuse, StopWhen::Destroyed, BackFromTutorialStage());
}

void BootupScene::HideHint() {
    if (connectingHint) connectingHint->SetActive(false);
}

void BootupScene::BeginStartUp() {
    // Set before the routine starts, because a flag left false by an earlier stop would end the
    // new run after its first step. With Replace, a run that is still waiting gives way to this
    // one.
    isProcessGreen = true;
    StartRoutine(this, "start-up", IfRunning::Replace, StopWhen::Destroyed, StartBootup());
}

Routine BootupScene::StartBootup() {
    // Comes first, so that an exception in a later step reaches the fatal error box.
    co_await OnError(&Game::ShowFatalError);
    Preferences::Has("");  // reads them
    co_await Until([] { return !FileNotices::IsAnyOpen(); });
    Game::InitEventLog();
    // Has to precede the first request: the steps below rely on these handlers to open the error
    // box and clear isProcessGreen.
    ListenForErrors();
    // The order matters. StartAddressableSystem reads the ClientVersion that StartClientVersion
    // stores, and StartGetCdnTimeData calls InitServerData before the three steps after it ask
    // whether their cached data has expired.
    for (auto step : {&BootupScene::StartStoreVersion, &BootupScene::StartGetServerInfo, &BootupScene::StartClientVersion,
                      &BootupScene::StartAddressableSystem, &BootupScene::StartLoadingUI, &BootupScene::PreloadGameAssets,
                      &BootupScene::StartGetCdnTimeData, &BootupScene::StartGetBannerData, &BootupScene::StartGetForbiddenWords,
                      &BootupScene::StartGetMallData}) {
        co_await (this->*step)();
        if (!isProcessGreen) co_return;
    }
    SendAnalytics(EventLogPoint::StartPageOpen);
    co_await StartWaitLoginUI(false);
    if (!isProcessGreen) co_return;
    uiLoading->Close();
    co_await StartWaitIAPManager();
    if (!isProcessGreen) co_return;
    co_await StartGetGeneralData();
    if (isProcessGreen) EnterWorldMapScene();
}

// After the first battle the player names the character. No checks are repeated and network errors have no handler here: a
// request without a response counts as failed.
Routine BootupScene::BackFromTutorialStage() {
    co_await OnError(&Game::ShowFatalError);
    co_await StartWaitLoginUI(true);
    co_await StartWaitIAPManager();
    // PendingResponse instead of Refresh, as it also ends when no response comes. The result is
    // not looked at, so the opening then plays all the same.
    if (Game::ServerGeneralData()->IsGeneralExpired()) co_await PendingResponse<DGeneralData>(&ServerAPI::RequestGetGeneralData);
    co_await StartPlayOpening();
    EnterWorldMapScene();
}

// In the next three steps, a missing response has already opened the error box that stops start-up. So has an unparsable
// response, which is delivered as an empty record.

Routine BootupScene::StartStoreVersion() {
    // A null response leaves the loop and marks start-up as stopped. Only VERSION_CORRECT lets it
    // go on; after another code, the request is sent again once the awaited box or notice ends.
    while (auto response = co_await PendingResponse<DVersionInfo>(&ServerAPI::RequestStoreVersion)) {
        // An empty record still passes the loop condition, so this check is what catches an
        // unparsable response.
        if (!isProcessGreen) co_return;
        auto code = response->ReturnCode();
        LogInfo("StartStoreVersion=" + code.Text());
        SendAnalytics(EventLogPoint::StartUp);
        SendAnalytics(EventLogPoint::CheckNetwork);
        if (code == EReturnCodeCommon::VERSION_CORRECT) co_return;
        if (code == EReturnCodeCommon::SERVER_MAINTAIN) {
            co_await WaitForMaintenance(response->ReturnMsg());
        } else if (code == EReturnCodeCommon::VERSION_INCONSISTENT) {
            co_await ShowVersionMismatch(response->store_url);
        } else {
            Game::EventLogProcessor().SaveEventUntilNextStart(EventLogPoint::CheckNetworkError);
            co_await StartShowNetworkMsgBox(code);
        }
    }
    isProcessGreen = false;
}

Routine BootupScene::StartGetServerInfo() {
    auto request = [](Action<DServerInfo&> callback) { ServerAPI::RequestGetServerInfo(std::move(callback), true); };
    while (auto response = co_await PendingResponse<DServerInfo>(request)) {
        if (!isProcessGreen) co_return;
        auto code = response->ReturnCode();
        LogInfo("RequestGetServerInfo=" + code.Text());
        if (code == EReturnCodeCommon::RETURN_SUCCESS) {
            if (!response->list.empty()) co_return;
            // A success without servers is treated as a refusal: code 200 with an empty list shows
            // the box for DATA_NOT_FOUND, and the list is requested again.
            code = EReturnCodeCommon::DATA_NOT_FOUND;
        }
        if (code == EReturnCodeCommon::SERVER_MAINTAIN) co_await WaitForMaintenance(response->ReturnMsg());
        co_await StartShowNetworkMsgBox(code);
    }
    isProcessGreen = false;
}

Routine BootupScene::StartClientVersion() {
    while (auto response = co_await PendingResponse<DVersionInfo>(&ServerAPI::RequestClientVersion)) {
        if (!isProcessGreen) co_return;
        auto code = response->ReturnCode();
        LogInfo("RequestClientVersion=" + code.Text());
        if (code == EReturnCodeCommon::VERSION_CORRECT || code == EReturnCodeCommon::RETURN_SUCCESS) {
            // When start-up runs again, a record already stored stays, and StartAddressableSystem
            // builds its path from that one.
            if (!GameServerSettings::ClientVersion) GameServerSettings::ClientVersion = response;
            co_return;
        }
        co_await StartShowNetworkMsgBox(code);
    }
    isProcessGreen = false;
}

Routine BootupScene::StartAddressableSystem() {
    LogInfo("StartAddressableSystem");
    Game::AssetManager().UpdateRemoteLoadPath(NetworkConnectSettings::AssetBundleServer() +
                                              GameServerSettings::ClientVersion->patch_version);
    // Set before the wait, so an error during initialisation already counts as one that needs a
    // full restart.
    isAddressableRemotePathSet = true;
    co_await InitAddressableSystem();
    Game::UIManager().CalculateSafeArea();
}

Routine BootupScene::StartGetCdnTimeData() {
    Game::InitServerData();
    // Requested at each start-up, unlike the records below, which are fetched only when expired.
    co_await WaitForResponse(&ServerAPI::RequestCheckCdnTime);
}
Routine BootupScene::StartGetBannerData() { return Refresh(&ServerGeneralData::IsBannerExpired, &ServerAPI::RequestGetBanner); }
Routine BootupScene::StartGetForbiddenWords() {
    return Refresh(&ServerGeneralData::IsWordBanExpired, &ServerAPI::RequestForbiddenWords);
}
Routine BootupScene::StartGetMallData() { return Refresh(&ServerGeneralData::IsMallExpired, &ServerAPI::RequestGetMall); }
Routine BootupScene::StartGetGeneralData() {
    return Refresh(&ServerGeneralData::IsGeneralExpired, &ServerAPI::RequestGetGeneralData);
}

Routine BootupScene::StartWaitLoginUI(bool isBackFromTutorial) {
    LogInfo("StartWaitLoginUI");
    co_await AwaitCallback([=, this](Action<> onFinish) {
        // The login screen may be delivered later, when an exception would no longer pass through
        // the routine that asked for it, so the error box is opened from here. The wait goes on
        // until the login screen calls onFinish.
        auto begin = [=](UILogin& login) {
            RunOrShowFatalError([&] { isBackFromTutorial ? login.DirectNewStart(onFinish) : login.Setup(onFinish); });
        };
        Game::UIManager().GetUICanvas<UILogin>(UILogin::AssetName, {this, begin});
    });
}

// A slow or unavailable store does not block the login.
Routine BootupScene::StartWaitIAPManager() {
    LogInfo("StartWaitIAPManager");
    InitIAPManager();
    // The end is computed once, when the wait begins: started at 10 on the game clock, it gives up
    // at 13.
    co_await Until([end = Clock::Game() + 3] { return Game::IAPManager().IsInitialized() || Clock::Game() >= end; });
}

Routine BootupScene::StartPlayOpening() {
    // The way back from the tutorial skips the steps of StartBootup, so the loading screen has to
    // be prepared here before uiLoading is used.
    co_await StartLoadingUI();
    uiLoading->SetBtnSkip(true);
    uiLoading->Open();
    uiLoading->SetProgressActive(false);
    co_await uiLoading->StartPlayVideo();
    co_await uiLoading->StartWaiting();
}

Routine BootupScene::StartBootupVoice() {
    if (!bootupChooseVoice->IsVoiceFirstBootup()) co_return;
    co_await bootupChooseVoice->PrepareChooseVoicePanel();
    co_await bootupChooseVoice->WaitForVoiceConfirm();
}

namespace {

// Runs once a day; a day starts at 06:00.
void BeginNewDay() {
    constexpr const char* RESET_TIME_6 = "RESET_TIME_6";
    if (!IsDailyDue(RESET_TIME_6, DateTimeUtils::UtcNowTimestamp())) return;
    // 06:00 on the next calendar day: on 4 May at 09:00 this gives 5 May at 06:00. The sum is a
    // local time and is converted to Unix time before it is stored.
    auto six = DateTimeUtils::NowSync().Date() + TimeSpan::Hours(6) + TimeSpan::Days(1);
    SetNextDaily(RESET_TIME_6, DateTimeUtils::DataTimeLocalToUnix(six));
    // The next due time is already stored, so a player without an arena record, or with a diffTime
    // of 0 or less, is not looked at again until then.
    if (auto& arena = Game::PlayerData()->pvp; !arena || arena->rankData.diffTime <= 0) return;
    Game::PromptCache()->PvpLeaderboardReward = true;
    Game::PromptManager().CheckNode("pvp_leaderboard");
}

template <class Screen> void OpenOverlay() {
    Game::UIManager().GetUICanvas<Screen>(Screen::AssetName, [](Screen& overlay) { overlay.Open(); }, CacheMethod::Permanent);
}

}  // namespace

void BootupScene::EnterWorldMapScene() {
    PlatformServices().crashReporter->Set("user_id", Game::PlayerData()->userId);
    // The scene's own handlers are dropped before the lasting ones are added, so that one error is
    // not answered twice. The new handlers belong to Game and not to this scene, which is about to
    // be left.
    IgnoreErrors();
    auto& events = Game::EventManager();
    events.AddEventHandler(ENetworkEvent::HttpError, &Game::ShowHttpErrorMessage, CacheMethod::Permanent);
    events.AddEventHandler(ENetworkEvent::DataParseError, &Game::ShowDataParseErrorMessage, CacheMethod::Permanent);
    events.AddEventHandler(EKeyloadEvent::VersionNotMatch, &Game::ShowCatalogMismatch, CacheMethod::Permanent);
    ServerAPI::StartChatSystem();
    OpenOverlay<UINewsTicker>();
    Game::InitStaticTimers();
    Game::UpdateLoadingImg();
    BeginNewDay();
    SendAnalytics(EventLogPoint::LoadWorldMapStart);
    WorldMapManager::IsLogin = true;
    Game::LoadScene(MakeShared<WorldMapSceneArgument>("login_scene", ""));
    OpenOverlay<UISystemAlarm>();
}

}  // namespace game
