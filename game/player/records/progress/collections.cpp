// Records of everything the player has ever owned, and the symbols they unlock.
#include "framework/core/prompt/prompt_manager.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/social/legion_symbol_table.h"

namespace game {
namespace {

// Visits the symbol patterns with the given type and unlock condition.
template <class Visit> void EachSymbol(int type, int condition, Visit visit) {
    // Goes through the whole table, so the visitor may run several times or not at all.
    for (auto& [id, symbol] : GameTable::LegionSymbol->DataMap)
        if (symbol->Type == type && symbol->UnLockCond == condition) visit(*symbol);
}

}  // namespace

void PlayerRecords::UpdateAddItemCollection(const OrderedMap<int, int>& source) {
    for (auto& [id, count] : source) {
        // The counts are totals that replace the stored ones and are not added to them. Add also
        // tells whether the id is new, so the lord node is updated only for a weapon's first
        // appearance.
        auto [held, isNew] = addItemMap.Add(id);
        *held = count;
        auto item = isNew ? GameTable::Item->Find(id) : nullptr;
        if (item && item->IsWeapon()) Game::AddOrUpdateLordNode(EBadgeType::weapon, item->ItemGroup);
    }
}

void PlayerRecords::UpdateAddCardCollection(const OrderedMap<int, int>& source) {
    for (auto& [id, count] : source) addCardMap[id] = count;
}

// Recomputed from the collection on each call. Ids without an item row are skipped, and the set
// returns them in ascending order.
std::set<int> PlayerRecords::GetWeaponRecord() const {
    std::set<int> weapons;
    for (auto& [id, count] : addItemMap)
        if (auto item = GameTable::Item->Find(id); item && item->IsWeapon()) weapons.insert(id);
    return weapons;
}

std::set<int> PlayerRecords::GetHeroRecord() const {
    std::set<int> heroes;
    for (auto& [id, count] : addCardMap)
        if (auto unit = GameTable::BattleUnit->Find(id); unit && unit->IsHero()) heroes.insert(id);
    return heroes;
}

void PlayerRecords::UpdateCorpsScore(int source) {
    // Equal or lower scores end here, which keeps the stored score from falling and avoids
    // repeated prompts.
    if (source <= corpsScore) return;
    corpsScore = source;
    auto& seen = Game::PromptCache();
    // The score is already stored by now; without a prompt cache only the notice is skipped.
    if (!seen) return;
    EachSymbol(3, 3, [&](auto& frame) {
        // Passes only frames that the new score unlocks and that lie above the highest one
        // announced. With a score of 500 and a mark of 200, a frame at 300 is announced, while
        // those at 100 and 600 are not.
        if (frame.UnlockParam > source || frame.UnlockParam <= seen->HighestSymbolFrameScore) return;
        seen->HighestSymbolFrameScore = frame.UnlockParam;
        seen->NewSymbolFrame = true;
        Game::PromptManager().CheckNode("lordSymbolFrame");
    });
}

void PlayerRecords::UpdateSkinList(const std::vector<int>& owned) {
    auto& seen = Game::PromptCache();
    for (int skin : owned) {
        // One new icon is enough to raise the prompt, so the search ends once the flag is set.
        if (!seen || seen->NewSymbolIcon) break;
        if (std::ranges::count(skinList, skin)) continue;
        EachSymbol(2, 4, [&](auto& icon) {
            if (icon.UnlockParam == skin) seen->NewSymbolIcon = true;
        });
        if (seen->NewSymbolIcon) Game::PromptManager().CheckNode("lordSymbolIcon");
    }
    // Replaced last, because the loop needs the old list to tell which skins are new.
    skinList = owned;
}

}  // namespace game
