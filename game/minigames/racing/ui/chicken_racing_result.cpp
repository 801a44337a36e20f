#include "game/minigames/racing/ui/chicken_racing_result.h"

#include "game/minigames/racing/chicken_racing_event.h"
#include "game/minigames/racing/ui/bet_payout.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ChickenRacingResult)

void ChickenRacingResult::Init() {
    GetObject().SetActive(false);
    SetClickHandler(confirmBtn, {this, &ChickenRacingResult::ShowBetReward});
    panelOffsetPosX = panelRect->AnchoredPosition().x;
}

void ChickenRacingResult::Open(Shared<ChickenRacingData> resultData) {
    chickenRacingData = std::move(resultData);
    std::vector order(chickenRacingData->rankDic.begin(), chickenRacingData->rankDic.end());
    std::ranges::stable_sort(order, {}, &std::pair<int, int>::second);
    for (std::size_t row = 0; row < chickensIcon.size(); ++row) {
        chickensIcon[row]->GetObject().Parent()->SetActive(row < order.size());
        if (row >= order.size()) continue;
        int id = order[row].first;
        chickensIcon[row]->SetSprite(Game::GetChickenSprite(id));
        chickensBetObj.at(row)->SetActive(id == chickenRacingData->bet);
        chickensNameText.at(row)->SetText(Game::GetMessage(GameTable::RacingChickenData(id)->Name));
    }

    GetObject().SetActive(true);
    Vector2 rest{panelOffsetPosX, panelRect->AnchoredPosition().y};
    MoveAnchored(panelRect, rest, 0.8).From(rest + Vector2(1370, 0)).SetEase(Ease::OutQuart);
}

void ChickenRacingResult::ShowBetReward() {
    confirmBtn->SetInteractable(false);
    auto show = [hint = RewardHint(), reward = chickenRacingData->reward](UIItemCheckBox& popup) {
        // "You received these rewards"
        popup.Set(Game::GetMessage("2330"), hint, UIItemCheckBox::Items{{betCurrency, reward}}, {}, true);
        popup.Open([] { Game::EventManager().SendEvent(EChickenRacingEvent::CHICKENRACING_EXIT); });
    };
    if (!WithScreen<UIItemCheckBox>(show)) confirmBtn->SetInteractable(true);
}

std::string ChickenRacingResult::RewardHint() const {
    constexpr const char* rankNames[] = {"1761", "1762", "1764", "1765"};  // "1st place", "2nd place", "3rd place", "4th place"
    auto& race = *chickenRacingData;
    auto chicken = std::ranges::find(race.chickens, race.bet, &RaceChickenData::id);
    auto* rank = race.rankDic.Find(race.bet);
    if (chicken == race.chickens.end() || !rank || *rank < 1 || *rank > std::ssize(rankNames)) return "";
    // Congratulations, or consolation.
    // "Your chicken took {0}! You win ...", "Your chicken took {0}. You get ... back"
    return Game::GetMessage(*rank <= 2 ? "1760" : "1763", Game::GetMessage(rankNames[*rank - 1]),
                            BetPayout(100, Decimal(chicken->odds), *rank));
}

}  // namespace game
