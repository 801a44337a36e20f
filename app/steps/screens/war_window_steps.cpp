// Script steps that open the world war's windows with data that no command delivers:
//
//  war_window guilds, ranks, record, missions
//  war_window tile TILE CAMP   the tile's details as if that camp held it, with investors and a guardian
//  war_window tip              the resource tip in the open tile details
#include "app/driver.h"
#include "app/steps/screens/fill_and_open.h"
#include "game/competitive/war_boards/ui_guild_list.h"
#include "game/competitive/war_boards/ui_world_war_rank_info.h"
#include "game/competitive/war_boards/ui_worldwar_playerinfo.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_windows/ui_world_war_cycle_reward.h"
#include "game/competitive/war_windows/ui_world_war_tile_details.h"
#include "game/competitive/war_windows/war_utils.h"

namespace game {

namespace {

void OpenSampleGuilds(UIGuildList& list) {
    auto camp = EWorldWar_Camp(WarUtils::OwnCamp());
    list.campGuilds[camp] = {{1, {.rank = 1, .userName = "Sable"}, 28, {{1, 9}, {2, 4}}},
                             {2, {.rank = 10000, .userName = "Foxglove"}, 30, {{1, 16}}},
                             {3, {.rank = 2, .userName = "Marlowe"}, 5, {{1, 7}}},
                             {4, {.rank = 4, .userName = "Thistle"}, 12, {{1, 3}}},
                             {5, {}, 2, {}}};
    list.Init(camp);
    list.Open();
}

void OpenHeldTile(int key, int campId) {
    auto tile = Ref<Grid>(Grid::Instance())->worldwarTileList.At(key);
    tile->Init(EWorldWar_Camp(campId), false);
    Grid::Instance()->ShowModelPreview(*tile);
    DGetTile state;
    state.matchData = Game::PlayerData()->pvp->matchList.at(0);
    BaseTileData holder{.userName = state.matchData->rankData->name, .campId = campId, .campMapStar = {{1, 27}, {2, 14}}};
    state.memberList = {{"", holder.userName, campId, 18}, {"", "Marlowe", 2, 14}, {"", "Thistle", 1, 9}};
    FillAndOpen<UIWorldWarTileDetails>([=](UIWorldWarTileDetails& window) { window.Init(&holder, *tile, state, true, {}); });
}

void ShowResourceTip(UIWorldWarTileDetails& window) {
    auto& tip = *window.GetObject().GetInChildren<UIResourcePointTip>();
    tip.InitRes(EWorldWar_BlockResourceType::Mine, 2, 4);
    tip.GetObject().SetActive(true);
}

void WarWindowStep(Driver&, std::string_view line) {
    auto name = TakeWord(line);
    if (name == "tile") {
        int key = TakeNumber<int>(line);
        OpenHeldTile(key, TakeNumber<int>(line));
    } else if (name == "tip") WithScreen<UIWorldWarTileDetails>(&ShowResourceTip);
    else if (name == "guilds") WithScreen<UIGuildList>(&OpenSampleGuilds);
    else if (name == "ranks")
        FillAndOpen<UIWorldWarRankInfo>([](UIWorldWarRankInfo& window) { window.Init(EWorldWar_Camp(WarUtils::OwnCamp())); });
    else if (name == "record")
        FillAndOpen<UIWorldwarPlayerinfo>([](UIWorldwarPlayerinfo& window) {
            window.Init({{97, {.starValue = 34}}, {187, {.starValue = 120, .top = true}}, {221, {.starValue = 8}}});
        });
    else if (name == "missions")
        FillAndOpen<UIWorldWarCycleReward>([](UIWorldWarCycleReward& window) { window.ShowCounter(125); });
    else throw DriverError("there is no war window " + std::string(name));
}

[[maybe_unused]] const bool warWindowStep = Driver::AddStep("war_window", &WarWindowStep);

}  // namespace

}  // namespace game
