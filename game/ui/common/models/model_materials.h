// The materials of a 3D model that a screen shows in color, or grey for something that the player does not have.
#pragma once
#include "game/common.h"
#include "runtime/draw/stage/mesh_renderer.h"

namespace game {

struct ModelMaterials {
    Ref<MeshRenderer> renderer;
    std::vector<MaterialPtr> normal, disable;

    void SetEnabled(bool isEnabled) const { renderer->materials = isEnabled ? normal : disable; }
};

// One entry for each renderer in the model. The disabled look is a copy of the grey material with the renderer's own texture.
std::vector<ModelMaterials> GetModelMaterials(Object& model, const Material& grey);

}  // namespace game
