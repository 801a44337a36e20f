// Renders stage views with OpenGL. The passes of a view are: static scenery, sky, moving scenery, ground quads, figures,
// transparent meshes, and the quads in the air.
#pragma once
#include "runtime/draw/stage/stage_view.h"

namespace rt::stage {

// A texture, or the window if it is 0.
struct Output {
    unsigned texture;
    int width, height;
};

// Still: a single image. Continuous: one frame of many. With software GL that is too slow to multisample, so the scenery is
// multisampled once the camera rests and reused as a backdrop, and figures get an edge filter. A still image of the same view
// reuses the backdrop too.
enum class Mode { Still, Continuous };

// The first view is the base; each further one is drawn on top with a cleared depth buffer. The image then passes through the
// filters; see ImageEffect.
void Render(std::span<const StageView> views, std::span<const Material* const> filters, Output output, Mode mode);
// Marks cells of an image.
struct Grid {
    static constexpr int columns = 40, rows = 24;
    std::array<bool, columns * rows> cells{};
};
// An image below the canvases of the window.
struct Backdrop {
    unsigned texture = 0;
    std::uint64_t key = 0;  // identifies what does not move; 0 if everything does
    Grid moving;
};
// The cached scenery if it is the whole image of these views; otherwise, an empty backdrop.
Backdrop FindBackdrop(std::span<const StageView> views, int width, int height);
// Whether the latest image of this size showed cached scenery.
bool IsSceneryAtRest(int width, int height);
Backdrop RenderBackdrop(std::span<const StageView> views, Texture& into);
// Blends a texture of the output's size onto it through the filters.
void Blend(const Texture& image, std::span<const Material* const> filters, Output output);

inline int backdropsRendered = 0, shadowMapsRendered = 0;  // for tests and benchmarks

struct Frustum {
    Frustum(const StageView& view, float aspect);
    Vector3 ToView(Vector3 point) const;
    Vector2 HalfSizeAt(float depth) const { return view.orthographicSize > 0 ? half : half * depth; }
    bool Sees(const MeshDraw& draw) const;

    const StageView& view;
    Vector2 half;  // of the view at distance 1
};

}  // namespace rt::stage
