// The entries of weapon lists.
#pragma once

#include "game/ui/common/items/item.h"
#include "game/ui/heroes/common/hero_utils.h"

namespace game {

// A weapon in the bag or the sale list, with its lock and equipped marks.
class ItemToggle : public Component {
    COMPONENT(ItemToggle, Component)
    FIELDS(item, toggle, protectIcon, userIcon, userIconSprites)

public:
    void Set(const heroes::ItemPtr& weapon, heroes::HeroPtr currentHero);
    NorvaneToggle& Toggle() const { return *toggle; }

protected:
    void Awake() override;

private:
    void SetUI(const PlayerItemData& weapon);

    Ref<Item> item;
    Ref<NorvaneToggle> toggle;
    Ref<Image> protectIcon, userIcon;
    std::vector<SpritePtr> userIconSprites;  // equipped by the current hero, or by another
    std::string uid;
    heroes::HeroPtr heroData;
    Subscriptions events;
};

// A weapon that can be fed to another.
class UpgradeMaterial : public Component {
    COMPONENT(UpgradeMaterial, Component)
    FIELDS(baseObj, toggle, useTip, userIcon, block)

public:
    void Set(heroes::ItemPtr weapon);
    NorvaneToggle& Toggle() const { return *toggle; }

    heroes::ItemPtr Data;
    Ref<RectTransform> SelectEfx;  // lent by the bag; may be null

private:
    void ShowBlocked() { block->SetAlpha(toggle->IsBlocked() ? 1 : 0); }

    Ref<Item> baseObj;
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneEmptyButton> useTip;
    Ref<Image> userIcon;
    Ref<CanvasGroup> block;
};

}  // namespace game
