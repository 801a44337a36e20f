/*
 * Clears lists, resets scrolling and assigns sprites; a scroll is stopped before it is moved, so
 * that leftover motion does not carry it away.
 */
#include "game/ui/common/widget_utils.h"

namespace game {

void ClearEntries(const Component& list) { TransformUtils::RemoveAllChild(&list.GetTransform()); }

void ScrollToTop(ScrollView& scroll) {
    scroll.StopMovement();
    scroll.SetNormalizedPosition(Axis::Vertical, 1);
}

void SetSpriteOrDisable(Image& image, SpritePtr sprite) {
    image.SetEnabled(bool(sprite));
    image.SetSprite(std::move(sprite));
}

}  // namespace game
