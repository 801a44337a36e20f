// The data of the clan boss screen: the boss, the members' ranking and the rewards for the clan's total damage.
#pragma once
#include "game/social/clan/model/clan_records.h"

namespace game {

ENUM(EClanBossRewardStatus, None, CanGet, Got)

struct ClanBossRewardData {
    int RewardId = 0;
    std::int64_t RewardScore = 0;  // the total damage that unlocks it
    std::string RewardIcon;
    std::vector<std::pair<Shared<const ItemData>, int>> ItemList;
    EClanBossRewardStatus Status{};
};

struct ClanBossMemberLBData {
    int Rank = 0;
    std::string Name;
    int Level = 0;
    std::int64_t Score = 0;
    bool operator==(const ClanBossMemberLBData&) const = default;
};
using ClanBossBoard = ClanRanking<ClanBossMemberLBData>;

class IClanBossModel {
public:
    virtual ~IClanBossModel() = default;

    virtual ClanBossInfoData GetClanBossInfoData() = 0;
    virtual ClanBossBoard GetInClanBossLeaderBoardData() = 0;  // lists only members who have dealt damage
    virtual List<ClanBossRewardData> GetClanBossRewards() = 0;
};

class ClanBossModel : public UIModelBase, public IClanBossModel {
public:
    static std::vector<ClanBossRewardData> RewardsOf(int groupId, std::int64_t totalDamage, const std::vector<int>& claimed);

    ClanBossInfoData GetClanBossInfoData() override;
    ClanBossBoard GetInClanBossLeaderBoardData() override;
    List<ClanBossRewardData> GetClanBossRewards() override;

    // Unused interface (docs/architecture.md)
    static ClanBossInfoData::Energy GetClanBossRequireEnergy(int questId);
};

class IClanBossServer {
public:
    virtual ~IClanBossServer() = default;

    virtual void RequestReceiveClanReward(const UReceiveClanReward& u, Action<DReceiveClanReward&> callback) = 0;
};

class ClanBossServer : public IClanBossServer {
public:
    void RequestReceiveClanReward(const UReceiveClanReward& u, Action<DReceiveClanReward&> callback) override {
        ServerAPI::RequestReceiveClanReward(u, std::move(callback));
    }
};

}  // namespace game
