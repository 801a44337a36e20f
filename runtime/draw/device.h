// Starts and stops rendering. Without a GL context, layout and text measurement still work.
#pragma once

namespace rt {

// Uses the thread's current OpenGL ES 3 context, or creates an offscreen one.
// Logs an error and returns false on failure.
bool StartDrawing();
void StopDrawing();  // call before destroying the context
bool CanDraw();
bool DrawsOnWindow();  // false for an offscreen context or a hidden window
void SetWindowVisible(bool visible);

}  // namespace rt
