#include "game/maps/area_ui/ui_area_map_main.h"

#include "framework/core/scene/scene_main_camera.h"
#include "game/battle/ui/clear/area_all_clear.h"
#include "game/battle/ui/clear/ui_star_reward.h"
#include "game/maps/area/area_map_animator_controller.h"
#include "game/maps/area/area_map_camera_controller.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/map_signs.h"
#include "game/maps/area/map_station.h"
#include "game/maps/area/quest_container.h"
#include "game/maps/area_ui/area_panels.h"
#include "game/maps/area_ui/area_quest_button.h"
#include "game/maps/area_ui/ui_friend_progress.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/novice/quest_guides.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER_SCREEN(UIAreaMapMain, UIAreaMapMain::AssetName)

namespace {

// A station code is chapter * 10 + station. `progress` is the code of the last station that the friend has cleared.
int NextStationCode(int progress) {
    if (progress == 0) return 1011;
    return progress % 10 < stationsPerChapter ? progress + 1 : progress - progress % 10 + 11;
}

bool HasVipBossAt(int chapter, int station) {
    auto* boss = Game::PlayerData()->records->vipbossMap.Find(chapter);
    return Game::CanAccessVipBossQuest(boss) && StationOfVipBoss(boss->questId) == station;
}

void ShowShare(NorvaneBar& bar, NorvaneText& value, float fraction) {
    bar.SetValue(fraction);
    value.SetText(Format("{0}%", ToInt(RoundHalfEven(fraction * 100))));
}

}  // namespace

void UIAreaMapMain::InitNavigation() {
    questContainer = Game::AreaMapManager->QuestContainer();
    cameraController = Game::AreaMapManager->CameraController();
    Ref<SceneMainCamera> camera = SceneMainCamera::Instance();
    camera->SetDrag(cameraController.get());
    camera->SetPinch(cameraController.get());
    SetClickHandler(backButton, {this, &UIAreaMapMain::OnBackButtonClick});
    SetClickHandler(zoomOutButton, {this, &UIAreaMapMain::OnZoomOutClick});
    SetClickHandler(diamondAddBtn, {this, &UIAreaMapMain::OnClickOpenMartUI});
    questRoot->SetActive(false);
}

void UIAreaMapMain::Init() {
    InitNavigation();
    SetClickHandler(starRewardBtn, {this, &UIAreaMapMain::OnOpenStoryReward});
    SetClickHandler(receiveAllStarCrumbBtn, {this, &UIAreaMapMain::OnReceiveAllStarCrumb});
    noviceQuestGuide->Set({this, &UIAreaMapMain::EnableCanvas}, {this, &UIAreaMapMain::DisableCanvas});
    ShowDifficulty();
    for (auto& background : {reviewModeBg, level2Bg, level3Bg})
        if (background->GetObject().ActiveSelf())  // a hidden pulse would only force redraws
            FadeTo(Ref<Graphic>(background), 0.2f, 0.8).SetLoops(-1, Loops::PingPong).SetEase(Ease::InOutSine);
    review->OnClose += {this, &UIAreaMapMain::OnReviewClosed};
}

void UIAreaMapMain::ShowDifficulty() {
    auto difficulty = Game::MainStoryDifficulty();
    SetShown(level2Bg, difficulty == EMainStoryDifficulty::Level2);
    SetShown(level3Bg, difficulty == EMainStoryDifficulty::Level3);
    SetShown(levelBanner, difficulty != EMainStoryDifficulty::Level1);
    levelBanner->SetSpriteState(int(difficulty) - 1);
}

void UIAreaMapMain::ShowChapterName() {
    mainStoryData = Game::AreaMapManager->MainStoryData();
    AreaName->SetMessageIndex(mainStoryData->MapName);
    AreaSubName->SetMessageIndex(mainStoryData->Title);
}

void UIAreaMapMain::SetUI() {
    ShowChapterName();
    auto* area = Game::PlayerData()->records->mainstoryMap.Find(mainStoryData->IndexNormal());
    ShowShare(*securityBar, *securityValue, area ? area->securityPercentage() : 0);
    ShowShare(*prosperityBar, *prosperityValue, area ? area->bustlingPercentage() : 0);
    vipBossAppear->Set(*mainStoryData);
    starCrumbAppear->Set(*mainStoryData);
    UpdateReceiveAllStarCrumbBtn();
}

void UIAreaMapMain::RefreshAfterClear() {
    SetUI();
    CheckStarRewardEfx();
    stageIdx = -1;
    questRoot->SetActive(false);
}

