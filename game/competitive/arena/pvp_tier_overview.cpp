/*
 * Fills a window with one row for each arena tier and lets the player collect the reward of the
 * quest that belongs to it. OpenWindow builds the rows anew from the tables, and from then on each
 * row runs by itself: its state decides what the button shows, a click sends a request, and a
 * successful answer moves that row alone to collected. CloseWindow hides the window and then runs
 * the action given at opening.
 */
#include "game/competitive/arena/pvp_tier_overview.h"

#include "game/ui/common/request_utils.h"

namespace game {

REGISTER(PVPTierOverviewEntry)
REGISTER(PVPTierOverview)

void PVPTierOverviewEntry::Init(const PvpTierData& data, int careerQuestId, int careerRewardId, int careerRewardAmount) {
    // An id below 1 stands for no reward, and the icon and text are then left untouched.
    auto showReward = [](ItemIcon& icon, NorvaneText& text, int id, int amount) {
        if (id < 1) return;
        icon.Set(id);
        text.SetText(Format("x{0}", amount));
    };
    tierIcon->Set(data.Index);
    scoreText->SetText(std::to_string(data.Score));
    showReward(*rewardIcon, *rewardAmountText, data.RewardId, data.RewardAmount);
    showReward(*careerRewardIcon, *careerRewardAmountText, careerRewardId, careerRewardAmount);
    ShowState(ArenaUtils::TierRewardState(careerQuestId));
    SetClickHandler(collectRewardButton, {this, [=, this] { OnCollectRewardButtonClicked(careerQuestId); }});
}

void PVPTierOverviewEntry::ShowState(ArenaUtils::TierReward state) {
    using enum ArenaUtils::TierReward;
    constexpr auto collected = "2103", collect = "1252";
    SetShown(lockImage, state == Locked);
    SetShown(collectRewardButton, state != Locked);
    // A collected row keeps its button in view with another caption, but it can no longer be
    // pressed.
    collectRewardButton->SetInteractable(state == Collectable);
    collectRewardButtonText->SetMessageIndex(state == Collected ? collected : collect);
}

void PVPTierOverviewEntry::OnCollectRewardButtonClicked(int careerQuestId) {
    UReceiveBadgeReward request;
    request.type(int(EBadgeType::pvp));
    request.id(careerQuestId);
    ServerAPI::RequestReceiveBadgeReward(request, {this, &PVPTierOverviewEntry::OnCollected});
}

void PVPTierOverviewEntry::OnCollected(DReceiveBadgeReward& response) {
    // After a failure the row stays collectable, so the player can try again.
    if (!response.Succeeded()) return;
    OpenRewardPopup("1812", "", response.diffItems, true);  // rewards received
    ShowState(ArenaUtils::TierReward::Collected);
}

void PVPTierOverview::OpenWindow(Action<> closed) {
    onClose = std::move(closed);
    displayObj->SetActive(true);
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    auto quests = ArenaUtils::TierQuests();
    std::size_t i = 0;
    // Tiers and quests are paired by position, so both have to come in the same order. With 10
    // tiers and 8 quests, the first 8 rows get a quest and the last 2 get zeros.
    for (auto& [id, tier] : GameTable::PvpTier->DataMap) {
        auto& row = AddEntry(tierEntry, *scroll->content);
        if (i < quests.size()) row.Init(*tier, quests[i]->Id, Currency::FreeDiamond, quests[i]->RewardPoint);
        else row.Init(*tier, 0, 0, 0);
        ++i;
    }
    SetClickHandler(closeButton, {this, &PVPTierOverview::CloseWindow});
}

void PVPTierOverview::CloseWindow() {
    displayObj->SetActive(false);
    // The action is taken out of onClose before it runs, so it runs once, and an action that
    // reopens the window can store a new one without losing it.
    if (auto closed = std::exchange(onClose, {})) closed();
}

}  // namespace game
