// Puts the canvases on the screen, once a frame.
#pragma once
#include <cstdint>
#include <string>
#include "runtime/base/action.h"

namespace rt {

class Painter;

// Draws onto the window if there is one and something has changed. Then the cameras have finished, headless too.
void DrawFrame();
inline Event<> cameraFinished;
// Whether the last frame was drawn anew, so that the window has something to show.
bool FrameIsNew();

// All that shows on objects of these layers.
void PaintCanvases(Painter& painter, std::uint32_t layers = ~0u);
void ClearDrawing();
// The screen as it is now, as a PNG file. Draws even where there is no window.
void SaveScreen(const std::string& path);

}  // namespace rt
