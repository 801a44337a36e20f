#include "game/server/responses/world_war_responses.h"

#include "game/competitive/world_war_boss_rank_data.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/data_extensions.h"
#include "game/tables/game_table.h"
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
    matchData = MakeShared<PVPMatchData>();
}

WorldWarBossRankData DGetWarDetail::GetWorldWarBossRankData(int questId) const {
    WorldWarBossRankData view;
    auto* ranking = bossMap.Find(questId);
    auto quest = GameTable::Quest->Find(questId);
    if (ranking) view.Init(quest ? DataExtensions::GetBattleUnitData(*quest) : nullptr, *ranking);
    return view;
}

OrderedMap<int, WorldWarBossRankData> DGetWarDetail::WorldWarBossRankDatas() const {
    OrderedMap<int, WorldWarBossRankData> views;
    for (auto& [questId, ranking] : bossMap) views[questId] = GetWorldWarBossRankData(questId);
    return views;
}

}  // namespace game
