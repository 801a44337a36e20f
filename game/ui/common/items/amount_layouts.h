// Labels that show how much of something the player owns, optionally against a required amount. They follow the player's data.
#pragma once
#include "game/ui/common/items/item_icon.h"

namespace game {

class AmountLayoutBase : public Component {
    COMPONENT(AmountLayoutBase, Component)
    FIELDS(icon, count, bigNumberFormat)

public:
    ItemIcon& Icon() const { return *icon; }
    NorvaneText& Count() const { return *count; }
    void SetBigNumberFormat(bool on);
    virtual void RefreshCount() = 0;

protected:
    void Awake() override;
    void OnDestroy() override;
    virtual bool Follows(int itemId) const = 0;
    // Shows "amount", or "amount/other".
    void Show(std::int64_t amount, std::optional<std::int64_t> other, ETextColor color);
    // Returns whether the amount is enough. A requirement below 1 is not shown.
    bool ShowRequirement(std::int64_t amount, int required, ETextColor normal, ETextColor shortage);

    Ref<ItemIcon> icon;
    Ref<NorvaneText> count;

private:
    void OnUpdateItem(const EventArguments& arguments);

    bool bigNumberFormat = false;

public:
    // Unused interface (docs/architecture.md)
    bool BigNumberFormat() const { return bigNumberFormat; }
};

// The owned amount of an item; red at the item's limit.
class ItemLayout : public AmountLayoutBase {
    COMPONENT(ItemLayout, AmountLayoutBase)
    FIELDS(itemId, showLimitAmount, baseColor)

public:
    void Set(int id);
    void Refresh();
    void RefreshCount() override;

protected:
    void Start() override { Refresh(); }
    bool Follows(int id) const override { return id == itemId; }

private:
    int itemId = 0;
    bool showLimitAmount = false;
    ETextColor baseColor = ETextColor::White;

public:
    // Unused interface (docs/architecture.md)
    int ItemId() const { return itemId; }
};

class ItemRequireLayout : public AmountLayoutBase {
    COMPONENT(ItemRequireLayout, AmountLayoutBase)
    FIELDS(itemId, normalColor, shortageColor)

public:
    void Set(int id, int required);
    void Refresh();
    void RefreshCount() override;

    bool IsEnough = false;

protected:
    void Start() override { Refresh(); }
    bool Follows(int id) const override { return id == itemId; }

private:
    int itemId = 0, requireCount = -1;
    ETextColor normalColor = ETextColor::White, shortageColor = ETextColor::Red;

public:
    // Unused interface (docs/architecture.md)
    int ItemId() const { return itemId; }
};

ENUM(DiamondMode, DiamondAll, DiamondFree, DiamondPaid)

class DiamondLayout : public AmountLayoutBase {
    COMPONENT(DiamondLayout, AmountLayoutBase)
    FIELDS(mode, infoButton, addButton)

public:
    void SetDiamondMode(DiamondMode to);
    void Set(int required);
    void Refresh() { RefreshCount(); }
    void RefreshCount() override;

protected:
    void Awake() override;
    void Start() override { SetDiamondMode(mode); }
    bool Follows(int id) const override { return TableUtils::IsDiamondAll(id); }

private:
    DiamondMode mode = DiamondMode::DiamondAll;
    Ref<NorvaneButton> infoButton, addButton;
    int requireCount = -1;
};

// Free and paid diamonds together, against a price.
class DiamondRequireLayout : public AmountLayoutBase {
    COMPONENT(DiamondRequireLayout, AmountLayoutBase)
    FIELDS(normalColor, shortageColor)

public:
    void Set(int required);
    void RefreshCount() override;

protected:
    void Start() override;
    bool Follows(int id) const override { return TableUtils::IsDiamondAll(id); }

private:
    ETextColor normalColor = ETextColor::White, shortageColor = ETextColor::Red;
    int requireCount = -1;
};

class CombatPowerLayout : public Component {
    COMPONENT(CombatPowerLayout, Component)
    FIELDS(cpText)

public:
    void Refresh();

protected:
    void Awake() override;
    void Start() override { Refresh(); }
    void OnDestroy() override;

private:
    Ref<NorvaneText> cpText;
};

}  // namespace game
