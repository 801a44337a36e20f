// The outcome of a battle or mini-game. It is sent to the server, completed from the response, and shown to the player.
#pragma once
#include "game/battle/records/battle_start_data.h"
#include "game/player/records/contests/monster_data.h"
#include "game/player/records/games/player_bow.h"
#include "game/tables/enums/quests.h"

namespace game {

struct BattleResultData {
    enum : int { Lost, Won, Surrendered };  // the values of Status

    BattleResultData();
    // A battle that ended with a defeated camp or at the time limit.
    BattleResultData(const BattleInfo& battleInfo, const IBattleUnitManager& battleUnitManager, bool playerWin);
    // A watched battle.
    BattleResultData(const BattleInfo& battleInfo, const IBattleUnitManager& battleUnitManager, int status, EBetType result);
    static Shared<BattleResultData> GenerateSurrenderData(const BattleInfo& battleInfo,
                                                          const IBattleUnitManager& battleUnitManager);
    static Shared<BattleResultData> GenerateSweepData(int questId, EBattleMode battleMode);
    static Shared<BattleResultData> GenerateSkipData(int questId, EBattleMode battleMode, std::vector<std::string> cardList,
                                                     bool isReview, EPVPType pvpType = {}, std::string matchId = {});
    static Shared<BattleResultData> GenerateChickenRacingData(int questId, int betNumber);
    static Shared<BattleResultData> GenerateArcheryFieldData(int questId, int gameIndex, bool isWin,
                                                             OrderedMap<int, BowStageData> recordData);
    static Shared<BattleResultData> GenerateChickenBurnData(int questId, int classId, int spendTime, int feather);

    void SetResponseData(const DQuestResult& response);
    bool IsClear() const;         // at least one star
    void ComputeDerivedFields();  // computes the derived fields; every builder calls it, and so does the command before sending

    int QuestId = 0;
    int SpendTime = 0;  // seconds
    int Status = 0;     // 0 lost, 1 won, 2 surrendered
    int PlayerLv = 0;
    List<std::string> CardList;       // card uids, only for a skipped battle
    std::vector<int> SummonHeroList;  // unit ids
    std::vector<int> HeroDeadList;
    int MaxHeroDamage = 0;
    List<Shared<struct UnitDamageRecord>> UnitDmgList;
    int BubbleDiamondAmount = 0;
    int EnemyLv = 0;
    float EnemyHpPercent = 0;                  // 0 to 1, like all fractions here
    Maybe<OrderedMap<int, int>> EnemyDeadMap;  // count by unit id
    int KillGroupCount = 0;
    List<MonsterData> EnemyUnitMap;                              // only for bosses and the world war
    Maybe<OrderedMap<std::string, float>> BuildingHpPercentMap;  // "castle", "tower01", "tower02" ...
    std::array<bool, 3> ResultStars{};
    std::vector<int> BuildingRewards;     // these four come from the response
    OrderedMap<int, int> SoldierRewards;  // amounts by id
    OrderedMap<int, int> ItemRewards;
    OrderedMap<int, int> ItemBonus;
    std::vector<int> VainshedSoldierList;  // cards whose soldiers are lost; i.e. vanished
    bool ClearAllEnemies = false;
    std::int64_t TimeId = 0;  // the quest's start time, in the world war
    bool Review = false;      // the quest was cleared before
    bool cheat = false;
    int sweep = 0;  // number of sweeps; 0 for a fought battle
    bool skip = false;
    int Chest = 0;
    EPVPType PvpType{};
    std::string PvpMatchId;
    int PvpResources = 101;
    int DiffRankScore = 0;
    int TempleMana = 0;
    int UsedMana = 0;
    int WarId = 0;
    int WarTileId = 0;
    std::int64_t TileStarBase = 0;
    float TileStarBuff = 0;
    float TileStarKill = 0;
    int TileStarTotal = 0;  // see ComputeDerivedFields
    bool WorldWarFever = false;
    int WarEnemyType = 0;
    float ScoreConverRate = 0;  // damage per point; i.e. conversion
    std::int64_t BossScore = 0;
    int QuestOwner = 0;  // a camp id
    List<std::int64_t> CampScore;
    float BossThisTurnDamage = 0;
    float BossTotalDamage = 0;
    std::vector<int> DropRewardList;
    int BetNumber = 0;  // the stake, class or game
    EBetType BetResult = EBetType::Draw;
    Maybe<OrderedMap<int, BowStageData>> BowResult;  // by stage
    int BurnFeather = 0;
    bool PlayerWin = false;  // see ComputeDerivedFields
    bool HasReward = false;  // see ComputeDerivedFields
    FIELDS(QuestId, SpendTime, Status, PlayerLv, CardList, SummonHeroList, HeroDeadList, MaxHeroDamage, UnitDmgList,
           BubbleDiamondAmount, EnemyLv, EnemyHpPercent, EnemyDeadMap, KillGroupCount, EnemyUnitMap, BuildingHpPercentMap,
           (ResultStars, Local), (BuildingRewards, Local), (SoldierRewards, Local), (ItemRewards, Local), (ItemBonus, Local),
           VainshedSoldierList, ClearAllEnemies, TimeId, Review, cheat, sweep, skip, (Chest, "chest"), PvpType, PvpMatchId,
           PvpResources, DiffRankScore, TempleMana, UsedMana, WarId, WarTileId, TileStarBase, TileStarBuff, TileStarKill,
           TileStarTotal, WorldWarFever, WarEnemyType, ScoreConverRate, BossScore, QuestOwner, CampScore,
           (BossThisTurnDamage, Local), (BossTotalDamage, Local), (DropRewardList, Local), BetNumber, BetResult, BowResult,
           BurnFeather, PlayerWin, HasReward)

    // Unused interface (docs/architecture.md)
    bool IsPerfect() const;  // all three
};

}  // namespace game
