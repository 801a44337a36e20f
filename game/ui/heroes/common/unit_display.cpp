/*
 * Presents a unit: its model turned by dragging, its traits and stats, and its skills. For a
 * skill, Set picks the id of the slot and hands it to the shared Show, which falls back to the
 * unit's default skill or displays an empty slot. The hero item differs in its choice of the
 * passive skill and in the hint it adds to the gray state.
 */
#include "game/ui/heroes/common/unit_display.h"

#include "game/ui/common/models/ui_battle_unit_model.h"

namespace game {

using namespace heroes;

REGISTER(ModelDragArea)
REGISTER(HeroCharacterBg)
REGISTER(UnitTraits)
REGISTER(UnitStatTexts)
REGISTER(WingmanSkillItem)
REGISTER(HeroSkillItem)

void ModelDragArea::OnDrag(const PointerEvent& e) {
    // The horizontal drag turns the model about the y axis at half its size, with the sign
    // reversed: a delta of 100 gives -50. Without a model in the stage the drag does nothing.
    if (auto* model = Stage().GetInChildren<UIBattleUnitModel>(false)) model->Rotate({0, -0.5f * e.delta.x, 0});
}

void ModelDragArea::OnDisable() {
    // Hides the viewer by its alpha only, leaving its object active.
    if (stage) stage->SetAlpha(0);
}

void UnitTraits::Set(const BattleUnitData& unit) const {
    battleTypeIcon->SetSprite(Game::GetBattleJob(unit.Job, unit.Weapon));
    raceIcon->SetSprite(Game::GetRaceIcon(unit.Race));
    sizeIcon->SetSprite(Game::GetBodySizeIcon(unit.BodySize));
    battleTypeTip->Type = EnumConvert::ToTip(unit.Weapon);
    raceTip->Type = EnumConvert::ToTip(unit.Race);
    sizeTip->Type = EnumConvert::ToTip(unit.BodySize);
}

void UnitStatTexts::Set(const FinalStats& stats) const {
    attackText->SetText(ToText(ToInt(stats.Combat)));
    hpText->SetText(ToText(ToInt(stats.Hp)));
    attackSpeedText->SetText(ToText(stats.SkillMotionMultiplier, "P0"));
    movementSpeedText->SetText(ToText(stats.MoveMotionMultiplier, "P0"));
}

void WingmanSkillItem::Set(const FinalStats& stats, int skillIdx) {
    auto& unit = *stats.UnitData();
    Show(unit, skillIdx, unit.SkillIndices().at(std::size_t(skillIdx)),
         {this, [=] { UITip::OpenWingmanSkill(stats, skillIdx); }});
}

void WingmanSkillItem::Show(const BattleUnitData& unit, int skillIdx, int skillId, Action<NorvaneButton&> openTip) {
    // The default skills are looked up by the unit's group and use the same slot index. If that id
    // is below 1 as well, the slot is shown as empty.
    if (skillId < 1) skillId = GameTable::BattleUnit->GetDefaultSkills(unit.GroupIndex).at(std::size_t(skillIdx));
    auto skill = skillId < 1 ? nullptr : GameTable::SkillData(skillId);
    skillName->SetMessageIndex(skill ? skill->Name : "1302");  // "None"
    icon->SetEnabled(bool(skill));
    starGroup->SetActive(bool(skill));
    // Set also for an empty slot, with null in place of the tip, so the button has no skill to
    // open there.
    SetClickHandler(tipBtn, skill ? std::move(openTip) : nullptr);
    if (!skill) return;
    icon->SetSprite(Game::GetGeneralIcon(skill->IconIndex + "_a"));
    FillStars(stars, skill->Level, starFillSp);
}

void WingmanSkillItem::SetGrayMaterial(bool isGrayActive) {
    bg->SetSprite(isGrayActive ? bgGraySp : bgColorSp);
    starGroup->SetActive(!isGrayActive);
}

// Slot 3, the fourth, gives the link skill only if the bond is unlocked and the unit can use one.
// In any other case the slot's own id is returned, which may be below 1.
int HeroSkillItem::SkillIdOf(const BattleUnitData& unit, int skillIdx, bool unlockBond) {
    constexpr int passive = 3;
    return skillIdx == passive && unlockBond && unit.CanUseBond() ? unit.LinkSkill
                                                                  : unit.SkillIndices().at(std::size_t(skillIdx));
}

void HeroSkillItem::Set(const FinalStats& stats, int skillIdx, bool unlockBond) {
    auto& unit = *stats.UnitData();
    // The tip gets the same unlockBond as the id, so that both refer to the same choice of skill.
    Show(unit, skillIdx, SkillIdOf(unit, skillIdx, unlockBond), {this, [=] { UITip::OpenSkill(stats, skillIdx, unlockBond); }});
}

// The base swaps the background and hides the stars; the lock hint appears only in the gray state.
void HeroSkillItem::SetGrayMaterial(bool gray) {
    WingmanSkillItem::SetGrayMaterial(gray);
    SetShown(lockHintText, gray);
}

}  // namespace game
