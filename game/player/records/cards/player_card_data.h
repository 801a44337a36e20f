// A card that somebody owns: a hero or soldiers, and what the hero wears.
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

struct PlayerCardTalent {
    std::array<int, 5> talentLevels{};
    FIELDS((talentLevels, "talent_#"))
};

struct PlayerCardData {
    std::string uid;
    int cardId = 0;  // its row among the units
    int level = 0;
    int amount = 0;  // below 0 in a reply: the card is gone
    std::int64_t obtainTime = 0;
    std::vector<std::string> equipments;  // item uids, the one in use first
    int outputAmount = 0;
    std::int64_t outputStartTime = 0, outputDeadline = 0;
    int upgradeCount = 0;
    Maybe<PlayerCardLink> link;
    int skin = 0;
    int plus = 0;
    std::string slaves;   // the uid of the soldiers that follow this hero
    int CombatPower = 0;  // counted here, from the card, its weapon and the player
    FIELDS(uid, cardId, level, amount, obtainTime, (equipments, InPlace), outputAmount, outputStartTime, outputDeadline,
           upgradeCount, link, skin, plus, slaves, (CombatPower, Local))

    const Shared<const struct BattleUnitData>& UnitData() const;
    std::string ToString() const;

    int GetCombatPower(int lv, int plus) const;  // at that level of the player
    void CalculateCombatPower();                 // at the player's own

    std::string_view GetEquipment() const;                            // the uid of the weapon, or nothing
    Shared<struct PlayerItemData> GetEquipmentData() const;  // or none
    Shared<PlayerCardData> GetEquipmentSoldier() const;      // those that follow this hero, or none
    class FinalStats GetFinalStats() const;

    void Expend(int quantity) { amount -= quantity; }
    bool HasRunOut() const { return amount < 1; }
};

}  // namespace game
