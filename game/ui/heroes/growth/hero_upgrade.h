// Celebrates a hero's new star or bond. Call Init with the hero as it was, then Open, then Play with the hero as it is.
#pragma once

#include "game/ui/common/forward.h"
#include "game/ui/common/popups/ui_popup_base.h"
#include "game/ui/heroes/common/hero_utils.h"
#include "runtime/motion/particles.h"

namespace game {

// Slides in, rolls a number up to its new total, and slides out.
class HeroUpgradeValuePopup : public Component {
    COMPONENT(HeroUpgradeValuePopup, Component)
    FIELDS(rectTransform, addText, totalText, effect)

public:
    void Init();
    void Play(int addValue, int totalValue);

private:
    Tween Roll(int totalValue);

    Ref<RectTransform> rectTransform;
    Ref<NorvaneText> addText, totalText;
    Ref<Object> effect;
    Sequence seq;
};

class HeroUpgrade : public UIPopupBase {
    COMPONENT(HeroUpgrade, UIPopupBase)
    FIELDS(panel, bg, closeBtn, bgImgs, tipText, stars, cgEnterTween, bgStretchEfx, cgEnterEfx, starLineEfx, starNormalEfxs,
           starFinalEfxs, starFinalLoopEfxs, heroCg, cpValue, hpValue, attackValue, qualityText, spImage)

public:
    static constexpr const char* AssetName = "ui_hero_upgrade";

    void Init(const HeroData& heroData);
    void Open(Action<> closed = {}) override;  // stays invisible until Play has loaded its images
    void Play(heroes::HeroPtr heroData);
    void Close() override;

protected:
    void Awake() override;
    void OnDisable() override;

private:
    std::string TipOf(const BattleUnitData& unit) const;
    Routine LoadAndShow(heroes::HeroPtr hero);
    Routine PlayStars();
    Routine PlayValues(heroes::HeroPtr hero);

    Ref<CanvasGroup> panel, bg;
    Ref<NorvaneButton> closeBtn;
    std::vector<Ref<Image>> bgImgs, stars;
    Ref<NorvaneText> tipText;
    Ref<TweenPlayer> cgEnterTween;
    Ref<Object> bgStretchEfx, cgEnterEfx, starLineEfx;
    std::vector<Ref<ParticleSystem>> starNormalEfxs, starFinalEfxs, starFinalLoopEfxs;
    Ref<HeroCg> heroCg;
    Ref<HeroUpgradeValuePopup> cpValue, hpValue, attackValue;
    Ref<Image> qualityText, spImage;

    EQualityColor quality{};
    int star = 0, oldCp = 0;
    float oldHp = 0, oldAttack = 0;
    Ref<UICombatPowerUp> combatPower;
};

}  // namespace game
