/*
 * Checks two widgets inside screens fetched by the fixture: the discount text of a rank row, and
 * the choice of two positions on the defense mini map. The first test refreshes one row
 * repeatedly, while the second drives the map through button clicks and records the swaps it
 * reports.
 */
#include "game/competitive/war_boards/ui_world_war_rank_info.h"
#include "game/competitive/war_windows/ui_world_war_defense.h"
#include "game/competitive/widgets/pvp_defense_mini_map.h"
#include "game/competitive/widgets/rank_widgets.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

using RankWidgetsTest = ScreensTest;

TEST_F(RankWidgetsTest, ADiscountIsRoundedHalfToEven) {
    auto& row = *Fetch<UIWorldWarRankInfo>().GetObject().GetInChildren<RankDescriptionModule>();
    // 0.125 is 12.5 percent and shows 12, where rounding half up would give 13. 0.005 is 0.5
    // percent, which rounds to 0 and shows dashes, as does 1.
    std::pair<float, std::string> cases[] = {{0.005f, "--"}, {0.125f, Game::GetMessage("369", 12)}, {1, "--"}};
    for (auto& [discount, text] : cases) {
        row.Refresh({.Name = "war_rank_1", .Discount = discount}, {});
        EXPECT_EQ(TextIn(row, "buffText"), text);
    }
}

TEST_F(RankWidgetsTest, TheMiniMapSwapsTwoDifferentPositions) {
    auto& map = *Fetch<UIWorldWarDefense>().GetObject().GetInChildren<PVPDefenseMiniMap>();
    auto field = MakeShared<BattleFieldData>(BattleFieldData{.enemyDefenceTileNumbers = {17, 19, 18}});
    field->tilePrefabIndices.resize(28, "b001_1");
    std::vector<std::pair<int, int>> swaps;
    map.Init(field, {{1, 4}, {2, 0}, {3, 2}}, {this, [&](int from, int to) { swaps.emplace_back(from, to); }});
    auto markers = Part(map, "miniMapRoot").GetAllInChildren<PVPDefenseMiniMapPosition>();
    // Clicking 3 twice reports no swap, and the following 1 and 2 form the reported pair. Position
    // 1 began with card 4 and position 2 with card 0, so their one-based numbers end as 5 and 1.
    for (int number : {3, 3, 1, 2}) Click(*markers.at(std::size_t(number - 1))->GetObject().Get<NorvaneButton>());
    EXPECT_EQ(swaps, (decltype(swaps){{1, 2}}));
    EXPECT_EQ(markers[0]->CardNumber, 1);
    EXPECT_EQ(markers[1]->CardNumber, 5);
}

}  // namespace
}  // namespace game
