// The way to the graphics card. Without it everything is laid out and measured all the same, only nothing is drawn.
#pragma once

namespace rt {

// Draws with the OpenGL ES 3 context that is current on this thread; if none is, with one of its own off the screen.
// False, and a line in the log, if there is none to be had.
bool StartDrawing();
void StopDrawing();  // before the context goes
bool CanDraw();
bool DrawsOnWindow();  // not with a context of its own

}  // namespace rt
