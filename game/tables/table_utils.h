// Small table queries: currency ids, weapon talent level bounds, and texts for ranks and weekdays.
#pragma once
#include "game/tables/enums/items.h"
#include "game/tables/enums/qualities.h"

namespace game {

struct TableUtils {
    static constexpr bool IsDiamondFree(int id) { return id == Currency::FreeDiamond; }
    static constexpr bool IsDiamond(int id) { return id == Currency::Diamond; }
    static constexpr bool IsDiamondAll(int id) { return IsDiamondFree(id) || IsDiamond(id); }
    static constexpr bool IsOre(int id) { return id == Currency::Ore; }

    static int GetTalentLevelMax(ERarity rarity);
    static int GetTalentLevelMin(ERarity rarity);

    static std::string GetPvPRankMessage(int rankStar);     // one-based; five stars per tier
    static std::string GetWeekSaleMessage(int saleByDate);  // 0 is Sunday; empty for an invalid weekday

    // Unused interface (docs/architecture.md)
    static constexpr bool IsMoney(int id) { return id == Currency::Money; }
    static constexpr bool IsFood(int id) { return id == Currency::Food; }
    static constexpr bool IsWood(int id) { return id == Currency::Wood; }
    static constexpr bool IsRock(int id) { return id == Currency::Rock; }
    static constexpr bool IsGameCurrency(int id) { return id >= Currency::Money && id <= Currency::Rock; }
    static constexpr bool IsThirdPartyItem(int id) { return id == 950; }
};

}  // namespace game
