// Components that pass the image of the camera on their object through a material.
#pragma once
#include "runtime/draw/image_effect.h"

namespace game {

using namespace rt;

class AddColorImageEffect : public ImageEffect {
    COMPONENT(AddColorImageEffect, ImageEffect)
    FIELDS(material, colorOverlay)

public:
    const Material* PrepareMaterial() override;

    MaterialPtr material;
    Color colorOverlay{0.5f, 0.5f, 0.5f, 0.5f};
};

// For the UI camera: its canvases are drawn into a cleared texture, which is blended onto the scene through the material.
// Unused interface (docs/architecture.md)
class GammaUIFix : public ImageEffect {
    COMPONENT(GammaUIFix, ImageEffect)
    FIELDS(material)

public:
    const Material* PrepareMaterial() override { return material.get(); }

    MaterialPtr material;
};

// Unused interface (docs/architecture.md)
class ColorOverlayRenderPass : public ImageEffect {
    COMPONENT(ColorOverlayRenderPass, ImageEffect)
    FIELDS(renderMaterial)

public:
    const Material* PrepareMaterial() override { return renderMaterial.get(); }

    MaterialPtr renderMaterial;
};

// Sets the material's color once, so other code may animate it afterwards.
// Unused interface (docs/architecture.md)
class ColorOverlayFeature : public ColorOverlayRenderPass {
    COMPONENT(ColorOverlayFeature, ColorOverlayRenderPass)
    FIELDS(colorOverlay)

public:
    Color colorOverlay;

private:
    void Awake() override;
};

}  // namespace game
