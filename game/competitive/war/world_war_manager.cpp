#include "game/competitive/war/world_war_manager.h"

#include "framework/net/background_requests.h"
#include "game/battle/ui/banners/cut_scene_skill_cg_player.h"
#include "game/competitive/war/ui_choose_city.h"
#include "game/competitive/war/ui_notice_choose_city.h"
#include "game/competitive/war/ui_world_war_cycle_result.h"
#include "game/competitive/war/ui_world_war_lobby.h"
#include "game/competitive/war_boards/ui_guild_list.h"
#include "game/competitive/war_boards/ui_rank_list.h"
#include "game/competitive/war_boards/ui_world_war_leaderboard.h"
#include "game/competitive/war_boards/ui_world_war_rank_info.h"
#include "game/competitive/war_boards/ui_worldwar_playerinfo.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_map/world_war_camera.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/competitive/war_windows/ui_world_war_boss_details.h"
#include "game/competitive/war_windows/ui_world_war_cycle_reward.h"
#include "game/competitive/war_windows/ui_world_war_defense.h"
#include "game/competitive/war_windows/ui_world_war_tile_details.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/maps/map_utils.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/tutorial/ui_tutorial.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/quest/entry/ui_quest_info.h"

namespace game {

REGISTER(WorldWarManager)

namespace {

constexpr auto retryRoutine = "retry";
constexpr int quickRetries = 10, maxRetries = 13;
constexpr float warShadowDistance = 25, defaultShadowDistance = 80;

template <class... Screens> std::vector<const Type*> ClassesOf() { return {&Screens::rtType...}; }

}  // namespace

void WorldWarManager::LeaveToWorldMap() {
    Game::LoadScene(MakeShared<WorldMapSceneArgument>(WorldWarSceneArgument::SceneName, ""));
}

void WorldWarManager::Start() {
    Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit);
    auto beginRefreshing = [this] {
        WorldWarTimer();
        CheckWorldWarTimeStamp(true);
    };
    Game::SetRequestWorldWarDetail({this, beginRefreshing});
}

void WorldWarManager::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    tutorialWait = ScopedTutorialWait();
    lighting->shadowRadius = warShadowDistance;
    curArgumentBase = arguments ? std::move(arguments) : MakeShared<WorldWarSceneArgument>("");
    onLobbyUIComplete = std::move(onSceneReady);
    tutorialCb = {this, &WorldWarManager::PlayEntryTutorial};
    ReadMaintenanceWindow();
    if (auto& general = Game::ServerGeneralData(); general && !general->warList.empty()) {
        curWorldWarInfo = general->warList.front();
        UpdateCycleTimes();
    }
    closeClass = ClassesOf<UIChooseCity, UIGuildList, UINoticeChooseCity, UINoticeRankChange, UIRankList, UIWorldWarLeaderBoard,
                           UIQuestInfo, UIWorldWarCycleResult, UIWorldWarCycleReward, UIWorldWarDefense, UIWorldwarPlayerinfo,
                           UIWorldWarRankInfo, UIWorldWarTileDetails, UIWorldWarBossDetails, CutSceneSkillCGPlayer>();
    keepClass = ClassesOf<UIWorldWarLobby>();
    StartRoutine(this, "load", IfRunning::Refuse, StopWhen::Destroyed, LoadMap());
}

Routine WorldWarManager::LoadMap() {
    co_await OnError(&Game::ShowFatalError);
    Completion built;
    auto onBuilt = [&](Grid::Layout layout) {
        curWorldWarData = std::move(layout);
        built.Set();
    };
    co_await RunTied(HexGridBuilder.get(), HexGridBuilder->StartAssetLoad({&built, onBuilt}));
    if (!built.IsSet()) throw std::runtime_error("the war map could not be built");
    CheckTimeCache();
    if (WarUtils::OwnCamp() != 0) WorldWarTimer();
}

void WorldWarManager::OnExitScene(Action<> onCompleted) {
    StopRefreshing("玩家關閉陣營戰場景");  // the player closed the war scene
    // The response will not reach the cache any more.
    if (pendingRequests > 0) Game::WorldWarData().LastNextWarTime = -1;
    tutorialWait.Release();
    lighting->shadowRadius = defaultShadowDistance;
    onCompleted();
}

void WorldWarManager::OnDestroy() {
    if (worldwarTimer && Engine::TimeManager()) worldwarTimer->Remove();
}

void WorldWarManager::ReadMaintenanceWindow() {
    try {
        maintainStartTime = WarUtils::TodayAt("WORLDWAR_MAINTAINSTART");
        maintainEndTime = WarUtils::TodayAt("WORLDWAR_MAINTAINEND");
    } catch (const std::exception& error) { LogError(error.what()); }
}

void WorldWarManager::UpdateCycleTimes() {
    curWarTime = DateTimeUtils::UtcNowTimestampSync() / RefreshInterval * RefreshInterval;
    nextWarTime = curWarTime + RefreshInterval;
}

