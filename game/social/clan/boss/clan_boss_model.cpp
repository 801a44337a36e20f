#include "game/social/clan/boss/clan_boss_model.h"

#include "game/social/clan/model/clan_model.h"
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

std::vector<ClanBossRewardData> ClanBossModel::RewardsOf(int groupId, std::int64_t totalDamage, const std::vector<int>& claimed) {
    constexpr int firstChestIcon = 5;
    using enum EClanBossRewardStatus;
    std::vector<ClanBossRewardData> rewards;
    for (auto& row : GameTable::ClanReward->GetClanRewardDatas(groupId)) {
        auto unclaimed = totalDamage >= row->Count ? CanGet : None;
        rewards.push_back({.RewardId = row->Id,
                           .RewardScore = row->Count,
                           .RewardIcon = Format("ic_item_2{0}", row->RewardIcon + firstChestIcon),
                           .ItemList = WithItemRows(GameTable::DropData(row->RewardId)->DropItemList),
                           .Status = ListsId(claimed, row->Id) ? Got : unclaimed});
    }
    return rewards;
}

ClanBossInfoData::Energy ClanBossModel::GetClanBossRequireEnergy(int questId) {
    return {Game::GetQuestRequireEnergy(questId, 0), Game::PlayerData()->items->Energy()};
}

ClanBossInfoData ClanBossModel::GetClanBossInfoData() { return ClanModel::GetClanBossInfoData(); }

ClanBossBoard ClanBossModel::GetInClanBossLeaderBoardData() {
    ClanBossBoard board;
    auto& rows = board.rows.Renew();
    auto* clan = PlayerClanOrNull();
    if (!clan || !clan->info) return board;
    for (auto& member : clan->info->memberList) {
        ClanBossMemberLBData row{member->bossOrder, member->username, member->lv, member->bossDmg};
        if (row.Score > 0) rows.push_back(row);
        if (member->userid == Game::PlayerData()->userId) board.mine = row;
    }
    std::ranges::stable_sort(rows, {}, &ClanBossMemberLBData::Rank);
    return board;
}

List<ClanBossRewardData> ClanBossModel::GetClanBossRewards() {
    auto* clan = PlayerClanOrNull();
    if (!clan || !clan->info) return std::vector<ClanBossRewardData>();
    return RewardsOf(clan->Boss().groupId, clan->info->totalDmg, clan->weeklyReward);
}

}  // namespace game
