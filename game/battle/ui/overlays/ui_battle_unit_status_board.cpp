#include "game/battle/ui/overlays/ui_battle_unit_status_board.h"

#include "game/battle/buffs/buff_base.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/skills/skill_output_result.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/overlays/ui_battle_output_popup.h"
#include "game/battle/ui/overlays/ui_battle_speak_bubble.h"
#include "game/battle/ui/overlays/ui_battle_unit_hp_bar.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

REGISTER(UIBattleUnitStatusBoard)

namespace {
float BoardHeight(EBodySize size) {
    switch (size) {
        case EBodySize::Small: return 2;
        case EBodySize::Medium: return 2.5f;
        case EBodySize::Large: return 3.5f;
        case EBodySize::Gigantic: return 4.5f;
    }
    return 1.5f;
}
}  // namespace

void UIBattleUnitStatusBoard::Init(BattleUnitBase& unit, PopupPool& outputPool) {
    outputPoolToReturn = &outputPool;
    UnitInstanceID = unit.GetObject().Id();
    target = &unit;
    isSoldier = unit.UnitData()->UnitType == EBattleUnitType::Warrior;
    offsetY = BoardHeight(unit.UnitData()->BodySize);
    hpBar->Init(unit, 1);
    SetHpBarResident(Game::BattleInfo->HPBarResidentVisible());
    speakBubble->Init(unit);
    SetShown(buffHintText, false);
    SetStatusBoardVisible(true);

    ListenTo(EBattleInfoEvent::OnHPBarResidentVisibleChange, {this, &UIBattleUnitStatusBoard::SetHpBarAutoHide});
    unit.SkillOutputHandler += {this, &UIBattleUnitStatusBoard::PopupOutputResult};
    unit.HpInfo().OnHpChanged += {this, &UIBattleUnitStatusBoard::UpdateHPBar};
    auto& buffs = *unit.BuffControllerSystem;
    buffs.OnBuffCacheChanged += {this, &UIBattleUnitStatusBoard::UpdateShield};
    buffs.OnBuffTriggered += {this, &UIBattleUnitStatusBoard::BuffIsTriggered};
    buffs.OnBuffImmuned += {this, &UIBattleUnitStatusBoard::BuffIsImmuned};
}

void UIBattleUnitStatusBoard::Dispose() {
    Game::EventManager().RemoveHandler(EBattleInfoEvent::OnHPBarResidentVisibleChange,
                                       {this, &UIBattleUnitStatusBoard::SetHpBarAutoHide});
    hpBar->Dispose();
    ReturnAllPopupOutput();
    auto unit = std::exchange(target, nullptr);
    if (!unit) return;
    unit->SkillOutputHandler -= {this, &UIBattleUnitStatusBoard::PopupOutputResult};
    unit->HpInfo().OnHpChanged -= {this, &UIBattleUnitStatusBoard::UpdateHPBar};
    auto& buffs = *unit->BuffControllerSystem;
    buffs.OnBuffCacheChanged -= {this, &UIBattleUnitStatusBoard::UpdateShield};
    buffs.OnBuffTriggered -= {this, &UIBattleUnitStatusBoard::BuffIsTriggered};
    buffs.OnBuffImmuned -= {this, &UIBattleUnitStatusBoard::BuffIsImmuned};
}

void UIBattleUnitStatusBoard::UpdateAnchoredPosition(const Camera& sceneCam) {
    if (!target) return;
    Vector3 onScreen = sceneCam.WorldToScreen(target->Position() + Vector3{0, offsetY, 0});
    distance = onScreen.z;
    bool isShown = target->IsActive() && distance > 0;
    GetObject().SetActive(isShown);
    if (isShown) rectTransform->SetPosition(Vector3(PixelToCanvas(onScreen.XY())));
}

void UIBattleUnitStatusBoard::SetHpBarVisible(bool visible, bool useTween) { hpBar->SetVisible(visible, useTween); }

void UIBattleUnitStatusBoard::SetSpeakBubbleVisible(bool visible, bool useTween) { speakBubble->SetVisible(visible, useTween); }

void UIBattleUnitStatusBoard::SetOutputPopupVisible(bool visible) {
    for (auto& popup : outputPopups) popup->SetVisible(visible);
}

void UIBattleUnitStatusBoard::UpdateHPBar(HealthPointInfo& hp) { hpBar->UpdateHPBar(hp.HpPercent, false); }

void UIBattleUnitStatusBoard::UpdateShield(const BuffCache& cache) { hpBar->UpdateShield(cache.DamageCutTimes); }

