/*
 * Turns material properties into surface values, builds camera transforms and passes a single view
 * to the stage renderer. Apply builds on what the surface already holds, so several materials can
 * be applied in turn.
 */
#include "runtime/draw/stage/stage_view.h"

#include "runtime/draw/gl.h"
#include "runtime/draw/material.h"
#include "runtime/draw/stage/stage_renderer.h"
#include "runtime/draw/texture.h"

namespace rt {

void Surface::Apply(const Material& material) {
    constexpr Color neutral = Color::Hex(0xCCCCCC);
    Color base = material.GetColor("_BaseColor", neutral);
    // Dividing by the neutral 0.8 makes #CCCCCC a factor of 1 and white 1.25.
    color = color * material.GetColor("_Color") * Color{base.r / neutral.r, base.g / neutral.g, base.b / neutral.b, base.a};
    grey = material.GetNumber("_GreyScale", grey);
    flash = material.GetNumber("_Flash", flash);
    rim = material.GetNumber("_FlatRimSize", rim);
    rimColor = material.GetColor("_RimColor", rimColor);
    // Only a raw pointer is kept, so the texture must outlive the surface's use.
    if (auto main = material.GetTexture("_MainTex")) texture = main.get();
    // The first of the pair fades the model out, the second fades it back in.
    float visible = (1 - material.GetNumber("DissolveFade_98A9748A")) * material.GetNumber("DissolveFade2_606BC80B", 1);
    dissolve = std::max(material.GetNumber("_Dissolve", dissolve), 1 - visible);
}

AffineTransform LookingAt(Vector3 from, Vector3 to) {
    Vector3 forward = (to - from).Normalized(), right = Cross({0, 1, 0}, forward).Normalized();
    // Looking straight up or down leaves no sideways direction to derive, so x is taken.
    if (right == Vector3()) right = {1, 0, 0};
    return {right, Cross(forward, right), forward, from};
}

void RenderStage(const StageView& view, Texture& target) {
    if (gl::Ready()) stage::Render({&view, 1}, {}, {target.DrawInto(), target.width, target.height}, stage::Mode::Still);
}

}  // namespace rt
