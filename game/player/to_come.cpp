// Bodies that are written next, each by the owner of its record. This file must be gone in the end.
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_inventory.h"

namespace game {

void PlayerItemInventory::UpdateItems(const std::vector<std::shared_ptr<PlayerItemData>>&) {}
void PlayerCardInventory::UpdateCards(const std::vector<std::shared_ptr<PlayerCardData>>&) {}
void PlayerCardInventory::UpdateCard(const std::shared_ptr<PlayerCardData>&) {}
void PlayerCardInventory::UpdateDecks(const OrderedMap<std::string, std::shared_ptr<PlayerDeckData>>&) {}
void PlayerCardInventory::UpdateCorpsScore(int) {}

}  // namespace game
