/*
 * Draws a second camera into a texture every frame and offers that texture to a set of materials
 * as _GrabTexture. SetCamera and SetCopyCamera choose the cameras and then refresh the materials.
 */
#include "game/shell/rendering/render_texture_helper.h"

#include "runtime/base/type.h"
#include "runtime/draw/texture.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"

namespace game {

REGISTER(RenderTextureHelper)

void RenderTextureHelper::Start() {
    // A copy camera that was set before Start is kept.
    if (!CamCopy && MainCamera) SetCamera(MainCamera, true);
}

void RenderTextureHelper::Update() {
    if (CamCopy && CamCopy->target && !Materials.empty()) CamCopy->Render(*CamCopy->target);
}

void RenderTextureHelper::SetCamera(Ref<Camera> mainCamera, bool createCopy) {
    MainCamera = mainCamera;
    if (createCopy) CreateCopy();
    UpdateRenderTexture();
}

void RenderTextureHelper::CreateCopy() {
    if (CamCopy) CamCopy->GetObject().Destroy();
    // As a child of the main camera, the copy follows its movement without further code.
    auto& copy = Object::Create("camCopy", &MainCamera->GetObject()).AddComponent<Camera>();
    copy.flat = MainCamera->flat;
    copy.fieldOfView = MainCamera->fieldOfView;
    copy.nearPlane = MainCamera->nearPlane;
    copy.farPlane = MainCamera->farPlane;
    copy.background = MainCamera->background;
    copy.renderer = MainCamera->renderer;
    copy.postEffects = MainCamera->postEffects;
    copy.SetLayers(CullingMask);
    copy.target = MakeShared<Texture>(int(ScreenPixels().x), int(ScreenPixels().y));
    copy.SetEnabled(false);  // it renders only on request
    CamCopy = &copy;
}

void RenderTextureHelper::SetCopyCamera(Ref<Camera> copyCamera) {
    // The camera being replaced is destroyed with its object, even if it came from a caller.
    // Passing the current one again must not destroy it.
    if (CamCopy && CamCopy != copyCamera) CamCopy->GetObject().Destroy();
    CamCopy = copyCamera;
    UpdateRenderTexture();
}

// Has to run after each change of camera, because a new copy comes with a new texture and the
// materials would keep the old one.
void RenderTextureHelper::UpdateRenderTexture() {
    if (!MainCamera || !CamCopy) return;
    for (auto& material : Materials) material->SetTexture("_GrabTexture", CamCopy->target);
}

}  // namespace game
