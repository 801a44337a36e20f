/*
 * Supplies the materials of the camera effects and writes their overlay colors.
 */
#include "game/shell/rendering/image_effects.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(AddColorImageEffect)
REGISTER(GammaUIFix)
REGISTER(ColorOverlayRenderPass)
REGISTER(ColorOverlayFeature)

const Material* AddColorImageEffect::PrepareMaterial() {
    // Written on every call, so a changed colorOverlay shows at the next one.
    if (material) material->SetColor("_Color", colorOverlay);
    return material.get();
}

void ColorOverlayFeature::Awake() {
    if (renderMaterial) renderMaterial->SetColor("_Color", colorOverlay);
}

}  // namespace game
