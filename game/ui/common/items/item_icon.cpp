/*
 * Shows item icons and opens a tip on a tap, and loads localized text images. ItemIcon is filled
 * by id or by sprite name, and both ways share iconName, so an unchanged sprite is not set again.
 * Only the id way leaves item data behind, which a tap needs to open a tip.
 */
#include "game/ui/common/items/item_icon.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(IconBase)
REGISTER(ItemIcon)
REGISTER(LocalizationTextImage)

void IconBase::OnPointerClick(const PointerEvent&) {
    if (!useTip) return;
    OnClick();
    Game::PlayOneShotSFX(soundEffectId);
}

void ItemIcon::Start() {
    if (useItemId) Set(itemId);
    else if (useIconName) Set(itemIconName);
}

void ItemIcon::Set(int id) {
    itemId = std::max(id, 0);
    itemData = id >= 1 ? GameTable::ItemData(id) : nullptr;
    image->SetEnabled(bool(itemData));
    // The image is enabled or disabled before this return, so an icon that was hidden comes back
    // without a new sprite.
    if (!itemData || itemData->Icon == iconName) return;
    iconName = itemData->Icon;
    image->SetSprite(Game::GetWeaponIcon(iconName));
}

void ItemIcon::Set(const std::string& name) {
    itemId = 0;
    itemData = nullptr;
    if (name == iconName) return;
    iconName = name;
    SetSpriteOrDisable(*image, Game::GetWeaponIcon(name));
}

void ItemIcon::OnPointerClick(const PointerEvent&) {
    if (!useTip || !itemData) return;
    Game::PlayOneShotSFX(soundEffectId);
    OpenTipOf(itemData);
}

void OpenTipOf(const Shared<const ItemData>& item) {
    if (item->IsWeapon()) UITip::OpenEquipment(item);
    else UITip::OpenItem(item);
}

void LocalizationTextImage::Start() {
    if (imageName.empty() || !target) return;
    Game::LoadLocalizeTextImage(imageName,
                                {this, [this](SpritePtr sprite) { UIUtils::SetNativeSizeWith(*target, std::move(sprite)); }});
}

}  // namespace game
