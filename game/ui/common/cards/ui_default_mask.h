// A portrait or icon cropped to its rectangle, with a greyscale or charge effect.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Charge: in color from the bottom up to the charge amount, grey above it.
ENUM(CardEffectType, None, Gray, Charge, HalfGray)

class UIDefaultMask : public Graphic {
    COMPONENT(UIDefaultMask, Graphic)
    FIELDS(sprite, spriteSize, maskScale, effect, chargeAmount)

public:
    // Stretches the sprite over the rectangle.
    void SetSprite(SpritePtr to);
    // Centers the sprite's pivot in the rectangle and crops the rest. A null sprite draws nothing.
    void SetMaskSprite(SpritePtr to, float scale);

    void SetEffect(CardEffectType type) { Change(effect, type); }
    float ChargeAmount() const { return chargeAmount; }
    void SetEffectChargeAmount(float amount, bool useTween);

    void Paint(Painter& painter) override;

private:
    void SetChargeAmount(float amount) { Change(chargeAmount, amount); }
    Rect SpriteArea(Rect window) const;

    SpritePtr sprite;
    float spriteSize = 0;  // the sprite's shorter side at scale 1, whatever its resolution; 0 for its native size
    float maskScale = 0;   // 0 while the sprite is stretched
    CardEffectType effect = CardEffectType::None;
    float chargeAmount = 0;
    Tween charging;

public:
    // Unused interface (docs/architecture.md)
    const SpritePtr& GetSprite() const { return sprite; }
};

// Greys a group of images together.
class ImageGrayState : public Component {
    COMPONENT(ImageGrayState, Component)
    FIELDS(grayMaterial, images, defaultMasks)

public:
    void SetGray(bool isGray);

private:
    MaterialPtr grayMaterial;
    std::vector<Ref<Image>> images;
    std::vector<Ref<UIDefaultMask>> defaultMasks;
};

}  // namespace game
