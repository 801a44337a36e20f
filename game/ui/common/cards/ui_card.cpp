/*
 * Fills unit cards, item cards and skill images from table rows and player data. The Set overloads
 * of a unit card choose the portrait and the rule for the plus, then meet in Fill, which stores
 * the row and redraws. The numbers travel apart from it: SetStats stores them and ShowStats prints
 * the one that the sort method picks. Level, effect and equipment mark are not part of Fill, so a
 * reused card keeps them until their own setters run. SetBannedType reads the stored row and needs
 * a Set before it.
 */
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/common/controls/scale_to_fit.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UICard)
REGISTER(UICardItem)
REGISTER(ImageSkill)

const std::string& CardIconOf(const BattleUnitData& unit, int costumeId) {
    // The result is a reference into a row, possibly into unit itself, so the caller must keep
    // unit alive while using it.
    return costumeId >= 1 ? GameTable::HeroSkinData(costumeId)->CardIcon : unit.CardIcon;
}

void UICard::Set(UnitRow data, const LinkData& linkData, int plus, bool isOwn) {
    // data is copied, not moved: the second argument reads the same pointer, and the order in
    // which arguments are evaluated is not fixed.
    Fill(data, data->CardIcon, linkData, plus, plus > 0, isOwn);
}

void UICard::Set(UnitRow data, int costumeId, const LinkData& linkData, int plus, bool isOwn) {
    // A purple card at plus 2 hides its plus here, while the form without a costume shows it.
    Fill(data, CardIconOf(*data, costumeId), linkData, plus, plus > 0 && data->Quality > EQualityColor::Purple, isOwn);
}

void UICard::Set(int battleUnitId, const LinkData& linkData) {
    // A uid left from an earlier player card would make CardData() return that card for the new
    // unit.
    uid.clear();
    Set(GameTable::BattleUnitData(battleUnitId), linkData, 0, true);
}

void UICard::Set(const PlayerCardData& playerData, ESortMethod sort) {
    uid = playerData.uid;
    Set(playerData.UnitData(), playerData.skin, LinkDataOf(playerData), playerData.plus, true);
    // Set has already stored this card's row in unitData, which decides whether the stats are
    // computed as a hero's or a troop's.
    if (unitData->IsHero()) SetStats(playerData.CombatPower, HeroData(playerData).Stats);
    else SetStats(playerData.CombatPower, TroopData(playerData).Stats);
    // Fill has just drawn the statistic with the old type and numbers, so it is drawn again here.
    // The type is kept for later Fill calls.
    statsType = sort;
    ShowStats(sort);
}

// Taking over the row first also keeps iconName valid, as it may refer into that row.
void UICard::Fill(UnitRow data, const std::string& iconName, const LinkData& linkData, int plus, bool showPlus, bool isOwn) {
    unitData = std::move(data);
    auto& unit = *unitData;
    typeImage->SetSprite(Game::GetBattleIconTypeG(unit.Weapon));
    jobImage->SetSprite(Game::GetBattleJob(unit.Job));
    // A null material takes the grey off again when a reused card changes from a unit that is not
    // owned to an owned one.
    for (auto* image : {&typeImage, &rarityImage, &spImage}) (*image)->SetMaterial(isOwn ? nullptr : grayMaterial);
    auto color = ShownQuality(unit, linkData);
    rarityImage->SetSprite(Game::GetCardRaritySprite(color));
    SetShown(spImage, unit.Special());
    SetIcon(iconName);
    // The test uses the unit's own quality, but the sprites use the color from ShownQuality, which
    // also depends on the links. Cards that fail the test get no stars, no plus and the white
    // frame.
    if (unit.Quality != EQualityColor::None && isOwn) {
        stars->Set(unit, linkData);
        backgroundImage->SetMaskSprite(Game::GetCharacterBgCardlvSprite(color), 1);
        frame->SetSprite(Game::GetCharacterBgCardFramelvSprite(color));
        plusObj->SetActive(showPlus);
        plusText->SetText(Format("+{0}", plus));
    } else {
        stars->Clear();
        plusObj->SetActive(false);
        frame->SetSprite(Game::GetCharacterBgCardFramelvSprite(EQualityColor::White));
    }
    ShowStats(statsType);
}

void UICard::SetIcon(const std::string& iconName) {
    auto sprite = Game::GetCardIcon(iconName);
    // Must come before the move below, which empties sprite. Disabling the icon keeps a reused
    // card from showing the previous portrait.
    icon->SetEnabled(bool(sprite));
    if (sprite) icon->SetMaskSprite(std::move(sprite), 1);
    else LogError("找不到icon name=" + iconName);  // no such icon
}

void UICard::SetStats(int power, const FinalStats& stats) {
    combatPower = power;
    attack = stats.Combat;
    hp = stats.Hp;
    skillMotionMultiplier = stats.SkillMotionMultiplier;
    moveMotionMultiplier = stats.MoveMotionMultiplier;
}

