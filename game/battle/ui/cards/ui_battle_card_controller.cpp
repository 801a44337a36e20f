/*
 * Init fills the slots with cards and indexes them by card id in battleCardDic. Spawn and death
 * events, skill buttons and buff updates then find their card through FindCard, and units without
 * a card are passed over. Init has to run first, since it also registers the two event handlers.
 */
#include "game/battle/ui/cards/ui_battle_card_controller.h"

#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/cards/ui_card_battle.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/hero_battle_unit.h"

namespace game {

REGISTER(UIBattleCardController)

void UIBattleCardController::Init(const std::vector<Shared<PlayerCardData>>& cardData) {
    SetShown(cardSample, false);
    // The shorter of deck and slots sets the number of cards: eight cards with five slots give
    // five.
    for (std::size_t i = 0; i < cardData.size() && cardListRoot->Child(i); ++i) {
        auto& slot = *cardListRoot->Child(i);
        slot.SetActive(true);
        auto& card = AddEntry(cardSample, slot.GetTransform());
        card.Init(cardData[i]);
        // If an id occurs twice, both cards are created but the first one receives the updates.
        if (!FindCard(cardData[i]->cardId)) battleCardDic[cardData[i]->cardId] = &card;
    }
    // The deck is placed before the screen is shown.
    ListenTo(EBattleUnitEvent::CaptainUnitSpawn, {this, &UIBattleCardController::OnBattleUnitSpawn});
    ListenTo(EBattleUnitEvent::PlayerUnitDead, {this, &UIBattleCardController::OnBattleUnitDead});
}

UICardBattle* UIBattleCardController::FindCard(int unitId) const {
    auto* card = battleCardDic.Find(unitId);
    return card ? card->get() : nullptr;
}

void UIBattleCardController::AddSkillButton(HeroBattleUnit& heroUnit) {
    if (auto* card = FindCard(heroUnit.UnitData()->Index)) card->SetupHeroUltSkill(heroUnit);
}

void UIBattleCardController::UpdateCardBuffInfo(const BattleUnitBase& unit) {
    // The lookup uses just the unit id, so without this test an opposing unit of the same kind
    // would change the player's card.
    if (!unit.CampInfo().isPlayerCamp) return;
    if (auto* card = FindCard(unit.TrueUnitData()->Index)) card->UpdateBuffInfo(unit);
}

void UIBattleCardController::OnBattleUnitSpawn(const EventArguments& arguments) {
    // A missing camp is logged but doesn't stop the update, which needs just the unit id.
    if (!arguments.Get<BattleCampInfo>(2)) LogError("EBattleUnitEvent.CaptainUnitSpawn parameter error");
    auto* unitId = arguments.Get<int>(0);
    auto* card = unitId ? FindCard(*unitId) : nullptr;
    if (!card) return;
    card->RefreshUltSkillProgressPerform(true);
    card->OnBattleUnitSummoned();
    if (Game::IsPVPBattle(BattleQuest().QuestType)) card->SetPVPSpecial();
}

void UIBattleCardController::OnBattleUnitDead(const EventArguments& arguments) {
    auto* squad = arguments.Get<BattleSquad>(0);
    if (!squad) {
        LogError("EBattleUnitEvent.PlayerUnitDead parameter error");
        return;
    }
    auto* card = FindCard(squad->UnitIndex());
    // Squads led by a summoned unit don't count as the card's own, even if their id matches one.
    if (!card || (squad->Captain() && squad->Captain()->IsSummonedUnit())) return;
    // The squad's list at the time of the event decides whether the card is told of a loss or of
    // the end of the whole squad.
    if (squad->AllUnitList().empty()) card->OnBattleUnitAllDead(*squad);
    else card->OnBattleUnitDead(*squad);
}

}  // namespace game
