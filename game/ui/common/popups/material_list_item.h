// One row of the material list: an item's icon, name and amount.
#pragma once
#include "game/ui/common/items/item_icon.h"

namespace game {

class MaterialListItem : public Component {
    COMPONENT(MaterialListItem, Component)
    FIELDS(classBg, itemIcon, itemNameText, itemCountText, materialIconButton)

public:
    using ItemRow = Shared<const ItemData>;
    void Set(const PlayerItemData& itemData) { Set(itemData.Data(), itemData.amount); }
    void Set(const ItemRow& item, std::int64_t amount);  // -1 shows no amount
    void Set(const ItemRow& item);
    static void OpenTip(const ItemRow& item) { OpenTipOf(item); }

protected:
    Ref<Image> classBg;
    Ref<ItemIcon> itemIcon;
    Ref<Label> itemNameText, itemCountText;
    Ref<NorvaneButton> materialIconButton;
};

}  // namespace game
