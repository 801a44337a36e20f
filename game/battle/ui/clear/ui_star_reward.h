// The track of star milestones of the story or the tower. Opening it claims every reward that is due, and animates the track
// from the last claim to the current star count. If the claim fails, the screen stays closed and does not call back.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIStarReward : public UICanvasBase {
    COMPONENT(UIStarReward, UICanvasBase)
    FIELDS(type, panelCanvasGroup, scroll, contentLayout, skipBtn, rewardModel, rewardEndModel, progressMark, bgEfx)

public:
    static constexpr const char* ASSET_NAME_STORY = "ui_story_reward";
    static constexpr const char* ASSET_NAME_TOWER = "ui_tower_reward";
    using Items = OrderedMap<int, int>;

    void Open(Action<> closed = {}) override;
    void OnGetReward(Action<DCalStarReward&> onFinish);
    void Init(int oldStar, int newStar, Items receiveItems);
    float GetScrollPosition(int index) const;

protected:
    void Awake() override;

private:
    void OpenUI(bool useSkip, Action<> closed);
    void Skip(NorvaneEmptyButton&);
    Routine StartInit(int oldStar, int newStar, Items receiveItems);
    void AddMilestone(int stars);
    void PlayTrack(int firstIndex, int oldStar, int newStar, Items receiveItems);
    void ShowReceived(const Items& items);
    void ShowCount(int stars);

    int Milestone(int index) const { return index < 0 ? 0 : dataList.at(std::size_t(index))->Milestone; }
    int LastIndex() const { return int(dataList.size()) - 1; }
    int FirstIndexFrom(int stars) const;  // the first milestone of at least that many stars, or the last one
    float Progress(int index, int stars) const;
    float ContentWidth() const { return contentLayout->Wanted(Axis::Horizontal).preferred; }

    EStarReward type = EStarReward::Story;
    Ref<CanvasGroup> panelCanvasGroup;
    Ref<ScrollView> scroll;
    Ref<HorizontalLayoutGroup> contentLayout;
    Ref<NorvaneEmptyButton> skipBtn;
    Ref<StoryRewardObject> rewardModel;
    Ref<StoryRewardObjectEnd> rewardEndModel;
    Ref<StoryRewardProgressMark> progressMark;
    Ref<Transform> bgEfx;

    int setStar = -1;  // the star count that the track was built for
    int curIndex = 0;
    std::vector<Shared<const StoryRewardData>> dataList;
    std::vector<Ref<StoryRewardObject>> objList;
    RoutineHandle generateHandle;
    Sequence sequence;
};

}  // namespace game
