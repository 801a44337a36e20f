/*
 * Reads the arena tiers and, while the table is constructed, indexes the maps they unlock by deck
 * id.
 */
#include "game/tables/contests/pvp_tier_table.h"

#include "game/tables/table_file.h"
#include "game/tables/tokens.h"

namespace game {

REGISTER(PvpTierData)
TABLE_FILE(GameTable::PvpTier)

const Shared<const PvpTierData>& GameTable::PvpTierData(int id) { return PvpTier->Get(id); }

PvpTierTable::PvpTierTable(Entity_PvpTier rows)
    : Table("PvpTierTable", std::move(rows)),
      PvpMapNameList(Where([](auto& tier) { return !tier.BattleFieldName.empty() && !tier.MapMsgIdx.empty(); })) {
    // For i = 1 the number is padded to "02", which gives the keys 402, 602 and 702.
    for (std::size_t i = 0; i < PvpMapNameList.size(); ++i)
        for (int deckType : {4, 6, 7}) PvpMapNameDic[ParseInteger(Format("{0}{1:00}", deckType, i + 1))] = PvpMapNameList[i];
}

}  // namespace game