void UIBattleUnitStatusBoard::SetHpBarAutoHide(const EventArguments& arguments) {
    auto* isResident = arguments.Get<bool>(0);
    SetHpBarResident(!isResident || *isResident);
}

void UIBattleUnitStatusBoard::SetHpBarResident(bool isResident) {
    hpBar->SetResidentVisible(isResident);
    hpBar->SetVisible(isResident, false);
}

void UIBattleUnitStatusBoard::BuffIsTriggered(BattleUnitBase&, const BuffBase& buff) {
    auto& row = buff.BuffTableData();
    if (buff.IsActiveSkill && !row.Word.empty() && !buff.AreAllCommandsDenied()) ShowBuffWord(row.Word, row.IsPositive());
}

void UIBattleUnitStatusBoard::BuffIsImmuned(BattleUnitBase&, const BuffBase& buff) {
    if (buff.AreAllCommandsDenied()) ShowBuffWord("buff_word_29", true);  // immune
}

void UIBattleUnitStatusBoard::ShowBuffWord(std::string_view messageId, bool isPositive) {
    Ref<Label> label = buffHintText->targetText;
    RectRef rect = &label->GetRectTransform();
    buffHintSeq.Kill();
    UIUtils::SetAlpha(*label, 0);
    buffHintText->SetText(Game::GetMessage(messageId));
    buffHintText->SetTextColor(isPositive ? ETextColor::GradientPositiveBuff : ETextColor::GradientNegativeBuff);
    float width = label->PreferredWidth();
    rect->SetSize(Axis::Horizontal, width);
    rect->SetAnchoredPosition({width * 0.5f, 13.5f});
    SetShown(buffHintText, true);
    buffHintSeq = NewSequence().Append(FadeTo(label, 1, 0.1)).Join(ScaleTo(rect, 2.5f, 0.1).SetEase(Ease::InCirc));
    buffHintSeq.Append(ScaleTo(rect, 1, 0.2).SetEase(Ease::OutQuad)).AppendGap(0.5).Append(FadeTo(label, 0, 0.15));
}

void UIBattleUnitStatusBoard::PopupOutputResult(const SkillOutputResult& result) {
    if (Game::IsEvEBattle(BattleQuest().QuestType) || (IsTutorialStage() && result.Output == 0)) return;
    auto& popup = outputPoolToReturn->Get();
    popup.GetObject().SetParent(outputPopupTransform.get(), false);
    popup.Set(result, PopupSize(result), {this, &UIBattleUnitStatusBoard::ReturnPopup});
    popup.GetTransform().SetLocalPosition(popup.GetTransform().LocalPosition() + NextPopupOffset(result.SkillFlag));
    outputPopups.push_back(&popup);
}

// A basic hit or a heal that means little to the target gets a small number, so that many of them don't hide it.
float UIBattleUnitStatusBoard::PopupSize(const SkillOutputResult& result) const {
    bool isHeal = !result.DamageType;
    if ((result.SkillFlag != ESkillFlag::Basic && !isHeal) || !target || target->HpInfo().HpMax <= 0) return 1;
    // Heals come from skills, whose numbers are larger than those of basic hits.
    float smallest = isHeal ? 0.4f : 0.55f, fullSizeShare = isHeal ? 0.2f : 0.05f;
    return Lerp(smallest, 1.f, std::min(float(result.Output) / (target->HpInfo().HpMax * fullSizeShare), 1.f));
}

// Numbers in quick succession rise side by side, so that each can be read. The larger ones of skills form a V.
Vector3 UIBattleUnitStatusBoard::NextPopupOffset(ESkillFlag skill) {
    constexpr float columns[] = {0, -1, 1, -2, 2};
    constexpr float columnWidth = 52, skillColumnWidth = 66, skillRowHeight = 56;
    if (outputPopups.empty()) popupColumn = 0;
    float column = columns[popupColumn++ % std::size(columns)];
    if (skill == ESkillFlag::Basic) return {column * columnWidth, 0, 0};
    return {column * skillColumnWidth, std::abs(column) * skillRowHeight, 0};
}

void UIBattleUnitStatusBoard::ReturnPopup(UIBattleOutputPopup& popup) {
    std::erase(outputPopups, Ref<UIBattleOutputPopup>(&popup));
    outputPoolToReturn->Return(&popup);
}

void UIBattleUnitStatusBoard::ReturnAllPopupOutput() {
    for (auto& popup : outputPopups) popup->StopAnimation();
    outputPoolToReturn->Return(std::exchange(outputPopups, {}));
}

}  // namespace game
