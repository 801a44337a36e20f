// The one path from cameras to pixels, for the window, screenshots, blur and render textures.
#pragma once
#include <vector>
#include "runtime/draw/incremental_image.h"
#include "runtime/draw/stage/stage_renderer.h"

namespace rt {

// Renders its 3D cameras in order, then the canvases of its flat cameras. Keep it between frames to reuse its memory.
class CameraStack {
public:
    // The camera and its enabled overlays.
    void Set(const Camera& base);
    // The main camera with its overlays, then any other flat cameras. Without a flat camera, all canvases are shown.
    void SetToScreen();

    // Gathers the 3D content and returns whether there is any.
    bool Collect(Vector2 pixels);
    // Renders what Collect found, and the canvases. A null target is the window. Returns false if the window shows the same image
    // already: then nothing is rendered.
    bool Render(Texture* target, stage::Mode mode);
    void ForgetWindow() { showsImage = false; }
    bool NeedsRedraw() const { return painter.NeedsRedraw(); }

private:
    // Without a background, the target already shows the 3D cameras.
    bool DrawCanvases(Texture* target, stage::Mode mode, std::optional<Color> background, stage::Backdrop backdrop);
    // A flat camera with image effects: its canvases are drawn into a texture, which is then blended onto the target.
    void DrawUIIntoRTPass(std::uint32_t layers);
    void BlitPass(Texture* target);
    // Renders the batch as the window's whole image, except for the backdrop.
    bool UpdateWindow(Color background, stage::Backdrop backdrop);
    void CollectFilters(const Camera& camera);
    Texture& FitToView(Shared<Texture>& image) const;

    std::vector<const Camera*> cameras;
    bool allCanvases = false, hasStage = false;
    IncrementalImage windowImage;
    bool showsImage = false;  // whether the window shows windowImage
    Vector2 size;
    std::vector<StageView> views;  // only the first viewCount are in use
    std::size_t viewCount = 0;
    std::vector<const Material*> filters;
    Painter painter;
    Shared<Texture> stageImage;   // for resting scenery with moving figures
    Shared<Texture> canvasImage;  // for flat cameras with image effects
};

}  // namespace rt
