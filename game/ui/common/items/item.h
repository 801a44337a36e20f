// The tile of an owned weapon, with its talent level and experience. It follows the inventory.
#pragma once
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

class Item : public Component {
    COMPONENT(Item, Component)
    FIELDS(iconRaw, rarity, expBar, talentText)

public:
    void Set(Shared<PlayerItemData> item);

    Shared<PlayerItemData> itemData;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnUpdateItem(const EventArguments& arguments);

    Ref<UIDefaultMask> iconRaw;
    Ref<Image> rarity;
    Ref<NorvaneBar> expBar;
    Ref<NorvaneText> talentText;
};

}  // namespace game
