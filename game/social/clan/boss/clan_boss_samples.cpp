#include "game/social/clan/boss/clan_boss_samples.h"

#include "game/social/clan/model/clan_samples.h"

namespace game {

ClanBossInfoData ClanBossTestModel::GetClanBossInfoData() { return ClanTestModel::SampleBoss(); }

ClanBossBoard ClanBossTestModel::GetInClanBossLeaderBoardData() {
    constexpr int lastRank = 11, scoreStep = 100'000;
    ClanBossBoard board;
    auto& rows = board.rows.Renew();
    for (int rank = 1; rank <= lastRank; ++rank) {
        auto name = rank == 1 ? ClanTestModel::ownUserId : Format("userName_{0}", rank);
        rows.push_back({rank, name, random.Range(1, 200), (lastRank + 1 - rank) * scoreStep});
    }
    board.mine = rows.front();
    return board;
}

List<ClanBossRewardData> ClanBossTestModel::GetClanBossRewards() {
    auto boss = GetClanBossInfoData();
    auto rewards = [&] { return ClanBossModel::RewardsOf(boss.Quests[0]->QuestGroup, boss.ClanTotalDamage, claimed); };
    if (!std::exchange(hasDrawnClaims, true))
        for (auto& reward : rewards())
            if (reward.Status == EClanBossRewardStatus::CanGet && random.Range(0, 2) == 1) Claim(reward.RewardId);
    return rewards();
}

void ClanBossTestServer::RequestReceiveClanReward(const UReceiveClanReward& u, Action<DReceiveClanReward&> callback) {
    model->Claim(u.RewardId());
    DReceiveClanReward response;
    response.SetReturnInfo(int(EReturnCodeCommon::RETURN_SUCCESS), "");
    for (auto [id, count] : GameTable::DropData(GameTable::ClanReward->Get(u.RewardId())->RewardId)->DropItemList)
        response.DiffItems[id] += count;
    callback(response);
}

}  // namespace game
