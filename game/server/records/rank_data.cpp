#include "game/server/records/rank_data.h"

#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(RankData)
REGISTER(ClanRankData)
REGISTER(CampRankData)
REGISTER(DLeaderboardMap)

SpritePtr RankData::CampIcon() const { return campId < 1 ? nullptr : Game::GetWorldWarCampSprite(campId); }

void RankData::GenerateMyData(const RankData* rankData) {
    auto& player = *Game::PlayerData();
    rank = rankData ? rankData->rank : std::numeric_limits<int>::max();
    name = player.stats->name;
    lv = player.stats->level;
    score = player.cards->corpsScore;
    campId = player.worldwar ? player.worldwar->campId : 0;
    clanName = player.ClanName();
}

}  // namespace game
