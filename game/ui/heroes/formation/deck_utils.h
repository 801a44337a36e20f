// Rules and commands that the deck editor and the deck panel share.
#pragma once
#include "game/ui/screen.h"

namespace game {

struct DeckUtils {
    static PlayerDeckData& StoredDeck(std::string_view deckKey);  // responses replace it, so do not keep it
    static int KeyNumber(std::string_view deckKey);               // 0 if it is not a number
    static bool IsSlotAvailable(EDeckType type, int slot);
    static Shared<PlayerCardData> CardInSlot(const PlayerDeckData& deck, std::size_t slot);  // null unless the player owns one
    static std::string NameOf(const PlayerDeckData& deck, int number);  // the player's name for it, or "Deck 2"
    static std::string FixedTitleOf(EDeckType type, int number);        // empty for the types that the player can name
    // Sends the deck unless it equals the stored one. The callback gets null if nothing was sent.
    static void Save(const std::string& deckKey, const PlayerDeckData& deck, Action<DChgDeckCard*> onFinish);
};

}  // namespace game
