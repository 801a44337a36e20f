/*
 * Finds, names and saves the player's decks, which are addressed by a string key. Saving compares
 * the deck with the stored one, sends it only if they differ, and updates the stored one after a
 * successful response. The callback runs on success, on failure and when nothing was sent.
 */
#include "game/ui/heroes/formation/deck_utils.h"

#include <charconv>

#include "game/ui/quest/entry/quest_utils.h"
#include "runtime/draw/markup.h"

namespace game {

PlayerDeckData& DeckUtils::StoredDeck(std::string_view deckKey) { return *Game::PlayerData()->cards->deckMap.At(deckKey); }

int DeckUtils::KeyNumber(std::string_view deckKey) {
    int number = 0;
    // Leading digits are enough: "101" gives 101 and "12a" gives 12. Without digits, or if the
    // number does not fit an int, the 0 stays.
    std::from_chars(deckKey.data(), deckKey.data() + deckKey.size(), number);
    return number;
}

bool DeckUtils::IsSlotAvailable(EDeckType type, int slot) {
    // Hero slots come first and soldier slots follow. If the hero maximum were 5, slot 6 would be
    // soldier slot 1, and slot 4 would give -1 and be checked as a hero slot.
    int soldierSlot = slot - PlayerDeckData::GetHeroMaxCount();
    return soldierSlot < 0 ? slot < Game::GetDeckAvailableHeroCount(type)
                           : soldierSlot < Game::GetDeckAvailableSoldierCount(type);
}

Shared<PlayerCardData> DeckUtils::CardInSlot(const PlayerDeckData& deck, std::size_t slot) {
    return Game::PlayerData()->cards->Find(deck.cardArray.at(slot));
}

std::string DeckUtils::NameOf(const PlayerDeckData& deck, int number) {
    // The player's own text is escaped so that markup characters in it are not interpreted.
    return deck.name.empty() ? Game::GetMessage("1339") + ToText(number) : EscapeMarkup(deck.name);
}

std::string DeckUtils::FixedTitleOf(EDeckType type, int number) {
    switch (type) {
        case EDeckType::WorldWar_Defense: return Game::GetMessage("275");
        case EDeckType::Temple: return Game::GetMessage("2217");
        case EDeckType::PVP_DEFENSE:
        case EDeckType::PVP_Friend: return Game::GetMessage("2675", number);  // "Defense deck {0}"
        case EDeckType::WorldBoss_A:
        case EDeckType::WorldBoss_B:
        case EDeckType::WorldBoss_C: return Game::GetMessage("2362");
        case EDeckType::PVP_OFFENSE: return Game::GetMessage("360");  // "Arena attack deck"
        case EDeckType::WorldWar_Attack: return Game::GetMessage("3584");
        case EDeckType::ClanBoss: return Game::GetMessage("2873");
        default: return "";
    }
}

void DeckUtils::Save(const std::string& deckKey, const PlayerDeckData& deck, Action<DChgDeckCard*> onFinish) {
    if (StoredDeck(deckKey).IsSame(deck)) {
        onFinish(nullptr);
        return;
    }
    UChgDeckCard command;
    command.DeckMapId(deckKey);
    command.CardMap(deck.cardMap);
    command.LockMap({{std::string(PlayerDeckData::HERO_KEY), deck.HeroLockDic()},
                     {std::string(PlayerDeckData::SOLDIER_KEY), deck.SoldierLockDic()}});
    // Captures copies, since the response arrives after the caller's deck and key may be gone.
    auto receive = [=](DChgDeckCard& response) {
        if (response.Succeeded()) {
            // The stored deck is looked up again here, because other responses may have replaced
            // it in the meantime.
            StoredDeck(deckKey).SetTableAll(deck.cardMap, deck.lockMap);
            LogInfo("RequestChgDeckCard SUCCESS");
        } else {
            LogInfo("RequestChgDeckCard Fail");
        }
        // The response is copied into shared storage because the message box may call finish
        // later, when the reference is no longer valid.
        Action<> finish(Game::Instance(), [=, result = MakeShared<DChgDeckCard>(response)] { onFinish(result.get()); });
        // "Some cards have changed. Check your deck and try again"
        if (response.ReturnCode() == EReturnCodeCustom::UPDATE_CARD_ERROR) Game::ShowMessageBox("2276", finish);
        else finish();
    };
    ServerAPI::RequestChgDeckCard(command, {Game::Instance(), receive});
}

}  // namespace game
