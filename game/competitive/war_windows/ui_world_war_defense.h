// Edits the deck that defends the player's tiles in the world war. Closing the window saves the deck.
#pragma once
#include "game/competitive/forward.h"
#include "game/ui/heroes/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIWorldWarDefense : public UICanvasBase {
    COMPONENT(UIWorldWarDefense, UICanvasBase)
    FIELDS(miniMap, cardDeck, buffArea, closeButton)

public:
    static constexpr const char* AssetName = "ui_worldwar_defense";

    void Open(Action<> closed = {}) override;
    void Close() override;  // refuses while the stored deck is empty
    void OnDeckChange(const PlayerDeckData& deck);

private:
    static constexpr const char* deckKey = "201";

    Ref<PVPDefenseMiniMap> miniMap;
    Ref<CardDeckView> cardDeck;
    Ref<FormationBuffArea> buffArea;
    Ref<NorvaneButton> closeButton;
};

}  // namespace game
