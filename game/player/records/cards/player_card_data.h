// An owned card (a hero or soldiers) with its equipment.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/values.h"

namespace game {

// Which items of the hero's bond row are active.
struct PlayerCardLink {
    std::array<bool, 5> linkData{};
    FIELDS((linkData, "link_#"))
};

// Unused interface (docs/architecture.md)
struct PlayerCardTalent {
    std::array<int, 5> talentLevels{};
    FIELDS((talentLevels, "talent_#"))

    int GetInvestedCount() const;  // the fifth talent does not count
    std::string ToString() const;
};

struct PlayerCardData {
    std::string uid;
    int cardId = 0;  // BattleUnit row id
    int level = 0;
    int amount = 0;  // negative in a response: the card was removed
    std::int64_t obtainTime = 0;
    std::vector<std::string> equipments;  // item uids, the one in use first
    int outputAmount = 0;
    std::int64_t outputStartTime = 0, outputDeadline = 0;
    int upgradeCount = 0;
    Maybe<PlayerCardLink> link;
    int skin = 0;
    int plus = 0;
    std::string slaves;   // the uid of the soldiers that follow this hero
    int CombatPower = 0;  // computed locally from the card, its weapon and the player
    FIELDS(uid, cardId, level, amount, obtainTime, (equipments, InPlace), outputAmount, outputStartTime, outputDeadline,
           upgradeCount, link, skin, plus, slaves, (CombatPower, Local))

    const Shared<const struct BattleUnitData>& UnitData() const;
    std::string ToString() const;

    int GetCombatPower(int lv, int plus) const;  // at the given player level
    void CalculateCombatPower();                 // at the current player level

    std::string_view GetEquipment() const;                   // weapon uid, or empty
    Shared<struct PlayerItemData> GetEquipmentData() const;  // may be null
    Shared<PlayerCardData> GetEquipmentSoldier() const;      // may be null
    class FinalStats GetFinalStats() const;

    // Unused interface (docs/architecture.md)
    void Expend(int quantity) { amount -= quantity; }
    bool HasRunOut() const { return amount < 1; }
};

}  // namespace game
