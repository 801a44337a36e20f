/*
 * Plays the number that pops up where a skill takes effect. Set restores the start state, fills in
 * the text and colours from the result, and builds one sequence that scales, lifts and fades the
 * number. When the sequence ends, the callback receives the popup, which can then be set again.
 */
#include "game/battle/ui/overlays/ui_battle_output_popup.h"

#include "game/battle/skills/skill_output_result.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(UIBattleOutputPopup)

namespace {

// The top and the bottom of the number's gradient.
std::pair<Color, Color> NumberColors(const SkillOutputResult& result) {
    // The order decides: a result without a damage type comes first, and a counter that misses
    // gets the colours of a miss.
    if (!result.DamageType) return {Color::Hex(0xDAF055), Color::Hex(0x2CD754)};
    if (!result.IsHitted) return {Color::Hex(0xFEDB73), Color::Hex(0xF4397D)};
    if (result.IsCounter) return {Color::Hex(0xF9C22F), Color::Hex(0xFD3D3D)};
    return {Color::Hex(0xFFFFFF), Color::Hex(0xDBBCDC)};
}

// Each stronger kind of skill is 1.3 times larger: 1.25, 1.625, 2.1125.
float NumberScale(ESkillFlag flag) { return flag == ESkillFlag::Super ? 2.1125f : flag == ESkillFlag::Advance ? 1.625f : 1.25f; }

}  // namespace

void UIBattleOutputPopup::Set(const SkillOutputResult& result, float size, Action<UIBattleOutputPopup&> onFinished) {
    // Has to come before BuildAnimation, which measures the rise from the current positions. It
    // also undoes the last run's fade, which left the alpha at 0.
    Reset();
    SetUniformScale(*this, size);
    auto [top, bottom] = NumberColors(result);
    SetVerticalGradient(*outputAmountText, top, bottom);
    SetShown(criticalBg, result.CriticalHit);
    outputAmountText->SetText(result.IsHitted ? ToText(result.Output) : Game::GetMessage("292"));  // miss
    // The random offset keeps numbers that appear together from covering each other exactly.
    GetTransform().SetLocalPosition(Vector3(Random::visuals.InCircle() * 20 + Vector2{0, 30}));
    SetVisible(true);
    tween = BuildAnimation(result);
    // Basic damage plays faster the smaller it is: a size of 0.5 doubles the speed.
    if (result.DamageType && result.SkillFlag == ESkillFlag::Basic) tween.SetSpeed(1 / size);
    tween.OnComplete({this, [this, onFinished] { onFinished(*this); }});
}

void UIBattleOutputPopup::Reset() {
    SetUniformScale(*amountTextRectTransform, 0.5f);
    amountTextRectTransform->SetAnchoredPosition({0, 60});
    // Stays at zero scale unless the hit is critical, as only then is it animated.
    SetUniformScale(*criticalBg, 0);
    criticalBg->GetRectTransform().SetAnchoredPosition({0, 55});
    UIUtils::SetAlpha(*criticalBg, 1);
    canvasGroup->SetAlpha(1);
}

Sequence UIBattleOutputPopup::BuildAnimation(const SkillOutputResult& result) {
    constexpr float criticalPop = 2.1f;  // a larger number would hide the heroes around the target
    float base = NumberScale(result.SkillFlag);
    // A normal basic hit pops to 1.25 * 1.5 = 1.875 and settles at 1.25. A critical one pops to
    // 2.625 and settles at 1.875.
    float popScale = base * (result.CriticalHit ? criticalPop : 1.5f), settleScale = base * (result.CriticalHit ? 1.5f : 1);
    double settleAt = result.DamageType ? 0.3 : 0.2, riseAt = result.DamageType ? 0.3 : 0.5;

    auto steps = NewSequence();
    auto animate = [&](const RectRef& part) {
        steps.Insert(0, ScaleTo(part, popScale, 0.2));
        steps.Insert(settleAt, ScaleTo(part, settleScale, 0.3));
        // The end point is fixed when the sequence is built: the number goes from 60 to 160, the
        // critical background from 55 to 155.
        steps.Insert(riseAt, MoveAnchoredY(part, part->AnchoredPosition().y + 100, 1.3));
    };
    animate(amountTextRectTransform);
    if (result.CriticalHit) animate(&criticalBg->GetRectTransform());
    if (result.DamageType) {
        // Damage is invisible after 1 second, but the rise runs until 1.6 and the sequence
        // completes only then.
        steps.Insert(0.3, FadeTo(canvasGroup, 0, 0.7));
    } else {
        steps.Insert(0.5, FadeTo(criticalBg, 0, 0.7).SetEase(Ease::OutCubic));
        // Other results stay readable until the rise ends at 0.5 + 1.3 = 1.8 seconds, and fade
        // after that.
        steps.Insert(1.8, FadeTo(canvasGroup, 0, 0.6)).AppendGap(0.1);
    }
    steps.SetEase(Ease::OutQuad);
    return steps;
}

}  // namespace game
