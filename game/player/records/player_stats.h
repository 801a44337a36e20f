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
    // Values before the last experience change: the level, the progress within it and its requirement.
    int beforeLevel = 0;
    std::int64_t beforeExp = 0;
    std::int64_t beforeNeedExp = 0;
    FIELDS(name, intro, level, exp, symbol, badgeList, (maxLevel, Local), (beforeLevel, Local), (beforeExp, Local),
           (beforeNeedExp, Local))

    void OnParsed();  // call after parsing
    void UpdatePlayerName(std::string name);
    void UpdatePlayerIntro(std::string intro);
    void UpdateSymbolData(std::vector<PlayerSymbolData> symbol);
    void UpdateLevelAndExp(std::int64_t exp);  // also shows the gain or level-up
    void UpdateLastDataBefore();
    int CalculateLevel(std::int64_t exp) const;
    static std::int64_t CalculateExp(int level);  // total experience at the start of the level
};

}  // namespace game
