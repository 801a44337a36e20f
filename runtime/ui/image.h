// Shows a sprite, or a solid rectangle if the sprite is null.
#pragma once
#include "runtime/base/enumeration.h"
#include "runtime/base/shared.h"
#include "runtime/draw/sprite.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/layout/layout.h"

namespace rt {

// The origin of a partial fill: an edge, or radially from the top.
ENUM(FillFrom, Nothing, Left, Right, Bottom, Top, Clockwise, Counterclockwise)

class Image : public Graphic, public LayoutPart {
    COMPONENT(Image, Graphic)
    FIELDS(sprite, fillFrom, fillAmount, keepAspect)

public:
    const SpritePtr& GetSprite() const { return sprite; }
    void SetSprite(SpritePtr to);
    // Shown instead of the sprite while not null.
    void SetOverrideSprite(SpritePtr to);
    const SpritePtr& ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

    FillFrom GetFillFrom() const { return fillFrom; }
    void SetFillFrom(FillFrom to) { Change(fillFrom, to); }
    float FillAmount() const { return fillAmount; }  // 0 to 1
    void SetFillAmount(float to);
    void SetNativeSize();  // resizes to the shown sprite

    void Paint(Painter& painter) override;
    LayoutSize GetLayoutSize(Axis axis) override;

private:
    void PaintRound(Painter& painter, Rect to, Color tint);

    SpritePtr sprite, overrideSprite;
    FillFrom fillFrom = FillFrom::Nothing;
    float fillAmount = 1;
    bool keepAspect = false;
    SpritePtr copied;  // the source of `copy`
    Shared<const Texture> copy;
};

}  // namespace rt
