/*
 * Shows newly obtained heroes in a full-screen reveal, one window after another. PerformGet first
 * presents all items in one popup, then fetches a UIGetHero for each hero reward. Init starts
 * LayoutGetHero::Prepare, which fills the texts and loads the art, and Perform waits for it before
 * starting the reveal. Both steps run under the routine key "reveal", where a new run replaces the
 * old one. The reveal ends by calling UIGetHero::Close, and the closed window lets PerformGet go
 * on to the next reward.
 */
#include "game/ui/shop/gacha/ui_get_hero.h"

#include "game/ui/common/request_utils.h"
#include "game/ui/common/waits.h"
#include "game/ui/heroes/growth/hero_upgrade.h"

namespace game {

REGISTER(UnitModelGacha)
REGISTER(LayoutGetHero)
REGISTER_SCREEN(UIGetHero, UIGetHero::AssetName)

namespace {

constexpr auto revealState = "gacha_get_hero";

void ShowOnlyEffect(const std::vector<Ref<Object>>& effects, int index) {
    index = std::clamp(index, 0, int(effects.size()) - 1);
    for (int i = 0; auto& effect : effects) effect->SetActive(i++ == index);
}

}  // namespace

void UnitModelGacha::Set(const HeroModelData& data, bool, Action<> onFinish) {
    auto shown = data;
    // Keeps the amount between 1 and 3, so 0 becomes 1 and 5 becomes 3. The caller's data stays as
    // it was, because only the copy changes.
    shown.summonAmount = std::clamp(data.summonAmount, 1, 3);
    UIBattleUnitModel::Set(shown, true, std::move(onFinish));
}

Routine LayoutGetHero::Prepare(std::string cardUid, UnitRow data, bool isNew, int plus, Action<> onEnd) {
    onPerformEnd = std::move(onEnd);
    voiceKey = "vo_" + data->UnitResPrefix + "_gacha";
    ShowUnit(*data, isNew, plus);
    CaculateStats(cardUid, data, plus);
    layoutGetHero->SetActive(false);
    Game::StopVoice(0);
    // The art loads under a key of its own, so a later Prepare replaces a load still running,
    // while EndPerform, which stops only "reveal", leaves it alone.
    co_await Ended(
        StartRoutine(this, "art", IfRunning::Replace, StopWhen::Destroyed, StartLoadCg(data->SpineName, data->CgName)));

    co_await InitUnitModelGacha(data);
}

Routine LayoutGetHero::InitUnitModelGacha(UnitRow data) {
    Completion loaded;
    unitModelGacha->Set(HeroModelData(*data), true, loaded.Callback());
    co_await loaded.Wait();
}

void LayoutGetHero::ShowUnit(const BattleUnitData& unit, bool isNew, int plus) {
    textGetheroName->SetText(unit.NameMsg());
    textGetheroDes->SetText(unit.HeroFeaMsg());
    spImage->SetActive(unit.Special());
    SetSpriteOrDisable(*imageTypeicon, Game::GetBattleIconTypeE(unit.Weapon));
    SetSpriteOrDisable(*imageQuality, Game::GetClassIcon(Format("ic_quality_text_{0:00}", int(unit.Quality))));
    // With 3 stars the first three icons get the sprite and the others get null, which disables
    // them.
    for (int i = 0; auto& star : imageStarIcon)
        SetSpriteOrDisable(*star, i++ < unit.Star ? Game::GetIcStarBigSprite(unit.Quality) : nullptr);

    // Moves the mark 125 further right per star: 1 star gives -190, 3 stars give 60.
    auto markX = float((unit.Star - 1) * 125 - 190);
    SetShown(textGetheroNew, isNew);
    RectTransform::Of(*textGetheroNew).SetAnchoredPosition({markX, -35});
    SetShown(textGetheroPlus, plus > 0);
    textGetheroPlus->SetText(Format("+{0}", plus));
    RectTransform::Of(*textGetheroPlus).SetAnchoredPosition({markX, -25});

    // Quality 2 maps to the first effect. ShowOnlyEffect clamps the index, so lower qualities
    // share the first and those past the end share the last.
    ShowOnlyEffect(bgLeftEffects, int(unit.Quality) - 2);
    ShowOnlyEffect(bgRightEffects, int(unit.Quality) - 2);
    for (auto& effect : {e80451Root, e80454Root, e80854, e80864}) effect->SetActive(false);
    // The roots stay off until the animation activates them. Their children are set beforehand, so
    // that only as many as the hero has stars appear then.
    for (auto* starEffects : {&e80451, &e80454})
        for (int i = 0; auto& effect : *starEffects) effect->SetActive(i++ < unit.Star);
}

void LayoutGetHero::CaculateStats(const std::string& uid, const UnitRow& unitData, int plus) {
    for (auto& popup : {cpValue, hpValue, attackValue}) popup->Init();
    // Only a duplicate with a known card gets the stat popups. For a new hero, plus is 0, card is
    // null and showStatUp stays false.
    auto card = plus == 0 || uid.empty() ? nullptr : Game::PlayerData()->cards->Find(uid);
    showStatUp = card != nullptr;
    if (!card) return;
    int level = Game::PlayerData()->stats->level;
    // Equipment, slaves and player level are the same in both calls, so the difference comes from
    // the plus level alone. For plus 3 it compares +2 with +3.
    auto statsWith = [&](int shownPlus) { return HeroData(unitData, card->equipments, card->slaves, level, shownPlus).Stats; };
    auto before = statsWith(plus - 1), after = statsWith(plus);
    unitCombat = {card->GetCombatPower(level, plus - 1), card->GetCombatPower(level, plus)};
    unitHp = {ToInt(before.Hp), ToInt(after.Hp)};
    unitAtk = {ToInt(before.Combat), ToInt(after.Combat)};
}

Routine LayoutGetHero::StartLoadCg(std::string spineKey, std::string cgKey) {
    e80054_01_1->SetEnabled(false);
    SetShown(spineModel, false);
    Action<> showPortrait(this, [this] {
        spineModel->SetDefault();
        SetShown(spineModel, true);
    });
    // On true the routine ends here and the model appears once showPortrait runs. Otherwise the CG
    // sprite is loaded into the image instead.
    if (spineModel->SetByBattleUnit(spineKey, showPortrait)) co_return;
    auto request = AssetLoader::AssetRequest<Sprite>(cgKey, CacheMethod::CacheUntilSceneExit);
    co_await request->LoadUntilDone();
    SetSpriteOrDisable(*e80054_01_1, request->Result());
    if (!request->Result()) LogError("找不到addressKey=" + cgKey);  // no such address
}

Routine LayoutGetHero::StartGetHeroPerform() {
    layoutGetHero->SetActive(true);
    Game::PlayOneShotSFX("sou_026");
    Game::PlayVoice(voiceKey);
    animatorGetHero->Play(revealState);
    // Drops taps made before the reveal. A tap during the stat popups below is kept and ends the
    // wait for the animation at once.
    isNext = false;
    if (showStatUp) {
        cpValue->Play(unitCombat.after - unitCombat.before, unitCombat.after);
        co_await Seconds(0.3);
        hpValue->Play(unitHp.after - unitHp.before, unitHp.after);
        co_await Seconds(0.3);
        attackValue->Play(unitAtk.after - unitAtk.before, unitAtk.after);
    }
    co_await Until([this] { return isNext || animatorGetHero->NormalizedTime() >= 1; });
    isNext = false;  // a tap during the intro only completes it
    animatorGetHero->Play(revealState, 1);
    co_await Until([this] { return isNext; });
    HidePanel();
    // Must stay last: UIGetHero passes Close as this callback, and its EndPerform stops the very
    // routine that is running here.
    onPerformEnd();
}

void LayoutGetHero::EndPerform() {
    StopRoutines(this, "reveal");
    isNext = true;
    HidePanel();
}

void LayoutGetHero::HidePanel() {
    Game::StopVoice(0);
    layoutGetHero->SetActive(false);
    unitModelGacha->Clear();
}

Routine UIGetHero::PerformGet(std::vector<GachaRewardUIData> datas) {
    Amounts items;
    // Adds up equal ids, so 10 and 20 of one item show as a single entry of 30.
    for (auto& reward : datas)
        if (reward.type == RewardType::Item) items[reward.item_id] += reward.quantity;
    if (!items.empty()) {
        Completion closed;
        OpenRewardPopup("1916", "", items, true, closed.Callback());  // "Items received"
        co_await closed.Wait();
    }
    for (auto& reward : datas) {
        if (reward.type != RewardType::Hero && reward.type != RewardType::HeroFragment && reward.type != RewardType::Plus)
            continue;
        auto window = co_await FetchScreen<UIGetHero>();
        // Without a window the whole sequence ends, and the remaining rewards are not shown.
        if (!window) co_return;
        ItemList converted;
        if (reward.type == RewardType::HeroFragment) converted.push_back({reward.item_id, reward.quantity});
        window->Init(reward.card_uid, reward.card_id, reward.type == RewardType::Hero, converted,
                     reward.type == RewardType::Plus ? reward.quantity : 0);
        Completion closed;
        window->Open(closed.Callback());
        co_await closed.Wait();
    }
}

void UIGetHero::Init(std::string uid, int id, bool isNew, ItemList itemList, int plus) {
    auto unit = GameTable::BattleUnit->Find(id);
    // For an unknown id Perform closes the window again, so that PerformGet does not wait for a
    // reveal that cannot start.
    hasHero = unit != nullptr;
    SetItem(itemList);
    if (unit)
        preparing = layoutGetHero->Run(layoutGetHero->Prepare(std::move(uid), unit, isNew, plus, {this, &UIGetHero::Close}));
    else LogError(Format("UIGetHero: there is no unit {0}", id));
}

void UIGetHero::SetItem(const ItemList& itemList) {
    // Only the first entry is shown; an empty list or an unknown item hides the panel.
    bool hasItem = !itemList.empty() && ItemReward::IsKnown(itemList[0].first);
    SetShown(layoutTransfer, hasItem);
    if (!hasItem) return;
    layoutTransfer->SetAnchoredPosition({300, -315});
    transferItemIcon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(itemList[0].first)->Icon));
    transferHintText->SetText(Game::GetMessage("318", itemList[0].second));  // "Already recruited: turned into {0} fragments"
}

void UIGetHero::Open(Action<> closed) {
    UIPopupBase::Open(std::move(closed));
    StartShow(Perform());
}

Routine UIGetHero::Perform() {
    co_await NextFrame();
    if (!hasHero) {
        Close();
        co_return;
    }
    // Starting the reveal earlier would replace the unfinished Prepare, since both go through Run.
    co_await Ended(preparing);
    layoutGetHero->Run(layoutGetHero->StartGetHeroPerform());
    MoveAnchoredX(layoutTransfer, -250, 1).SetEase(Ease::OutCubic);
}

void UIGetHero::Close() {
    layoutGetHero->EndPerform();
    // The player can close the window before the slide begun in Perform is over.
    KillTweens(layoutTransfer);
    DropUnusedContent();
    UIPopupBase::Close();
}

}  // namespace game
