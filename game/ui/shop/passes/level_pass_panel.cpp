/*
 * Builds the rows of one level pass group, shows them in a recycled scroll list and lets the
 * player claim them. LevelPassPanel::Set is the centre: it turns the page index into a group,
 * updates the buttons and banner, and hands fresh rows to the scroll, whose cells receive them
 * through SetData. Turning a page just changes the index and runs Set again. A claim goes from the
 * cell to ClaimPassStep, and its callback repaints that cell from the player's records without
 * rebuilding the list.
 */
#include "game/ui/shop/passes/level_pass_panel.h"

namespace game {

REGISTER(LevelPassRewardItem)
REGISTER(LevelPassPanel)

namespace {

// A step's reward is the row whose requirement equals the points of all steps so far.
std::vector<Shared<LevelPassRewardData>> LevelPassRows(int groupId, bool hasPass) {
    std::vector<Shared<LevelPassRewardData>> rows;
    // Running total over the group's steps, in the order the table returns them. Steps worth 10,
    // 20 and 30 points give 10, 30 and 60, and those sums are what PointRequirement has to match
    // exactly.
    int points = 0;
    for (auto& step : GameTable::CareerQuest->GetCareerQuestsByGroupId(groupId)) {
        if (step->QuestType != ECareerQuestType::LevelPass) continue;
        points += step->RewardPoint;
        auto reward = GameTable::PointReward->First([&](auto& row) {
            return row.QuestType == step->QuestType && row.GroupId == groupId && row.PointRequirement == points;
        });
        // The step's points stay in the total although it gets no row, so the steps after it still
        // find their rewards.
        if (!reward) {
            LogError(Format("level pass {0} has no reward for {1} points", groupId, points));
            continue;
        }
        auto& row = *rows.emplace_back(MakeShared<LevelPassRewardData>());
        // Taken from the list size rather than the step's position, so indexes stay free of gaps
        // when a step was skipped and can serve as scroll targets.
        row.Index = int(rows.size()) - 1;
        // Pass ownership is a snapshot, while level and received rewards are read live. After a
        // purchase the rows must be built again before the pass rewards become claimable.
        row.HasPass = hasPass;
        row.Id = reward->Id;
        row.Level = step->Param1;
        row.BasicReward = {reward->BasicRewardId, reward->BasicRewardCount};
        row.PassReward = {reward->PassRewardId_1, reward->PassRewardCount_1};
    }
    if (!rows.empty()) rows.back()->isLast = true;
    return rows;
}

}  // namespace

void LevelPassRewardItem::SetData(const Shared<NorvaneScrollCellData>& data) {
    // Kept because Check and GetPrizePreview read it later, long after this call. The cell expects
    // the row type that LevelPassPanel::Set supplies.
    rewardData = DynamicCast<LevelPassRewardData>(data);
    targetLevelText->SetText(Game::GetMessage("2155", rewardData->Level));
    basicItemReward->Set(0, rewardData->BasicReward.id, rewardData->BasicReward.count);
    advanceItemReward->Set(0, rewardData->PassReward.id, rewardData->PassReward.count);
    SetShown(lineImageCtrl, !rewardData->isLast);
    SetClickHandler(totalRewardBtn, {this, &LevelPassRewardItem::GetPrizePreview});
    // Has to come after both slots are set, because PassRewardSlot::Set switches the glow off.
    Check();
}

void LevelPassRewardItem::Check() {
    using Glow = PassRewardSlot::Glow;
    auto& step = *rewardData;
    // The last step keeps its special glow in every state, even after its rewards are taken. Other
    // steps glow only while the given condition holds.
    auto glow = [&](bool isWaiting) { return step.isLast ? Glow::Special : isWaiting ? Glow::Claimable : Glow::None; };
    basicItemReward->SetMarks(step.IsComplete(), step.IsReceivedBasic());
    basicItemReward->SetRewardEffect(glow(step.CanReceiveBasic()));
    advanceItemReward->SetMarks(step.IsComplete() && step.HasPass, step.IsReceivedPass());
    // HasPass is left out here, unlike in the marks above: a player without the pass sees the
    // reached pass reward glow but still locked.
    advanceItemReward->SetRewardEffect(glow(step.IsComplete() && !step.IsReceivedPass()));
    SetShown(totalRewardBtn, step.CanReceive());
    for (auto& image : {frameImageCtrl, stateImageCtrl, lineImageCtrl}) image->SetSpriteState(step.IsComplete() ? 1 : 0);
}

void LevelPassRewardItem::GetPrizePreview() {
    // Remembered before the claim, because afterwards the records list the rewards as received and
    // these tests would no longer tell which slots to animate.
    bool canBasic = rewardData->CanReceiveBasic(), canPass = rewardData->CanReceivePass();
    Amounts items;
    // Amounts are added up by item id, so 5 basic and 3 pass pieces of the same item become one
    // entry of 8.
    if (canBasic && rewardData->BasicReward.id > 0) items[rewardData->BasicReward.id] += rewardData->BasicReward.count;
    if (canPass && rewardData->PassReward.id > 0) items[rewardData->PassReward.id] += rewardData->PassReward.count;
    auto onClaimed = [=, this](bool animates) {
        Check();
        if (animates && canBasic) basicItemReward->PlayClaim();
        if (animates && canPass) advanceItemReward->PlayClaim();
    };
    // Fewer than two different items are claimed at once and fly from their slots; two open the
    // preview popup instead. Passing the address of a local is fine because ClaimPassStep copies
    // the amounts before it returns.
    ClaimPassStep(rewardData->Id, items.size() < 2 ? nullptr : &items, {this, onClaimed});
}

void LevelPassPanel::Awake() {
    prevPageBtn->OnClick += {this, [this] { TurnPage(-1); }};
    nextPageBtn->OnClick += {this, [this] { TurnPage(1); }};
    buyPassBtn->OnClick += {this, &LevelPassPanel::OnClickBuyPassBtn};
}

void LevelPassPanel::TurnPage(int by) {
    // May step outside the page range; Set clamps it, so with 3 groups an index of 3 becomes 2.
    curPageIndex += by;
    Set();
}

void LevelPassPanel::Set() {
    auto groups = GameTable::CareerQuest->GetAllLevelPassGroupIds();
    // Without groups lastPage would be -1, and std::clamp is undefined when its upper bound lies
    // below its lower one.
    if (groups.empty()) return;
    int lastPage = int(groups.size()) - 1;
    curPageIndex = std::clamp(curPageIndex, 0, lastPage);
    groupId = groups[std::size_t(curPageIndex)];
    pageIndexText->SetText(std::to_string(curPageIndex + 1));
    SetShown(prevPageBtn, curPageIndex > 0);
    SetShown(nextPageBtn, curPageIndex < lastPage);
    bannerSetterCache(groupId);

    int mallId = LevelPassMallId(groupId);
    bool hasPass = OwnsProduct(mallId), isForSale = FindMallProduct(mallId) != nullptr;
    SetShown(buyPassBtn, isForSale);
    // The button carries the product id to OnClickBuyPassBtn, which reads it back from its source.
    buyPassBtn->handlerId = mallId;
    buyPassHintEffect->SetActive(isForSale && !hasPass);

    auto rows = LevelPassRows(groupId, hasPass);
    auto claimable = std::ranges::find_if(rows, [](auto& row) { return row->CanReceive(); });
    SetClaimableLoop(claimable != rows.end());
    int lastReached = 0;
    for (auto& row : rows)
        if (row->IsComplete()) lastReached = row->Index;
    // Scrolls to the first claimable row, otherwise to the last reached one. With levels 5, 10, 15
    // and 20, a player at level 17 who has taken everything lands on index 2; with nothing reached
    // it is index 0.
    rewardScroll->SetData({rows.begin(), rows.end()}, claimable != rows.end() ? (*claimable)->Index : lastReached);
}

void LevelPassPanel::OnClickBuyPassBtn(NorvaneButton& source) {
    auto rewards = LevelPassRewards(groupId);
    Game::EventManager().SendEvent(EUIEvent::UpdateBuyPassInfo, source.handlerId, OwnsProduct(source.handlerId), rewards.all,
                                   rewards.current, 0);
}

}  // namespace game
