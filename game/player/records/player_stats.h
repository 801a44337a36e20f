// The lord's profile.
#pragma once
#include "game/player/records/people/player_symbol_data.h"

namespace game {

struct PlayerStats {
    std::string name;
    std::string intro;
    int level = 0;
    std::int64_t exp = 0;  // in total
    std::vector<PlayerSymbolData> symbol;
    std::vector<int> badgeList;
    int maxLevel = 0;  // from the parameter table
    // As it was before the experience last changed: the level, what was gained within it and what it needs.
    int beforeLevel = 0;
    std::int64_t beforeExp = 0;
    std::int64_t beforeNeedExp = 0;
    FIELDS(name, intro, level, exp, symbol, badgeList, (maxLevel, Local), (beforeLevel, Local), (beforeExp, Local),
           (beforeNeedExp, Local))

    void Derive();  // whoever has read the record calls it
    void UpdatePlayerName(std::string name);
    void UpdatePlayerIntro(std::string intro);
    void UpdateSymbolData(std::vector<PlayerSymbolData> symbol);
    void UpdateLevelAndExp(std::int64_t exp);  // and shows what was gained
    void UpdateLastDataBefore();
    int CalculateLevel(std::int64_t exp) const;
    static std::int64_t CalculateExp(int level);  // that a player has who has just reached it
};

}  // namespace game
