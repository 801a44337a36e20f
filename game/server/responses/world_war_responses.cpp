/*
 * Registers the world war responses and implements access to the boss rankings. The server's data
 * stays in bossMap, while bossViews caches a view that joins each ranking with the boss's unit
 * from the quest table. The view is built on the first request and serves later ones until Init()
 * empties it.
 */
#include "game/server/responses/world_war_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/data_extensions.h"
#include "game/tables/game_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(CampData)
REGISTER(BossRankData)
REGISTER(DGetWarDetail)
REGISTER(CampMemberData)
REGISTER(DGetCamp)
REGISTER(TileMemberData)
REGISTER(DGetTile)
REGISTER(DPickData)
REGISTER(DTileTag)
REGISTER(DTileStar)
REGISTER(DTileTrack)
REGISTER(DChangeGuild)
REGISTER(DGetTreasure)

void DGetTile::GenerateFakeResponse() {
    DBase::GenerateFakeResponse();
    // Gives readers of the defender an empty match instead of null.
    matchData = MakeShared<PVPMatchData>();
}

BossRankData& DGetWarDetail::GetBossRankData(int questId) {
    if (!bossMap) {
        LogError("GetBossRankData bossMap == null");
        // Goes on with an empty map after logging, so the caller still gets an entry to write to.
        bossMap.Emplace();
    }
    return (*bossMap)[questId];
}

const OrderedMap<int, WorldWarBossRankData>& DGetWarDetail::WorldWarBossRankDatas() {
    if (!bossViews.empty()) return bossViews;
    for (auto& [questId, ranking] : *bossMap) {
        auto quest = GameTable::Quest->Find(questId);
        // A quest missing from the table passes null as the unit and still keeps its ranking.
        bossViews[questId].Init(quest ? DataExtensions::GetBattleUnitData(*quest) : nullptr, ranking);
    }
    return bossViews;
}

const WorldWarBossRankData& DGetWarDetail::GetWorldWarBossRankData(int questId) {
    WorldWarBossRankDatas();
    return bossViews[questId];
}

}  // namespace game
