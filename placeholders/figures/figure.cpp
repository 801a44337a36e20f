/*
 * Puts generated figures together and picks the mesh they show. MakeFigure builds the object tree
 * around an Animator; a generated body has no mesh until BeforeRender settles on a variant and
 * asks FigureMesh, which builds and caches it, or fetches a ready one for a building. The rig
 * stored in a built mesh poses the clips that UnitMotions names, so clip names and times have to
 * agree between the two. Scale is applied to the body object and the anchors, not to the mesh.
 */
#include "placeholders/figures/figure.h"

#include "placeholders/figures/figure_parts.h"
#include "runtime/base/json.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/motion/animator.h"
#include "runtime/object/transform.h"

#include <map>
#include "placeholders/models/template_root.h"

namespace rt::models {

REGISTER(FigureRenderer)

namespace {

// The camp is not part of the key. FigureMesh writes the camp's color into the appearance first,
// and a hero, whose cloth stays, can share one mesh between camps.
std::map<std::pair<std::string, FigureDetail>, MeshPtr> figureMeshes;
const StaticReset figureMeshesReset(Lifetime::Run, [] { figureMeshes.clear(); });

MeshPtr BuildingMesh(const Appearance& appearance, Camp camp, bool broken) {
    std::string kind = appearance.body == FigureBody::Castle ? "castle" : "tower";
    return GetContent<Mesh>(kind + (camp == Camp::Blue ? "_blue" : "_red") + (broken ? "_broken" : ""));
}

void AddState(AnimatorGraph& motions, AnimationClip clip, std::string next = {}, std::string speedBy = {},
              std::string trigger = {}) {
    // The trigger falls back to the clip's name. Both lists copy that name before the clip itself
    // is moved into the graph, so the move has to stay last.
    motions.parameters.push_back({.name = trigger.empty() ? clip.name : trigger, .state = clip.name});
    motions.states.push_back({.name = clip.name, .clip = clip.name, .next = std::move(next), .speedBy = std::move(speedBy)});
    motions.clips.push_back(std::move(clip));
}

void AddAnchors(Object& figure, const Appearance& appearance) {
    // The positions below suit a figure about 2.5 tall. A castle of height 8 has a unit of 3.2, so
    // its chest is at 2.24 and its top at 8.48; a humanoid of scale 1 has its top at 2.8.
    float height = FigureHeight(appearance), unit = appearance.IsBuilding() ? height / 2.5f : appearance.scale;
    const std::pair<const char*, Vector3> anchors[] = {{"top", {0, height / unit + .15f, 0}},
                                                       {"ground", {}},
                                                       {"chest", {0, appearance.IsBuilding() ? .7f : 1.05f, 0}},
                                                       {"back", {0, 1.1f, -.4f}},
                                                       {"dead", {}},
                                                       {"deadpoint", {}},
                                                       {"leftHand", {-.55f, .85f, .3f}},
                                                       {"rightHand", {.55f, .85f, .3f}},
                                                       {"leftFoot", {-.17f, 0, 0}},
                                                       {"rightFoot", {.17f, 0, 0}},
                                                       {"quality01", {}},
                                                       {"quality02", {0, 1, 0}},
                                                       {"quality03", {0, 1.8f, 0}}};
    for (auto& [name, position] : anchors) Object::Create(name, &figure).GetTransform().SetLocalPosition(position * unit);
}

}  // namespace

MeshPtr FigureMesh(Appearance appearance, FigureDetail detail, Camp camp) {
    if (appearance.IsBuilding()) return BuildingMesh(appearance, camp, false);
    // This has to come before the key is made, or both camps would get the mesh that was built
    // first.
    if (camp != Camp::None && appearance.body != FigureBody::Hero)
        appearance.cloth = Color::Hex(camp == Camp::Blue ? 0x5F88CC : 0xDC4C42);
    auto& mesh = figureMeshes[{ToJson(appearance), detail}];
    if (mesh) return mesh;
    // The order of FigureBody matters below: Hero to Imp are humanoids, later bodies creatures.
    // The rig gets the same appearance, as its body, job and scale choose the motions.
    mesh = MakeShared<Mesh>();
    (appearance.body <= FigureBody::Imp ? AddHumanoid : AddCreature)(MeshBuilder(*mesh, float(detail)), appearance);
    mesh->rig = MakeFigureRig(appearance);
    return mesh;
}

float FigureHeight(const Appearance& appearance) {
    if (appearance.IsBuilding()) return appearance.body == FigureBody::Castle ? 8 : 5.5f;
    return (appearance.body <= FigureBody::Imp ? 2.65f : 2.2f) * appearance.scale;
}

void FigureRenderer::OnEnable() {
    SkinnedMeshRenderer::OnEnable();
    ShowQuads(*this);
}

void FigureRenderer::OnDisable() {
    SkinnedMeshRenderer::OnDisable();
    HideQuads();
}

// Compares the variant wanted now with the one shown and fetches a mesh just when they differ. The
// appearance is not compared, so it needs to be set before the first render.
void FigureRenderer::BeforeRender(const AffineTransform& camera) {
    constexpr float closeUpDistance = 19;  // at scale 1
    Variant wanted{.camp = camp};
    if (appearance.IsBuilding()) {
        auto* animator = GetObject().GetInParents<Animator>();
        // Once shown broken, a building stays so, even when its animator leaves these states.
        wanted.broken = (shown && shown->broken) || (animator && (animator->IsIn("castleBroken") || animator->IsIn("death")));
    } else {
        auto& world = GetTransform().World();
        // The limit grows with the figure's world scale: at scale 1.5 it is 28.5, so large figures
        // switch at about the same size on screen.
        if (Distance(camera.origin, world.origin) < closeUpDistance * world.up.Length()) wanted.detail = FigureDetail::CloseUp;
    }
    // The exchange stores the new variant and returns the old one. An empty one equals no variant,
    // so the first render gets past this line.
    if (std::exchange(shown, wanted) == wanted) return;
    mesh = wanted.broken ? BuildingMesh(appearance, camp, true) : FigureMesh(appearance, wanted.detail, camp);
}

void FigureRenderer::AddQuads(EffectQuads& quads) {
    if (camp == Camp::None || appearance.IsBuilding()) return;
    auto& world = GetTransform().World();
    bool isHero = appearance.body == FigureBody::Hero;
    Color color = Color::Hex(camp == Camp::Blue ? 0x4CC4FF : 0xFF5848, isHero ? 1 : .4f);
    quads.AddGroundMark(world.origin, (isHero ? 1.25f : 1) * world.up.Length(), isHero ? EffectShape::Ring : EffectShape::Disc,
                        color, .8f);
}

AnimatorGraphPtr UnitMotions(const Appearance& appearance) {
    auto record = MakeShared<Record<AnimatorGraph>>();
    auto& motions = record->value;
    motions.parameters = {
        {"moveSpeed", ParameterKind::Float, 1}, {"attackSpeed", ParameterKind::Float, 1}, {"conditionId", ParameterKind::Int}};
    // Lengths and event times follow the rig's clips. This one holds two breaths of 1.6 seconds
    // and one blink, and move01 two passes of .55; InvokeSkill at .4 in attack falls on the strike
    // key of a swing.
    AddState(motions, {"battle", 3.2f, true});
    AddState(motions, {"move01", 1.1f, true}, "", "moveSpeed");
    AddState(motions, {"win", 1.2f, true});
    AddState(motions, {"condition", 1.2f, true});
    AddState(motions, {"HeroStand", 3.2f, true});
    AddState(motions, {"summon", 1, false, {{.9f, "OnSummonCompleted"}}}, "battle");
    AddState(motions, {"attack", 1, false, {{.4f, "InvokeSkill"}}}, "battle", "attackSpeed");
    AddState(motions, {"shoot01", 1.2f, false, {{.6f, "InvokeSkill"}}}, "battle", "attackSpeed");
    AddState(motions, {"shoot02", 1, false, {{.05f, "BeginCutSceneSFX"}}}, "shoot02_2");
    AddState(motions, {"shoot02_2", 1.5f, false, {{.3f, "EndSuperSkillFx"}, {.5f, "InvokeSkill"}}}, "battle");
    AddState(motions, {"death", 1});
    if (appearance.body == FigureBody::Castle) AddState(motions, {"castleBroken", 1});
    return record;
}

std::unique_ptr<Object> MakeFigure(const std::string& address, const Appearance& appearance, AnimatorGraphPtr motions) {
    auto figure = MakeTemplateRoot(address);
    figure->AddComponent<Animator>().SetGraph(std::move(motions));
    auto& body = Object::Create("body", figure.get());
    // A mesh file gets a plain renderer, without the body's scale, camp marks or detail levels;
    // the anchors still follow the appearance.
    if (auto file = GetBuiltIn<Mesh>(address)) {
        body.AddComponent<SkinnedMeshRenderer>().mesh = file;
    } else {
        auto& renderer = body.AddComponent<FigureRenderer>();
        renderer.appearance = appearance;
        if (appearance.IsBuilding()) renderer.shading = Shading::Scenery;
        else renderer.blobShadow = .95f;
        // The anchors are siblings of the body and do not inherit this scale, so AddAnchors
        // multiplies by it itself.
        body.GetTransform().SetLocalScale(Vector3(1, 1, 1) * appearance.scale);
    }
    AddAnchors(*figure, appearance);
    return figure;
}

}  // namespace rt::models
