// The screen over a chapter's map: the stations reached so far, the quests of the selected one, and the chapter's rewards.
// The quest container fills and drives it.
#pragma once
#include "game/battle/forward.h"
#include "game/maps/area_ui/area_selection.h"
#include "game/maps/forward.h"
#include "game/maps/map_utils.h"
#include "game/ui/progression/forward.h"

namespace game {

class UIAreaMapMain : public UICanvasBase {
    COMPONENT(UIAreaMapMain, UICanvasBase)
    FIELDS(bossWarning, allClear, review, construct, vipBossAppear, starCrumbAppear, stationGroup, stationSample, stationScroll,
           backButton, zoomOutButton, diamondAddBtn, starRewardBtn, receiveAllStarCrumbBtn, receiveAllStarCrumbBtnEfx,
           diamondRewardTarget, questRoot, quests, reviewModeBg, level2Bg, level3Bg, levelBanner, allClearHideList, AreaName,
           AreaSubName, securityBar, prosperityBar, securityValue, prosperityValue, reviewToggle, starRewardEfx, starFlyFinish,
           starRewardSparkleEfx, starRewardFlyEfx, noviceQuestGuide, friendProgressButtonRoot, friendProgressButton)

public:
    static constexpr const char* AssetName = "ui_area_map_main";

    virtual void Init();
    virtual void SetUI();
    void RefreshAfterClear();                  // after a skip; hides the quests until a station is selected again
    void Open(Action<> closed = {}) override;  // stays locked until the scene has been entered
    void ShowLocked();                         // for a tutorial: Open without its animation
    void Close() override;
    void GetBackButtonClick() override;

    // Lists the stations up to the first one that is not fully cleared.
    void AddQuestStationButton(const StationGrid& grid, bool showNewStation);
    void SelectStation(int index, bool isReview);  // an index beyond the list selects the last button
    void SetQuests(const StationQuests& row);
    void ZoomInAndOpenQuest(int questId);
    void SetZoomOutActive(bool active) { zoomOutButton->SetInteractable(active); }

    virtual void SetFriend(const std::vector<Ref<MapStation>>& stations);
    virtual void ShowFriend(bool active);

    void CheckAppear();
    virtual void ShowStarCrumbPrompt(bool show);
    void MarkVipBoss(int station);  // on the list; -1 for none
    virtual void UpdateReceiveAllStarCrumbBtn();
    virtual void CheckStarRewardEfx();
    virtual Routine StartPlayGetStar(std::vector<Vector3> origins);
    Routine ShowDiamondReward(std::string key);  // ends when the bubble has closed

    void ShowUI(bool show);
    void EnableCanvas();
    void DisableCanvas();
    void OpenConstruct();
    void OnOpenBossWarning(Action<> onClose);
    void OnOpenAllClear(Action<> closed);

protected:
    static constexpr float flightSeconds = 1;

    void OnEnable() override;
    void OnDisable() override;
    void InitNavigation();
    void ShowChapterName();
    virtual bool WantsStationTag() const { return TutorialManager::IsRunning(); }
    virtual Routine StartCheckAppear();
    virtual void ZoomOut();
    virtual void OnBackButtonClick();

    Shared<const MainStoryData> mainStoryData;
    Ref<QuestContainer> questContainer;

private:
    bool AddStationButton(const StationQuests& row, int index);
    void ZoomIn(int index);
    void OnZoomOutClick();
    void OnReviewClosed();
    void ShowDifficulty();
    void OnReceiveAllStarCrumb();
    void OnStarCrumbsReceived(DGetCrumbReward& response);
    void OnOpenStoryReward();
    void OnClickOpenMartUI();
    void OnVipBossCleared(const EventArguments& arguments);

    Ref<AreaBossWarning> bossWarning;
    Ref<AreaAllClear> allClear;
    Ref<AreaReview> review;
    Ref<AreaConstruct> construct;
    Ref<AreaVipBossAppear> vipBossAppear;
    Ref<AreaStarCrumbAppear> starCrumbAppear;
    Ref<NorvaneToggleGroup> stationGroup;
    Ref<AreaSelection> stationSample;
    Ref<ScrollView> stationScroll;
    Ref<NorvaneButton> backButton, zoomOutButton, diamondAddBtn, starRewardBtn, receiveAllStarCrumbBtn;
    Ref<Object> receiveAllStarCrumbBtnEfx, questRoot, starRewardEfx, starRewardSparkleEfx;
    Ref<RectTransform> diamondRewardTarget, starFlyFinish, friendProgressButtonRoot;
    std::vector<Ref<AreaQuestButton>> quests;
    Ref<Image> reviewModeBg, level2Bg, level3Bg;
    Ref<NorvaneMultiStateImage> levelBanner;
    std::vector<Ref<Object>> allClearHideList;
    Ref<NorvaneText> AreaName, AreaSubName, securityValue, prosperityValue;
    Ref<NorvaneBar> securityBar, prosperityBar;
    Ref<NorvaneToggle> reviewToggle;
    std::vector<Ref<RectTransform>> starRewardFlyEfx;
    Ref<NoviceQuestGuide> noviceQuestGuide;
    Ref<FriendProgressButton> friendProgressButton;

    Ref<AreaMapCameraController> cameraController;
    std::vector<Ref<AreaSelection>> stationToggles;
    std::vector<std::pair<Ref<FriendProgressButton>, Ref<MapStation>>> friendProgressButtons;
    int stageIdx = -1;  // the station that is zoomed in on; -1 in the overview

public:
    // Unused interface (docs/architecture.md)
    void RefreshStationReviewMode(const StationGrid& grid);
};

}  // namespace game
