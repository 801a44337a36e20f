// A clan boss model and server with fixed data, for trying the view-model and the screen without a server or a player.
#pragma once
#include "game/social/clan/boss/clan_boss_model.h"

namespace game {

class ClanBossTestModel : public IClanBossModel {
public:
    ClanBossInfoData GetClanBossInfoData() override;
    ClanBossBoard GetInClanBossLeaderBoardData() override;
    List<ClanBossRewardData> GetClanBossRewards() override;  // the first call marks some reached rewards as claimed
    void Claim(int rewardId) { claimed.push_back(rewardId); }

private:
    Random random{1};
    std::vector<int> claimed;
    bool hasDrawnClaims = false;
};

// Calls back inside the call.
class ClanBossTestServer : public IClanBossServer {
public:
    explicit ClanBossTestServer(Shared<ClanBossTestModel> model) : model(std::move(model)) {}

    void RequestReceiveClanReward(const UReceiveClanReward& u, Action<DReceiveClanReward&> callback) override;

private:
    Shared<ClanBossTestModel> model;
};

}  // namespace game
