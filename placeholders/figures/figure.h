// Generated figures: their meshes, their animator data, and the object that puts them together.
#pragma once
#include "placeholders/figures/appearance.h"
#include "runtime/motion/animator_graph.h"
#include "runtime/motion/skinned_mesh_renderer.h"
#include "runtime/object/object.h"

namespace rt::models {

enum class FigureDetail { Battle = 1, CloseUp = 3 };
enum class Camp { None, Blue, Red };

// Cached until the engine is reset. In a camp, everyone but a hero wears its color.
MeshPtr FigureMesh(Appearance appearance, FigureDetail detail, Camp camp = Camp::None);
float FigureHeight(const Appearance& appearance);  // including its scale

// Builds its mesh when it is first rendered, in the detail that its distance calls for. In a camp, a hero stands on a ring in
// its color, everyone else on a faint disc.
class FigureRenderer : public SkinnedMeshRenderer, public QuadSource {
    COMPONENT(FigureRenderer, SkinnedMeshRenderer)
    FIELDS(appearance)

public:
    Appearance appearance;
    Camp camp = Camp::None;
    void BeforeRender(const AffineTransform& camera) override;
    void AddQuads(EffectQuads& quads) override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Variant {
        FigureDetail detail = FigureDetail::Battle;
        Camp camp = Camp::None;
        bool broken = false;
        friend bool operator==(Variant, Variant) = default;
    };
    std::optional<Variant> shown;
};

// The states, triggers and clip events of a battle unit. Each call returns a new copy, so the caller may add state behaviors.
AnimatorGraphPtr UnitMotions(const Appearance& appearance);

// A template's tree: an Animator, the child "body" with the renderer, and one child for each anchor ("top", "ground", "chest",
// "back", "dead", "deadpoint", "leftHand", "rightHand", "leftFoot", "rightFoot", "quality01" to "quality03"). Anchors keep
// their rest positions, so the rules that read them do not depend on rendering. A model file at the address replaces the mesh.
std::unique_ptr<Object> MakeFigure(const std::string& address, const Appearance& appearance, AnimatorGraphPtr motions);

}  // namespace rt::models
