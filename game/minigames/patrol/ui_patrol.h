// The patrol screen: lists the player's patrol slots, collects their output and opens the hero window.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIPatrol : public UICanvasBase {
    COMPONENT(UIPatrol, UICanvasBase)
    FIELDS(patrolLayoutModule, scroll, patrolHeroWindow, closeButton, tipButton, collectAllBtn, collectAllEffect)

public:
    static constexpr const char* AssetName = "ui_patrol";

    void Open(Action<> closed = {}) override;
    void Refresh();

protected:
    void Awake() override;

private:
    void RefreshLayout(PatrolHeroLayout& layout);
    void UpdateCollectAllButton();
    void OnLayoutClicked(PatrolHeroLayout& layout);
    void CollectAllOutput();
    void Collect(const std::vector<int>& indexes, Action<> refresh);
    void ShowRewards(const OrderedMap<int, int>& rewards, Action<> refresh);
    void OnRewardsClosed(const Action<>& refresh);

    Ref<PatrolHeroLayout> patrolLayoutModule;
    Ref<ScrollView> scroll;
    Ref<PatrolHeroWindow> patrolHeroWindow;
    Ref<NorvaneButton> closeButton, tipButton, collectAllBtn;
    Ref<Object> collectAllEffect;

    std::vector<int> patrolList;  // the slots' indexes, ascending
    std::vector<Ref<PatrolHeroLayout>> patrolLayouts;
    ScopedSwitch noticeDelay;  // held while the rewards are shown
};

}  // namespace game
