// The tile of an owned weapon, with its talent level and experience. It follows the inventory.
#pragma once
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

class Item : public Component {
    COMPONENT(Item, Component)
    FIELDS(iconRaw, rarity, expBg, talentText, expText)

public:
    void Set(Shared<PlayerItemData> item);

    Shared<PlayerItemData> itemData;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnUpdateItem(const EventArguments& arguments);

    Ref<UIDefaultMask> iconRaw;
    Ref<Image> rarity, expBg;
    Ref<NorvaneText> talentText, expText;
};

}  // namespace game
