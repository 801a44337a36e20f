/*
 * Builds two paused, reusable animations over the materials of the mesh renderers under an object:
 * a color flash and an endless rim pulse. The constructor assembles both once, and later calls
 * only restart, rewind or kill them.
 */
#include "game/battle/units/model/shader_controller.h"

#include "game/battle/units/model/battle_unit_appearance.h"

namespace game {

namespace {

constexpr auto colorProperty = "_Color", rimProperty = "_FlatRimSize";
constexpr Color hurtColor1{0.9f, 0.1f, 0.1f, 1}, hurtColor2{0.9f, 0.3f, 0.3f, 1};

Sequence HurtFlash(Material& material) {
    auto tint = [&](Color to, double seconds) {
        return TweenTo(
            &material, [](Material& m) { return m.GetColor(colorProperty); },
            [](Material& m, Color color) { m.SetColor(colorProperty, color); }, to, seconds);
    };
    // Read while the sequence is being built, so the flash returns to the color the material had
    // at construction.
    Color normal = material.GetColor(colorProperty);
    return NewSequence()
        .Join(tint(hurtColor1, 0.1))
        .Join(tint(normal, 0.05))
        .Join(tint(hurtColor2, 0.05))
        .Join(tint(normal, 0.2));
}

}  // namespace

ShaderController::ShaderController(const Object& model) {
    for (auto* renderer : model.GetAllInChildren<MeshRenderer>())
        for (auto& material : renderer->materials) {
            if (material && material->Has(colorProperty)) hurtEffect.Join(HurtFlash(*material));
            if (!material || !material->Has(rimProperty)) continue;
            float size = material->GetNumber(rimProperty);
            // The size must be read before this. It becomes one end of the pulse and 0 the other,
            // so the rim swings between them in 0.1 seconds each way.
            material->SetNumber(rimProperty, 0);
            rimEffect.Join(TweenMaterialNumber(*material, rimProperty, size, 0.1));
        }
    hurtEffect.Keep().Pause();
    rimEffect.SetLoops(-1, Loops::PingPong).SetUnscaled().Keep().Pause();
}

void ShaderController::ShowRimEffect(bool) {
    if (hurtEffect.IsPlaying()) hurtEffect.Rewind();
}

void ShaderController::Dispose() {
    hurtEffect.Rewind().Kill();
    rimEffect.Rewind().Kill();
}

}  // namespace game
