/*
 * Turns a list of cameras into one image, with the 3D views first and the canvases of the flat
 * cameras on top. Set or SetToScreen chooses the cameras, Collect gathers their views for a given
 * size, and Render draws them; each relies on what the previous one left in the members, so the
 * order matters. Render draws the 3D part either straight to the target or as a backdrop texture,
 * which it passes on to DrawCanvases. UpdateWindow leaves the window alone if its image has not
 * changed.
 */
#include "runtime/draw/camera_stack.h"

#include "runtime/base/type.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/gl.h"
#include "runtime/draw/image_effect.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/draw/texture.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"

namespace rt {

REGISTER(ImageEffect)

namespace {

bool IsOnScreen(const Camera& camera) { return camera.IsWorking() && !camera.offscreen && !camera.target; }

bool IsOverlay(const Camera& camera) {
    for (auto* other : Camera::All())
        for (auto& overlay : other->overlays)
            if (overlay.get() == &camera && other->IsWorking()) return true;
    return false;
}

// The camera tagged as the main one, else the oldest 3D camera, else the oldest flat one.
const Camera* FindBaseCamera() {
    // A tagged flat camera ranks 2 and beats an untagged 3D one with 1. On a tie, the strict
    // comparison below keeps the older.
    auto rank = [](const Camera& camera) { return (camera.GetObject().tag == "MainCamera") * 2 + !camera.flat; };
    const Camera* best = nullptr;
    for (auto* camera : Camera::All())
        if (IsOnScreen(*camera) && !IsOverlay(*camera) && (!best || rank(*camera) > rank(*best))) best = camera;
    return best;
}

// Tint and greyscale are folded into the surfaces and the sky, which saves a full-screen pass.
void Grade(StageView& view, Color tint, float greyscale) {
    // Grade can run twice on one view: the tints then multiply, while a surface keeps the stronger
    // greyscale.
    for (auto& draw : view.meshes) {
        draw.surface.color = draw.surface.color * tint;
        draw.surface.grey = std::max(draw.surface.grey, greyscale);
    }
    for (Color* color : {&view.lighting.zenith, &view.lighting.horizon, &view.lighting.fog, &view.background}) {
        // The weights add up to 1, so a grey keeps its brightness; pure red becomes 0.3.
        float luma = color->r * 0.3f + color->g * 0.5f + color->b * 0.2f;
        *color = Lerp(*color, {luma, luma, luma, color->a}, greyscale) * tint;
    }
    // The white core of a shape takes no tint, so dark effects are transparent too.
    tint.a = std::max({tint.r, tint.g, tint.b});
    for (auto* quads : {&view.quads.ground, &view.quads.air})
        for (auto& quad : *quads) quad.color = quad.color * tint;
}

void SetLighting(StageView& view, std::uint32_t layers) {
    auto* scene = SceneLighting::For(layers);
    view.lighting = scene ? scene->Current() : Lighting();
    view.sky = scene && scene->sky;
    view.shadowCenter = scene ? scene->GetTransform().Position() : Vector3();
    view.shadowRadius = scene ? scene->shadowRadius : 0;
    view.vignette = Color::Hex(0x10203C, view.sky ? 0.26f : 0);
    if (fogOverride.active) {
        view.lighting.fog = fogOverride.settings.color;
        view.lighting.fogStart = fogOverride.settings.start;
        view.lighting.fogEnd = fogOverride.settings.end;
    }
}

void FillView(StageView& view, const Camera& camera, float aspect) {
    Quaternion rotation = camera.GetTransform().Rotation();
    view.camera = {rotation * Vector3(1, 0, 0), rotation * Vector3(0, 1, 0), rotation * Vector3(0, 0, 1),
                   camera.GetTransform().Position()};
    view.fieldOfView = camera.fieldOfView;
    view.nearPlane = camera.nearPlane;
    view.farPlane = camera.farPlane;
    view.background = camera.background;
    // This has to precede the grading and the volume's vignette, which modify what it sets.
    SetLighting(view, camera.Layers());

    view.meshes.clear();
    view.quads.ground.clear();
    view.quads.air.clear();
    view.quads.camera = view.camera;
    MeshRenderer::Collect(camera.Layers(), aspect, view);
    QuadSource::Collect(camera.Layers(), view.quads);

    if (camera.renderer == Camera::dimmedRenderer) Grade(view, Color::Hex(0x5C5C85), 0.25f);
    if (auto* volume = camera.postEffects ? PostProcessVolume::For(camera.Layers()) : nullptr) {
        if (volume->vignette) view.vignette = volume->vignetteColor;
        Grade(view, volume->tint, volume->greyscale);
    }
}

}  // namespace

void CameraStack::Set(const Camera& base) {
    allCanvases = false;
    cameras.assign(1, &base);
    // The overlays of an overlay are not followed. The list holds plain pointers, so set it again
    // before use once a camera may be gone.
    for (auto& overlay : base.overlays)
        if (overlay && overlay->IsWorking()) cameras.push_back(overlay.get());
}

void CameraStack::SetToScreen() {
    cameras.clear();
    if (auto* base = FindBaseCamera()) Set(*base);
    for (auto* camera : Camera::All())
        if (camera->flat && IsOnScreen(*camera) && std::ranges::find(cameras, camera) == cameras.end()) cameras.push_back(camera);
    allCanvases = std::ranges::none_of(cameras, &Camera::flat);
    // Without a flat camera this empties the list. Then allCanvases is true, and Render takes
    // black as the background.
    if (isStageCovered) std::erase_if(cameras, std::not_fn(&Camera::flat));
}

bool CameraStack::Collect(Vector2 pixels) {
    size = pixels;
    viewCount = 0;
    hasStage = false;
    for (auto* camera : cameras) {
        if (camera->flat) continue;
        // Views of earlier frames are reused with their buffers. Those from viewCount on hold old
        // content and must not be rendered.
        if (views.size() == viewCount) views.emplace_back();
        auto& view = views[viewCount++];
        FillView(view, *camera, size.x / size.y);
        // A further camera without lighting for its layers takes that of the first view instead of
        // the default.
        if (viewCount > 1 && !SceneLighting::For(camera->Layers())) view.lighting = views[0].lighting;
        hasStage |= view.sky || !view.meshes.empty() || !view.quads.air.empty() || !view.quads.ground.empty();
    }
    return hasStage;
}

// Appends to filters, so callers clear it first.
void CameraStack::CollectFilters(const Camera& camera) {
    for (auto& component : camera.GetObject().Components())
        if (component->Enabled() && component->GetType().Is(ImageEffect::rtType))
            if (auto* material = static_cast<ImageEffect&>(*component).PrepareMaterial()) filters.push_back(material);
}

Texture& CameraStack::FitToView(Shared<Texture>& image) const {
    int width = int(size.x), height = int(size.y);
    if (!image || image->width != width || image->height != height) image = MakeShared<Texture>(width, height);
    return *image;
}

bool CameraStack::Render(Texture* target, stage::Mode mode) {
    if (!CanDraw()) return false;
    filters.clear();
    for (auto* camera : cameras)
        if (!camera->flat) CollectFilters(*camera);
    std::optional<Color> background = cameras.empty() ? Color{0, 0, 0, 1} : cameras[0]->background;
    if (!hasStage && filters.empty()) return DrawCanvases(target, mode, background, {});
    std::span shown(views.data(), viewCount);
    stage::Backdrop backdrop;
    // Only the window without filters can use a backdrop. Otherwise the stage goes directly into
    // the target, framebuffer 0 being the window, and the empty background then tells DrawCanvases
    // to draw over it.
    if (!target && filters.empty()) {
        backdrop = stage::FindBackdrop(shown, int(size.x), int(size.y));
        if (!backdrop.texture && stage::IsSceneryAtRest(int(size.x), int(size.y)))
            backdrop = stage::RenderBackdrop(shown, FitToView(stageImage));
    }
    if (!backdrop.texture) {
        stage::Render(shown, filters, {target ? target->DrawInto() : 0, int(size.x), int(size.y)}, mode);
        background.reset();
    }
    return DrawCanvases(target, mode, background, backdrop);
}

// Clears to transparent, so that canvasImage holds nothing but the canvases. BlitPass reads that
// image and has to come second.
void CameraStack::DrawUIIntoRTPass(std::uint32_t layers) {
    PaintCanvases(painter, layers);
    painter.Draw({0, 0, 0, 0}, &FitToView(canvasImage));
}

void CameraStack::BlitPass(Texture* target) {
    stage::Blend(*canvasImage, filters, {target ? target->DrawInto() : 0, int(size.x), int(size.y)});
}

// Consecutive cameras without image effects share one batch.
bool CameraStack::DrawCanvases(Texture* target, stage::Mode mode, std::optional<Color> background, stage::Backdrop backdrop) {
    auto begin = [&] {
        painter.Begin(size, size.x / CanvasRect().width);
        painter.SetContinuous(mode == stage::Mode::Continuous);
    };
    begin();
    if (allCanvases) PaintCanvases(painter);
    for (auto next = cameras.begin(); next != cameras.end();) {
        auto& camera = **next++;
        if (!camera.flat) continue;
        std::uint32_t layers = camera.Layers();  // a layer that several cameras show is drawn once, by the last
        // With masks 0110 and then 0100, the first camera paints just 0010.
        for (auto* later : std::span(next, cameras.end()))
            if (later->flat) layers &= ~later->Layers();
        filters.clear();
        CollectFilters(camera);
        if (filters.empty()) {
            PaintCanvases(painter, layers);
            continue;
        }
        // A backdrop exists only for the window, so the copy goes to framebuffer 0. The exchange
        // lets it happen once, for the first camera with effects. The background must go too, or
        // the next DrawOver would hide the copy.
        if (auto texture = std::exchange(backdrop, {}).texture) {
            gl::Copy(texture, 0, int(size.x), int(size.y), {0, 0, int(size.x), int(size.y)});
            background.reset();
        }
        // The canvases painted so far must reach the target before this camera is blended on top.
        // The background is handed over once at most, as it would cover earlier results.
        painter.DrawOver(std::exchange(background, {}), target);
        begin();
        DrawUIIntoRTPass(layers);
        BlitPass(target);
        begin();
    }
    // A background left here means that no flat camera had effects and that nothing has been drawn
    // to the target yet.
    if (!target && background) return UpdateWindow(*background, backdrop);
    // The window is about to differ from windowImage, so the next UpdateWindow must copy again.
    if (!target) showsImage = false;
    painter.DrawOver(background, target);
    return true;
}

bool CameraStack::UpdateWindow(Color background, stage::Backdrop backdrop) {
    bool isNew = windowImage.Render(painter, size, background, backdrop);
    // An unchanged image is still copied if the window shows something else, for example after
    // ForgetWindow.
    if (!isNew && showsImage) return false;
    windowImage.CopyTo(nullptr);
    return showsImage = true;
}

}  // namespace rt
