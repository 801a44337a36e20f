/*
 * Shows a text at an egg's position, lets it grow, rise and fade, and hands the popup back to its
 * pool. Set starts the animation from the pose that ResetPos leaves, and OnDisable restores that
 * pose for the next use.
 */
#include "game/minigames/burn/chicken_burn_output_popup.h"

namespace game {

REGISTER(ChickenBurnOutputPopup)

void ChickenBurnOutputPopup::Set(std::string_view msg, Vector2 eggPos, PlaceablePool<ChickenBurnOutputPopup>& poolToReturn) {
    outputAmountText->SetText(msg);
    rectTransform->SetPosition(eggPos);
    // Scatters the popups, so that those of neighboring eggs don't cover each other.
    rectTransform->SetAnchoredPosition(rectTransform->AnchoredPosition() + 20 * Random::visuals.InCircle() + Vector2{0, 30});
    SetVisible(true);

    auto& label = amountTextRectTransform;
    // The rise lasts longer than the fade it is joined to, so the popup goes back only after it
    // has become invisible.
    path = MoveAnchoredY(label, label->AnchoredPosition().y + 100, 1.3);
    tween = NewSequence()
                .Append(ScaleTo(label, 1.5f, 0.2))
                .AppendGap(0.1)
                .Append(FadeTo(canvasGroup, 0, 0.6))
                .Join(ScaleTo(label, 1.f, 0.3))
                .Join(path)
                .SetEase(Ease::OutQuad)
                .OnComplete({this, [this, &poolToReturn] { poolToReturn.Return(this); }});
}

void ChickenBurnOutputPopup::OnDisable() {
    tween.Kill();
    if (canvasGroup) ResetPos();  // null while the popup is being destroyed
}

void ChickenBurnOutputPopup::ResetPos() {
    amountTextRectTransform->SetLocalScale({0.5f, 0.5f, 0.5f});
    amountTextRectTransform->SetAnchoredPosition({0, 60});
    canvasGroup->SetAlpha(1);
}

}  // namespace game
