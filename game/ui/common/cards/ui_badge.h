// Small portraits for places where a card is too large: deck slots, maps and lists.
#pragma once
#include "game/ui/common/cards/star_layout.h"
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

class UIBadge : public Component {
    COMPONENT(UIBadge, Component)
    FIELDS(icon, jobImg, typeImg, frameImg, addImage, frameSprites)

public:
    void Set(const SpritePtr& sprite, float scale);  // null hides the portrait
    void SetFrame(EQualityColor color);
    void SetGrayScale(bool gray) { icon->SetEffect(gray ? CardEffectType::Gray : CardEffectType::None); }
    void SetJobType(const SpritePtr& job, const SpritePtr& type);  // hides both unless both are given
    void SetAddHint(bool active) { addImage->GetObject().SetActive(active); }

private:
    Ref<UIDefaultMask> icon;
    Ref<Image> jobImg, typeImg, frameImg, addImage;
    std::vector<SpritePtr> frameSprites;  // by EQualityColor
};

// A badge with stars, job, weapon type, plus, and the mark for a quest's favoured weapon.
class UIBadgeCardDetail : public Component {
    COMPONENT(UIBadgeCardDetail, Component)
    FIELDS(rectTransform, badge, starLayout, plusBg, plusText, strengthIcon, advantageTween, disadvantageTween)

public:
    void Set(const PlayerCardData& cardData);
    void Set(Shared<const BattleUnitData> unit);
    void SetEmpty();
    void SetGrayScale(bool gray) { badge->SetGrayScale(gray); }
    void SetStrength(EWeapon questAdvantage);  // 0 hides the mark

    rt::RectTransform& RectTransform() const { return *rectTransform; }

private:
    void Fill(Shared<const BattleUnitData> unit, const LinkData& linkData, int skin, int plus);
    void ShowPlus(const std::string& text);

    Ref<rt::RectTransform> rectTransform;
    Ref<UIBadge> badge;
    Ref<StarLayout> starLayout;
    Ref<Image> plusBg;
    Ref<NorvaneText> plusText;
    Ref<Object> strengthIcon;
    Ref<TweenPlayer> advantageTween, disadvantageTween;
    Shared<const BattleUnitData> unitData;
};

// A badge with centered stars and the plus.
class UIBadgeCardSimple : public Component {
    COMPONENT(UIBadgeCardSimple, Component)
    FIELDS(badge, starLayout, starLayoutRt, plusBg, plusText)

public:
    virtual void Set(const PlayerCardData& cardData);
    virtual void Set(Shared<const BattleUnitData> unit);
    void SetGrayScale(bool gray) { badge->SetGrayScale(gray); }

    const Shared<const BattleUnitData>& UnitData() const { return unitData; }

protected:
    Ref<UIBadge> badge;
    Ref<StarLayout> starLayout;
    Ref<RectTransform> starLayoutRt;
    Ref<Object> plusBg;
    Ref<NorvaneText> plusText;

private:
    void Fill(Shared<const BattleUnitData> unit, const LinkData& linkData, int skin, int plus);

    Shared<const BattleUnitData> unitData;
};

}  // namespace game
