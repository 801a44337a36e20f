/*
 * Binds the lobby buttons to the features they open. Most go through LockAndShowFeature, which
 * locks the containing screen and hides it once the feature has loaded. The clan screen has to
 * wait until it is ready, so its path locks the parent itself and hides it from a routine.
 */
#include "game/ui/common/menus/ui_menu.h"

#include "game/competitive/war_windows/ui_world_war_defense.h"
#include "game/minigames/patrol/ui_patrol.h"
#include "game/social/clan/screen/ui_clan.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/heroes/list/ui_hero.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(UIMenu)

void UIMenu::Awake() {
    UIMenuBase::Awake();
    heroButton->OnClick += {this, &UIMenu::OpenCardUI};
    patrolButton->OnClick += {this, &UIMenu::OpenPatrolUI};
    clanButton->OnClick += {this, &UIMenu::OpenClanUI};
    worldWarDefButton->OnClick += {this, &UIMenu::OpenWorldWarDefUI};
    tradeButton->OnClick += {this, &UIMenu::OpenTradeUI};
    // A missing gate counts as unlocked, but the war must still be playable for the effect to
    // show.
    auto* warGate = Game::PlayerUnlock()->Item("WORLD_WAR");
    cityWarEffect->SetActive((!warGate || warGate->IsUnlock()) && Game::CheckWorldWarCanPlay(false));
}

void UIMenu::OpenCardUI() {
    Game::PromptCache()->ClickHeroButton();
    LockAndShowFeature<UIHero>();
}

void UIMenu::OpenPatrolUI() { LockAndShowFeature<UIPatrol>(); }

void UIMenu::OpenWorldWarDefUI() { LockAndShowFeature<UIWorldWarDefense>(); }

void UIMenu::OpenTradeUI() {
    LockAndShowFeature<UIMart>([](UIMart& mart) {
        constexpr int tradeTab = 1;
        mart.InWorldWar = false;
        mart.Open(tradeTab, {});
    });
}

void UIMenu::OpenClanUI() {
    SetParentLocked(true);
    // Shared, because both the load callback and the routine hold it while the screen loads and
    // gets ready.
    auto tutorialWait = MakeShared<ScopedTutorialWait>();
    auto open = [=, this](UIClan& clan) {
        StartRoutine(this, "clan", IfRunning::Replace, StopWhen::Destroyed, OpenClanWhenReady(&clan, tutorialWait));
    };
    // A dropped request never calls open, so the lock has to be undone here.
    if (!Game::UIManager().GetUICanvas<UIClan>(UIClan::AssetName, {this, open})) SetParentLocked(false);
}

Routine UIMenu::OpenClanWhenReady(Ref<UIClan> screen, Shared<ScopedTutorialWait> tutorialWait) {
    co_await screen->OpenWhenReady({});
    if (screen) tutorialWait->Keep();  // the screen clears the flag when it has opened
    DisableParentCanvas();
}

}  // namespace game
