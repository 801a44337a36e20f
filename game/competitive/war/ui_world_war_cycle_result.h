// The popup for the result of a war cycle. The server sends no figures for it, so it only shows what its layout holds.
#pragma once
#include "game/competitive/war_map/game_world_war_data.h"

namespace game {

class UIWorldWarCycleResult : public UICanvasBase {
    COMPONENT(UIWorldWarCycleResult, UICanvasBase)
    FIELDS(tileNormalTexts, tileResourceTexts, tileOutTexts, uptrend, campSprite, noneLeaderContain, worldwarUpdateCount,
           worldwarUpdateTitle)

public:
    static constexpr const char* AssetName = "ui_worldwar_cycle_result";

    void Init(const CycleResult&) {}
    void Close() override;

    Action<> closeAction;  // runs at the next Close only

protected:
    void AfterOpen() override;

private:
    std::vector<Ref<NorvaneText>> tileNormalTexts, tileResourceTexts, tileOutTexts;
    std::vector<Ref<Image>> uptrend;
    Ref<Image> campSprite;
    Ref<Object> noneLeaderContain;
    Ref<NorvaneText> worldwarUpdateCount, worldwarUpdateTitle;
    RoutineHandle counterDownHandle;

public:
    // Unused interface (docs/architecture.md)
    void ShowCounter(int seconds);  // counts down to the next cycle
};

}  // namespace game
