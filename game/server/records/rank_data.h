// Rows of leaderboards.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct RankData {
    int rank = 0;
    std::string userId;
    std::string uiid;  // the id that players see
    std::string name;
    int lv = 0;
    std::int64_t score = 0;
    int campId = 0;  // 0: none
    int guildId = 0, guildLeader = 0, warRank = 0;
    std::string clanName;
    FIELDS(rank, userId, uiid, name, lv, score, campId, guildId, guildLeader, warRank, clanName)
};

struct ClanRankData {
    int rank = 0;
    std::string clanId, name, leaderName;
    std::int64_t exp = 0;
    int headcount = 0;
    std::int64_t score = 0;
    FIELDS(rank, clanId, name, leaderName, exp, headcount, score)
};

}  // namespace game
