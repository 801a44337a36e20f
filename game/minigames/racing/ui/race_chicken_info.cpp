#include "game/minigames/racing/ui/race_chicken_info.h"

#include "game/minigames/racing/ui/ui_race_chicken_model.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(RaceChickenInfo)

ChickenBet CurrentChickenBet(int raceClass) {
    auto& racing = *Game::PlayerData()->chickenRacing;
    if (!racing.hasStarted(raceClass)) return PlayerChickenRacing::GetBetCache(raceClass);
    auto race = racing.GetChickenRacingData(raceClass);
    return {race->bet, race->amount};
}

void RaceChickenInfo::Set(const RaceChickenData& raceChickenData, int raceClass,
                          Action<const RaceChickenData&> onRaceChickenClicked) {
    using enum ERaceChickenStatus;
    int id = raceChickenData.id;
    auto& row = *GameTable::RacingChickenData(id);
    nameText->SetText(Game::GetMessage(row.Name));
    tip->SetText(Game::GetMessage(row.Tip));
    odds->SetText(Game::GetMessage("1754") + "<size=50> " + ToText(raceChickenData.odds, "P0"));  // "Odds"

    auto& racing = *Game::PlayerData()->chickenRacing;
    auto race = racing.GetChickenRacingData(raceClass);
    auto status = !race->rankDic.empty() ? Finish : std::ranges::count(race->exclude, id) ? Exclude : None;
    auto bet = CurrentChickenBet(raceClass);
    bool isBet = bet.chickenId == id;
    betObj->SetActive(isBet);
    if (isBet) betAmountText->SetText(ToText(bet.amount));
    ShowExcluded(status == Exclude);

    auto* finalRank = race->rankDic.Find(id);
    int medalRank = finalRank ? *finalRank : 0;
    for (int rank = 1; auto& medal : medalObjs) medal->SetActive(rank++ == medalRank);

    if (!model) model = &AddEntry(modelRef, *modelRef->GetTransform().Parent());
    model->Set(row, status != Exclude, isBet && medalRank == 1);

    button->SetInteractable(status == None && !racing.hasStarted(raceClass));
    button->TargetImage().SetMaterial(status == Exclude ? grayScaleMat : nullptr);
    SetClickHandler(button, {this, [=] { onRaceChickenClicked(raceChickenData); }});
}

void RaceChickenInfo::ShowExcluded(bool excluded) {
    excludedObj->SetActive(excluded);
    nameText->SetTextColor(ETextColor::White);
    tip->SetTextColor(ETextColor::White);
    odds->SetTextColor(excluded ? ETextColor::White : ETextColor::GradientGold);
    if (!excluded) return;
    for (auto& text : {nameText, tip, odds}) text->Label().SetColor(gray);
}

void RaceChickenInfo::Clear() {
    if (model) model->GetObject().Destroy();
}

}  // namespace game
