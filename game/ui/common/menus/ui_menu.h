// The lobby menu: heroes, patrols, clan, war defense and the trade shop. The layout part is "lobby_menu".
#pragma once
#include "game/social/forward.h"
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/common/menus/ui_menu_base.h"

namespace game {

class UIMenu : public UIMenuBase {
    COMPONENT(UIMenu, UIMenuBase)
    FIELDS(heroButton, patrolButton, clanButton, tradeButton, worldWarDefButton, cityWarEffect)

public:
    void OpenCardUI();
    void OpenPatrolUI();
    void OpenClanUI();
    void OpenWorldWarDefUI();
    void OpenTradeUI();

protected:
    void Awake() override;

private:
    Routine OpenClanWhenReady(Ref<UIClan> screen, Shared<ScopedTutorialWait> tutorialWait);

    Ref<GameProgressButton> heroButton, patrolButton, clanButton, tradeButton;
    Ref<NorvaneButton> worldWarDefButton;
    Ref<Object> cityWarEffect;
};

}  // namespace game
