/*
 * Switches a unit's renderers between its default, cut scene, transparent and dissolving
 * materials, and animates the latter's numbers and the cut scene's rim. Init must run before a
 * dissolve, because it makes the copies that the dissolve works on. The default and cut scene
 * materials are changed in place, so their numbers have to be put back afterwards. OnDestroy does
 * this and ends the tweens.
 */
#include "game/battle/units/model/battle_unit_appearance.h"

namespace game {

REGISTER(BattleUnitAppearance)

namespace {

constexpr auto outlineDepthOffset = "_OutlineDepthOffset";
constexpr auto dissolveFadeOut = "DissolveFade_98A9748A";
constexpr auto dissolveFadeIn = "DissolveFade2_606BC80B";
constexpr auto dissolvePathSwitch = "DissovlePathSwitch_13DED81E";

}  // namespace

// The tween keeps the material's address and the property pointer, so both must outlive it. The
// string constants and literals passed here do.
Tween TweenMaterialNumber(Material& material, const char* property, float to, double seconds) {
    return TweenTo(
        &material, [property](Material& m) { return m.GetNumber(property); },
        [property](Material& m, float value) { m.SetNumber(property, value); }, to, seconds);
}

void BattleUnitAppearance::Init() {
    dissolveInstances.clear();
    // Each unit dissolves on copies, so the source materials keep their numbers. Empty slots stay
    // as null to keep the indexes in line with the renderers.
    for (auto& material : dissolveMaterials) dissolveInstances.push_back(material ? MakeShared<Material>(*material) : nullptr);
}

bool BattleUnitAppearance::HasMaterials(const Materials& materials, const char* variant) const {
    if (materials.empty()) LogError(Format("{0} {1} material is empty!", Name(), variant));
    return !materials.empty();
}

void BattleUnitAppearance::ApplyMaterials(const Materials& materials) {
    if (materials.empty()) return;
    // Too few materials reject the whole set, so a unit is never half changed. Surplus ones are
    // ignored.
    if (materials.size() < renderers.size()) {
        LogError("Unit Renderer length is not match materials");
        return;
    }
    for (std::size_t i = 0; i < renderers.size(); ++i)
        if (renderers[i] && materials[i]) renderers[i]->materials = {materials[i]};
}

void BattleUnitAppearance::SetCutSceneAppearance(bool active) {
    if (!HasMaterials(cutsceneMaterials, "Cutscene")) return;
    ApplyMaterials(active ? cutsceneMaterials : defaultMaterials);
    // Comes before the new pulse, which would otherwise start from whatever rim size the old one
    // had reached.
    StopRimPulse();
    if (!active) return;
    auto pulse = NewSequence();
    for (auto& material : cutsceneMaterials)
        if (material) pulse.Join(TweenMaterialNumber(*material, "_FlatRimSize", 0, 0.1));
    // Runs back and forth until StopRimPulse, and ignores the time scale, so it continues while
    // the battle is paused.
    rimEffect = pulse.SetLoops(-1, Loops::PingPong).SetUnscaled();
}

// Rewinding first returns the rim size to its starting value; killing alone would leave the
// material in mid-pulse.
void BattleUnitAppearance::StopRimPulse() { rimEffect.Rewind().Kill(); }

void BattleUnitAppearance::SetAlphaAppearance(bool active) {
    if (HasMaterials(alphaMaterials, "Alpha")) ApplyMaterials(active ? alphaMaterials : defaultMaterials);
}

void BattleUnitAppearance::SetDissolveAppearance(bool active, Action<> onFadeEnd, Action<> onEffectEnd) {
    if (!HasMaterials(dissolveMaterials, "Dissolve")) return;
    OnDissolveFadeEnd = std::move(onFadeEnd);
    OnDissolveEffectEnd = std::move(onEffectEnd);
    ApplyMaterials(active ? dissolveInstances : defaultMaterials);
    // An older dissolve writes to the same copies and would call the new callbacks, so it has to
    // end first.
    dissolveEffect.Kill();
    if (active) PlayDissolve();
}

void BattleUnitAppearance::PlayDissolve() {
    SetDissolveValue(dissolveFadeOut, 0);
    SetDissolveValue(dissolveFadeIn, 1);
    SetDissolveValue(dissolvePathSwitch, 1);
    auto fade = [this](const char* property, Ease ease) {
        return TweenBetween(this, 0, 1, 2, [this, property](float value) { SetDissolveValue(property, value); }).SetEase(ease);
    };
    // The first fade starts after 0.7 seconds and lasts 2, so onFadeEnd comes at 2.7 seconds. The
    // second fade takes 2 more, so onEffectEnd comes at 4.7.
    dissolveEffect = NewSequence()
                         .AppendGap(0.7)
                         .Append(fade(dissolveFadeOut, Ease::OutSine))
                         .AppendCall({this, &BattleUnitAppearance::OnDissolveFaded})
                         .Append(fade(dissolveFadeIn, Ease::OutQuint))
                         .OnComplete({this, [this] { OnDissolveEffectEnd(); }});
}

void BattleUnitAppearance::OnDissolveFaded() {
    // All three numbers drop to 0 between the fades, so the second fade, which runs from 0 to 1,
    // starts without a jump.
    for (auto property : {dissolveFadeOut, dissolveFadeIn, dissolvePathSwitch}) SetDissolveValue(property, 0);
    OnDissolveFadeEnd();
}

void BattleUnitAppearance::SetDissolveValue(std::string_view property, float value) {
    for (auto& material : dissolveInstances)
        if (material) material->SetNumber(property, value);
}

void BattleUnitAppearance::UseHeroBattleSetting() {
    originalOutlineDepthOffset.clear();
    for (auto& material : defaultMaterials) {
        // A missing material still takes a slot, so that index i means the same material when the
        // values are restored.
        originalOutlineDepthOffset.push_back(material ? material->GetNumber(outlineDepthOffset) : 0);
        if (material) material->SetNumber(outlineDepthOffset, 0);
    }
    ApplyMaterials(defaultMaterials);
}

void BattleUnitAppearance::ResetHeroBattleSetting() {
    // A saved 0 may only be the work of another hero with the same materials, which restores the real value itself.
    for (std::size_t i = 0; i < originalOutlineDepthOffset.size(); ++i)
        if (originalOutlineDepthOffset[i] != 0) defaultMaterials[i]->SetNumber(outlineDepthOffset, originalOutlineDepthOffset[i]);
    // Once emptied, another call restores nothing, so OnDestroy may follow an earlier reset.
    originalOutlineDepthOffset.clear();
}

void BattleUnitAppearance::OnDestroy() {
    ResetHeroBattleSetting();
    // The pulse has no end of its own, and the dissolve calls back into this component, so neither
    // may outlive it.
    StopRimPulse();
    dissolveEffect.Kill();
}

}  // namespace game
