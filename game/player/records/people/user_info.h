// A player's public profile, as shown in friend lists, clans, the arena and the chat.
#pragma once
#include "game/player/records/contests/player_pvp.h"
#include "game/tables/enums/quests.h"

namespace game {

struct UserWorldwar {
    int campId = 0;
    FIELDS(campId)
};

struct UserPVP {
    int rankScore = 0, rankNumber = 0, rankStar = 0;
    FIELDS(rankScore, rankNumber, rankStar)
};

struct UserInfo {
    UserInfo() = default;
    explicit UserInfo(const struct PlayerData& player);  // the local player's current profile

    std::string userid;
    std::string uiid;  // the id that players see
    std::string username;
    std::string servername;
    int lv = 0;
    Maybe<std::vector<int>> titles;  // badges
    std::vector<PlayerSymbolData> symbols;
    UserWorldwar worldwar;
    std::string intro;
    std::int64_t loginTime = 0;  // last login
    int corpsScore = 0;
    int mainstory = 0;  // encoded story progress
    int tower = 0;
    UserPVP pvp;
    OrderedMap<std::string, EnemyBattleUnits> topDeckMap;  // by quest type; for world bosses also by group
    std::string clanName;
    FIELDS(userid, uiid, username, servername, lv, titles, symbols, worldwar, intro, loginTime, corpsScore, mainstory, tower, pvp,
           topDeckMap, clanName)

    std::string onlineMsg() const;  // time since the last login
    int mainstoryId() const;        // the story area that the player has reached
    // The deck to show for a quest type (and world boss group), or null.
    const EnemyBattleUnits* GetDeckCommon(EQuestType type, int groupId) const;
};

}  // namespace game
