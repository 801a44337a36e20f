// Small table queries: currency ids, weapon talent level bounds, and texts for ranks and weekdays.
#pragma once
#include "game/tables/enums/qualities.h"

namespace game {

struct TableUtils {
    static constexpr bool IsMoney(int id) { return id == 101; }
    static constexpr bool IsDiamondFree(int id) { return id == 102; }
    static constexpr bool IsDiamond(int id) { return id == 103; }
    static constexpr bool IsDiamondAll(int id) { return IsDiamondFree(id) || IsDiamond(id); }
    static constexpr bool IsOre(int id) { return id == 104; }
    static constexpr bool IsFood(int id) { return id == 105; }
    static constexpr bool IsWood(int id) { return id == 106; }
    static constexpr bool IsRock(int id) { return id == 107; }
    static constexpr bool IsGameCurrency(int id) { return id >= 101 && id <= 107; }
    static constexpr bool IsThirdPartyItem(int id) { return id == 950; }

    static int GetTalentLevelMax(ERarity rarity);
    static int GetTalentLevelMin(ERarity rarity);

    static std::string GetPvPRankMessage(int rankStar);     // one-based; five stars per tier
    static std::string GetWeekSaleMessage(int saleByDate);  // 0 is Sunday; empty for an invalid weekday
};

}  // namespace game
