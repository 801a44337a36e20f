/*
 * Keeps the same item objects in three places: itemList in order of change, itemDic by uid and
 * stacks by itemId. OnParsed builds the two indexes from the list and must run before any lookup.
 * After that, UpdateItems passes each changed item to Merge, which swaps the old object for the
 * new one in all three and notes which prompts are affected. The prompts and the update event
 * follow once the whole batch is merged, so they see the final state.
 */
#include "game/player/records/belongings/player_item_inventory.h"

#include "framework/core/prompt/prompt_manager.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/drop_unknown.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/hero_skin_table.h"
#include "game/tables/growth/item_table.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerItemInventory)

namespace {

using ItemPtr = PlayerItemInventory::ItemPtr;

constexpr int thirdPartyItem = 950;

// The server omits a talent's group when it is the weapon's default group.
void FillTalents(PlayerItemData& item) {
    if (!item.Data()->IsWeapon()) return;
    // WeaponTalentData::param() looks its row up by group, so no zero may remain.
    for (auto& talent : item.talentList)
        if (!talent.groupId) talent.groupId = item.Data()->TalentGroup;
}

}  // namespace

void PlayerItemInventory::OnParsed() {
    // Must come first: the steps below and the weapon queries dereference the table row of every
    // item.
    DropUnknown(itemList, &PlayerItemData::itemId, *GameTable::Item);
    itemDic.clear();
    stacks.clear();
    for (auto& item : itemList) itemDic[item->uid] = item;
    // When a uid occurs twice, the index holds the later object, and this removes the earlier one
    // from the list. Otherwise stacks would count both amounts.
    std::erase_if(itemList, [&](auto& item) { return itemDic.At(item->uid) != item; });
    for (auto& item : itemList) {
        FillTalents(*item);
        stacks[item->itemId].push_back(item);
    }
}

ItemPtr PlayerItemInventory::Find(std::string_view uid) const {
    auto* item = itemDic.Find(uid);
    return item ? *item : nullptr;
}

std::int64_t PlayerItemInventory::GetItemAmount(int itemId) const {
    // A currency has its item id as uid, so one lookup gives the balance. Other items may lie in
    // several stacks: 30 and 12 give 42.
    if (itemId >= Currency::Money && itemId <= Currency::HeroExp) return GetItemAmount(std::to_string(itemId));
    std::int64_t amount = 0;
    if (auto* items = stacks.Find(itemId))
        for (auto& item : *items) amount += item->amount;
    return amount;
}

std::int64_t PlayerItemInventory::GetItemAmount(std::string_view uid) const {
    auto* item = itemDic.Find(uid);
    return item ? (*item)->amount : 0;
}

std::vector<ItemPtr> PlayerItemInventory::GetAllWeaponInventory() const {
    std::vector<ItemPtr> weapons;
    // All items of a stack share one table row, so the type is checked once per itemId. Emptied
    // stacks stay in the map and add nothing.
    for (auto& [id, items] : stacks)
        if (GameTable::ItemData(id)->IsWeapon()) weapons.insert(weapons.end(), items.begin(), items.end());
    std::ranges::stable_sort(weapons, {}, [](auto& weapon) { return weapon->itemId; });
    return weapons;
}

bool PlayerItemInventory::IsWeaponInventoryFull() const {
    // Reaching the limit already counts as full: with room for 100, the 100th weapon fills it.
    return std::ssize(GetAllWeaponInventory()) >= ToInt(Game::GetParameterTableValue("ARMORY_SPACE"));
}

void PlayerItemInventory::UpdateItems(const std::vector<ItemPtr>& newItems) {
    Changes changes;
    for (auto& item : newItems) Merge(item, changes);
    using enum Game::Prompt::PromptType;
    if (changes.upgrade) Game::Prompt::UpdateAllHeroNode(heroCardUpgrade);
    if (changes.equip) Game::Prompt::UpdateAllHeroNode(heroCardEquip);
    if (changes.closet) Game::Prompt::UpdateAllHeroNode(heroCardCloset);
    for (int group : changes.summons) Game::Prompt::AddOrUpdateNode(heroCardSummon, group);
    if (changes.worldWar) Game::PromptManager().CheckNode("worldwar");
    // Sent last and with the whole batch, including items that were just removed.
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateItem, newItems);
}

// The item needs a table row, and it must be a different object from the stored one: the old
// amount is read from the stored object, so passing that same object would make spent 0.
void PlayerItemInventory::Merge(const ItemPtr& item, Changes& changes) {
    auto& row = *item->Data();
    FillTalents(*item);
    auto old = Find(item->uid);
    // Positive only when the amount fell: 500 to 380 gives 120, while a new item with 50 gives -50
    // and is not reported.
    std::int64_t before = old ? old->amount : 0, spent = before - item->amount;
    if (old) Take(old);
    // Coins and energy keep their record at zero, so that Find still returns it with its fullTime.
    // Anything else that is used up leaves all three places.
    if (item->amount > 0 || row.Type == EItemType::Coin || row.Type == EItemType::Energy) {
        itemList.push_back(item);
        stacks[item->itemId].push_back(item);
        itemDic[item->uid] = item;
    } else {
        itemDic.Erase(item->uid);
    }

    auto& player = *Game::PlayerData();
    // The amount is the total experience, not a gain.
    if (row.Type == EItemType::Exp && player.stats) player.stats->UpdateLevelAndExp(item->amount);
    // Runs after the indexes have changed, so a lookup of this uid gives the new object, or null
    // if the weapon is gone.
    if (row.IsWeapon() && player.cards) player.cards->UpdateWearers(item->uid);
    changes.upgrade |= GameTable::BattleUnit->HeroUpgradeItemIds.contains(row.Index);
    changes.closet |= GameTable::HeroSkin->ExchangeItemIds.contains(row.Index);
    // Set when a weapon arrives or disappears, but not when an owned one merely changes, for
    // instance its talent.
    changes.equip |= row.IsWeapon() && (old ? item->amount == 0 : item->amount > 0);
    if (row.Type == EItemType::CardFragment) changes.summons.push_back(row.Info01);

    auto report = [&](EventLogPoint point) {
        if (spent > 0) Game::EventLogProcessor().SendEvent(point, spent);
    };
    switch (row.Index) {
        case Currency::Energy:
            LogInfo(Format("RefreshEnergyTimer current energy: {0}", item->amount));
            Game::RefreshEnergyTimer(item->fullTime);
            report(EventLogPoint::SpendEnergy);
            return;
        case WORLD_WAR_DEFENCE:
            LogInfo(Format("RefreshEnergyTimer current defence: {0}", item->amount));
            Game::RefreshWorldWarItemTimer(item->fullTime, WORLD_WAR_DEFENCE);
            changes.worldWar = true;
            return;
        case Currency::FreeDiamond: report(EventLogPoint::SpendFreeDiamond); return;
        case Currency::Diamond: report(EventLogPoint::SpendPaidDiamond); return;
        // This event also carries the item id, so it cannot go through report.
        case thirdPartyItem:
            if (spent > 0) Game::EventLogProcessor().SendEvent(EventLogPoint::SpendThirdPartyItem, thirdPartyItem, spent);
    }
}

// Leaves itemDic alone: Merge overwrites or erases that entry itself.
void PlayerItemInventory::Take(const ItemPtr& item) {
    std::erase(itemList, item);
    std::erase(stacks[item->itemId], item);
}

}  // namespace game
