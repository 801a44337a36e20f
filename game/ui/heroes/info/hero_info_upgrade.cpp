// The hero panel's star-up and summon flows.
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/heroes/growth/hero_upgrade.h"
#include "game/ui/heroes/growth/hero_upgrade_fail.h"
#include "game/ui/heroes/growth/ui_skip.h"
#include "game/ui/heroes/growth/upgrade_hero_cutscene.h"
#include "game/ui/heroes/info/hero_info.h"
#include "game/ui/shop/gacha/ui_get_hero.h"
#include "game/ui/shop/offers/mall_pop_up_manager.h"

namespace game {

using namespace heroes;

namespace {

// A material counts as needed only when both its id and its amount are at least 1. Otherwise the
// widget is hidden and Set is not called, so it is not given an id of 0.
void ShowCost(const Ref<ItemRequireLayout>& widget, int itemId, int amount) {
    bool needed = itemId >= 1 && amount >= 1;
    SetShown(widget, needed);
    if (needed) widget->Set(itemId, amount);
}

// The last golden star is left only with the highest plus and every bond.
bool MayLeaveStar(const HeroData& hero) {
    // Any other quality or star passes at once. On the last golden star both conditions must hold:
    // the highest plus with four bonds still gives false.
    if (hero.Data->Quality != EQualityColor::Golden || hero.Data->Star != BattleUnitData::MaxStarCount) return true;
    return hero.Plus >= GameTable::ParameterDataInt("PLUS_MAX") && BondCount(hero.Bond) == 5;
}

}  // namespace

// Switches the panel between its normal view and the preview of the next star. It changes only
// what is shown; the costs and the offer come from SetUpgrade.
void HeroInfo::ShowUpgrade(bool show) {
    // With no next star a request to show becomes a request to hide, which also makes the reads of
    // nextTableData below valid.
    show = show && nextTableData;
    SetShown(skillPanel, !show);
    SetShown(upgradePanel, show);
    SetShown(upgradeBtn, show);
    equip->SetActive(!show);
    wingmanBtnRoot->SetActive(!show);
    star->Set(show ? *nextTableData : *tableData, heroData->Bond);
    if (show) {
        // The stats panel is shared by both views, so it is moved among its siblings to sit after
        // the upgrade panel here and before the skill panel in the normal view.
        TransformUtils::SetSiblingIndexAfter(*statsPanel, *upgradePanel);
        // Turns a star number into a zero-based place: star 3 marks item 2. The max keeps a row
        // with star 0 on item 0 instead of -1.
        PlaceMarker(*upgradeStarEfx, star->Item(std::max(nextTableData->Star - 1, 0)));
        statsUpgradeTweener->PlayForward();
    } else {
        TransformUtils::SetSiblingIndexBefore(*statsPanel, *skillPanel);
        upgradeStarEfx->SetActive(false);
        statsUpgradeTweener->PlayBackward();
    }
    for (auto& row : statsAttributes) row->Stretch(show);
}

// Decides between the owned and not owned panels, then whether a star-up is offered, and only then
// fills the costs. Each early return leaves the widgets below it as they were, inside a part that
// has just been switched off or replaced.
void HeroInfo::SetUpgrade() {
    showOwnPanel->SetActive(heroData->IsOwn);
    showNotOwnPanel->SetActive(!heroData->IsOwn);
    if (!heroData->IsOwn) return;
    bool offered = nextTableData && MayLeaveStar(*heroData);
    SetShown(gotoUpgradeBtn, offered);
    upgradeChance->SetActive(offered);
    upgradeMax->SetActive(!offered);
    if (!offered) return;

    auto& unit = *tableData;
    // Must be filled before CanUpgrade is called below, because that method checks this map and
    // not the table row.
    upgradeItemCostDic = {{unit.UpgradeItem1Index, unit.UpgradeItem1Cost},
                          {unit.UpgradeItem2Index, unit.UpgradeItem2Cost},
                          {Currency::Money, unit.UpgradeMoneyCost}};
    upgradeItemCostDic.Erase(0);  // an unused material
    ShowCost(upgradeMaterial1, unit.UpgradeItem1Index, unit.UpgradeItem1Cost);
    ShowCost(upgradeMaterial2, unit.UpgradeItem2Index, unit.UpgradeItem2Cost);
    ShowCost(upgradeMoney, Currency::Money, unit.UpgradeMoneyCost);
    // Too few materials dim the background and stop the button effect, but the costs and the
    // chance stay visible.
    bool affordable = CanUpgrade();
    upgradeBg->SetSprite(affordable ? upgradeBgEnableSp : upgradeBgDisableSprite);
    upgradeEfx_btn->SetActive(affordable);
    // The sum can pass 1, so it is clamped for display: 0.5 is shown as 50%, and 1.2 as 100%.
    upgradeChanceText->SetText(ToText(std::clamp(UpgradeChance(), 0.f, 1.f), "#0.##%"));
    upgradeChanceText->SetTextColor(characterData->HeroUpgradeChance < 1 ? ETextColor::Red : ETextColor::White);
    upgradePrompt->Set(Game::Prompt::GetHeroNode(PromptType::heroCardCanUpgrade, heroData->Uid));
}

// Relies on the costs that SetUpgrade stored last. Items that can be obtained by exchange count as
// enough, so true does not mean that each material is already held.
bool HeroInfo::CanUpgrade() const {
    return heroData->IsOwn && nextTableData && Game::isAllItemEnoughOrCanExchange(upgradeItemCostDic);
}

// Adds a step to the base chance for each count in UpgradeCount: a base of 0.3, a step of 0.05 and
// a count of 4 give 0.5. The result is not limited to 1.
float HeroInfo::UpgradeChance() const {
    return characterData->HeroUpgradeChance + characterData->HeroStarPromote * float(heroData->UpgradeCount);
}

// Asks first and checks the price afterwards, so a declined question ends the flow before any item
// is exchanged or any command is sent. Upgrade is passed on as the callback of the price check.
Routine HeroInfo::OnUpgrade() {
    bool risky = UpgradeChance() < 1;
    bool leavesGolden = heroData->Quality() == EQualityColor::Red && heroData->Star() == BattleUnitData::MaxStarCount;
    // "This star-up takes the hero past the last gold star. Continue?"
    if (leavesGolden && !co_await Confirmation("2379")) co_return;
    if (risky && !co_await Confirmation("2564")) co_return;  // "This star-up can fail. Continue?"
    Game::CheckItemReplace(upgradeItemCostDic, {this, &HeroInfo::Upgrade});
}

// Merging the response replaces heroData and tableData, through the hero list.
Routine HeroInfo::RunUpgrade() {
    ScopedTutorialWait tutorialWait;
    // Taken before the request, since heroData stands for the new star once the response is
    // merged. PlaySuccess needs the old one to show the change.
    auto before = heroData;
    WithScreen<HeroUpgrade>([](HeroUpgrade&) {});  // loads while the command is pending
    UUpgradeHero command;
    command.CardUid(before->Uid);
    auto response = co_await ServerAPI::RequestUpgradeHero.SendAsync(command);
    // Without a response nothing is played and the panel stays as it is.
    if (!response) co_return;
    // A failed star-up is a regular outcome with its own scene and returned items, so it is told
    // apart before LogOutcome deals with the other return codes.
    if (response->ReturnCode() == EReturnCodeCustom::HERO_UPGRADE_FAIL) {
        LogInfo("Upgrade hero <b>Fail TODO:跳花鑽買回升星材料UI</b>");  // offer to buy the materials back
        co_await PlayCutscene(false);
        co_await PlayFailure(response->DiffItems);
    } else if (LogOutcome(*response, "Upgrade hero")) {
        co_await PlayCutscene(true);
        co_await PlaySuccess(before);
    }
}

Routine HeroInfo::PlayCutscene(bool isSuccess) {
    // Read after the response, so on success this is the quality just reached. Qualities other
    // than purple and golden have no scene and go straight on to the result.
    auto quality = tableData->Quality;
    if (quality != EQualityColor::Purple && quality != EQualityColor::Golden) co_return;
    // Half of the golden failures play the purple scene, so that the gold one does not give the outcome away.
    bool gold = quality == EQualityColor::Golden && (isSuccess || Random::visuals.Range(0, 10000) < 5000);
    // Numbers the four cases from 0 to 3: purple success, purple failure, gold success, gold
    // failure. A gold failure gives 2 + 1 = 3, hence bgm_starup_04 and sou_059; a golden failure
    // in the purple scene gives 1, hence bgm_starup_02 and sou_057.
    int variant = (gold ? 2 : 0) + (isSuccess ? 0 : 1);
    Game::PlayBGM(Format("bgm_starup_{0:00}", 1 + variant), 1);
    Game::PlaySFX(Format("sou_{0:000}", 56 + variant), 1);

    // A reference to the member, so that the instance created below is kept for the next time.
    auto& cutscene = gold ? goldUpgradeCutscene : purpleUpgradeCutscene;
    if (!cutscene)
        cutscene = Instantiate(*(gold ? goldUpgradeCutsceneRef : purpleUpgradeCutsceneRef)->object).Get<UpgradeHeroCutscene>();
    Completion ended;
    cutscene->StartUpgradeCutscene(isSuccess, ended.Callback());
    // Input is off only while the skip screen is fetched, and is released before the player needs
    // to tap it.
    ScopedInputOff inputOff;
    auto skip = co_await FetchScreen<UISkip>();
    inputOff.Release();
    // The scene runs during the fetch and may be over by now, in which case a skip button would
    // have nothing left to skip. The fetch can also give no screen; the scene then plays without
    // one.
    if (skip && !ended.IsSet()) {
        skip->Open();
        // Captures its own copy of the Ref, so the handler does not depend on this coroutine's
        // local reference.
        auto onClicked = [cutscene] {
            Game::StopSFX(0);
            cutscene->Skip();
        };
        skip->Set({cutscene.get(), onClicked});
    }
    // Holds the caller back until the scene is over, so the result does not appear on top of it.
    co_await ended.Wait();

    Game::PlayPrevBGM(1);
    UICamera::Instance()->GetObject().SetActive(true);
    SetShown(cutscene, false);
    if (skip) skip->Close();
}

// Plays the effect for two seconds, returns the panel to its normal view and then opens the result
// screen with the old and the new hero. If that screen cannot be fetched, the flow ends with the
// panel already back to normal.
Routine HeroInfo::PlaySuccess(HeroPtr before) {
    ScopedInputOff inputOff;
    Game::PlayOneShotSFX("sou_048");
    upgradeSuccessEfx->SetActive(true);
    co_await Seconds(2);
    upgradeSuccessEfx->SetActive(false);
    ShowUpgrade(false);

    auto result = co_await FetchScreen<HeroUpgrade>();
    if (!result) co_return;
    Completion closed;
    result->Init(*before);
    result->Open(closed.Callback());
    result->Play(heroData);
    auto originQuality = before->Data->Quality;
    // tableData is already the new row, so equal qualities mean a star gained within one quality,
    // and different ones a step to another quality.
    Game::PlayOneShotSFX(tableData->Quality == originQuality ? "sou_011" : "sou_012");
    if (constexpr auto key = "HERO_UPGRADE"; UIGetRewardBubble::HasReward(key))
        if (auto bubble = co_await FetchScreen<UIGetRewardBubble>()) bubble->Open(key, {});
    // Must come before the wait for closing: with input still off the player could not close the
    // result screen.
    inputOff.Release();

    co_await closed.Wait();
    if (heroData->Quality() >= EQualityColor::Golden)
        MallPopUpManager::instance().SendEvent(EmallEventType::UpgradeStar, {tableData->Index});
}

// Keeps the star-up view open behind the effect, so the player can try again from there. Input
// stays off until the method ends.
Routine HeroInfo::PlayFailure(Amounts compensation) {
    ScopedInputOff inputOff;
    Game::PlayOneShotSFX("sou_049");
    upgradeFailEfx->SetActive(true);
    ShowUpgrade(true);
    co_await Seconds(3);
    upgradeFailEfx->SetActive(false);
    upgradeFail->Open(heroData->Uid, std::move(compensation));
    // Runs last to refresh the chance and the costs, since UpgradeCount and the held items may
    // differ after the attempt.
    SetUpgrade();
}

// Matches the hero's group and not a single star's row, so every star of a hero leads to the same
// item.
Shared<const ItemData> HeroInfo::FragmentOf(int heroGroup) {
    for (auto& row : GameTable::Item->GetByType(EItemType::CardFragment))
        if (row->Info01 == heroGroup) return row;
    return nullptr;
}

ItemPtr HeroInfo::HeldStack(const ItemData& fragment) {
    for (auto& item : OwnedItems().itemList)
        if (item->itemId == fragment.Index) return item;
    return nullptr;
}

// Finds the hero's fragment and the stack held, and sets the button from them. With 30 held and
// Info03 at 50, the button is shown but cannot be pressed, and the tip button appears beside it.
void HeroInfo::SetSummon() {
    summonItemData = FragmentOf(tableData->GroupIndex);
    auto held = summonItemData ? HeldStack(*summonItemData) : nullptr;
    // held can be set only if summonItemData is, so testing held also covers the read of Info03.
    bool enough = held && held->amount >= summonItemData->Info03;
    summonPlayerItemUid = held ? held->uid : "";
    SetShown(summonBtn, bool(summonItemData));
    SetShown(summonTipBtn, summonItemData && !enough);
    summonBtn->SetInteractable(enough);
    summonPrompt->Set(summonItemData ? Game::Prompt::GetHeroSummonNode(tableData->GroupIndex) : nullptr);
    if (summonItemData) summonIcon->SetSprite(Game::GetWeaponIcon(Format("ic_store_h{0:000}", summonItemData->Info01)));
}

void HeroInfo::OnSummon() {
    // Checks the stack again at the click, because its amount may have changed since SetSummon
    // last ran.
    auto held = OwnedItems().Find(summonPlayerItemUid);
    if (held && held->amount >= summonItemData->Info03)
        StartRoutine(this, "summon", IfRunning::Refuse, StopWhen::Destroyed, Summon(held->uid));
}

Routine HeroInfo::Summon(std::string itemUid) {
    USummonHero command;
    command.ItemUid(itemUid);
    auto response = co_await ServerAPI::RequestSummonHero.SendAsync(command);
    if (!response || !LogOutcome(*response, "Summon hero")) co_return;
    SetSummon();
    // SetSummon has just enabled the button if enough fragments are left over. It is turned off
    // again here, so the same hero cannot be summoned twice while the reward is shown.
    summonBtn->SetInteractable(false);
    SetShown(summonTipBtn, true);
    co_await UIGetHero::PerformGet(response->RewardUi);
}

}  // namespace game
