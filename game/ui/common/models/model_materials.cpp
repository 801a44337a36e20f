/*
 * Pairs each skinned renderer of a model with its normal materials and a grey set, so that the
 * look can be switched later without building materials again.
 */
#include "game/ui/common/models/model_materials.h"

#include "runtime/motion/skinned_mesh_renderer.h"

namespace game {

std::vector<ModelMaterials> GetModelMaterials(Object& model, const Material& grey) {
    std::vector<ModelMaterials> all;
    for (auto* renderer : model.GetAllInChildren<SkinnedMeshRenderer>()) {
        // One copy for each renderer, since each puts its own texture into it.
        auto disabled = MakeShared<Material>(grey);
        if (auto texture = renderer->SharedMaterial().GetTexture("_MainTex")) disabled->SetTexture("_MainTex", texture);
        // All slots share that copy: three materials give three pointers to it, and an empty list
        // still gives one.
        auto count = std::max<std::size_t>(renderer->materials.size(), 1);
        all.push_back({renderer, renderer->materials, std::vector(count, disabled)});
    }
    return all;
}

}  // namespace game
