// Swaps a unit model's materials for the ultimate's cut scene, for camouflage and for the teleport dissolve.
#pragma once
#include "game/battle/forward.h"
#include "runtime/base/action.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/motion/tween.h"

namespace game {

class BattleUnitAppearance : public Component {
    COMPONENT(BattleUnitAppearance, Component)
    FIELDS(renderers, defaultMaterials, cutsceneMaterials, alphaMaterials, dissolveMaterials)

public:
    void Init();
    void SetCutSceneAppearance(bool active);
    void SetAlphaAppearance(bool active);
    // The model has faded out after 2.7 seconds, and is back after 4.7.
    void SetDissolveAppearance(bool active, Action<> onFadeEnd, Action<> onEffectEnd);
    // Changes the default materials, which other models share, until this component is destroyed.
    void UseHeroBattleSetting();
    void ResetHeroBattleSetting();

    using Materials = std::vector<MaterialPtr>;  // one per renderer; a null entry leaves its renderer unchanged
    std::vector<Ref<MeshRenderer>> renderers;
    Materials defaultMaterials, cutsceneMaterials, alphaMaterials, dissolveMaterials;

protected:
    void OnDestroy() override;

private:
    bool HasMaterials(const Materials& materials, const char* variant) const;
    void ApplyMaterials(const Materials& materials);
    void StopRimPulse();
    void PlayDissolve();
    void SetDissolveValue(std::string_view property, float value);
    void OnDissolveFaded();

    Materials dissolveInstances;
    std::vector<float> originalOutlineDepthOffset;
    Tween rimEffect, dissolveEffect;
    Action<> OnDissolveFadeEnd, OnDissolveEffectEnd;
};

// Tweens a number of a material.
Tween TweenMaterialNumber(Material& material, const char* property, float to, double seconds);

}  // namespace game
