/*
 * Draws a war rank from its table row: a frame, an emblem and a mark for leaders. The Refresh
 * methods for ranks go through ShowFrame, which stores camp and rank and returns the row, and then
 * pass an emblem name to ShowEmblem. The stored rank is what OnClick explains later.
 */
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(RankType)

namespace {

bool IsCamp(int camp) { return camp >= 1 && camp <= 4; }

std::string EmblemOf(int camp, int rank, const WorldWarRankData& row) {
    // A camp leader's emblem depends on the camp, not on the row: camp 2 gives "ic_cwrank_T1_02".
    if (rank == RankType::CampLeader) return Format("ic_cwrank_T1_0{0}", camp);
    return rank < 1 ? "ic_cwrank_T6_01" : row.Icon;
}

}  // namespace

void RankType::RefreshMe() {
    // Requires the player to have war data, since the pointer is dereferenced without a check.
    auto& war = *Game::PlayerData()->worldwar;
    RefreshByCamp(war.campId, war.rank.rank, war.rank.leader > 0);
}

void RankType::RefreshByCampLeader(int camp) {
    auto& row = ShowFrame(camp, CampLeader, showLeaderIcon);
    if (IsCamp(camp)) ShowEmblem(EmblemOf(camp, CampLeader, row));
}

void RankType::RefreshByCamp(int camp, int rankId, bool isLeader) {
    ShowEmblem(EmblemOf(camp, rankId, ShowFrame(camp, rankId, isLeader && showLeaderIcon)));
}

void RankType::RefreshByCamp(int camp, int leader, int rankId, std::string_view) {
    auto& row = ShowFrame(camp, rankId, leader != 0);
    // A leader emblem exists per camp, so without a valid camp the empty name switches the image
    // off.
    ShowEmblem(rankId == CampLeader && !IsCamp(camp) ? "" : EmblemOf(camp, rankId, row));
}

void RankType::RefreshByGuildData(const CampGuildData& data, int camp) {
    ShowEmblem(ShowFrame(camp, data.rank.rank, showLeaderIcon).Icon);
}

void RankType::RefreshByCampMonster(int camp) {
    campId = camp;
    ShowMonster("ic_cwrank_bg_00");
}

const WorldWarRankData& RankType::ShowFrame(int camp, int rankId, bool leaderMark) {
    campId = camp;
    rank = rankId;
    // Every rank passed in needs a table row, CampLeader and 0 included.
    auto& row = *GameTable::WorldWarRank->Get(rank);
    rankBg->SetSprite(Game::GetWorldWarSprite(row.Frame));
    leaderIcon->SetActive(leaderMark);
    return row;
}

void RankType::ShowEmblem(const std::string& name) {
    SetSpriteOrDisable(*rankIcon, name.empty() ? nullptr : Game::GetWorldWarSprite(name));
}

void RankType::ShowMonster(const std::string& frame) {
    ShowEmblem("ic_cwrank_T7_01");
    rankBg->SetSprite(Game::GetWorldWarSprite(frame));
    leaderIcon->SetActive(false);
}

void RankType::OnClick() {
    // Rank 0 counts as no rank, so the tap is ignored.
    if (rank == 0) return;
    auto& row = *GameTable::WorldWarRank->Get(rank);
    UITip::OpenMessage("247", "248", row.NameMsg(), row.Donate);  // "War rank"
}

}  // namespace game
