/*
 * Fills a weapon tile from shared item data and redraws it when an inventory update holds an entry
 * with the same uid. Set does the whole redraw, and OnUpdateItem hands it the new entry, so a
 * first fill and a later update take the same path.
 */
#include "game/ui/common/items/item.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(Item)

void Item::Awake() {
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateItem, {this, &Item::OnUpdateItem},
                                         CacheMethod::CacheUntilSceneExit);
}

void Item::OnDestroy() {
    if (auto* events = Engine::GetService<IEventManager>())
        events->RemoveHandler(EPlayerDataEvent::UpdateItem, {this, &Item::OnUpdateItem});
}

void Item::Set(Shared<PlayerItemData> item) {
    itemData = std::move(item);
    auto& row = *itemData->Data();
    iconRaw->SetEnabled(!row.Icon.empty());
    if (!row.Icon.empty()) iconRaw->SetMaskSprite(Game::GetWeaponIcon(row.Icon), 0.8f);
    rarity->SetSprite(Game::GetIcWeaponSprite(row.Color));

    auto* talent = itemData->Talent();
    // Without a talent or with zero experience, needed stays 0, which hides the bar and avoids a
    // division by zero. With 50 of 200 needed, the text formats 0.25.
    auto level = talent && itemData->exp > 0 ? GameTable::Character->Find(talent->groupLv) : nullptr;
    int needed = level ? level->WeaponExpNeed : 0;
    SetShown(expBg, needed > 0);
    if (needed > 0) expText->SetText(ToText(float(itemData->exp) / float(needed), "P0"));
    talentText->SetText(talent ? Format("+{0}", talent->groupLv) : "");
}

void Item::OnUpdateItem(const EventArguments& arguments) {
    auto* changed = arguments.Get<std::vector<Shared<PlayerItemData>>>(0);
    if (!changed || !itemData) return;
    auto found = std::ranges::find_if(*changed, [&](auto& item) { return item->uid == itemData->uid; });
    if (found != changed->end()) Set(*found);
}

}  // namespace game
