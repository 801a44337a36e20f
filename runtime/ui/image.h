// Shows a sprite; without one it is a plain area of its colour.
#pragma once
#include "runtime/base/enumeration.h"
#include "runtime/base/shared.h"
#include "runtime/draw/sprite.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/layout/layout.h"

namespace rt {

// Where a picture that fills up begins: at one side, or at the top and then around.
ENUM(FillFrom, Nothing, Left, Right, Bottom, Top, Clockwise, Counterclockwise)

class Image : public Graphic, public LayoutPart {
    COMPONENT(Image, Graphic)
    FIELDS(sprite, fillFrom, fillAmount, keepAspect)

public:
    const SpritePtr& GetSprite() const { return sprite; }
    void SetSprite(SpritePtr to);
    // Hides its own sprite while it is there.
    const SpritePtr& OverrideSprite() const { return overrideSprite; }
    void SetOverrideSprite(SpritePtr to);
    const SpritePtr& ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

    FillFrom GetFillFrom() const { return fillFrom; }
    void SetFillFrom(FillFrom to) { Change(fillFrom, to); }
    float FillAmount() const { return fillAmount; }  // 0 to 1
    void SetFillAmount(float to);
    void SetKeepAspect(bool on) { Change(keepAspect, on); }
    void SetNativeSize();  // of the sprite that is shown

    void Paint(Painter& painter) override;
    LayoutSize LayoutWish(Axis axis) override;

private:
    void PaintRound(Painter& painter, Rect to, Color tint);

    SpritePtr sprite, overrideSprite;
    FillFrom fillFrom = FillFrom::Nothing;
    float fillAmount = 1;
    bool keepAspect = false;
    SpritePtr copied;  // whose pixels these are
    Shared<const Texture> copy;
};

}  // namespace rt
