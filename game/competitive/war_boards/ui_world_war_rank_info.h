// Lists the world war's ranks, with what each one requires and gives.
#pragma once
#include "game/competitive/widgets/rank_widgets.h"

namespace game {

class UIWorldWarRankInfo : public UICanvasBase {
    COMPONENT(UIWorldWarRankInfo, UICanvasBase)
    FIELDS(rowSample, rankInfoScrollView)

public:
    static constexpr const char* AssetName = "ui_worldwar_rankinfo";

    void Init(EWorldWar_Camp campType);

private:
    Ref<RankDescriptionModule> rowSample;
    Ref<ScrollView> rankInfoScrollView;
    std::vector<Ref<RankDescriptionModule>> rankInfoList;
    EWorldWar_Camp selectCampType = EWorldWar_Camp::Lancelot;
};

}  // namespace game
