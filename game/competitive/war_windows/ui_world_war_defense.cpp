/*
 * Connects the deck editor to the buff display while the window is open, and saves on the way out.
 * Open subscribes to deck changes and Close unsubscribes, so the handler is not added twice when
 * the window is opened again.
 */
#include "game/competitive/war_windows/ui_world_war_defense.h"

#include "game/competitive/widgets/pvp_defense_mini_map.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/heroes/deck_panel/card_deck_view.h"
#include "game/ui/heroes/formation/formation_buffs.h"

namespace game {

REGISTER_SCREEN(UIWorldWarDefense, UIWorldWarDefense::AssetName)

void UIWorldWarDefense::Open(Action<> closed) {
    miniMap->Init("pvp_defense_10", false);
    SetClickHandler(closeButton, {this, &UIWorldWarDefense::Close});
    // Subscribes first, so that the buffs also show the deck as it is stored.
    cardDeck->OnDeckChanged += {this, &UIWorldWarDefense::OnDeckChange};
    cardDeck->Set(EDeckType::WorldWar_Defense, 0, {});
    UICanvasBase::Open(std::move(closed));
}

void UIWorldWarDefense::Close() {
    // This check precedes the clean-up, so after a refusal the window keeps working.
    if (Game::PlayerData()->cards->deckMap.At(deckKey)->GetCardData().empty()) {
        Game::ShowMessageBox("2486", {});  // the deck needs a hero
        return;
    }
    cardDeck->OnDeckChanged -= {this, &UIWorldWarDefense::OnDeckChange};
    miniMap->Dispose();
    // The window itself closes in the callback handed to the save, not right away.
    cardDeck->SaveCardFormations({this, [this] { UICanvasBase::Close(); }});
}

void UIWorldWarDefense::OnDeckChange(const PlayerDeckData& deck) { buffArea->Set(deck); }

}  // namespace game
