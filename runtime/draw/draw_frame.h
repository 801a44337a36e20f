// Renders the frame.
#pragma once
#include <cstdint>
#include <string>
#include "runtime/base/action.h"
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/forward.h"

namespace rt {

// Renders to the window if there is one and something has changed, then raises cameraFinished (also headless).
void DrawFrame();
inline Event<> cameraFinished;
// Whether the last frame has a new image, which needs to be presented.
bool FrameIsNew();
// For graphics that animate without changing the world: called while painting, it has the image rendered again soon.
void RequestRedraw();
// After the window has lost its contents.
void RestoreWindow();
// Set while an opaque image covers the window, as during a scene switch: the 3D cameras are not rendered, and frames are short
// while anything loads.
inline bool isStageCovered = false;
// Allocates what the next screens will need: for a background, a blurred image of the window, an illustration, and the shadows in
// a banner. Call it while a loading image is up: with software GL it takes a while.
void ReserveImages();
// Replaces the texture unless it has one pixel per screen pixel of a canvas area of this size.
void FitToCanvasArea(Shared<Texture>& texture, Vector2 size);

// Paints all visible graphics on these layers.
void PaintCanvases(Painter& painter, std::uint32_t layers = ~0u);
void ClearDrawing();
// Renders what the window would show. `continuous` selects the window's faster antialiasing.
void RenderScreen(Texture& to, bool continuous = false);
// Saves a PNG screenshot. Works without a window.
void SaveScreenshot(const std::string& path);

}  // namespace rt
