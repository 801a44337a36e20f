/*
 * Renders the screen into a texture whenever cameraFinished is raised and blurs it in several
 * passes, each drawing the last image into a new texture. The subscription lasts from OnEnable to
 * OnDisable; the last image stays available afterwards.
 */
#include "runtime/draw/blur_source.h"

#include "runtime/base/type.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"

namespace rt {

REGISTER(BlurSource)

namespace {

// Averages the image with four diagonally offset copies.
TexturePtr Blur(const TexturePtr& from, int width, int height, float aside) {
    auto to = MakeShared<Texture>(width, height);
    Vector2 size{float(width), float(height)};
    Painter painter(size, 1, size / 2);
    painter.Image(from, {0, 0, size.x, size.y}, {0, 0, 1, 1}, {});
    // Weights of 1/2, 1/3, 1/4 and 1/5 in turn leave all five images with a fifth each.
    int count = 1;
    for (Vector2 d : {Vector2{1, 1}, {-1, 1}, {-1, -1}, {1, -1}})
        painter.Image(from, {d.x * aside, d.y * aside, size.x, size.y}, {0, 0, 1, 1}, Color().Faded(1 / float(++count)));
    painter.Draw({0, 0, 0, 1}, to.get());
    return to;
}

}  // namespace

void BlurSource::OnEnable() { cameraFinished += {this, &BlurSource::Take}; }
void BlurSource::OnDisable() { cameraFinished -= {this, &BlurSource::Take}; }

void BlurSource::Take() {
    Vector2 size = ScreenPixels();
    image = MakeShared<Texture>(int(size.x), int(size.y));
    RenderScreen(*image, true);
    for (int i = 0; i < steps; ++i) {
        // The first three steps halve the size, for example from 1920 to 240; later ones keep it
        // and move the copies by 2, 3 and more pixels.
        bool smaller = i < 3;
        int width = std::max(image->width >> smaller, 1), height = std::max(image->height >> smaller, 1);
        image = Blur(image, width, height, smaller ? 1.f : float(i - 1));
    }
}

}  // namespace rt
