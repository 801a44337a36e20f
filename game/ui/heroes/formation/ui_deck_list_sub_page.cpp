/*
 * Shows the player's normal decks as a scrolling list, one row per deck with its number, name,
 * power and cards. Set rebuilds the rows from the stored decks, and Open shows the page once the
 * blurred background is ready. Scrolling also drives the position indicator.
 */
#include "game/ui/heroes/formation/ui_deck_list_sub_page.h"

#include "game/ui/common/controls/scroll_decorations.h"
#include "game/ui/common/widgets.h"
#include "game/ui/heroes/formation/deck_utils.h"

namespace game {

REGISTER(DeckListItem)
REGISTER_SCREEN(UIDeckListSubPage, UIDeckListSubPage::AssetName)

void DeckListItem::Set(std::string_view deckKey, const PlayerDeckData& deckData) {
    // Keeps the last digit only, so key number 103 is shown as 3.
    int number = DeckUtils::KeyNumber(deckKey) % 10;
    deckHintText->SetText(ToText(number));
    deckNameText->SetText(DeckUtils::NameOf(deckData, number));
    deckCombatText->SetText(GeneralUtilities::ToBigNumberString(deckData.score));
    // Walks the row's card views, not the deck, so a view whose slot is empty gets hidden.
    for (std::size_t slot = 0; slot < cards.size(); ++slot) {
        auto card = DeckUtils::CardInSlot(deckData, slot);
        SetShown(cards[slot], bool(card));
        if (card) cards[slot]->Set(*card, ESortMethod::Star);
    }
}

void UIDeckListSubPage::Start() {
    UICanvasBaseBlur::Start();
    closeBtn->OnClick += {this, &UIDeckListSubPage::Close};
    scroll->onValueChanged += {this, [this](Vector2 position) { indicatorGroup->OnScrollDrag(position.y); }};
}

void UIDeckListSubPage::Set() {
    constexpr int lastNormalDeck = 199;
    // Old rows go first, so calling Set again does not list a deck twice.
    ClearEntries(*scroll->content);
    for (auto& [key, deck] : Game::PlayerData()->cards->deckMap)
        if (int number = DeckUtils::KeyNumber(key); number > 0 && number <= lastNormalDeck)
            AddEntry(listItemRef, *scroll->content).Set(key, *deck);
    ScrollToTop(*scroll);
    // 1 is the top of the vertical scroll range, so the indicator matches the list before the
    // first scroll event.
    indicatorGroup->OnScrollDrag(1);
}

void UIDeckListSubPage::Open(Action<> closed) {
    // A second call during the capture is refused, so the page opens once. The callback is copied
    // into the lambda because the capture can outlast this call.
    StartRoutine(this, "open", IfRunning::Refuse, StopWhen::Destroyed,
                 StartGetBlurTexture({this, [=, this] { UICanvasBaseBlur::Open(closed); }}));
}

}  // namespace game
