// The page of guided quests: five quest cards above the track of their group's chests.
#pragma once
#include "game/ui/progression/novice/novice_groups.h"

namespace game {

class NoviceQuestItem : public Component {
    COMPONENT(NoviceQuestItem, Component)
    FIELDS(frameImageCtrl, titleText, iconObj, iconImage, contentText, completeImage, progressBarRect, progressText)

public:
    void Set(const CareerQuestData& questData);

private:
    Ref<NorvaneMultiStateImage> frameImageCtrl;
    Ref<NorvaneText> titleText, contentText, progressText;
    Ref<Object> iconObj;
    Ref<Image> iconImage, completeImage;
    Ref<RectTransform> progressBarRect;
    float originalBarWidth = -1;  // measured on first use
};

class NovicePageItem : public Component {
    COMPONENT(NovicePageItem, Component)
    FIELDS(questLayout, questItemRef)

public:
    void Set(const NoviceGroup& group);

private:
    Ref<RectTransform> questLayout;
    Ref<NoviceQuestItem> questItemRef;
};

// Turns a horizontal drag into a page step.
class NovicePageScroll : public ScrollView {
    COMPONENT(NovicePageScroll, ScrollView)
    FIELDS()

public:
    void SetCallback(Action<> backCb, Action<> nextCb);
    void OnBeginDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent& e) override;

private:
    float dragItemBeginPosition = 0;
    Action<> backCbFunc, nextCbFunc;
};

class NoviceQuestPanel : public Component {
    COMPONENT(NoviceQuestPanel, Component)
    FIELDS(titleText, allCompleteHintObj, lockStateAreaObj, frameToggle, lineToggle, stateToggle, prizeBtn, rewardEffect,
           psE81081, pageScroll, pageItemRef, pageDragItem, pageHintText, nextOneBtn, nextFiveBtn, prevOneBtn, prevFiveBtn)

public:
    // Shows the first unfinished group. The callback gets the id of each group shown; an empty one keeps the previous callback.
    void Set(Action<int> setBannerCb = {});
    void ActiveEffect(bool isActive);

protected:
    void Awake() override;

private:
    void Step(int pages);
    void OnPageSwitch(int pageIndex, bool isAllQuestComplete);
    void UpdateLockState(const NoviceGroup& group);
    void ShowChest(std::size_t slot, const PointRewardRow& chest, bool isReached);
    void Collect(std::size_t slot, const PointRewardRow& chest);
    void SendGetRewardApi(const PointRewardData& chest, Action<> onSuccess);
    void PlayCollectEffect(std::size_t slot);

    Ref<NorvaneText> titleText, pageHintText;
    Ref<Object> allCompleteHintObj, lockStateAreaObj;
    std::vector<Ref<NorvaneMultiStateImage>> frameToggle, lineToggle, stateToggle;
    std::vector<Ref<NorvaneButton>> prizeBtn;
    std::vector<Ref<Object>> rewardEffect;
    Ref<ParticleSystem> psE81081;  // the burst
    Ref<NovicePageScroll> pageScroll;
    Ref<NovicePageItem> pageItemRef;
    Ref<Image> pageDragItem;  // takes the drags
    Ref<NorvaneButton> nextOneBtn, nextFiveBtn, prevOneBtn, prevFiveBtn;

    ECareerQuestType questType{};
    std::vector<NoviceGroup> noviceDic;
    int progressIndex = 0;  // the first unfinished group, or the group count
    int curIndex = 0;       // the group shown
    Action<int> setBannerCbCache;
    std::set<std::size_t> effectLogList;  // the slots whose chest can be collected
    bool showsEffects = true;
};

}  // namespace game
