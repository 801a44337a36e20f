/*
 * Builds a table key from a number or rarity and looks it up: talent level bounds come from the
 * parameter table, rank and weekday texts from the message table.
 */
#include "game/tables/table_utils.h"

#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// The names complete parameter ids, so they must match the table's rows: SSR asks for
// WEAPONS_TALENT_LVMAX_PURPLE. A rarity not listed here uses GREEN.
std::string ColorOf(ERarity rarity) {
    switch (rarity) {
        case ERarity::R: return "BLUE";
        case ERarity::SR: return "ORANGE";
        case ERarity::SSR: return "PURPLE";
        case ERarity::UR: return "GOLD";
        case ERarity::MR: return "RED";
        default: return "GREEN";
    }
}

}  // namespace

int TableUtils::GetTalentLevelMax(ERarity rarity) {
    return GameTable::ParameterDataInt("WEAPONS_TALENT_LVMAX_" + ColorOf(rarity));
}
int TableUtils::GetTalentLevelMin(ERarity rarity) {
    return GameTable::ParameterDataInt("WEAPONS_TALENT_LVMIN_" + ColorOf(rarity));
}

std::string TableUtils::GetPvPRankMessage(int rankStar) {
    constexpr const char* tiers[] = {"2349", "2313", "2312", "2311"};  // "Bronze {0}", "Silver {0}", "Gold {0}", "Diamond {0}"
    // Rank 7 is tier 1, star 2: 6 / 5 = 1 and 6 % 5 + 1 = 2.
    int tier = (rankStar - 1) / 5, star = (rankStar - 1) % 5 + 1;
    if (tier >= 0 && tier < 4) return Game::GetMessage(tiers[tier], star);
    LogError(Format("未定義此Rank位階對應的訊息 : {0}", tier + 1));  // this tier has no message
    // Rank 21 gives tier 4, so it is logged as 5 and shown as the last tier with star 1.
    return Game::GetMessage(tiers[3], star);
}

// The weekday names are messages 2042 to 2048, in order from Sunday; the name found is inserted
// into message 2016.
std::string TableUtils::GetWeekSaleMessage(int saleByDate) {
    // "Every {0}"
    if (saleByDate >= 0 && saleByDate <= 6) return Game::GetMessage("2016", Game::GetMessage(std::to_string(2042 + saleByDate)));
    LogError(Format("錯誤星期index: saleByDate={0}", saleByDate));  // no such weekday
    return "";
}

}  // namespace game
