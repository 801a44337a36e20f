// The event pass page of the missions window: missions that give points, and the rewards that the points unlock.
#pragma once
#include "game/ui/shop/passes/pass_rewards.h"

namespace game {

// A mission row that the panel keeps in missionItemPool, so one instance can serve different
// missions over time. Set therefore has to replace whatever the previous mission left behind,
// including the callback.
class EventMissionItem : public Component {
    COMPONENT(EventMissionItem, Component)
    FIELDS(bgImageCtrl, barImageCtrl, mssionIcon, missionContentText, progressText, rewardPointText, getRewardBtn, redirectBtn,
           completeImage)

public:
    void Set(const CareerQuestData& questData, Action<> refreshCb);
    void OnClickGetRewardPtBtn(NorvaneButton& source);
    void OnClickRedirectBtn(NorvaneButton& source);

private:
    Ref<NorvaneMultiStateImage> bgImageCtrl, barImageCtrl;  // in progress, ready to collect, collected
    Ref<Image> mssionIcon;                                  // i.e. mission
    Ref<NorvaneText> missionContentText, progressText, rewardPointText;
    Ref<NorvaneButton> getRewardBtn, redirectBtn;
    Ref<Object> completeImage;
    Action<> refreshCbCache;
};

// A row for one step of the point track, pooled like the mission rows. Pass ownership and points
// come in through Check rather than Set, so a row can be judged again without being bound to its
// step anew.
class EventPointRewardItem : public Component {
    COMPONENT(EventPointRewardItem, Component)
    FIELDS(baseSign, completeSign, completeObj, pointText, basicItemReward, advanceItemReward_1, advanceItemReward_2,
           totalRewardBtn)

public:
    using Step = Shared<const PointRewardData>;

    // nextRewardData is null for the top step. refreshCb takes the group and whether to scroll.
    void Set(int group, Step pointRewardData, Step nextRewardData, Action<int, bool> refreshCb);
    // There are two results: the return value, and itemCanGetReward, which comes back through the
    // reference, so the caller has to supply a variable for it.
    bool Check(bool hasPass, int currentPoint, bool& itemCanGetReward);  // returns whether the step is reached
    void SetSpecialRewardEffect();

private:
    void GetPrizePreview();  // claims the step's rewards

    Ref<Image> baseSign, completeSign;
    Ref<Object> completeObj;
    Ref<NorvaneText> pointText;
    Ref<PassRewardSlot> basicItemReward, advanceItemReward_1, advanceItemReward_2;
    Ref<NorvaneButton> totalRewardBtn;
    int groupId = 0;
    // Both point to const table data: a row can read a step but not change it. The second one
    // needs a null test before use because of the top step.
    Step rewardDataCache, nextRewardDataCache;
    // The pass side has two slots but one flag, which fits the record: a step's id in passList
    // covers both of its pass rewards.
    bool canGetRewardBasic = false, canGetRewardPass = false;
    Action<int, bool> callbackCache;
};

class EventPassPanel : public Component {
    COMPONENT(EventPassPanel, Component)
    FIELDS(eventNameText, buyPassBtn, buyPassHintEffect, remainTimeText, getAllRewardBtn, pointObj, pointProgressBar,
           pointProgressText, buyPointBtn, missionScroll, missionItemRef, rewardScroll, rewardItemRef)

public:
    void Set(int groupId, bool resetScrollPos);
    void Refresh();

protected:
    // Drops the countdown together with the panel, since a timer that fires later would reach a
    // destroyed component. RemoveTimer must also cope with an empty timer, as no countdown may
    // have been started yet.
    void OnDestroy() override { RemoveTimer(); }

private:
    void Init();
    // The list is taken by value, so the routine owns its copy and does not depend on the caller's
    // vector while it is suspended.
    Routine LoadMissions(std::vector<Shared<const CareerQuestData>> missions);
    void ShowSteps(const EventPassData& record);
    void ScrollToStep(int position);
    void StartCountdown(const EventPassData& record);
    void RemoveTimer();
    void RefreshAfterCommand();
    void OnClickBuyPassBtn(NorvaneButton& source);
    void OnClickBuyPointBtn(NorvaneButton& source);
    void BuyPoints(int count);
    void OnClickGetAllRewardBtn();

    Ref<NorvaneText> eventNameText, remainTimeText, pointProgressText;
    Ref<NorvaneButton> buyPassBtn, getAllRewardBtn, buyPointBtn;
    Ref<Object> buyPassHintEffect, pointObj;
    Ref<Image> pointProgressBar;
    Ref<ScrollView> missionScroll, rewardScroll;
    Ref<EventMissionItem> missionItemRef;
    Ref<EventPointRewardItem> rewardItemRef;

    // Refresh takes no arguments, so the group it shows has to come from state kept here.
    bool isInit = false, resetScrollPosCache = false;
    int groupIdCache = 0;
    Shared<RealTimer> timer;
    PlaceablePool<EventMissionItem> missionItemPool;
    PlaceablePool<EventPointRewardItem> rewardItemPool;
};

}  // namespace game
