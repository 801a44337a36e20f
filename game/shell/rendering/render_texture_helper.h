// Keeps a hidden copy of a camera that renders into a screen-sized texture, and gives that texture to a list of materials.
#pragma once
#include "runtime/draw/camera.h"
#include "runtime/draw/material.h"

namespace game {

using namespace rt;

class RenderTextureHelper : public Component {
    COMPONENT(RenderTextureHelper, Component)
    FIELDS(MainCamera, CamCopy, Materials, CullingMask)

public:
    void SetCamera(Ref<Camera> mainCamera, bool createCopy);
    void SetCopyCamera(Ref<Camera> copyCamera);  // destroys the previous one
    void UpdateRenderTexture();                  // sets "_GrabTexture" of every material

    Ref<Camera> MainCamera, CamCopy;
    std::vector<MaterialPtr> Materials;
    std::uint32_t CullingMask = ~0u;

private:
    void Start() override;
    void Update() override;
    void CreateCopy();
};

}  // namespace game
