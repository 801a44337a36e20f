/*
 * Fills a row from an item, with or without an amount, and opens the item's tip on a click.
 */
#include "game/ui/common/popups/material_list_item.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(MaterialListItem)

void MaterialListItem::Set(const ItemRow& item) {
    classBg->SetSprite(Game::GetBgItemASprite(item->Color));
    itemIcon->Set(item->Index);
    itemNameText->SetText(item->NameMsg());
    itemCountText->SetEnabled(false);
    // Captures the shared row by value, so the item outlives this call.
    SetClickHandler(materialIconButton, {this, [item] { OpenTip(item); }});
}

void MaterialListItem::Set(const ItemRow& item, std::int64_t amount) {
    Set(item);
    itemCountText->SetEnabled(true);
    itemCountText->SetText(amount == -1 ? "" : Format("x{0}", amount));
}

}  // namespace game
