/*
 * Draws the selected part of a texture over the component's rectangle, or a plain box in the tint
 * without a texture.
 */
#include "runtime/ui/raw_image.h"

#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(RawImage)

void RawImage::Paint(Painter& painter) {
    Color tint = StartPaint(painter);
    Rect to = GetRectTransform().GetRect();
    if (texture) painter.Image(texture, to, part, tint);
    else painter.Box(to, 0, tint);
}

}  // namespace rt
