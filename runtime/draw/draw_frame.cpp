/*
 * Decides whether the window needs a new image and, if so, renders it through the cameras. `last`
 * records what the latest image was made from; NeedsRendering compares the present state with it,
 * and RequestRedraw marks it as animated. DrawFrame clears those flags before rendering, so a
 * request made while painting leads to another image. Cameras with a texture render before the
 * screen's stack, so that the stack can show their new contents.
 */
#include "runtime/draw/draw_frame.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/atlas.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/camera_stack.h"
#include "runtime/draw/device.h"
#include "runtime/draw/gl.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/stage/stage_gl.h"
#include "runtime/draw/text_layout.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"

namespace rt {
namespace {

struct {
    std::uint64_t changes = ~0ull;
    Vector2 screen;
    double time = 0;
    bool needsRedraw = false, isAnimated = false, isNew = false;
} last;

// With software GL, what moves without a change of the world is rendered at 30 fps.
bool NeedsRendering() {
    constexpr double shortestInterval = 0.03;
    // While covered, even a changed world waits 0.03 s between images; `last.changes` stays as it
    // was, so the change is found later.
    if (isStageCovered && std::abs(Clock::Real() - last.time) < shortestInterval) return false;
    if (last.changes != World::changes || last.needsRedraw || last.screen != ScreenPixels()) return true;
    return last.isAnimated && (!stage::IsSoftwareGl() || std::abs(Clock::Real() - last.time) > shortestInterval);
}

CameraStack& ScreenCameras() {
    static auto& stack = *new CameraStack;
    return stack;
}

// Returns whether the image has changed.
bool RenderCameras(Texture* target, Vector2 pixels, stage::Mode mode) {
    auto& stack = ScreenCameras();
    for (auto* camera : Camera::All())
        if (camera->target) {
            camera->Render(*camera->target);
            // Has another image follow, even without a change of the world.
            RequestRedraw();
        }
    stack.SetToScreen();
    if (stack.Collect(pixels)) RequestRedraw();
    bool isNew = stack.Render(target, mode);
    last.needsRedraw |= stack.NeedsRedraw();
    return isNew;
}

void Paint(Graphic& graphic, Painter& painter, float alpha) {
    painter.SetSpace(graphic.GetTransform().World(), alpha);
    try {
        graphic.Paint(painter);
    } catch (const std::exception& e) {
        LogError(std::string(graphic.GetType().name) + ".Paint of " + graphic.Name() + ": " + e.what());
        graphic.SetEnabled(false);  // otherwise it would throw every frame
    }
}

}  // namespace

void PaintCanvases(Painter& painter, std::uint32_t layers) {
    auto& canvas = ListCanvas();
    int clip = -1;
    for (auto& item : canvas.items) {
        // Bit n of `layers` stands for layer n: 5 is binary 101, so layers 0 and 2 are painted.
        if (item.alpha <= 0 || !(layers >> item.graphic->GetObject().layer & 1)) continue;
        // At most one clip is pushed at a time, so a change pops the old one first. The space is
        // reset because the last painted graphic left its own transform in the painter.
        if (item.clip != clip) {
            if (clip >= 0) painter.PopClip();
            painter.SetSpace({});
            if (item.clip >= 0) painter.PushClip(canvas.clips[std::size_t(item.clip)]);
            clip = item.clip;
        }
        Paint(*item.graphic, painter, item.alpha);
    }
    if (clip >= 0) painter.PopClip();
}

bool FrameIsNew() { return last.isNew; }

void RequestRedraw() { last.isAnimated = true; }

void RestoreWindow() {
    ScreenCameras().ForgetWindow();
    last.needsRedraw = true;
}

void ReserveImages() {
    if (!gl::Ready()) return;
    Vector2 screen = ScreenPixels();
    unsigned textures[] = {gl::MakeTexture(1920, 1080, 1, true), gl::MakeTexture(int(screen.x), int(screen.y), 1, false)};
    // These wait in gl's list of dropped textures, where MakeTexture finds them by size. At
    // 1920x1080 each takes 8,294,400 bytes, so both fit in the 24 MiB that are kept.
    for (auto texture : textures) gl::FreeTexture(texture, gl::Context());
    stage::SharedShadowMap(false);
    constexpr float largestIllustration = 17.f / 16;  // relative to the window
    stage::Targets::ReserveStill(int(screen.x * largestIllustration), int(screen.y * largestIllustration));
}

void FitToCanvasArea(Shared<Texture>& texture, Vector2 size) {
    // At least 1 pixel, so an area of size zero still gets a texture; beyond 4096 pixels the
    // texture stays smaller than the area.
    auto pixels = [](float units) { return int(std::clamp(std::round(units * PixelsPerUnit()), 1.f, 4096.f)); };
    int width = pixels(size.x), height = pixels(size.y);
    if (!texture || texture->width != width || texture->height != height) texture = MakeShared<Texture>(width, height);
}

void DrawFrame() {
    last.isNew = DrawsOnWindow() && NeedsRendering();
    if (last.isNew) {
        if (last.screen != ScreenPixels()) stage::Targets::FreeAll();
        // Recorded before rendering, so that a change made meanwhile is noticed by the next frame.
        last.changes = World::changes;
        last.screen = ScreenPixels();
        last.time = Clock::Real();
        last.needsRedraw = last.isAnimated = false;
        atlas::NextFrame();
        last.isNew = RenderCameras(nullptr, last.screen, stage::Mode::Continuous);
    }
    cameraFinished.RaiseGuarded();
}

void ClearDrawing() {
    cameraFinished.Clear();
    fogOverride = {};
    isStageCovered = false;
    // SetFallbackFonts empties the text cache, so it is called only if there is something to
    // remove.
    if (!FallbackFonts().empty()) SetFallbackFonts({});
    SetTextSprites({});
}

void RenderScreen(Texture& to, bool continuous) {
    if (CanDraw())
        RenderCameras(&to, {float(to.width), float(to.height)}, continuous ? stage::Mode::Continuous : stage::Mode::Still);
}

void SaveScreenshot(const std::string& path) {
    StartDrawing();
    Vector2 pixels = ScreenPixels();
    Texture image(int(pixels.x), int(pixels.y));
    RenderScreen(image);
    WriteFile(path, WritePng(image));
}

}  // namespace rt
