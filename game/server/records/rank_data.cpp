/*
 * Registers the leaderboard rows and keeps the player's own row current on a board already
 * received. UpdateOwnRow takes the row out, closes the gap, and puts it back where the new score
 * belongs. It relies on rows sorted by falling score.
 */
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
    // The largest int fails HasRank(), so it stands for unranked.
    rank = rankData ? rankData->rank : std::numeric_limits<int>::max();
    name = player.stats->name;
    lv = player.stats->level;
    score = player.cards->corpsScore;
    campId = player.worldwar ? player.worldwar->campId : 0;
    clanName = player.ClanName();
}

int UpdateOwnRow(std::vector<RankData>& board, std::int64_t score) {
    constexpr std::size_t shortestCut = 50;  // a board with fewer rows lists every player with a score
    auto& player = *Game::PlayerData();
    auto own = std::ranges::find(board, player.userId, &RankData::userId);
    bool isNew = own == board.end();
    RankData row;
    row.GenerateMyData(isNew ? nullptr : &*own);
    row.userId = player.userId;
    row.uiid = player.uiid;
    row.score = score;
    // The old rank was copied into row above, because erasing invalidates own.
    if (!isNew) board.erase(own);
    // Closes the gap that the old row left. A new row has the largest int as its rank, so nothing
    // moves.
    for (auto& other : board)
        if (other.rank > row.rank) --other.rank;
    if (score <= 0) return 0;

    // Rows with an equal score stay ahead of the player.
    auto behind = std::ranges::find_if(board, [=](auto& other) { return other.score < score; });
    if (behind != board.end()) {
        // With scores 90 and 70 at ranks 1 and 2, a score of 80 takes rank 2 and moves 70 to rank
        // 3.
        row.rank = behind->rank;
        for (auto& other : std::span(behind, board.end())) ++other.rank;
    } else if (isNew && board.size() >= shortestCut) {
        // Other players may stand between the last row and this score, so the rank cannot be
        // known.
        return 0;
    } else {
        int last = board.empty() ? 1 : board.back().rank + 1;
        // A listed row may already stand far below the others: after a last row at 50, an old rank
        // of 500 is kept.
        row.rank = isNew ? last : std::max(row.rank, last);
    }
    board.insert(behind, row);
    return row.rank;
}

}  // namespace game
