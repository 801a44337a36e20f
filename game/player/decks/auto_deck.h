// One-tap deck building: picks the best heroes for a quest, and a weapon and soldiers for each.
#pragma once
#include <optional>
#include "game/common.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/server/requests/hero_requests.h"
#include "game/tables/enums/units.h"

namespace game {

// Returns the proposed cards. Locked slots keep their card; nothing is modified or sent.
PlayerDeckData::CardMap GeneralAutoDeck(const QuestData& quest, const PlayerDeckData& deck);
PlayerDeckData::CardMap PVPAutoDeck(const QuestData& quest, const PlayerDeckData& deck);  // prefers a job for each slot

// The command that equips a hero's empty slots; empty if nothing can be equipped.
std::optional<UChgEquipment> AutoEquipment(const PlayerCardData& hero);

EWeapon GetBannedWeapon(const QuestData& quest);  // temple rule; 0 if all weapons are allowed

}  // namespace game
