// Renders the frame.
#pragma once
#include <cstdint>
#include <string>
#include "runtime/base/action.h"
#include "runtime/forward.h"

namespace rt {

// Renders to the window if there is one and something has changed, then raises cameraFinished (also headless).
void DrawFrame();
inline Event<> cameraFinished;
// Whether the last frame was rendered and needs to be presented.
bool FrameIsNew();

// Paints all visible graphics on these layers.
void PaintCanvases(Painter& painter, std::uint32_t layers = ~0u);
void ClearDrawing();
// Saves a PNG screenshot. Works without a window.
void SaveScreenshot(const std::string& path);

}  // namespace rt