void UIAreaMapMain::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    Lock();
    if (tweenPlayer) tweenPlayer->PlayForward();
    else Unlock();
    SetUI();
}

void UIAreaMapMain::ShowLocked() {
    Show();
    EnterStack({});
    if (tweenPlayer) tweenPlayer->CompleteTween();
    SetUI();
    Lock();
}

void UIAreaMapMain::Close() {
    LeaveStack();
    Lock();
    onClosed();
    GetObject().SetActive(false);
}

void UIAreaMapMain::OnEnable() {
    Game::EventManager().AddEventHandler(EUIEvent::VipBossCleared, {this, &UIAreaMapMain::OnVipBossCleared},
                                         CacheMethod::CacheUntilSceneExit);
}

void UIAreaMapMain::OnDisable() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(EUIEvent::VipBossCleared, {this, &UIAreaMapMain::OnVipBossCleared});
}

void UIAreaMapMain::GetBackButtonClick() {
    if (Closeable()) OnBackButtonClick();
}

void UIAreaMapMain::OnBackButtonClick() {
    Lock();
    Game::LoadScene(MakeShared<WorldMapSceneArgument>("ui_area_map", ""));
}

void UIAreaMapMain::AddQuestStationButton(const StationGrid& grid, bool showNewStation) {
    ClearEntries(*stationScroll->content);
    stationToggles.clear();
    for (int index = 0; auto& row : grid) {
        if (AddStationButton(row, index++)) continue;
        if (showNewStation) {
            Game::PlayOneShotSFX("sou_032");
            stationToggles.back()->NewSelectionEfx().SetActive(true);
        }
        break;
    }
}

// Returns whether the station is fully cleared.
bool UIAreaMapMain::AddStationButton(const StationQuests& row, int index) {
    bool cleared = std::ranges::all_of(row, [](StationQuest quest) { return Game::HasQuestClear(quest.questId); });
    int stars = 0;
    for (auto quest : row) stars += Game::GetQuestStar(quest.questId);
    int chapter = row.back().questId / 100;

    auto& button = AddEntry(stationSample, *stationScroll->content);
    button.Set(row.back().questId, index + 1, {stars, starsPerQuest * questsPerStation}, HasVipBossAt(chapter, index), false);
    stationToggles.emplace_back(&button);
    stationGroup->AddAndBind(button.Toggle(), index);
    auto onToggled = [=, this](NorvaneToggle& toggle) {
        if (!toggle.IsOn()) return;
        ZoomIn(index);
        if (!cleared || HasVipBossAt(chapter, index)) questContainer->ShowVipBossQuest(cleared);
        questRoot->SetActive(true);
        SetQuests(row);
    };
    button.Toggle().OnValueChanged += {this, onToggled};
    if (index == 0 && WantsStationTag())
        button.GetObject().GetOrAdd<TutorialUiTag>().SetTag("area_first_station", &button.Toggle(), true);
    return cleared;
}

void UIAreaMapMain::RefreshStationReviewMode(const StationGrid& grid) {
    for (std::size_t i = 0; i < std::min(grid.size(), stationToggles.size()); ++i)
        stationToggles[i]->RefreshReviewCleared(
            std::ranges::all_of(grid[i], [](StationQuest quest) { return Game::HasReviewQuestClear(quest.questId); }));
}

void UIAreaMapMain::SelectStation(int index, bool isReview) {
    reviewToggle->SetIsOn(isReview);
    if (!stationToggles.empty()) stationGroup->NotifyToggles(std::clamp(index, 0, int(stationToggles.size()) - 1));
}

void UIAreaMapMain::SetQuests(const StationQuests& row) {
    auto& records = *Game::PlayerData()->records;
    for (std::size_t i = 0; i < row.size(); ++i) {
        auto& quest = GameTable::QuestData(row[i].questId);
        bool unlocked = quest->RequiredQuest == 0 || records.questMap.Contains(quest->RequiredQuest);
        quests.at(i)->SetData(quest);
        quests.at(i)->SetRecord(unlocked, Game::GetQuestStar(quest->Index), records.GetDailyQuestCount(quest->Index));
    }
}

void UIAreaMapMain::ZoomIn(int index) {
    stageIdx = index;
    cameraController->PlayCameraToStationPoint(index, stationToggles.at(std::size_t(index))->HasStationCleared, flightSeconds,
                                               {});
    questContainer->ShowStarCrumbs(index);
    questContainer->SetLockedEfx(false);
    ShowFriend(false);
    UpdateReceiveAllStarCrumbBtn();  // more may have fallen while the player stayed on the map
}