void UICard::ShowStats(ESortMethod type) {
    // These two methods have no number to print, so the stars take the place of the value and its
    // icon.
    bool showsStars = type == ESortMethod::Index || type == ESortMethod::Star;
    SetShown(stars, showsStars);
    statsValueObj->SetActive(!showsStars);
    SetShown(statsIcon, !showsStars);
    auto show = [&](const std::string& value, int iconState) {
        statsValue->SetText(value);
        statsIcon->SetSpriteState(iconState);
    };
    switch (type) {
        case ESortMethod::CombatPower: show(ToText(combatPower), 4); break;
        case ESortMethod::Attack: show(ToText(ToInt(attack)), 1); break;
        case ESortMethod::Hp: show(ToText(ToInt(hp)), 0); break;
        // P0 formats a fraction as a whole percentage: a multiplier of 1.25 reads as 125 percent.
        case ESortMethod::AttackSpeed: show(ToText(skillMotionMultiplier, "P0"), 2); break;
        case ESortMethod::MoveSpeed: show(ToText(moveMotionMultiplier, "P0"), 3); break;
        default: break;
    }
}

void UICard::SetLevel(int level) {
    upperBg->SetActive(level >= 1);
    SetShown(levelText, level >= 1);
    levelText->SetText(level >= 1 ? Game::GetMessage("2155", level) : "");
}

void UICard::SetEffect(CardEffectType type) {
    icon->SetEffect(type);
    backgroundImage->SetEffect(type);
}

// The amount shows only under the Charge effect, but it is stored under the others too.
void UICard::SetEffectChargeAmount(float chargeAmount, bool useTween) {
    icon->SetEffectChargeAmount(chargeAmount, useTween);
    backgroundImage->SetEffectChargeAmount(chargeAmount, useTween);
}

void UICard::SetTypeInfo(const Shared<PlayerCardData>& cardData, bool isSimple) {
    if (!cardData) SetShown(multiStateImageHeroEquip, false);
    else if (cardData->UnitData()->IsHero()) SetHeroEquip(cardData->GetEquipmentData(), isSimple);
}

// The simple form only tells empty (state 0) from equipped (state 1). The full form shows a weapon
// sprite in the item's color, grey when empty, and adds the talent level if there is one.
void UICard::SetHeroEquip(const Shared<PlayerItemData>& equip, bool isSimple) {
    SetShown(multiStateImageHeroEquip, true);
    if (isSimple) multiStateImageHeroEquip->SetSpriteState(equip ? 1 : 0);
    else multiStateImageHeroEquip->baseImage->SetSprite(Game::GetIcWeaponSprite(equip ? equip->Data()->Color : EItemColor::Grey));
    auto* talent = equip && !isSimple ? equip->Talent() : nullptr;
    SetShown(talentLevelText, talent);
    if (talent) talentLevelText->SetText(Format("+{0}", talent->groupLv));
}

// The zero value of EWeapon means that nothing is banned, so it must not match a unit whose weapon
// has that value. Any other effect on the card is replaced, also when the unit is not banned.
void UICard::SetBannedType(EWeapon bannedType) {
    SetEffect(bannedType != EWeapon{} && bannedType == unitData->Weapon ? CardEffectType::Gray : CardEffectType::None);
}

Shared<PlayerCardData> UICard::CardData() const { return Game::PlayerData()->cards->Find(uid); }

// Weapons use the masked icon and the type images, and other items the static icon, so each call
// switches both sets.
void UICardItem::Set(Shared<const ItemData> data, int) {
    itemData = std::move(data);
    auto& item = *itemData;
    imageBg->SetSprite(Game::GetBgCardlvSprite(item.Color));
    imageRarity->SetSprite(Game::GetIcLevelBSprite(item.Rarity()));
    imageFrame->SetSprite(Game::GetBgCardFramelvSprite(item.Color));
    rarityText->SetText(item.RarityMsg());
    SetShown(imageType, item.IsWeapon());
    SetShown(imageIcon, item.IsWeapon());
    SetShown(imageStaticIcon, !item.IsWeapon());
    if (item.IsWeapon()) {
        auto weapon = EnumConvert::ToWeapon(item.Type);
        imageType->SetSprite(Game::GetBattleIconTypeG(weapon));
        imageType2->SetSprite(Game::GetBattleIconTypeD(weapon));
        imageIcon->SetMaskSprite(Game::GetWeaponIcon(item.Icon), 1);
        return;
    }
    SetShown(imageType2, false);
    bool hasBigIcon = !item.BigIcon.empty();
    // Without a big icon the small one stands in at double scale: 100 units wide becomes 200.
    float scale = hasBigIcon ? 1 : 2;
    UIUtils::SetNativeSizeWith(*imageStaticIcon,
                               hasBigIcon ? Game::GetStaticCardSprite(item.BigIcon) : Game::GetWeaponIcon(item.Icon));
    imageStaticIcon->GetTransform().SetLocalScale({scale, scale, scale});
    ScaleToFit::FitAround(*imageStaticIcon);
}

void ImageSkill::Set(int heroId, bool isDark) {
    if (heroId < 1) {
        LogError("<b>[ImageSkill]</b>  id <= 0。");
        return;
    }
    auto address = "ic_skill_" + GameTable::BattleUnitData(heroId)->ModelIndex + (isDark ? "_a" : "_b");
    // Counted before the early return, so that asking again for the shown image also cancels a
    // load under way. With A shown, requesting B (2) and then A (3) returns at once, and B is
    // dropped on arrival because 2 is not 3.
    int request = ++lastRequest;
    if (icon->GetSprite() && icon->GetSprite()->name == address) return;
    auto onLoaded = [this, request](SpritePtr sprite) {
        if (request == lastRequest) icon->SetSprite(std::move(sprite));
    };
    Game::LoadUIImage(address, {this, onLoaded});
}

}  // namespace game
