/*
 * Fills hero and troop cards from shared view data. Each card keeps its data and sort method, so a
 * buff change can recalculate the stats and show them again without the list. Cards the player
 * does not own get the gray effect.
 */
#include "game/ui/heroes/list/list_cards.h"

namespace game {

using namespace heroes;

REGISTER(HeroCard)
REGISTER(HeroCardUpdatePrompt)
REGISTER(TroopCard)

void HeroCard::Set(HeroPtr data, ESortMethod sortMethod) {
    // Stored before the fill, since ShowStats uses it; the one-argument overload keeps the
    // previous method.
    sort = sortMethod;
    Set(std::move(data));
}

void HeroCard::Set(HeroPtr data) {
    HeroData = std::move(data);
    auto& hero = *HeroData;
    cardBase->Set(hero.Data, hero.Costume, hero.Bond, hero.Plus, hero.IsOwn);
    ShowStats();
    cardBase->SetLevel(0);
    SetInfoByUnitType(hero);
    cardBase->SetEffect(hero.IsOwn ? CardEffectType::None : CardEffectType::Gray);
    // An owned hero watches a node under its own uid, while one not owned yet watches the summon
    // node of its group.
    upgradePrompt->Set(hero.IsOwn ? Game::Prompt::GetHeroNode(PromptType::heroCardUpgrade, hero.Uid)
                                  : Game::Prompt::GetHeroSummonNode(hero.Data->GroupIndex));
    equipPrompt->Set(hero.IsOwn ? Game::Prompt::GetHeroNode(PromptType::heroCardEquip, hero.Uid) : nullptr);
}

void HeroCard::SetInfoByUnitType(const game::HeroData& data) {
    cardBase->SetHeroEquip(OwnedItems().Find(data.Equipment()), false);
}

void HeroCard::SetBagBtnCallback(Action<> onClickBagBtn) {
    auto onClicked = [=, this] {
        if (HeroData->IsOwn) onClickBagBtn();
    };
    SetClickHandler(bagBtn, {this, onClicked});
}

void HeroCard::CalculateStats() {
    // A buff change can arrive before the card has been given a hero.
    if (!HeroData) return;
    HeroData->CalculateStatsWithBuff();
    ShowStats();
}

void HeroCard::ShowStats() {
    cardBase->SetStats(HeroData->CombatPower, HeroData->Stats);
    cardBase->ShowStats(sort);
}

void HeroCardUpdatePrompt::Awake() {
    // Starts paused, so the arrow waits for OnEnable to play it.
    promptArrowTweenSeq = upgradePromptArrowTween->PlayForward();
    promptArrowTweenSeq.Pause();
}

void TroopCard::Set(Shared<game::TroopData> troopData, ESortMethod sortMethod) {
    TroopData = std::move(troopData);
    sort = sortMethod;
    auto& troop = *TroopData;
    bool owned = bool(OwnedCards().GetCardData(troop.unitData->Index));
    cardBase->Set(troop.unitData, {}, 0, owned);
    cardBase->SetStats(troop.CombatPower, troop.Stats);
    cardBase->SetEffect(owned ? CardEffectType::None : CardEffectType::Gray);
    cardBase->ShowStats(owned ? sort : ESortMethod::Star);
    if (!owned) cardBase->Stars().GetObject().SetActive(false);
    auto arm = GameTable::Arm->Find(troop.ArmTableId);
    // The mark needs an owned card and an arm row whose RequiredBuildingIndex is 0 or less; 1
    // already hides it.
    exclusiveObj->SetActive(owned && arm && arm->RequiredBuildingIndex < 1);
}

void TroopCard::CalculateStats() {
    if (!TroopData) return;
    TroopData->CalculateStatsWithBuff();
    Set(TroopData);
}

}  // namespace game