void UIAreaMapMain::ZoomOut() {
    stageIdx = -1;
    UpdateReceiveAllStarCrumbBtn();
    cameraController->PlayCameraToStartPoint(flightSeconds, {this, [this] { ShowFriend(true); }});
    questContainer->ShowVipBossQuest(false);
    questContainer->HideStarCrumbs();
    questContainer->SetLockedEfx(true);
    questRoot->SetActive(false);
}

void UIAreaMapMain::OnZoomOutClick() {
    ZoomOut();
    stationGroup->ResetAllToggle();
}

void UIAreaMapMain::OnReviewClosed() {
    ZoomOut();
    for (auto& button : stationToggles) button->Toggle().SetIsOnSilently(false);
}

void UIAreaMapMain::ZoomInAndOpenQuest(int questId) {
    reviewToggle->SetIsOn(false);
    questContainer->ShowStarCrumbs(stageIdx);
    questContainer->SetLockedEfx(false);
    questContainer->ShowVipBossQuest(false);
    ShowFriend(false);

    Action<> openQuest(this, [=] { Game::OpenQuestInfoUI(GameTable::QuestData(questId), false, 0); });
    int target = questId % 100 / 10 - 1;
    if (target == stageIdx || std::size_t(target) >= stationToggles.size()) {
        openQuest();
        return;
    }
    auto& button = *stationToggles[std::size_t(target)];
    stationGroup->ResetAllToggle();
    button.Toggle().SetIsOn(true);
    cameraController->PlayCameraToStationPoint(target, button.HasStationCleared, flightSeconds, openQuest);
}

void UIAreaMapMain::SetFriend(const std::vector<Ref<MapStation>>& stations) {
    friendProgressButtons.clear();
    ClearEntries(*friendProgressButtonRoot);
    for (auto& station : stations) {
        if (station->IsBossCleared()) continue;
        Friends here;
        for (auto& user : Game::PlayerData()->social->friendList)
            if (NextStationCode(user->mainstory) == station->QuestIndex() / 10) here.push_back(user);
        if (here.empty()) continue;
        std::ranges::stable_sort(here, std::greater(), [](auto& user) { return user->loginTime; });

        auto& marker = AddEntry(friendProgressButton, *friendProgressButtonRoot);
        marker.Set(here);
        marker.SetButton({this, [here] { UIFriendProgress::OpenWith(here); }});
        friendProgressButtons.emplace_back(&marker, station);
    }
}

void UIAreaMapMain::ShowFriend(bool active) {
    SetShown(friendProgressButtonRoot, active);
    if (!active) return;
    for (auto& [marker, station] : friendProgressButtons) {
        auto& rect = RectTransform::Of(*marker);
        rect.SetPosition(SceneToCanvas(station->GetTransform().Position()));
        rect.SetAnchoredPosition(rect.AnchoredPosition() + Vector2{0, station->IsFinal() ? 50.f : 35.f});
    }
}

void UIAreaMapMain::CheckAppear() { StartRoutine(this, "appear", IfRunning::Replace, StopWhen::Inactive, StartCheckAppear()); }

Routine UIAreaMapMain::StartCheckAppear() {
    auto play = [](AreaAppear& banner) { return RunTied(&banner, banner.Play()); };
    if (Game::CanAccessVipBossQuest(Game::PlayerData()->records->GetVipBoss(mainStoryData->Index))) co_await play(*vipBossAppear);
    if (Game::PlayerData()->starCrumb->HasStarCrumb(mainStoryData->Index)) co_await play(*starCrumbAppear);
}

void UIAreaMapMain::ShowStarCrumbPrompt(bool show) {
    for (auto& button : stationToggles) button->ShowPrompt(show);
}

void UIAreaMapMain::UpdateReceiveAllStarCrumbBtn() {
    bool hasCrumbs = Game::PlayerData()->starCrumb->HasStarCrumb(mainStoryData->Index);
    receiveAllStarCrumbBtn->SetInteractable(hasCrumbs);
    receiveAllStarCrumbBtn->Get<CanvasGroup>()->SetAlpha(hasCrumbs ? 1 : 0.5f);
    receiveAllStarCrumbBtnEfx->SetActive(hasCrumbs);
}

