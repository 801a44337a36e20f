// The image of a window that is painted again every frame. Only what has changed is rendered again, over a cached image of the
// lowest quads, which have not changed for a while.
#pragma once
#include "runtime/draw/damage.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/stage/stage_renderer.h"

namespace rt {

class IncrementalImage {
public:
    IncrementalImage() = default;
    IncrementalImage(const IncrementalImage&) = delete;
    ~IncrementalImage() { Free(); }

    // Renders the batch over the backdrop or, if that is empty, over the background color. Returns whether the image has changed.
    bool Render(Painter& painter, Vector2 size, Color background, const stage::Backdrop& backdrop);
    void CopyTo(Texture* target) const;  // null is the window

private:
    void Prepare(Vector2 size);
    void Free();
    bool AddMotion(const stage::Backdrop& backdrop);
    void FindUnchanged();
    std::size_t CountResting();

    int width = 0, height = 0, context = 0;
    unsigned image = 0, resting = 0;  // GL textures
    std::uint64_t restingBase = 0;    // what the resting quads are drawn over
    std::size_t restingCount = 0;     // how many quads `resting` shows
    std::size_t leastUnchanged = 0;   // the lowest number of unchanged quads since `images` was 0
    int images = 0;
    std::vector<QuadLook> looks, previous;
    Damage damage;
};

}  // namespace rt