int WorldWarManager::UpdateRemainTime() const { return ToInt(double(nextWarTime - DateTimeUtils::UtcNowTimestampSync())); }

void WorldWarManager::CheckTimeCache() {
    auto& cache = Game::WorldWarData();
    if (UpdateRemainTime() <= 0 || !cache.CurGetWarDetailCache || cache.LastNextWarTime != nextWarTime) {
        CheckWorldWarTimeStamp(true);
        return;
    }
    CheckCampData(false);
    UpdateData(cache.CurGetWarDetailCache);
}

void WorldWarManager::WorldWarTimer() {
    if (worldwarTimer || hasStopped) return;
    worldwarTimer = MakeShared<AppTimer>("WORLDWAR_REFRESH", EUpdateFrequency::PerSecond, true);
    worldwarTimer->SetLoop(-1);
    worldwarTimer->SetCallbacks({}, {this, [this] { CheckWorldWarTimeStamp(false); }})->Run(1);
    LogInfo("已註冊 WorldWarTimer : 每10分鐘進行陣營戰內容更新");  // registered: refreshes the war every 10 minutes
}

void WorldWarManager::CheckWorldWarTimeStamp(bool force) {
    if (hasStopped) return;
    auto now = DateTimeUtils::UtcNowTimestampSync();
    if (!curWorldWarInfo || now >= curWorldWarInfo->end_time) {
        Refuse("2484", "陣營戰已過期");  // the season is over
    } else if (now >= maintainStartTime && now <= maintainEndTime) {
        Refuse("2489", "陣營戰伺服器每日維護中");  // daily maintenance
    } else if (force || UpdateRemainTime() <= UpdateDelay) {
        UpdateCycleTimes();
        Game::WorldWarData().LastNextWarTime = nextWarTime;
        ++pendingRequests;
        auto request = [this] { ServerAPI::RequestGetWarDetail({}, {this, &WorldWarManager::OnWarDetail}); };
        if (isLobbyOpen) InBackground(request);  // entering the war waits for its data; a refresh does not hold up the player
        else request();
    }
}

void WorldWarManager::Refuse(const char* messageId, const char* reason) {
    onLobbyUIComplete();
    Game::ShowMessageBox(messageId, &WorldWarManager::LeaveToWorldMap);
    StopRefreshing(reason);
}

void WorldWarManager::StopRefreshing(const char* reason) {
    hasStopped = true;
    StopRoutines(this, retryRoutine);
    Game::Connecting(false);
    if (!worldwarTimer) return;
    std::exchange(worldwarTimer, nullptr)->Remove();
    LogInfo(Format("已註銷 WorldWarTimer -> {0}", reason));  // stopped
}

void WorldWarManager::OnWarDetail(DGetWarDetail& response) {
    --pendingRequests;
    if (response.Succeeded()) {
        if (!hasStopped) CheckCampData(true);
        UpdateData(MakeShared<DGetWarDetail>(response));
        getDataErrorFailTimes = 0;
        LogInfo("RequestGetWarDetail Success");
        return;
    }
    Game::WorldWarData().LastNextWarTime = -1;
    // "No war data from the server yet: retrying"
    LogError(Format("RequestGetWarDetail Fail || Server尚未回傳陣營戰每10分鐘資料 正在重試連接 失敗次數: {0},returnCode:{1}",
                    ++getDataErrorFailTimes, response.ReturnCode().Text()));
    if (!hasStopped) StartRoutine(this, retryRoutine, IfRunning::Replace, StopWhen::Destroyed, ReGetWarDetail());
}

Routine WorldWarManager::ReGetWarDetail() {
    ScopedSwitch connecting;
    if (!isLobbyOpen) connecting = ScopedConnecting();
    LogInfo("RequestGetWarDetail Again");
    if (getDataErrorFailTimes > maxRetries) {
        LeaveToWorldMap();
        StopRefreshing("RequestGetWarDetail Fail");
        co_return;
    }
    co_await Seconds(getDataErrorFailTimes <= quickRetries ? 3 : 10);
    connecting.Release();  // the command shows it itself
    CheckWorldWarTimeStamp(true);
}

void WorldWarManager::UpdateData(Shared<DGetWarDetail> detail) {
    Game::WorldWarData().SetWarDetail(detail);
    if (!HexGridBuilder) return;
    HexGridBuilder->UpdateData(*detail);
    HexGridBuilder->ShowCampOccupyEffect(curArea);  // an open lobby has shown them before the owners changed
}

