#include "game/minigames/racing/ui/chicken_bet_window.h"

#include "game/minigames/racing/ui/bet_payout.h"

namespace game {

REGISTER(ChickenBetWindow)

void ChickenBetWindow::Awake() {
    confirmBtn->OnClick += {this, &ChickenBetWindow::OnConfirmClicked};
    cancelBtn->OnClick += {this, &ChickenBetWindow::Close};
    slider->onValueChanged += {this, &ChickenBetWindow::Refresh};
    slider->SetWholeNumbers(true);
    slider->Set(1, float(betMax()), 1);

    auto percent = [](int rank) { return (100 * RankRate(rank)).Floor(); };
    rewardInfoTexts.at(0)->SetText(Game::GetMessage("1773"));               // bet x odds
    rewardInfoTexts.at(1)->SetText(Game::GetMessage("1774", percent(2)));   // bet x odds x {0}%
    rewardInfoTexts.at(2)->SetText(Game::GetMessage("1775", percent(3)));   // bet x {0}%
    rewardInfoTexts.at(3)->SetText(Game::GetMessage("1775", percent(4)));   // "Bet × {0}%"
    maxValueText->SetText(Game::GetMessage("1777", betMax() * betUnit()));  // the highest bet
}

void ChickenBetWindow::Open(const RaceChickenData& chicken, Action<int, int> onBet) {
    chickenData = chicken;
    onConfirm = std::move(onBet);
    GetObject().SetActive(true);
    slider->SetValue(1);
    Refresh();
    chickenIcon->SetSprite(Game::GetChickenSprite(chicken.id));
    chickenNameText->SetText(Game::GetMessage(GameTable::RacingChickenData(chicken.id)->Name));
    oddsText->SetText(Game::GetMessage("1754") + " " + ToText(odds(), "P0"));  // "Odds"
}

bool ChickenBetWindow::IsFor(const ChickenRacingData& race) const {
    return std::ranges::any_of(
        race.chickens, [this](auto& chicken) { return chicken.id == chickenData.id && chicken.odds == chickenData.odds; });
}

void ChickenBetWindow::Refresh() {
    int bet = betValue();
    betValueText->SetText(ToText(bet));
    betValueText->SetTextColor(Game::PlayerData()->items->DiamondFree() < bet ? ETextColor::Red : ETextColor::White);
    for (int rank = 1; auto& text : rewardTexts) text->SetText(ToText(BetPayout(bet, odds(), rank++)));
}

void ChickenBetWindow::OnConfirmClicked() {
    auto placeBet = [this] {
        Close();
        onConfirm(chickenData.id, betValue());
    };
    Game::CheckCurrency(betCurrency, betValue(), {this, placeBet}, {this, &ChickenBetWindow::Refresh});
}

}  // namespace game
