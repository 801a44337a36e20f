/*
 * Draws a sprite clipped to the component's rectangle, in color, greyed or partly charged. The
 * setters only store values, and Paint combines them: SpriteArea places the sprite, then one or
 * two clipped passes draw it. ImageGrayState switches such masks and plain images together.
 */
#include "game/ui/common/cards/ui_default_mask.h"
#include "runtime/draw/painter.h"

namespace game {

REGISTER(UIDefaultMask)
REGISTER(ImageGrayState)

void UIDefaultMask::SetSprite(SpritePtr to) { SetMaskSprite(std::move(to), 0); }

void UIDefaultMask::SetMaskSprite(SpritePtr to, float scale) {
    Change(sprite, std::move(to));
    Change(maskScale, scale);
}

void UIDefaultMask::SetEffectChargeAmount(float amount, bool useTween) {
    // A tween still running would go on overwriting the new amount.
    charging.Kill();
    if (useTween)
        charging =
            TweenTo(this, &UIDefaultMask::ChargeAmount, &UIDefaultMask::SetChargeAmount, amount, 0.3).SetEase(Ease::OutSine);
    else SetChargeAmount(amount);
}

// A 200 by 100 sprite with spriteSize 50 and scale 1 gets the factor 50 / 100 and becomes 100 by
// 50. An empty sprite takes the whole window, which avoids a division by zero.
Rect UIDefaultMask::SpriteArea(Rect window) const {
    float shorter = std::min(sprite->size.x, sprite->size.y);
    if (maskScale <= 0 || shorter <= 0) return window;
    Vector2 size = sprite->size * (spriteSize > 0 ? maskScale * spriteSize / shorter : maskScale);
    Vector2 pivot{std::clamp(sprite->pivot.x, 0.f, 1.f), std::clamp(sprite->pivot.y, 0.f, 1.f)};
    Vector2 corner = window.Center() - size * pivot;
    return {corner.x, corner.y, size.x, size.y};
}

void UIDefaultMask::Paint(Painter& painter) {
    if (!sprite) return;
    Color tint = StartPaint(painter);
    Rect window = GetRectTransform().GetRect(), area = SpriteArea(window);
    auto paint = [&](Rect clip, float grey, float brightness) {
        if (clip.height <= 0) return;
        painter.SetGrey(grey);
        painter.PushClip(clip);
        sprite->Paint(painter, area, tint * Color{brightness, brightness, brightness, 1});
        painter.PopClip();
    };
    if (effect == CardEffectType::Charge) {
        // With height 80 and amount 0.25, the lower 20 are in color and the upper 60 grey. Both
        // passes use the same area, so the halves join without a shift.
        float filled = window.height * std::clamp(chargeAmount, 0.f, 1.f);
        paint(window.Inset({0, filled, 0, 0}), 1, 0.6f);
        paint({window.x, window.y, window.width, filled}, 0, 1);
    } else if (effect == CardEffectType::Gray) {
        paint(window, 1, 0.55f);
    } else {
        paint(window, effect == CardEffectType::HalfGray ? 0.5f : 0, 1);
    }
}

void ImageGrayState::SetGray(bool isGray) {
    for (auto& image : images) image->SetMaterial(isGray ? grayMaterial : nullptr);
    // Turning grey off sets None, so a Charge or HalfGray effect set earlier is lost.
    for (auto& mask : defaultMasks) mask->SetEffect(isGray ? CardEffectType::Gray : CardEffectType::None);
}

}  // namespace game
