// The card tip: a unit's traits, stats and skills at a given level.
#pragma once
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/common/tips/ui_tip.h"

namespace game {

class TipCardSkill : public Component {
    COMPONENT(TipCardSkill, Component)
    FIELDS(skillIcon, skillRangeIcon, skillLengthIcon, skillName, skillRange, skillLength, skillStar, skillContent)

public:
    void Set(const SkillData& data);

private:
    Ref<Image> skillIcon, skillRangeIcon, skillLengthIcon;
    Ref<NorvaneText> skillName, skillRange, skillLength, skillStar, skillContent;
};

class TipCard : public Component {
    COMPONENT(TipCard, Component)
    FIELDS(heroName, levelText, attackText, hpText, attackSpeedText, movementSpeedText, card, quality, raceIcon, sizeIcon,
           battleTypeIcon, SpObj, battleTypeItem, levelObj, battleTypeTipBtn, raceTipBtn, sizeTipBtn, scroll, skillModel,
           maxToggle)

public:
    using UnitRow = Shared<const BattleUnitData>;
    void Set(UnitRow data, int level, Shared<PlayerItemData> equipment, const LinkData& bonds, int plus, bool canSwitchMax);
    void ShowStats(const FinalStats& stats);
    void SwitchMax(NorvaneToggle& source) { SetContent(source.IsOn() ? maxTableData : tableData); }

protected:
    void Awake() override { maxToggle->OnValueChanged += {this, &TipCard::SwitchMax}; }

private:
    void SetContent(const UnitRow& row);
    void ShowSkills(const BattleUnitData& unit);

    Ref<NorvaneText> heroName, levelText, attackText, hpText, attackSpeedText, movementSpeedText;
    Ref<UICard> card;
    Ref<Image> quality, raceIcon, sizeIcon, battleTypeIcon;
    Ref<Object> SpObj, battleTypeItem, levelObj;
    Ref<TipMessageButton> battleTypeTipBtn, raceTipBtn, sizeTipBtn;
    Ref<ScrollView> scroll;
    Ref<TipCardSkill> skillModel;
    Ref<NorvaneToggle> maxToggle;

    int cardLevel = 1, cardPlus = 0;
    Shared<PlayerItemData> equipmentData;
    UnitRow tableData, maxTableData;
    LinkData linkData;
};

// The description of a skill's buff or extra buff; empty if it has no buff or the buff has no tip.
std::string BuffTipOf(const SkillData& skill, bool isExtraBuff);
std::string AreaTextOf(const SkillData& skill);   // "Area 3", or "Area –"
std::string RangeTextOf(const SkillData& skill);  // "Range 6"

}  // namespace game
