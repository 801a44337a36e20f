#include "runtime/draw/draw_frame.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/atlas.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/device.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/text_layout.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"

namespace rt {
namespace {

struct {
    std::uint64_t changes = ~0ull;
    Vector2 screen;
    bool unsettled = false, isNew = false;
} last;

// The union of all flat cameras' masks; all layers if there is no flat camera.
std::uint32_t ShownLayers() {
    std::uint32_t layers = 0;
    bool any = false;
    for (auto* camera : Camera::All())
        if (camera->flat) {
            layers |= camera->Layers();
            any = true;
        }
    return any ? layers : ~0u;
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
        if (!(layers >> item.graphic->GetObject().layer & 1)) continue;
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

void DrawFrame() {
    static Painter painter;
    last.isNew = DrawsOnWindow() && (last.changes != World::changes || last.unsettled || last.screen != ScreenPixels());
    if (last.isNew) {
        last.changes = World::changes;
        last.screen = ScreenPixels();
        atlas::NextFrame();
        painter.Begin(last.screen, PixelsPerUnit());
        painter.ReuseGlyphs();
        PaintCanvases(painter, ShownLayers());
        painter.Draw({0, 0, 0, 1});
        last.unsettled = painter.Unsettled();
    }
    cameraFinished.RaiseGuarded();
}

void ClearDrawing() {
    cameraFinished.Clear();
    if (!FallbackFonts().empty()) SetFallbackFonts({});
    SetTextSprites({});
}

void SaveScreenshot(const std::string& path) {
    StartDrawing();
    Vector2 pixels = ScreenPixels();
    Texture picture(int(pixels.x), int(pixels.y));
    Painter painter(pixels, PixelsPerUnit());
    PaintCanvases(painter, ShownLayers());
    painter.Draw({0, 0, 0, 1}, &picture);
    WriteFile(path, WritePng(picture));
}

}  // namespace rt
