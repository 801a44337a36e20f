// Lists the player's normal decks.
#pragma once
#include "game/shell/components/ui_canvas_base_blur.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class DeckListItem : public Component {
    COMPONENT(DeckListItem, Component)
    FIELDS(deckHintText, deckNameText, deckCombatText, cards)

public:
    // Fills the whole row, including hiding unused card views, so it can be called again with
    // another deck.
    void Set(std::string_view deckKey, const PlayerDeckData& deckData);

private:
    Ref<NorvaneText> deckHintText, deckNameText, deckCombatText;
    // In slot order; their number limits how many slots a row can show.
    std::vector<Ref<UICard>> cards;
};

class UIDeckListSubPage : public UICanvasBaseBlur {
    COMPONENT(UIDeckListSubPage, UICanvasBaseBlur)
    FIELDS(scroll, listItemRef, closeBtn, indicatorGroup)

public:
    static constexpr const char* AssetName = "ui_deck_list_subpage";

    // Call before Open. It takes the decks as they are now, and later changes need another call.
    void Set();
    void Open(Action<> closed = {}) override;  // after the background has been captured

protected:
    void Start() override;

private:
    Ref<ScrollView> scroll;
    // Template from which Set makes a row for each listed deck.
    Ref<DeckListItem> listItemRef;
    Ref<NorvaneButton> closeBtn;
    Ref<DragIndicatorGroup> indicatorGroup;
};

}  // namespace game