void UIAreaMapMain::OnReceiveAllStarCrumb() {
    auto& record = *Game::PlayerData()->starCrumb;
    auto* crumbs = record.CurrentData();
    if (!crumbs) return;
    UGetCrumbReward request;
    auto first = std::ranges::find_if(*crumbs, [](auto& crumb) { return crumb.second == 0; });
    if (first != crumbs->end()) request.CrumbId(first->first);
    request.Hour(record.CurrentHour());
    request.Type(true);
    ServerAPI::RequestGetCrumbReward(request, {this, &UIAreaMapMain::OnStarCrumbsReceived});
}

void UIAreaMapMain::OnStarCrumbsReceived(DGetCrumbReward& response) {
    if (response.Succeeded()) MapStarCrumb::ShowReward(response.diffItems);
    else if (response.ReturnCode() != EReturnCodeCustom::EXPIRED_ERROR) return;
    questContainer->ClearStarCrumbs();
    UpdateReceiveAllStarCrumbBtn();
}

void UIAreaMapMain::CheckStarRewardEfx() {
    starRewardEfx->SetActive(Game::PlayerData()->records->CanGetStarReward(EStarReward::Story));
}

void UIAreaMapMain::OnOpenStoryReward() {
    auto inputOff = MakeShared<ScopedInputOff>();
    auto show = [=, this](UIStarReward& track) {
        inputOff->Release();
        track.Open({this, &UIAreaMapMain::CheckStarRewardEfx});
    };
    Game::UIManager().GetUICanvas<UIStarReward>(UIStarReward::ASSET_NAME_STORY, {this, show});
}

Routine UIAreaMapMain::StartPlayGetStar(std::vector<Vector3> origins) {
    for (std::size_t i = 0; i < origins.size(); ++i) {
        auto& star = starRewardFlyEfx.at(i);
        SetShown(star, true);
        star->SetPosition(SceneToCanvas(origins[i]));
        MoveAnchored(star, starFlyFinish->AnchoredPosition(), 0.5);
    }
    co_await Seconds(0.8);
    Game::PlayOneShotSFX("sou_031");
    starRewardSparkleEfx->SetActive(true);
    for (auto& star : starRewardFlyEfx) SetShown(star, false);
}

Routine UIAreaMapMain::ShowDiamondReward(std::string key) {
    if (!UIGetRewardBubble::HasReward(key)) co_return;
    Completion closed;
    auto show = [key, target = diamondRewardTarget->Position(), onBubbleClosed = closed.Callback()](UIGetRewardBubble& bubble) {
        bubble.Open(key, target.x, target.y, onBubbleClosed);
    };
    if (WithScreen<UIGetRewardBubble>(show)) co_await closed.Wait();
}

void UIAreaMapMain::ShowUI(bool show) {
    for (auto& part : allClearHideList) part->SetActive(show);
}

void UIAreaMapMain::EnableCanvas() {
    StopRoutines(this);
    if (vipBossAppear) vipBossAppear->Stop();  // a collaboration's screen has no announcements
    if (starCrumbAppear) starCrumbAppear->Stop();
    Game::UIManager().SetHiddenBehindTop(*this, false);
}

void UIAreaMapMain::DisableCanvas() { Game::UIManager().SetHiddenBehindTop(*this, true); }

void UIAreaMapMain::OnClickOpenMartUI() {
    auto show = [this](UIMart& mart) {
        mart.OpenMall(UIMart::MallType::Deposit, {});
        DisableCanvas();
    };
    Lock();
    if (!Game::UIManager().GetUICanvas<UIMart>(UIMart::AssetName, {this, show})) Unlock();
}

void UIAreaMapMain::OpenConstruct() { construct->Open(); }
void UIAreaMapMain::OnOpenBossWarning(Action<> onClose) { bossWarning->Open(std::move(onClose)); }

void UIAreaMapMain::OnOpenAllClear(Action<> closed) {
    auto stayOnMap = [this] {
        Game::AreaMapManager->MapAnimatorController()->StopPlayFirework();
        ShowUI(true);
    };
    allClear->Open(mainStoryData, {this, stayOnMap}, std::move(closed));
}

void UIAreaMapMain::MarkVipBoss(int station) {
    for (int index = 0; auto& button : stationToggles) button->ShowVipBoss(index++ == station);
}

void UIAreaMapMain::OnVipBossCleared(const EventArguments& arguments) {
    auto* questId = arguments.Get<int>(0);
    if (!questId) {
        LogWarning("VipBossCleared args length error");
        return;
    }
    if (auto station = std::size_t(StationOfVipBoss(*questId)); station < stationToggles.size())
        stationToggles[station]->ShowVipBoss(false);
    Game::PromptMainstoryVipBoss.UpdateAllNodes();
    Game::UpdateAllCollabNode();
}

}  // namespace game
