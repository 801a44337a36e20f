/*
 * Presents what a cleared area has brought, one step after another, and then closes by itself.
 * Init takes the rewards out of the player's record cache and fills the panels. AfterOpen starts
 * StartOpen, which shows the new hero first, then the card panel, then the item panel; a step with
 * nothing to show ends at once. The combat power popup is opened alongside and closes with the
 * screen.
 */
#include "game/battle/ui/clear/ui_area_clear.h"

#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/shop/gacha/ui_get_hero.h"

namespace game {

REGISTER(AreaClearCard)
REGISTER_SCREEN(UIAreaClear, UIAreaClear::AssetName)

void AreaClearCard::Set(Shared<const BattleUnitData> data) {
    card->Set(data, {}, 0, true);
    cardName->SetMessageIndex(data->Name);
    // The handler holds its own share of the data, so the tip still works after Set has returned.
    // The level is read at the tap.
    SetClickHandler(tipBtn, {this, [data](NorvaneEmptyButton&) { UITip::OpenCard(data, Game::PlayerData()->stats->level); }});
}

void UIAreaClear::Init() {
    auto& cache = *Game::PlayerRecordCache();
    // Taking the values out of the cache makes each reward appear once, not again the next time
    // the screen opens.
    if (auto arm = std::exchange(cache.areaClearArm, nullptr)) SetCardArm(arm->card_id);
    ClearEntries(*rewardLayoutGroup);
    for (auto& [itemId, amount] : std::exchange(cache.areaClearRewardDic, {}))
        ItemReward::AddTo(*rewardLayoutGroup, rewardSample, itemId, amount);
}

void UIAreaClear::SetCardArm(int battleUnitId) {
    auto unit = GameTable::BattleUnit->Get(battleUnitId, IfMissing::LogError);
    if (!unit) return;
    title01Text->SetText("");
    content01Text->SetText(Game::GetMessage("1682"));  // new soldiers have joined
    SetShown(cardReward, true);
    cardReward->Set(unit);
}

// This has to run before Init, since it clears the texts and hides the card that SetCardArm fills
// and shows.
void UIAreaClear::InitUI() {
    if (!btn) return;  // the screen is being destroyed
    btn->Interactable = false;
    for (auto& panel : {panel1CanvasGroup, panel2CanvasGroup, panel3CanvasGroup}) {
        panel->SetAlpha(0);
        SetShown(panel, false);
    }
    for (auto& text : {title01Text, title02Text, content01Text, content02Text}) text->SetText("");
    itemObj->SetActive(false);
    weaponObj->SetActive(false);
    SetShown(rewardSample, false);
    SetShown(cardReward, false);
}

void UIAreaClear::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

void UIAreaClear::AfterOpen() {
    EnableBackButton(false);
    Unlock();
    StartRoutine(this, "show", IfRunning::Refuse, StopWhen::Destroyed, StartOpen());
    // The popup may arrive after this screen is gone, so the screen is held by a Ref and checked
    // before use.
    WithScreen<UICombatPowerUp>([self = Ref<UIAreaClear>(this)](UICombatPowerUp& popup) {
        if (self) self->combatPower = &popup;
        popup.Open();
    });
}

Routine UIAreaClear::StartOpen() {
    co_await StartShowGetHero();
    co_await StartPanel1();
    co_await StartPanel3();
    Close();
}

Routine UIAreaClear::StartShowGetHero() {
    auto card = std::exchange(Game::PlayerRecordCache()->areaClearCard, nullptr);
    if (!card) co_return;
    Action<> onHeroClosed{this, [this] { isHeroShowing = false; }};
    // When WithScreen returns false there is no hero screen to wait for, and the wait below ends
    // at once.
    isHeroShowing = WithScreen<UIGetHero>([=](UIGetHero& screen) {
        if (card->type == RewardType::HeroFragment)
            screen.Init(card->card_uid, card->card_id, false, {{card->item_id, card->quantity}}, 0);
        else if (card->type == RewardType::Plus) screen.Init(card->card_uid, card->card_id, false, {}, card->quantity);
        else screen.Init(card->card_uid, card->card_id, true, {}, 0);
        screen.Open(onHeroClosed);
    });
    co_await Until([this] { return !isHeroShowing; });
}

Routine UIAreaClear::StartPanel1() {
    if (cardReward->GetObject().ActiveSelf()) co_await ShowUntilTapped(panel1CanvasGroup);
}

Routine UIAreaClear::StartPanel3() {
    if (!rewardLayoutGroup->GetObject().Children().empty()) co_await ShowUntilTapped(panel3CanvasGroup);
}

Routine UIAreaClear::ShowUntilTapped(Ref<CanvasGroup> panel) {
    SetShown(panel, true);
    Game::PlayOneShotSFX("sou_028");
    co_await Seconds(0.5);
    FadeTo(panel, 1, 0.2);
    btn->Interactable = true;
    auto onClicked = [panel](NorvaneEmptyButton& button) {
        // Hiding the panel is the signal that ends the wait below. The button stays off until the
        // next panel turns it on, so a fast double tap cannot skip one.
        button.Interactable = false;
        SetShown(panel, false);
    };
    SetClickHandler(btn, {this, onClicked});
    co_await Until([&] { return !panel->GetObject().ActiveSelf(); });
}

void UIAreaClear::Close() {
    UICanvasBase::Close();
    if (combatPower) combatPower->Close();
}

}  // namespace game
