// The standard faces of unit and item cards. They handle no input: screens add their own pointer components.
#pragma once
#include "game/ui/common/cards/star_layout.h"
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

// Also the statistic that a card shows below its portrait.
ENUM(ESortMethod, Index, Star, CombatPower, Attack, Hp, AttackSpeed, MoveSpeed)

class UICard : public Component {
    COMPONENT(UICard, Component)
    FIELDS(rectTransform, canvasGroup, icon, backgroundImage, typeImage, jobImage, rarityImage, spImage, stars, frame, upperBg,
           levelText, multiStateImageHeroEquip, talentLevelText, grayMaterial, statsValueObj, statsValue, statsIcon, plusObj,
           plusText)

public:
    using UnitRow = Shared<const BattleUnitData>;

    // These two keep Uid() as it is. The second shows the plus only from golden quality on.
    virtual void Set(UnitRow data, const LinkData& linkData, int plus, bool isOwn);
    virtual void Set(UnitRow data, int costumeId, const LinkData& linkData, int plus, bool isOwn);
    void Set(int battleUnitId, const LinkData& linkData = {});
    void Set(const PlayerCardData& playerData, ESortMethod sort = ESortMethod::Star);

    void SetIcon(const std::string& iconName);
    void SetStats(int power, const FinalStats& stats);  // stores them for ShowStats
    void ShowStats(ESortMethod type);
    void SetAlpha(float value) { canvasGroup->SetAlpha(std::clamp(value, 0.f, 1.f)); }
    void SetInteractable(bool on) { canvasGroup->SetBlocksRaycasts(on); }
    void SetLevel(int level);  // below 1 hides the level bar
    void SetLevelBarVisible(bool visible) { upperBg->SetActive(visible); }
    void SetRarityIconVisible(bool visible) { rarityImage->GetObject().SetActive(visible); }
    void SetEffect(CardEffectType type);
    void SetEffectChargeAmount(float chargeAmount, bool useTween);
    void SetTypeInfo(const Shared<PlayerCardData>& cardData, bool isSimple);  // null hides the equipment mark
    void SetHeroEquip(const Shared<PlayerItemData>& equip, bool isSimple);    // null: nothing is equipped
    void SetBannedType(EWeapon bannedType);

    const std::string& Uid() const { return uid; }
    const UnitRow& UnitData() const { return unitData; }
    Shared<PlayerCardData> CardData() const;  // null unless the player owns the card of Uid()
    UIDefaultMask& Icon() const { return *icon; }
    rt::RectTransform& RectTransform() const { return *rectTransform; }
    StarLayout& Stars() const { return *stars; }
    Image& Frame() const { return *frame; }

protected:
    Ref<rt::RectTransform> rectTransform;
    Ref<CanvasGroup> canvasGroup;
    Ref<UIDefaultMask> icon, backgroundImage;
    Ref<Image> typeImage, jobImage, rarityImage, spImage, frame;
    Ref<StarLayout> stars;
    Ref<Object> upperBg, statsValueObj, plusObj;
    Ref<NorvaneText> levelText, statsValue, plusText;
    Ref<NorvaneMultiStateImage> multiStateImageHeroEquip, statsIcon;
    Ref<Label> talentLevelText;
    MaterialPtr grayMaterial;

    std::string uid;
    UnitRow unitData;
    ESortMethod statsType = ESortMethod::Star;

private:
    void Fill(UnitRow data, const std::string& iconName, const LinkData& linkData, int plus, bool showPlus, bool isOwn);

    int combatPower = 0;
    float attack = 0, hp = 0, skillMotionMultiplier = 0, moveMotionMultiplier = 0;

public:
    // Unused interface (docs/architecture.md)
    Image& TypeImage() const { return *typeImage; }
    NorvaneText& LevelText() const { return *levelText; }
};

// The portrait of a unit in a costume; ids below 1 mean no costume.
const std::string& CardIconOf(const BattleUnitData& unit, int costumeId);

class UICardItem : public Component {
    COMPONENT(UICardItem, Component)
    FIELDS(imageBg, imageIcon, imageStaticIcon, imageRarity, imageFrame, imageType, imageType2, rarityText)

public:
    // The count is for subclasses that show it.
    virtual void Set(Shared<const ItemData> data, int count);
    void Set(int itemId, int count) { Set(GameTable::ItemData(itemId), count); }

    Shared<const ItemData> itemData;

protected:
    Ref<UIDefaultMask> imageIcon;
    Ref<Image> imageBg, imageStaticIcon, imageRarity, imageFrame, imageType, imageType2;
    Ref<NorvaneText> rarityText;
};

// The image of a unit's ultimate skill.
class ImageSkill : public Component {
    COMPONENT(ImageSkill, Component)
    FIELDS(icon)

public:
    Image& Icon() const { return *icon; }
    void Set(int heroId, bool isDark);

private:
    Ref<Image> icon;
    int lastRequest = 0;
};

}  // namespace game
