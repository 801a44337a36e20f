/*
 * Works out what a hero has cost so far, shows the share that a reset gives back, and sends the
 * reset once the diamond price is covered. Open fills the window and stores the hero and the
 * price; the reset button checks that price and calls Send, which uses the stored hero. Open must
 * therefore run before the button can be used. The panel class gives the layout a height that
 * grows with the list of returned items.
 */
#include "game/ui/heroes/info/hero_reset.h"

#include "game/ui/common/news_box.h"
#include "game/ui/common/tips/tip_content.h"

namespace game {

using namespace heroes;

REGISTER(HeroReset)
REGISTER(HeroResetPanel)

namespace {

// The rate is a fraction looked up by the number of the quality: 0.8 is shown as 80% and
// multiplies the amounts in Refund.
float ReturnRate(EQualityColor quality) { return Game::GetParameterTableValue(Format("RESET_HERO_RATE_{0}", int(quality))); }

}  // namespace

// Sums everything spent per item and applies the rate once at the end, so fractions are not lost
// row by row: two costs of 3 at a rate of 0.5 return 3, not 1 + 1.
Amounts HeroReset::Refund(const HeroData& hero) {
    Amounts spent, refund;
    if (hero.Level > 1) spent[Currency::HeroExp] = GameTable::Character->UsedHeroExp.At(hero.Level);
    for (auto& row : GameTable::BattleUnit->GetGroup(hero.Data->GroupIndex)) {
        // A row holds the price of leaving its star, so the current row is not yet paid for and
        // ends the sum. This needs the group to be in star order.
        if (row->Index == hero.Data->Index) break;
        if (row->UpgradeItem1Index > 0 && row->UpgradeItem1Cost > 0) spent[row->UpgradeItem1Index] += row->UpgradeItem1Cost;
        if (row->UpgradeItem2Index > 0 && row->UpgradeItem2Cost > 0) spent[row->UpgradeItem2Index] += row->UpgradeItem2Cost;
        spent[Currency::Money] += row->UpgradeMoneyCost;
    }
    float rate = ReturnRate(hero.Data->Quality);
    // Rounds down and drops what falls below 1: a single item at a rate of 0.5 is left out of the
    // list.
    for (auto& [itemId, amount] : spent)
        if (int returned = ToInt(RoundDown(rate * float(amount))); returned >= 1) refund[itemId] = returned;
    return refund;
}

void HeroReset::Awake() {
    closeBtn->OnClick += {this, &HeroReset::Close};
    // The lambda reads diamondCost at the click, so it uses the price from the latest Open.
    resetBtn->OnClick += {this, [this] { Game::CheckCurrency(Currency::FreeDiamond, diamondCost, {this, &HeroReset::Send}); }};
}

void HeroReset::Open(HeroPtr data) {
    GetObject().SetActive(true);
    heroData = std::move(data);
    auto& unit = *heroData->Data;
    heroNameText->SetText(unit.NameMsg());
    contentText->SetText(
        Game::GetMessage("1287", Colored(ToText(ReturnRate(unit.Quality), "P0"), ETextColor::Red)));  // "{0} is returned"
    // The grid still holds the entries of the hero shown before.
    ClearEntries(*rewardGrid);
    for (auto& [itemId, amount] : Refund(*heroData)) ItemReward::AddTo(*rewardGrid, rewardSample, itemId, amount);
    // Fills the table of rates, one entry per quality counted up from Blue. returnRateTexts must
    // be at least as long as stars, or at() throws.
    for (std::size_t i = 0; i < stars.size(); ++i) {
        auto quality = EQualityColor(int(EQualityColor::Blue) + int(i));
        stars[i]->SetSprite(Game::GetIcStarSprite(quality));
        returnRateTexts.at(i)->SetText(ToText(ReturnRate(quality), "P0"));
    }
    diamondCost = GameTable::Character->GetByColor(unit.Quality, unit.Star)->ResetHeroDiamond;
    requireLayout->Set(Currency::FreeDiamond, diamondCost);
    // The number of entries has changed, so the window has to be measured again.
    if (auto* window = rewardGrid->GetObject().GetInParents<HeroResetPanel>()) MarkLayout(*window);
}

// The panel closes through the news box, and only after a success; otherwise it stays open.
void HeroReset::Send() {
    UResetHero command;
    command.CardUid(heroData->Uid);
    auto onResponse = [this](DResetHero& response) {
        if (response.Succeeded()) ShowNews("1289", Action<>(this, &HeroReset::Close));  // "The hero was reset."
    };
    ServerAPI::RequestResetHero(command, {this, onResponse});
}

LayoutSize HeroResetPanel::GetLayoutSize(Axis axis) {
    constexpr float width = 766.5f, frameHeight = 650;
    if (axis == Axis::Horizontal) return {0, width, -1};
    // Adds the list to the fixed frame: 200 of content gives 850. Without contentRt, or with a
    // negative measure, the height stays at 650.
    return {frameHeight, frameHeight + (contentRt ? std::max(MeasureLayout(*contentRt, axis).preferred, 0.f) : 0), -1};
}

}  // namespace game
