#include "game/competitive/boards/tip_pvp_reward.h"

namespace game {

REGISTER(TipPvpRewardEntry)
REGISTER(TipPvpRewardRankEntry)
REGISTER(TipPvpRewardTierEntry)
REGISTER(TipPvpReward)

void TipPvpRewardEntry::ShowReward(int id, int amount) {
    bool exists = id > 0 && amount > 0;
    SetShown(itemIcon, exists);
    if (exists) itemIcon->Set(id);
    itemAmountText->SetText(exists ? Format("x{0}", amount) : "");
}

void TipPvpRewardRankEntry::Set(const LeaderboardRewardData& data) {
    rankText->SetText(data.rankMin == data.rankMax ? std::to_string(data.rankMin)
                                                   : Format("{0}~{1}", data.rankMin, data.rankMax));
    ShowReward(data.rewardId, data.rewardCount);
    SetShown(badgeIcon, data.badgeId > 0);
    if (data.badgeId > 0) badgeIcon->Set(data.badgeId);
}

void TipPvpRewardTierEntry::Set(const PvpTierData& data) {
    tierIcon->Set(data.Index);
    scoreText->SetText(std::to_string(data.Score));
    ShowReward(data.RewardId, data.RewardAmount);
}

void TipPvpReward::Init() {
    ClearEntries(*tierScroll->content);
    for (auto& [id, tier] : GameTable::PvpTier->DataMap) {
        auto& row = AddEntry(tierEntry, *tierScroll->content);
        row.Set(*tier);
        row.GetObject().SetAsFirst();
    }
    ShowRanks(GameTable::LeaderboardReward->PvpData, true);
}

void TipPvpReward::InitWorldBoss(int groupId) {
    switchToggle->SetIsOn(false);
    ShowRanks(GameTable::LeaderboardReward->GetByGroupId(groupId), false);
}

void TipPvpReward::ShowRanks(const std::vector<Shared<const LeaderboardRewardData>>& rewards, bool isArena) {
    titleObj->SetActive(isArena);
    SetShown(switchToggle, isArena);
    ClearEntries(*rankScroll->content);
    for (auto& reward : rewards) AddEntry(rankEntry, *rankScroll->content).Set(*reward);
    ShowSelectedList();
}

void TipPvpReward::ShowSelectedList() {
    SetShown(tierScroll, switchToggle->IsOn());
    SetShown(rankScroll, !switchToggle->IsOn());
}

}  // namespace game
