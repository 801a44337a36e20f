// One-tap deck building: picks the best heroes for a quest, and a weapon and soldiers for each.
#pragma once
#include <optional>
#include "game/common.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/server/requests/hero_requests.h"
#include "game/tables/enums/units.h"

namespace game {

class IAutoDeck {
public:
    virtual ~IAutoDeck() = default;
    // Returns the proposed cards. Locked slots keep their card; nothing is modified or sent.
    virtual PlayerDeckData::CardMap GetAutoDeck(const QuestData& questData, const PlayerDeckData& deckData) const = 0;
};

// Takes the best heroes that may fight, tanks first.
class GeneralAutoDeck : public IAutoDeck {
public:
    PlayerDeckData::CardMap GetAutoDeck(const QuestData& questData, const PlayerDeckData& deckData) const override;
};

// Prefers a job for each slot.
class PVPAutoDeck : public IAutoDeck {
public:
    PlayerDeckData::CardMap GetAutoDeck(const QuestData& questData, const PlayerDeckData& deckData) const override;
};

// The command that equips a hero's empty slots; empty if nothing can be equipped.
std::optional<UChgEquipment> AutoEquipment(const PlayerCardData& hero);

EWeapon GetBannedWeapon(const QuestData& quest);  // temple rule; 0 if all weapons are allowed

}  // namespace game
