// Parts that the hero, troop, wingman and closet screens use to present a unit.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

// The area in which a drag turns a unit's model. The viewer is a child of `stage`, which stays active, so that the model keeps
// its state; it is visible only while this area is.
class ModelDragArea : public Component, public DragHandler {
    COMPONENT(ModelDragArea, Component)
    FIELDS(stage)

public:
    Object& Stage() const { return stage->GetObject(); }
    void OnDrag(const PointerEvent& e) override;

protected:
    void OnEnable() override { stage->SetAlpha(1); }
    void OnDisable() override;

private:
    Ref<CanvasGroup> stage;
};

// The light behind an owned unit. It is the same for every weapon.
class HeroCharacterBg : public Component {
    COMPONENT(HeroCharacterBg, Component)
    FIELDS()

public:
    // Unused interface (docs/architecture.md)
    void ShowState(EWeapon) {}
};

// A unit's job, race and size, each with its tip.
struct UnitTraits {
    Ref<Image> battleTypeIcon, raceIcon, sizeIcon;
    Ref<TipMessageButton> battleTypeTip, raceTip, sizeTip;
    FIELDS(battleTypeIcon, raceIcon, sizeIcon, battleTypeTip, raceTip, sizeTip)

    void Set(const BattleUnitData& unit) const;
};

struct UnitStatTexts {
    Ref<NorvaneText> attackText, hpText, attackSpeedText, movementSpeedText;
    FIELDS(attackText, hpText, attackSpeedText, movementSpeedText)

    void Set(const FinalStats& stats) const;
};

// A skill of a soldier.
class WingmanSkillItem : public Component {
    COMPONENT(WingmanSkillItem, Component)
    FIELDS(skillName, icon, bg, bgColorSp, bgGraySp, starFillSp, starGroup, stars, tipBtn)

public:
    void Set(const FinalStats& stats, int skillIdx);
    virtual void SetGrayMaterial(bool isGrayActive);

protected:
    // An id below 1 shows the skill that the unit gains in this slot later.
    void Show(const BattleUnitData& unit, int skillIdx, int skillId, Action<NorvaneButton&> openTip);

private:
    Ref<NorvaneText> skillName;
    Ref<Image> icon, bg;
    SpritePtr bgColorSp, bgGraySp, starFillSp;
    Ref<Object> starGroup;
    std::vector<Ref<Image>> stars;
    Ref<NorvaneButton> tipBtn;
};

// A skill of a hero. The last bond replaces the passive skill.
class HeroSkillItem : public WingmanSkillItem {
    COMPONENT(HeroSkillItem, WingmanSkillItem)
    FIELDS(lockHintText)

public:
    static int SkillIdOf(const BattleUnitData& unit, int skillIdx, bool unlockBond);

    void Set(const FinalStats& stats, int skillIdx, bool unlockBond);
    void SetGrayMaterial(bool gray) override;

private:
    Ref<NorvaneText> lockHintText;
};

}  // namespace game
