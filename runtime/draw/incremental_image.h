// An image that is painted again every frame, but rendered only where it has changed.
#pragma once
#include "runtime/draw/damage.h"
#include "runtime/draw/painter.h"

namespace rt {

class IncrementalImage {
public:
    // Renders the batch over the background color or, if it is not 0, the cached backdrop (stage::FindBackdrop). Returns whether
    // the image has changed.
    bool Render(const Painter& painter, Vector2 size, Color background, std::uint64_t backdrop);
    Texture& Image() const { return *image; }

private:
    Damage damage;
    Shared<Texture> image;
};

}  // namespace rt