void WorldWarManager::CheckCampData(bool updateCamp) {
    int campId = WarUtils::OwnCamp();
    if (campId == 0) {
        OpenCampChoice();
        return;
    }
    if (!updateCamp) {
        FetchLobby();
        return;
    }
    UGetCamp request;
    request.TimeNum(Game::WorldWarOverview()->timeNum);
    request.CampId(campId);
    auto onCampData = [=, this](DGetCamp& response) {
        if (Game::SceneManager().MainSceneName() != WorldWarSceneArgument::SceneName) return;
        if (response.Succeeded()) FetchLobby();
        else LogInfo(Format("RequestGetCampData Fail,CampId :{0}", campId));
    };
    ServerAPI::RequestGetCampData(request, {this, onCampData});
}

void WorldWarManager::OpenCampChoice() {
    onLobbyUIComplete();
    auto open = [this](UIChooseCity& choice) {
        choice.EnableBackButton(true);
        choice.Open();
        CheckTutorial();
    };
    Game::UIManager().GetUICanvas<UIChooseCity>(UIChooseCity::AssetName, {this, open});
}

void WorldWarManager::FetchLobby() {
    Game::UIManager().GetUICanvas<UIWorldWarLobby>(UIWorldWarLobby::AssetName, {this, &WorldWarManager::ShowLobby});
}

void WorldWarManager::ShowLobby(UIWorldWarLobby& lobby) {
    auto& cache = Game::WorldWarData();
    cache.UpdateWorldWarCache(Game::WorldWarOverview()->tileMap, cache.CurGetWarDetailCache);
    HexGridBuilder->ShowCampOccupyEffect(curArea);
    lobby.Init();
    lobby.InitWorldWarCounter(UpdateRemainTime());
    if (!lobby.GetObject().ActiveSelf()) {
        PlaceCamera();
        if (TutorialManager::IsRunning()) WithScreen<UITutorial>([](UITutorial& overlay) { overlay.Close(); });
        ReplayUiCommands(*this, *curArgumentBase);
        lobby.Open();
        isLobbyOpen = true;
        onLobbyUIComplete();
        tutorialWait.Release();
        tutorialCb();
    }
    CheckRankChange();
}

void WorldWarManager::PlaceCamera() const {
    auto& camera = *WorldWarCamera::Instance;
    auto& pose = camera.GetTransform();
    auto camp = std::size_t(WarUtils::OwnCamp() - 1);
    if (auto view = DynamicCast<WorldWarSceneArgument>(curArgumentBase); view && view->CameraPos != Vector3()) {
        pose.SetLocalPosition(view->CameraPos);
        pose.SetLocalRotation(Quaternion::Euler(view->CameraRotate));
        pose.SetLocalScale(view->CameraScale);
        camera.IsFar = view->ZoomIn;
    } else if (curWorldWarData && camp < curWorldWarData->value.campCameraPos.size()) {
        pose.SetLocalPosition(curWorldWarData->value.campCameraPos[camp]);
    }
}

bool WorldWarManager::CheckRankChange() {
    CheckCycleResult();
    return false;
}

void WorldWarManager::CheckCycleResult() {
    auto& cache = Game::WorldWarData();
    int cycle = Game::WorldWarOverview()->timeNum;
    int previous = std::exchange(cache.CurWorldWarTimeNum, cycle);
    if (cycle == 0) return;
    if (std::int64_t(cycle) - previous != 1) {
        PlayTilesWinLoseEffect();
        return;
    }
    cache.LastWorldWarTimeNum = previous;
    cache.lastCycleResult = {.CampID = WarUtils::OwnCamp()};
    WithScreen<UIWorldWarCycleResult>([](UIWorldWarCycleResult& result) {
        result.Init(Game::WorldWarData().lastCycleResult);
        result.Close();
    });
    Game::UIManager().CloseOrKeepDerivedClass(closeClass, keepClass);
    if (std::exchange(isNewsOpen, true)) return;  // the player has been away for several cycles
    auto onConfirm = [this] {
        isNewsOpen = false;
        PlayTilesWinLoseEffect();
    };
    ShowNews("345", {this, onConfirm});  // a new cycle has begun
}

void WorldWarManager::PlayTilesWinLoseEffect() {
    int changed = 0;
    for (auto& [tileId, owner] : Game::WorldWarData().tileMapCache)
        if (auto* tile = HexGridBuilder->worldwarTileList.Find(tileId)) changed += (*tile)->CheckPlayWinLoseEffect();
    if (changed > 0) Game::PlayOneShotSFX("sou_042");
}

void WorldWarManager::CheckTutorial() {
    tutorialWait.Release();
    auto tutorial = GameTable::Tutorial->GetAfterBattleData(GameTable::Parameter->FirstWorldwarTutorialId());
    if (!TutorialExtension::PlayTutorial(tutorial, true)) tutorialCb();
}

void WorldWarManager::PlayEntryTutorial() const {
    if (curArgumentBase->TutorialId > 0) StartPendingTutorial(*curArgumentBase, {});
    else if (TutorialManager::IsRunning()) OpenScreen<UITutorial>();
}

}  // namespace game
