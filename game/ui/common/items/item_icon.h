// Icons that open a tip when tapped.
#pragma once
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

// Base of icons that explain themselves: arena tiers, medals, war ranks.
class IconBase : public Component, public PointerClickHandler, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(IconBase, Component)
    FIELDS(image, useTip, soundEffectId)

public:
    void OnPointerClick(const PointerEvent&) override;
    void OnPointerDown(const PointerEvent&) override {}
    void OnPointerUp(const PointerEvent&) override {}
    virtual void OnClick() = 0;

    bool useTip = true;

protected:
    Ref<Image> image;
    std::string soundEffectId = "sou_001";
};

class ItemIcon : public Component, public PointerClickHandler, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(ItemIcon, Component)
    FIELDS(image, useItemId, itemId, useIconName, itemIconName, useTip, soundEffectId)

public:
    void Set(int id);                   // below 1 hides it
    void Set(const std::string& name);  // a sprite without an item, so without a tip
    Image& IconImage() const { return *image; }

    void OnPointerClick(const PointerEvent&) override;
    void OnPointerDown(const PointerEvent&) override {}
    void OnPointerUp(const PointerEvent&) override {}

    bool useTip = true;

protected:
    void Start() override;

private:
    Ref<Image> image;
    bool useItemId = false, useIconName = false;  // which template value Start applies
    int itemId = 0;
    std::string itemIconName, soundEffectId = "sou_001";
    Shared<const ItemData> itemData;
    std::string iconName;

public:
    // Unused interface (docs/architecture.md)
    void SetIconImage(Image& to) { image = &to; }
};

// Opens the equipment tip for a weapon, and the item tip for anything else.
void OpenTipOf(const Shared<const ItemData>& item);

// Shows an image in the game's language. imageName may contain "$l10n".
// Unused interface (docs/architecture.md)
class LocalizationTextImage : public Component {
    COMPONENT(LocalizationTextImage, Component)
    FIELDS(target, imageName)

protected:
    void Start() override;

private:
    Ref<Image> target;
    std::string imageName;
};

}  // namespace game
