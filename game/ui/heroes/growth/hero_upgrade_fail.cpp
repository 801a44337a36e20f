/*
 * Fills the message about a failed upgrade from the card's unit and the parameter tables, and
 * keeps the compensation until the confirm button opens it in a reward popup.
 */
#include "game/ui/heroes/growth/hero_upgrade_fail.h"

namespace game {

using namespace heroes;

REGISTER(HeroUpgradeFail)

void HeroUpgradeFail::Awake() {
    // "Notice", "You received these items"
    confirmBtn->OnClick += {this, [this] { OpenRewardPopup("1648", "251", rewards, true, {this, &HeroUpgradeFail::Close}); }};
}

void HeroUpgradeFail::Open(const std::string& cardUid, Amounts compensation) {
    rewards = std::move(compensation);
    // The card must still be owned, because the result of Find is used unchecked.
    auto unit = OwnedCards().Find(cardUid)->UnitData();
    GetObject().SetActive(true);
    RectTransform::Of(*titleText).SetAnchoredPosition({0, 174.5f});
    std::string itemName;
    int amount = 0;
    // Golden and higher use the GOLD parameters, Purple up to below Golden the PURPLE ones; lower
    // qualities pass an empty name and 0.
    if (unit->Quality >= EQualityColor::Purple) {
        std::string prefix = unit->Quality >= EQualityColor::Golden ? "HERO_UPGRADE_FAIL_GOLD_" : "HERO_UPGRADE_FAIL_PURPLE_";
        itemName = GameTable::ItemData(GameTable::ParameterDataInt(prefix + "ITEMID"))->NameMsg();
        amount = GameTable::ParameterDataInt(prefix + "AMOUNT");
    }
    float promote = GameTable::Character->GetByColor(unit->Quality, unit->Star)->HeroStarPromote;
    // "Your next attempt has a {0} higher chance of success"
    contentText->SetText(Game::GetMessage("2560", ToText(promote, "#0.##%"), itemName, amount));
}

}  // namespace game
