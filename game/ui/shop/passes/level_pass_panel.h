// The level pass page of the missions window: rewards that the player's level unlocks, one group per page.
#pragma once
#include "game/ui/shop/passes/pass_rewards.h"

namespace game {

// One step of a level pass. The fields are filled once by LevelPassRows, while the methods look at
// the player's data on each call, so a claim or a new level shows without changing the row.
struct LevelPassRewardData : NorvaneScrollCellData {
    bool HasPass = false, isLast = false;
    int Id = 0;  // of its point reward
    int Level = 0;
    ItemCount BasicReward, PassReward;

    bool IsComplete() const { return Game::PlayerData()->stats->level >= Level; }
    // Basic and pass rewards are tracked in separate lists under the same Id, so one can be taken
    // long before the other.
    bool IsReceivedBasic() const { return ListsId(Game::PlayerData()->records->levelQuestMap.rewardList, Id); }
    bool IsReceivedPass() const { return ListsId(Game::PlayerData()->records->levelQuestMap.passList, Id); }
    bool CanReceiveBasic() const { return IsComplete() && !IsReceivedBasic(); }
    bool CanReceivePass() const { return IsComplete() && !IsReceivedPass() && HasPass; }
    // Example: at a reached level with the basic reward taken and no pass, both parts are false.
    // Once the row is rebuilt with HasPass set, the pass part turns true and the step can be
    // claimed again.
    bool CanReceive() const { return CanReceiveBasic() || CanReceivePass(); }
};

class LevelPassRewardItem : public NorvaneScrollCell {
    COMPONENT(LevelPassRewardItem, NorvaneScrollCell)
    FIELDS(frameImageCtrl, stateImageCtrl, lineImageCtrl, basicItemReward, advanceItemReward, totalRewardBtn, targetLevelText)

public:
    void SetData(const Shared<NorvaneScrollCellData>& data) override;
    // Repaints marks, glow and button from rewardData, so SetData must have run first.
    void Check();

private:
    void GetPrizePreview();  // claims the step's rewards

    Ref<NorvaneMultiStateImage> frameImageCtrl, stateImageCtrl, lineImageCtrl;  // not reached, reached
    Ref<PassRewardSlot> basicItemReward, advanceItemReward;
    Ref<NorvaneButton> totalRewardBtn;
    Ref<NorvaneText> targetLevelText;
    Shared<LevelPassRewardData> rewardData;
};

class LevelPassPanel : public Component {
    COMPONENT(LevelPassPanel, Component)
    FIELDS(buyPassBtn, buyPassHintEffect, prevPageBtn, nextPageBtn, pageIndexText, rewardScroll)

public:
    // Stores the index without redrawing; the page changes at the next Set, which also brings the
    // index into range.
    void SetCurPageIndex(int index) { curPageIndex = index; }
    void SetBannerSetter(Action<int> setter) { bannerSetterCache = std::move(setter); }  // every Set passes it the shown group
    void Set();

protected:
    void Awake() override;

private:
    void TurnPage(int by);
    void OnClickBuyPassBtn(NorvaneButton& source);

    Ref<NorvaneButton> buyPassBtn, prevPageBtn, nextPageBtn;
    Ref<Object> buyPassHintEffect;
    Ref<NorvaneText> pageIndexText;
    Ref<NorvaneScroll> rewardScroll;
    // groupId follows from curPageIndex in Set and stays 0 until a Set has found groups. The buy
    // button uses it to total the rewards.
    int curPageIndex = 0, groupId = 0;
    Action<int> bannerSetterCache;

public:
    // Unused interface (docs/architecture.md)
    int CurPageIndex() const { return curPageIndex; }
};

}  // namespace game
