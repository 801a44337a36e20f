/*
 * Runs a battle with one hero on the field at a time. Init reduces the deck to heroes and hides
 * the cards until the start button summons the first one. A tap on another card goes through Click
 * to SummonAndUpdateCardList, which reorders the deck, withdraws the current hero and summons the
 * next in its place. HP and charge are stored on withdrawal, and AddSkillButton makes the summoned
 * hero the current one and ties the ultimate to its card.
 */
#include "game/battle/ui/ui_battle_arpg.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/field/battle_field_tile.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/cards/ui_card_battle.h"
#include "game/battle/ui/controls/ui_battle_main_handlers.h"
#include "game/battle/units/hero_battle_unit.h"
#include "game/battle/units/joystick.h"
#include "game/battle/units/summon_setting.h"

namespace game {

REGISTER_SCREEN(UIBattleARPG, UIBattleARPG::AssetName)

namespace {
// Uses the last active summon point, index 3 of four, so there must be at least one.
Vector3 ActionModeStartPosition() {
    auto points = Game::BattleFieldManager->TileController()->GetPlayerActiveSummonPoints();
    return points.at(points.size() - 1)->GetTransform().Position();
}
}  // namespace

void UIBattleARPG::Init(const Cards& battleCards, Action<> opened) {
    Cards heroes = battleCards;
    // Done before the base Init, so the base screen gets the filtered deck as well.
    std::erase_if(heroes, [](auto& card) { return !card->UnitData()->IsHero(); });
    for (auto& card : heroes) {
        // Seeded by cardId but looked up later by the unit's Index, so the two ids must agree.
        // AddSkillButton also uses the presence of a key to recognise the deck's heroes.
        heroHpDic[card->cardId] = notStored;
        heroUltDic[card->cardId] = notStored;
    }
    UIBattlePlayerScreen::Init(heroes, std::move(opened));
    handlers->SimpleInit();
    SetClickHandler(startButton, {this, &UIBattleARPG::OnClickStartBtn});
    for (std::size_t i = 0; i < heroCards.size(); ++i) {
        SetShown(heroCards[i], false);
        heroCards[i]->RefreshUltSkillProgressPerform(false);
        // Captures the slot and not the card, because a swap puts another hero into the slot. The
        // tap then applies to the card shown at that moment.
        SetClickHandler(swapButtons.at(i), {this, [this, i] { Click(heroCards[i]->BasicCard()); }});
    }
    Game::BattleFieldManager->SwitchCameraMode(false);
}

VJHandler* UIBattleARPG::Joystick() const { return vjHandler.get(); }

void UIBattleARPG::OnClickStartBtn(NorvaneButton&) {
    SetShown(startButton, false);
    SummonAndUpdateCardList(curBattleCard.at(0)->cardId, true);
}

void UIBattleARPG::Click(const UICard& source) {
    int unitId = source.UnitData()->Index;
    // A tap on the hero now fighting does nothing. Once that hero has left the battle the check no
    // longer holds, and its card can summon it again.
    if (IsInBattle(curHeroUnit) && curHeroUnit->TrueUnitData()->Index == unitId) return;
    if (Game::BattleInfo->BattleStatus() != EBattleStatus::End) SummonAndUpdateCardList(unitId, false);
}

void UIBattleARPG::SummonAndUpdateCardList(int summonUnitId, bool isFirstSummon) {
    auto found = std::ranges::find(curBattleCard, summonUnitId, [](auto& card) { return card->cardId; });
    if (found == curBattleCard.end()) return;
    // Copied out before the swap, after which found refers to a different card.
    auto card = *found;
    // Keeps the fielded hero in front: with A, B, C a tap on C gives C, B, A. The first summon
    // takes the front card anyway.
    if (!isFirstSummon) std::iter_swap(found, curBattleCard.begin());
    RefreshCards(summonUnitId);

    float hp = heroHpDic[summonUnitId];
    int ultCounter = heroUltDic[summonUnitId];
    // WithdrawHero does more than return a position: it stores the outgoing hero's values and
    // removes it. It has to run before AddSkillButton points curHeroUnit at the newcomer.
    Vector3 position = isFirstSummon || !curHeroUnit ? ActionModeStartPosition() : WithdrawHero();
    const PlayerCardLink* link = card->link ? &*card->link : nullptr;
    auto& units = *Game::BattleUnitManager;
    // An HP of -1 means nothing was stored, and 0 that the hero had fallen when withdrawn. Both
    // lead to a summon without inherited values, while a stored 340 HP goes to the branch below
    // together with the charge.
    if (isFirstSummon || hp <= 0) {
        units.SummonPlayerBattleSquad(summonUnitId, position, card->GetEquipmentData(), link, card->skin, card->plus);
    } else if (ultCounter >= 0) {
        SummonSetting setting;
        setting.SetInheritValue(hp, ultCounter);
        units.SummonPlayerBattleSquadARPG(summonUnitId, position, card->GetEquipmentData(), link, setting, card->skin,
                                          card->plus);
    }
}

void UIBattleARPG::RefreshCards(int summonUnitId) {
    for (std::size_t i = 0; i < UsedSlots(); ++i) {
        SetShown(heroCards[i], true);
        heroCards[i]->Init(curBattleCard[i]);
        if (curBattleCard[i]->cardId == summonUnitId) heroCards[i]->OnBattleUnitSummoned();
    }
}

Vector3 UIBattleARPG::WithdrawHero() {
    Vector3 position = curHeroUnit->Position();
    int unitId = curHeroUnit->TrueUnitData()->Index;
    heroHpDic[unitId] = curHeroUnit->HpInfo().Hp;
    heroUltDic[unitId] = curHeroUnit->SkillController->GetUltCounter();
    // A hero that has already left the battle has its values stored but is not deleted again.
    if (IsInBattle(curHeroUnit)) curHeroUnit->InstantDelete(false);
    return position;
}

void UIBattleARPG::AddSkillButton(HeroBattleUnit& hero) {
    UIBattlePlayerScreen::AddSkillButton(hero);
    int unitId = hero.TrueUnitData()->Index;
    auto* storedHp = heroHpDic.Find(unitId);
    if (!storedHp) return;  // not one of the deck's heroes
    curHeroUnit = &hero;
    // The stored value is still -1 for a hero that has not been withdrawn yet.
    hero.HpInfo().FillHpToMax(*storedHp);
    for (std::size_t i = 0; i < UsedSlots(); ++i) {
        if (!heroCards[i]) {
            LogError(Format("找不到編號為{0}的玩家卡牌。(AddSkillButton)", unitId));  // the player has no such card
            return;
        }
        // The other cards are cleared so that the ultimate of the hero just replaced does not stay
        // on its card.
        if (curBattleCard[i]->cardId == unitId) heroCards[i]->SetupHeroUltSkill(hero);
        else heroCards[i]->ClearHeroUltSkill();
    }
}

void UIBattleARPG::UpdateBuffInfo(BattleUnitBase& unit) {
    if (!unit.CampInfo().isPlayerCamp) return;
    for (auto& card : heroCards)
        if (card->UnitData()) card->UpdateBuffInfo(unit);
}

}  // namespace game
