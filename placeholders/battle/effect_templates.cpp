// Placeholder templates for the battle's effects and props.
#include "game/battle/effects/visual_effects.h"
#include "game/battle/field/battle_unit_attack_mark.h"
#include "placeholders/effects/effect_plans.h"
#include "placeholders/items/item_shapes.h"
#include "placeholders/models/template_root.h"
#include "runtime/content/template.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/motion/particles.h"

namespace game {
namespace {

using namespace rt::models;

std::unique_ptr<Object> MakeChainEffect(const std::string& address, Color color) {
    auto root = MakeTemplateRoot(address);
    auto& chain = root->AddComponent<ChainVisualEffect>();
    for (int i = 0; i < 2; ++i) {
        auto& line = Object::Create("segment", root.get()).AddComponent<LineRenderer>();
        line.points.resize(2);
        line.startWidth = line.endWidth = 0.55f;
        line.startColor = line.endColor = color;
        line.GetObject().SetActive(false);
        chain.lineRenderers.emplace_back(&line);
    }
    return root;
}

Shared<Content> MakeEffectTemplate(const std::string& address, const Type*) {
    auto plan = PlanEffect(address);
    if (!plan) return nullptr;
    if (UseOfEffect(address) == EffectUse::Chain) return MakeShared<Template>(MakeChainEffect(address, plan->color));
    auto root = MakeEffect(address, *plan);
    if (plan->Loops()) root->AddComponent<LoopedVisualEffect>();
    else root->AddComponent<OneShotVisualEffect>().duration = root->Get<ParticleSystem>()->Length();
    for (auto* system : root->GetAllInChildren<ParticleSystem>()) root->Get<VisualEffect>()->particles.emplace_back(system);
    return MakeShared<Template>(std::move(root));
}

Shared<Content> MakeDropChest(const std::string& address, const Type*) {
    auto root = MakeTemplateRoot(address);
    auto& renderer = root->AddComponent<MeshRenderer>();
    renderer.mesh = MakeShared<Mesh>();
    renderer.shading = Shading::Toon;
    renderer.blobShadow = 1.4f;
    AddItemShape(MeshBuilder(*renderer.mesh, 2).At(Vector3(0, 0.75f, 0)), ItemShape::Chest, Hex(0xB4602E));
    root->Add(MakeEffect("sparkle", {EffectStyle::Sparkle, Color::Hex(0xFFC83C), 1.3f}));
    return MakeShared<Template>(std::move(root));
}

Shared<Content> MakeAttackMark(const std::string& address, const Type*) {
    auto root = MakeTemplateRoot(address);
    auto addEffect = [&](const char* name, EffectStyle style, float scale) {
        auto& effect = root->Add(MakeEffect(name, {style, Color::Hex(0xFF5848), scale}));
        for (auto* system : effect.GetAllInChildren<ParticleSystem>()) system->playOnAwake = false;
        return effect.Get<ParticleSystem>();
    };
    auto& mark = root->AddComponent<BattleUnitAttackMark>();
    mark.battleCommandCursor = addEffect("cursor", EffectStyle::Boost, 1.4f);
    mark.battleCommandEffect = addEffect("command", EffectStyle::Cast, 4);
    return MakeShared<Template>(std::move(root));
}

[[maybe_unused]] const bool effectTemplatesAdded = AddPlaceholders(Template::rtContent, "*", MakeEffectTemplate) &&
                                                   AddPlaceholders(Template::rtContent, "drop_chest", MakeDropChest) &&
                                                   AddPlaceholders(Template::rtContent, "attack_mark", MakeAttackMark);

}  // namespace
}  // namespace game
