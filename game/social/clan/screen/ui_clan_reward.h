// The window of the clan's missions. There are only weekly ones, so the layout hides the tabs.
#pragma once
#include "game/ui/progression/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIClanReward : public UICanvasBase {
    COMPONENT(UIClanReward, UICanvasBase)
    FIELDS(dailyPanel, weeklyPanel, toggleGroup, closeBtn, dailyBanner, dailyPuzzles, weeklyBanner, weeklyPuzzles)

public:
    static constexpr const char* AssetName = "ui_clan_reward";

    void Open(Action<> closed = {}) override;  // the first opening waits for the images
    void Close() override;
    void Init();
    void SetPanelByTab(NorvaneToggle& source);

protected:
    void Awake() override;

private:
    enum Tab { Daily, Weekly };

    Routine RunOpen(Action<> closed);

    Ref<MissionPanel> dailyPanel, weeklyPanel;
    Ref<NorvaneToggleGroup> toggleGroup;  // each handler id is a Tab
    Ref<NorvaneButton> closeBtn;
    Ref<Image> dailyBanner, weeklyBanner;
    std::vector<Ref<Image>> dailyPuzzles, weeklyPuzzles;
    bool init = false;  // the images have been requested
};

}  // namespace game
