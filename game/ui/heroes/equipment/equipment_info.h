// Panels that describe one weapon: its title, its talent and its stat rows.
#pragma once

#include "game/ui/heroes/equipment/equipment_buff.h"
#include "game/ui/heroes/equipment/weapon_levels.h"

namespace game {

class EquipmentTitle : public Component {
    COMPONENT(EquipmentTitle, Component)
    FIELDS(bg, rarityBg, eName, rarity)

public:
    void Set(const ItemData* item, std::string_view name);  // the name is shown only without an item

private:
    Ref<Image> bg, rarityBg;  // rarityBg and rarity are optional
    Ref<NorvaneText> eName, rarity;
};

// Follows changes of its weapon.
class EquipmentInfo : public Component {
    COMPONENT(EquipmentInfo, Component)
    FIELDS(canvasGroup, title, tip, buffScroll, buffModel)

public:
    void Set(const std::string& itemUid) { Set(heroes::OwnedItems().Find(itemUid)); }
    void Set(heroes::ItemPtr item);  // null empties the panel
    void SetVisual(bool visible);

protected:
    void Awake() override;
    virtual void SetData(heroes::ItemPtr item);
    virtual void SetUI();
    virtual void SetTip() { tip->SetText(GetTipMsg()); }
    virtual std::string GetTipMsg() const { return TalentLine(true); }
    virtual void SetBuff();
    virtual int ShownLevel() const { return heroes::WeaponLevel(*playerItemData); }
    std::string TalentLine(bool colorLevel) const;

    Ref<CanvasGroup> canvasGroup;
    Ref<EquipmentTitle> title;
    Ref<NorvaneText> tip;
    Ref<ScrollView> buffScroll;
    Ref<EquipmentBuff> buffModel;

    std::string uid;
    heroes::ItemPtr playerItemData;
    Shared<const ItemData> itemData;  // the row shown
    Ref<EquipmentBuff> combat, hp, buff;

private:
    EquipmentBuff& AddRow(std::string_view name, std::string_view value, float extraValue);

    Subscriptions events;
};

// Highlights where its weapon is better than another.
class EquipmentInfoCompare : public EquipmentInfo {
    COMPONENT(EquipmentInfoCompare, EquipmentInfo)
    FIELDS()

public:
    virtual void SetCompare(heroes::ItemPtr compare, ETextColor color);  // null ends the comparison

protected:
    void SetTip() override;
    std::string GetTipMsg() const override { return TalentLine(!TalentsDiffer()); }
    void SetBuff() override;
    void HighlightGains(const ItemData& other, ETextColor color);

private:
    bool TalentsDiffer() const;

    heroes::ItemPtr compareData;
    ETextColor compareColor = ETextColor::White;
};

// Previews the level that a weapon will reach.
class EquipmentInfoUpgrade : public EquipmentInfoCompare {
    COMPONENT(EquipmentInfoUpgrade, EquipmentInfoCompare)
    FIELDS(nextLevelMark)

public:
    void SetExpAdd(int value);
    void SetCompare(heroes::ItemPtr compare, ETextColor color) override;

protected:
    void SetData(heroes::ItemPtr item) override;
    void SetUI() override;
    int ShownLevel() const override;

private:
    Ref<NorvaneText> nextLevelMark;
    int expAdd = 0, talentAdd = 0;

public:
    // Unused interface (docs/architecture.md)
    int ExpAdd() const { return expAdd; }
};

// The bag's panel for the equipped or the picked weapon, with its controls.
class EquipmentInfoWear : public EquipmentInfoCompare {
    COMPONENT(EquipmentInfoWear, EquipmentInfoCompare)
    FIELDS(upgradeBtn, resolveBtn, bindTipBtn, lockToggle, bindHero, bindIcon)

protected:
    void Awake() override;
    void SetUI() override;

private:
    Ref<NorvaneButton> upgradeBtn, resolveBtn, bindTipBtn;  // resolveBtn is optional
    Ref<NorvaneToggle> lockToggle;
    Ref<UIBadge> bindHero;
    Ref<Image> bindIcon;
};

// The hero screen's panel, which explains an empty slot.
class HeroEquipmentInfo : public EquipmentInfo {
    COMPONENT(HeroEquipmentInfo, EquipmentInfo)
    FIELDS()

protected:
    void SetUI() override;
};

}  // namespace game
