// Rows of leaderboards.
#pragma once
#include "game/common.h"
#include "game/server/responses/d_base.h"
#include "game/tables/enums/quests.h"
#include "runtime/draw/sprite.h"

namespace game {

struct RankData {
    int rank = 0;
    std::string userId;
    std::string uiid;  // the id that players see
    std::string name;
    int lv = 0;
    std::int64_t score = 0;
    int campId = 0;  // 0 without a camp
    int guildId = 0, guildLeader = 0, warRank = 0;
    std::string clanName;
    FIELDS(rank, userId, uiid, name, lv, score, campId, guildId, guildLeader, warRank, clanName)

    bool HasRank() const { return rank < 1001; }
    // Fills in the player's own row; a null `rankData` means unranked.
    void GenerateMyData(const RankData* rankData);

    // Unused interface (docs/architecture.md)
    SpritePtr CampIcon() const;  // null without a camp
};

// Gives the player's own row of a leaderboard a new score, and the rank that it takes among the rows. A score of 0 removes the
// row. Returns the new rank, or 0 if the row was removed or its rank is unknown.
int UpdateOwnRow(std::vector<RankData>& board, std::int64_t score);

struct ClanRankData {
    int rank = 0;
    std::string clanId, name, leaderName;
    std::int64_t exp = 0;
    int headcount = 0;
    std::int64_t score = 0;
    FIELDS(rank, clanId, name, leaderName, exp, headcount, score)
};

// A row of a camp's world war leaderboard.
struct CampRankData {
    int order = 0;
    int rank = 0;
    int leader = 0;  // above 0: leads the camp
    std::string userName;
    float lastStar = 0;
    Shared<EnemyBattleUnits> enemyBattleUnits;
    FIELDS(order, rank, leader, userName, lastStar, enemyBattleUnits)
};

struct DLeaderboardMap : DBase {
    DLeaderboardMap() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<RankData> corpsLeaderboard;
    OrderedMap<EQuestType, std::vector<RankData>> challengeLeaderboard;
    OrderedMap<int, std::vector<RankData>> worldbossLeaderboard;     // by group of bosses
    OrderedMap<int, std::vector<CampRankData>> worldwarLeaderboard;  // by camp
    OrderedMap<int, std::vector<ClanRankData>> clanLeaderboard;
    FIELDS(BASE(DBase), (corpsLeaderboard, "corps"), (challengeLeaderboard, "challenge"), (worldbossLeaderboard, "worldboss"),
           (worldwarLeaderboard, "worldwar"), (clanLeaderboard, "clan"))
};

}  // namespace game
