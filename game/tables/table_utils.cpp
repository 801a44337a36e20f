#include "game/tables/table_utils.h"

#include "game/tables/game_table.h"

namespace game {
namespace {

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

}  // namespace game
