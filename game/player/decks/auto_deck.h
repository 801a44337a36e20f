// What fills a deck with one tap: the best heroes for a quest, and for each of them a weapon and soldiers.
#pragma once
#include <optional>
#include "game/player/records/cards/player_deck_data.h"
#include "game/server/requests/hero_requests.h"
#include "game/tables/enums/units.h"

namespace game {

struct QuestData;

// The cards that would stand in the deck. Locked places keep theirs, and nothing is changed or sent.
PlayerDeckData::CardMap GeneralAutoDeck(const QuestData& quest, const PlayerDeckData& deck);
PlayerDeckData::CardMap PVPAutoDeck(const QuestData& quest, const PlayerDeckData& deck);  // with a job for each place

// The command that gives a hero what it lacks; none if there is nothing to give.
std::optional<UChgEquipment> AutoEquipment(const PlayerCardData& hero);

EWeapon GetBannedWeapon(const QuestData& quest);  // in the temple; 0 if all weapons may be used

}  // namespace game
