// Placeholder templates for unit models and for the camera rigs of ultimates.
#include "game/battle/field/cut_scene_camera.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/battle/units/model/battle_unit_appearance.h"
#include "game/battle/units/model/battle_unit_vfx.h"
#include "game/battle/units/model/skill_behaviours.h"
#include "placeholders/figures/figure.h"
#include "placeholders/models/template_root.h"
#include "runtime/content/template.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/animator.h"

namespace game {
namespace {

using namespace rt::models;

// Gives a figure the color of its unit's camp. Outside a battle it keeps its own colors.
class CampColors : public Component {
    COMPONENT(CampColors, Component)
    FIELDS()

protected:
    void Awake() override {
        auto* unit = GetObject().GetInParents<BattleUnitBase>();
        auto* figure = GetObject().GetInChildren<FigureRenderer>();
        if (!unit || !figure) return;
        bool watched = Game::BattleInfo && Game::IsEvEBattle(Game::BattleInfo->QuestData()->QuestType);
        bool blue = watched ? unit->CampType() == EBattleCampType::Offence : unit->CampInfo().isPlayerCamp;
        figure->camp = blue ? Camp::Blue : Camp::Red;
        // Heroes and world bosses are to be found among soldiers, and large soldiers reach up to their HP bars.
        auto& row = *unit->UnitData();
        bool isWorldBoss =
            row.UnitType == EBattleUnitType::MovableWorldBoss || row.UnitType == EBattleUnitType::UnMovableWorldBoss;
        float growth = row.IsHero() ? 1.15f : row.BodySize == EBodySize::Large ? 1.25f : 1;
        if (isWorldBoss) growth = 0.85f * std::max(row.ModelScale, 1.f);  // figures are made for screens, which apply this scale
        auto& body = figure->GetTransform();
        body.SetLocalScale(body.LocalScale() * growth);
    }
};
REGISTER(CampColors)

template <class Behaviour> void AddBehaviour(AnimatorGraph& motions, std::string_view state) {
    std::ranges::find(motions.states, state, &AnimatorState::name)->behaviours.emplace_back(new Behaviour);
}

void AddAnchorMap(Object& model) {
    auto anchor = [&](const char* name) { return &model.Find(name)->GetTransform(); };
    auto& map = model.AddComponent<BattleUnitAnchorMap>();
    map.top = anchor("top");
    map.ground = anchor("ground");
    map.chest = anchor("chest");
    map.back = anchor("back");
    map.dead = anchor("dead");
    map.deadpoint = anchor("deadpoint");
    map.leftHand = anchor("leftHand");
    map.rightHand = anchor("rightHand");
    map.leftFoot = anchor("leftFoot");
    map.rightFoot = anchor("rightFoot");
    map.quality01 = anchor("quality01");
    map.quality02 = anchor("quality02");
    map.quality03 = anchor("quality03");
    model.AddComponent<BattleUnitVfx>().anchorMap = &map;
}

void AddMaterials(Object& model) {
    auto material = [](float alpha, float rim) {
        auto made = MakeShared<Material>();
        made->SetColor("_Color", {1, 1, 1, alpha});
        made->SetNumber("_FlatRimSize", rim);
        return BattleUnitAppearance::Materials{made};
    };
    auto& appearance = model.AddComponent<BattleUnitAppearance>();
    appearance.renderers = {model.GetInChildren<MeshRenderer>()};
    appearance.defaultMaterials = material(1, 0);
    appearance.cutsceneMaterials = material(1, 0.25f);
    appearance.alphaMaterials = material(0.65f, 0);
    appearance.dissolveMaterials = material(1, 0);
    appearance.renderers[0]->materials = appearance.defaultMaterials;
}

Shared<Content> MakeUnitTemplate(const std::string& address, const Type*) {
    auto appearance = AppearanceOfModel(address);
    if (!appearance) return nullptr;
    auto motions = UnitMotions(*appearance);
    AddBehaviour<AttackBehaviour>(motions->value, "attack");
    AddBehaviour<SpecialSkillBehaviour>(motions->value, "shoot01");
    AddBehaviour<SuperSkillBehaviour>(motions->value, "shoot02_2");
    auto model = MakeFigure(address, *appearance, motions);
    model->AddComponent<BattleUnitAnimatorController>();
    model->AddComponent<CampColors>();
    AddAnchorMap(*model);
    AddMaterials(*model);
    return MakeShared<Template>(std::move(model));
}

// The rig swings around the hero, so that the camera moves from the hero's side to its front while it rises.
AnimatorGraphPtr CameraRigMotions(float height) {
    auto easeOut = [](float from, float to) {
        return Curve({{0, from, 0, 2.4f * (to - from)}, {1, to, 0.15f * (to - from), 0}});
    };
    auto record = MakeShared<Record<AnimatorGraph>>();
    record->value.parameters = {{.name = "idle", .state = "idle"}, {.name = "shoot02", .state = "shoot02"}};
    record->value.clips = {{.name = "shoot02",
                            .tracks = {{.moves = Moves::Rotation, .y = easeOut(-75, 18)},
                                       {.moves = Moves::Position, .y = easeOut(-0.15f * height, 0.12f * height)}}}};
    record->value.states = {{.name = "idle"}, {.name = "shoot02", .clip = "shoot02", .next = "idle"}};
    AddBehaviour<CutSceneBehaviour>(record->value, "shoot02");
    return record;
}

Shared<Content> MakeCameraRigTemplate(const std::string& address, const Type*) {
    auto appearance = AppearanceOfModel(address.substr(0, address.rfind('_')));
    if (!appearance) return nullptr;
    float height = FigureHeight(*appearance);
    auto root = MakeTemplateRoot(address);
    auto& rig = root->AddComponent<CutSceneCamera>();
    rig.animator = &root->AddComponent<Animator>();
    rig.animator->unscaled = true;
    rig.animator->SetGraph(CameraRigMotions(height));
    rig.args.fieldOfView = 34;
    rig.args.localPosition = Vector3(0, 0.75f, 2.9f) * height;
    rig.args.localRotation = Quaternion::Euler({5, 180, 0});
    auto& overlay = Object::Create("overlay", root.get());
    overlay.SetActive(false);
    rig.cutSceneCamera = &overlay.AddComponent<Camera>();
    rig.cutSceneCamera->SetLayers(LayerMaskOf(EGameLayer::SkillCutSceneHighlight));
    rig.args.ApplyArgumentsWith(*rig.cutSceneCamera);
    return MakeShared<Template>(std::move(root));
}

[[maybe_unused]] const bool unitTemplatesAdded = AddPlaceholders(Template::rtContent, "*", MakeUnitTemplate) &&
                                                 AddPlaceholders(Template::rtContent, "*_camera", MakeCameraRigTemplate);

}  // namespace
}  // namespace game
