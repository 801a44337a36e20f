// Computes what the pre-battle screen shows for each kind of quest, from the tables and the player's data. It holds no state,
// but it writes the opponent's units into the shared scene row, where the battle reads them.
#pragma once
#include "game/ui/quest/entry/boss_reward.h"
#include "game/ui/screen.h"

namespace game {

struct QuestInfoData {
    using DefenseMap = OrderedMap<int, Shared<PVPDefenseData>>;  // by deck id

    Shared<const game::QuestData> QuestData;
    Shared<game::SceneData> SceneData;
    Shared<PVPMatchData> MatchData;
    Shared<const PVPRankData> RankData;  // the friend of a friendly battle
    DefenseMap BattleMap;                // and that friend's decks
    std::vector<BossReward> BossRewards;
    QuestStars QuestStar;  // empty for kinds without stars
    int RequireId = -1;    // the item that an entry consumes
    bool IsQuestCleared = false, CanSweep = false, IsSweepUnlock = false, CanSkip = false;
    EWeapon BanType{};
    int WarId = 0, WarTileId = 0, CampId = 0;
    int WorldBossTotalDamage = 0;
    float BossDamgeBonus = 0;  // i.e. damage
    bool operator==(const QuestInfoData&) const = default;
};

struct QuestEnergy {
    std::int64_t held = 0, required = 0;
    bool operator==(const QuestEnergy&) const = default;
};

class QuestInfoModel : public UIModelBase {
public:
    using Quest = Shared<const QuestData>;
    using Match = Shared<PVPMatchData>;

    static QuestInfoData GetNormalQuestInitData(Quest questData, bool isReview);
    static QuestInfoData GetPVPQuestInitData(int questId, Match matchData);
    static QuestInfoData GetFriendPVPQuestInitData(const PVPRankData& rankData, QuestInfoData::DefenseMap battleMap);
    static QuestInfoData GetTempleQuestInitData(Quest questData, Match matchData);  // rewrites the match's field key
    static QuestInfoData GetWorldWarQuestInitData(int warId, int warTileId, int campId, Quest questData, Match matchData);
    static QuestInfoData GetWorldWarQuestInitData(int warId, int warTileId, Quest questData);
    static QuestInfoData GetWorldBossQuestInitData(Quest questData, int totalDamage, const std::vector<MonsterData>& bossHpList);
    static QuestInfoData GetClanBossQuestInitData(Quest questData);

    static int GetQuestRequireId(EQuestType type);
    static QuestEnergy GetQuestRequireEnergy(int questId, EQuestType type, bool isReview);
    static QuestQuota GetQuestQuota(int questId);
    static QuestQuota GetPVPQuestQuota(EPVPType type);

    // The arena scene of a defense deck, filled with that deck's units.
    static Shared<SceneData> ExtendArenaScene(const PVPRankData& rankData, const PVPDefenseData& defense);

private:
    static bool CheckQuestCleared(const QuestStars& stars) { return stars.size() >= 3 && stars.Count() == int(stars.size()); }
    static void SetStars(QuestInfoData& info, const OrderedMap<int, QuestStars>& records);
};

}  // namespace game
