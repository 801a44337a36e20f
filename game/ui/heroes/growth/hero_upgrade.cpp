/*
 * Plays the celebration after a hero has grown. Init records the old numbers, Play prepares the
 * star row and loads the pictures, and LoadAndShow then starts two routines side by side: one
 * lights the stars, the other slides in the three value popups with the gain over the recorded
 * numbers. The close button stays disabled until the star routine ends.
 */
#include "game/ui/heroes/growth/hero_upgrade.h"

#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/heroes/growth/ui_bond.h"

namespace game {

using namespace heroes;

REGISTER(HeroUpgradeValuePopup)
REGISTER_SCREEN(HeroUpgrade, HeroUpgrade::AssetName)

namespace {

constexpr float popupHiddenX = -550, popupShownX = 45;

std::string BackgroundOf(EQualityColor quality) {
    // Within the range, a quality of value 3 gives step 2 and the suffix "d"; a quality outside it
    // falls back to "b".
    int step = quality >= EQualityColor::Blue && quality <= EQualityColor::Rainbow ? int(quality) - 1 : 0;
    return std::string("bg_decorative_31_") + char('b' + step);
}

}  // namespace

void HeroUpgradeValuePopup::Init() {
    // Killed before the reset, or a running sequence would go on moving the popup. It may stop
    // before its end, so effect and scale are restored here too.
    seq.Kill();
    effect->SetActive(false);
    totalText->GetTransform().SetLocalScale({1, 1, 1});
    rectTransform->SetAnchoredPosition({popupHiddenX, rectTransform->AnchoredPosition().y});
}

void HeroUpgradeValuePopup::Play(int addValue, int totalValue) {
    addText->SetText(Format("+{0}", addValue));
    totalText->SetText("");
    // Takes 5.1 seconds in all: 0.8 in, 0.5 rolling, 3 at rest and 0.8 out.
    seq = NewSequence()
              .Append(MoveAnchoredX(rectTransform, popupShownX, 0.8).SetEase(Ease::InOutCirc))
              .AppendCall({this, [this] { effect->SetActive(true); }})
              .Append(Roll(totalValue))
              .AppendGap(3)
              .Append(MoveAnchoredX(rectTransform, popupHiddenX, 0.8).SetEase(Ease::InOutCirc));
    seq.SetOwner(this).OnComplete({this, [this] { effect->SetActive(false); }});
}

// Flickers through numbers that are as wide as the total.
Tween HeroUpgradeValuePopup::Roll(int totalValue) {
    // One more than the largest number of that width: a total of 850 has 3 digits, which gives
    // 1000.
    int bound = ToInt(std::pow(10, ToText(totalValue).size()));
    auto show = [=, this](float progress) {
        bool done = progress >= 1;
        totalText->SetText(ToText(done ? totalValue : Random::visuals.Range(bound - 1, totalValue - 1)));
        // Grows towards 1.5 times the size while rolling, then snaps back to 1 with the final
        // number.
        totalText->GetTransform().SetLocalScale(Vector3(1, 1, 1) * (done ? 1 : 1 + progress / 2));
    };
    return TweenBetween(this, 0.0, 1.0, 0.5, show).SetEase(Ease::InOutCubic);
}

void HeroUpgrade::Awake() {
    UIPopupBase::Awake();
    closeBtn->OnClick += {this, &HeroUpgrade::Close};
}

void HeroUpgrade::OnDisable() {
    for (auto& effect : {bgStretchEfx, cgEnterEfx, starLineEfx})
        if (effect) effect->SetActive(false);
}

void HeroUpgrade::Init(const HeroData& heroData) {
    // Copies the numbers instead of keeping the hero, so the gain can still be worked out if the
    // same object is updated later.
    oldCp = heroData.CombatPower;
    oldHp = heroData.Stats.Hp;
    oldAttack = heroData.Stats.Combat;
}

void HeroUpgrade::Open(Action<> closed) {
    BeginOpen();
    EnterStack(std::move(closed));
    PlayOpening();
    SetMainCamera(false);
}

void HeroUpgrade::Close() {
    if (!IsOpen()) return;
    // The opening routine stops by itself only on destruction, so without this a late image would
    // call Show on a closed popup.
    StopRoutines(this, "opening");
    UIPopupBase::Close();
    if (combatPower) combatPower->Close();
}

void HeroUpgrade::Play(HeroPtr heroData) {
    quality = heroData->Quality();
    // Capped at the number of star images, which PlayStars indexes with it. Quality and star are
    // set before TipOf, which reads both.
    star = std::min(heroData->Star(), int(stars.size()));
    SetShown(spImage, heroData->Data->Special());
    panel->SetAlpha(1);
    closeBtn->SetInteractable(false);
    qualityText->SetSprite(Game::GetClassIcon(Format("ic_quality_text_{0:00}", int(quality))));
    tipText->SetText(TipOf(*heroData->Data));
    // PlayStars recolours only the first images: with star 2, the others keep the lower quality's
    // sprite, or stay invisible if the hero is not advanced.
    bool advanced = quality > EQualityColor::Golden;  // starts from the full row of the quality below
    for (auto& image : stars) {
        image->SetSprite(Game::GetIcStarBigSprite(advanced ? EQualityColor(int(quality) - 1) : quality));
        UIUtils::SetAlpha(*image, advanced ? 1 : 0);
    }
    StartRoutine(this, "opening", IfRunning::Refuse, StopWhen::Destroyed, LoadAndShow(std::move(heroData)));
}

std::string HeroUpgrade::TipOf(const BattleUnitData& unit) const {
    // Red heroes with at least one star show a bond effect, star 2 reading item 1. Without a link
    // row the unit's own message is used.
    auto link = quality == EQualityColor::Red && star > 0 ? GameTable::HeroLinkData(unit.GroupIndex) : nullptr;
    return link ? BondEntry::EffectOf(link->Items.at(std::size_t(star - 1))) : MessageOf(unit.UpgradeMessageIndex);
}

Routine HeroUpgrade::LoadAndShow(HeroPtr hero) {
    Completion figureLoaded, backgroundLoaded;
    // Both loads start before the first wait, so they overlap. This callback only reports
    // completion; the figure itself is set after Show.
    Game::LoadUIImage(hero->Data->CgName, {this, [done = figureLoaded.Callback()] { done(); }});
    auto onLoaded = [this, done = backgroundLoaded.Callback()](SpritePtr sprite) {
        for (auto& image : bgImgs) SetSpriteOrDisable(*image, sprite);
        done();
    };
    Game::LoadUIImage(BackgroundOf(quality), {this, onLoaded});
    co_await figureLoaded.Wait();
    co_await backgroundLoaded.Wait();

    Show();
    if (hero->Costume >= 1) heroCg->Set(*GameTable::HeroSkinData(hero->Costume), hero->IsOwn);
    else heroCg->Set(*hero->Data, hero->IsOwn);
    StartRoutine(this, "stars", IfRunning::Replace, StopWhen::Inactive, PlayStars());
    StartRoutine(this, "values", IfRunning::Replace, StopWhen::Inactive, PlayValues(hero));
}

Routine HeroUpgrade::PlayStars() {
    bg->SetAlpha(0);
    UIUtils::SetAlpha(*qualityText, 0);
    bgStretchEfx->SetActive(true);
    cgEnterTween->PlayForward();
    cgEnterEfx->SetActive(true);
    Game::PlayOneShotSFX("sou_011");
    co_await Seconds(0.3);

    bg->SetAlpha(1);
    FadeTo(qualityText, 1, 0.1);
    auto onLoaded = [this](UICombatPowerUp& popup) {
        combatPower = &popup;
        popup.Open();
    };
    Game::UIManager().GetUICanvas<UICombatPowerUp>(UICombatPowerUp::AssetName, {this, onLoaded});
    co_await Seconds(0.1);

    // Each star takes 0.2 seconds and the last one 0.4. With 3 stars, the close button is enabled
    // about 2 seconds after the start.
    for (std::size_t i = 0; int(i) < star; ++i) {
        bool last = int(i) == star - 1;
        if (last) {
            co_await Seconds(0.2);
            starFinalEfxs.at(i)->Play();
            starFinalLoopEfxs.at(i)->Play();
        } else {
            starNormalEfxs.at(i)->Play();
        }
        co_await Seconds(0.2);
        starLineEfx->SetActive(last);
        stars[i]->SetSprite(Game::GetIcStarBigSprite(quality));
        UIUtils::SetAlpha(*stars[i], 1);
    }
    co_await Seconds(0.8);
    closeBtn->SetInteractable(true);
}

Routine HeroUpgrade::PlayValues(HeroPtr hero) {
    // All three are reset before the first wait, so that none shows a leftover from an earlier run
    // while it waits its turn.
    for (auto& popup : {cpValue, hpValue, attackValue}) popup->Init();
    int hp = ToInt(hero->Stats.Hp), attack = ToInt(hero->Stats.Combat);
    co_await Seconds(0.6);
    cpValue->Play(hero->CombatPower - oldCp, hero->CombatPower);
    co_await Seconds(0.3);
    // Both values are converted before subtracting, so the gain matches the difference between the
    // whole numbers.
    hpValue->Play(hp - ToInt(oldHp), hp);
    co_await Seconds(0.3);
    attackValue->Play(attack - ToInt(oldAttack), attack);
}

}  // namespace game
