#include "game/competitive/war_boards/ui_world_war_rank_info.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIWorldWarRankInfo, UIWorldWarRankInfo::AssetName)

void UIWorldWarRankInfo::Init(EWorldWar_Camp campType) {
    selectCampType = campType;
    DestroyEntries(rankInfoList);
    for (auto& [id, rank] : GameTable::WorldWarRank->DataMap)
        rankInfoList.emplace_back(&AddEntry(rowSample, *rankInfoScrollView->content))->Refresh(*rank, selectCampType);
}

}  // namespace game
