// Helpers shared by the hero screens.
#pragma once

#include "game/ui/common/request_utils.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/common/waits.h"
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game::heroes {

using HeroPtr = Shared<HeroData>;
using CardPtr = Shared<PlayerCardData>;
using ItemPtr = Shared<PlayerItemData>;
using UnitRow = Shared<const BattleUnitData>;
using PromptType = Game::Prompt::PromptType;

inline PlayerCardInventory& OwnedCards() { return *Game::PlayerData()->cards; }
inline PlayerItemInventory& OwnedItems() { return *Game::PlayerData()->items; }
bool HasInventory();                       // red dots are also checked before login
int NumericSubId(const PromptNode& node);  // 0 if it is not a number
std::string CardName(std::string_view uid, std::string_view fallback);

void FillStars(const std::vector<Ref<Image>>& stars, int count, const SpritePtr& filled);
// Moves a marker to the center of an entry and shows it.
void PlaceMarker(Object& marker, const Component& entry);
// Appends copies of the sample until the whole text is shown. They are named by the pattern, counting from 1.
void FlowText(const Ref<NorvaneText>& sample, const Component& list, std::string text, std::string_view namePattern);
// Switches all tabs off and then the first on, so that it notifies even if it was on already.
void SelectFirstTab(NorvaneToggleGroup& tabs);

inline int Wrapped(int index, std::size_t count) { return (index + int(count)) % int(count); }

// The event's record with that uid, or null.
template <class Record> Shared<Record> FindChanged(const EventArguments& arguments, std::string_view uid) {
    if (auto* changed = arguments.Get<std::vector<Shared<Record>>>(0))
        for (auto& record : *changed)
            if (record->uid == uid) return record;
    return nullptr;
}

}  // namespace game::heroes
