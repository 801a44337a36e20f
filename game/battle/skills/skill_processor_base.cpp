#include "game/battle/skills/skill_processor_base.h"

#include <charconv>
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/skills/processors/basic_skill.h"
#include "game/battle/skills/processors/chain_skill.h"
#include "game/battle/skills/processors/dash_skill.h"
#include "game/battle/skills/processors/linear_skill.h"
#include "game/battle/skills/processors/projectile_skills.h"
#include "game/battle/skills/processors/teleportation_skill.h"
#include "game/battle/skills/skill_manager.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"

namespace game {
namespace {

template <class T> std::optional<T> ParseArgument(const SkillCommand& command, std::size_t index) {
    auto& arguments = command.SkillArguments();
    if (index >= arguments.size()) return {};
    auto& text = arguments[index];
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(double(value))) return {};
    return value;
}

template <class T> T RequireArgument(const SkillCommand& command, std::size_t index) {
    if (auto value = ParseArgument<T>(command, index)) return *value;
    throw DataError(Format("argument {0} of skill {1} is not a valid number", index, command.SkillData().Index));
}

std::string CasterName(const SkillCommand& command) { return command.SkillInvoker() ? command.SkillInvoker()->Name() : ""; }

template <class... Processors> const SkillProcessorBase* ProcessorOfStyle(ESkillStyle style) {
    static const std::tuple<Processors...> instances{};
    for (auto* processor : {static_cast<const SkillProcessorBase*>(&std::get<Processors>(instances))...})
        if (processor->SkillStyle() == style) return processor;
    return nullptr;
}

}  // namespace

const SkillProcessorBase& FindSkillProcessor(const SkillCommand& command) {
    auto* processor =
        ProcessorOfStyle<BasicSkill, ShootSkill, ThrowSkill, LinearSkill, ChainSkill, FallSkill, DashSkill, TeleportationSkill>(
            command.SkillStyle());
    if (processor) return *processor;
    auto cause = Format("尚未定義的 skill processor: {0}", command.SkillStyle());  // unknown skill style
    throw std::runtime_error(
        // "The cast threw"
        Format("{0} 施放技能擲出例外 - 技能索引: {1}\n{2}", CasterName(command), command.SkillData().Index, cause));
}

// Friends and enemies are those of each listed unit, not of the caster.
UnitList SkillProcessorBase::GetSkillSpreadTargets(const SkillCommand& command, const UnitList* replaceList) {
    auto& skill = command.SkillData();
    auto& listed = replaceList ? *replaceList : command.SkillTargetList();
    UnitList result;
    auto add = [&](const UnitList& units) {
        for (auto& unit : units) {
            if (!unit || std::ranges::count(result, unit)) continue;
            if (skill.HealMultiplier <= 0 || unit->UnitData()->IsNotBuilding()) result.push_back(unit);
        }
    };
    auto addAround = [&](const BattleUnitBase& unit, BattleCampBase* camp) {
        if (camp) add(camp->SearchBattleUnitsWithSphere(unit.Position(), skill.SpreadRange, false));
    };

    add(listed);
    for (auto& unit : listed) {
        if (!unit) continue;
        switch (skill.SkillSpreadMethod) {
            case ESkillSpreadMethod::SkillTargetOnly: break;
            case ESkillSpreadMethod::FriendsWithinApplyRange: addAround(*unit, GetFriendCamp(unit.get())); break;
            case ESkillSpreadMethod::EnemiesWithinApplyRange: addAround(*unit, GetEnemyCamp(unit.get())); break;
            // "Unknown way to pick targets"
            default: throw std::runtime_error(Format("未定義的技能對象取得方式: {0}", skill.SkillSpreadMethod));
        }
    }
    return result;
}

void SkillProcessorBase::PlayrAreaEffect(const SkillCommand& command) {
    for (auto& unit : command.SkillTargetList()) PlayrAreaEffect(command, unit.get());
}

void SkillProcessorBase::PlayrAreaEffect(const SkillCommand& command, BattleUnitBase* mainTargetUnit) {
    if (mainTargetUnit) command.EmitSkillAreaEffect(mainTargetUnit->Position(), mainTargetUnit->Rotation());
}

Ref<LoopedVisualEffect> SkillProcessorBase::GetExtraSkillEffect(const SkillCommand& command) {
    auto& skill = command.SkillData();
    if (skill.ExtraVfxId.empty()) {
        LogError("[" + command.SkillInvoker()->UnitData()->NameMsg() + "]缺少技能飛行特效。");  // has no projectile effect
        return nullptr;
    }
    try {
        auto effect = Game::BattleResourceLibrary->GetLoopedVisualEffect(skill.ExtraVfxId);
        effect->IgnoreTimeScale(command.HasCutScene);
        effect->UpdateLayer(command.HasCutScene ? EGameLayer::SkillCutSceneHighlight : EGameLayer::Default);
        return effect;
    } catch (const std::exception& e) {
        // "The projectile effect could not be read"
        throw std::runtime_error(Format("{0} 讀取飛行特效錯誤 - 技能索引: {1}\n{2}", CasterName(command), skill.Index, e.what()));
    }
}

BattleCampBase* SkillProcessorBase::GetFriendCamp(const BattleUnitBase* battleUnit) {
    return battleUnit ? Game::BattleUnitManager->GetFriendCamp(battleUnit->campInfo, false).get() : nullptr;
}

BattleCampBase* SkillProcessorBase::GetEnemyCamp(const BattleUnitBase* battleUnit) {
    return battleUnit ? Game::BattleUnitManager->GetEnemyCamp(battleUnit->campInfo, false).get() : nullptr;
}

UnitList SkillProcessorBase::SearchBattleUnitsWithBox(const BattleCampBase* camp, const BattleUnitBase& caster,
                                                      Vector3 halfExtents) {
    if (!camp) return {};
    return camp->SearchBattleUnitsWithBox(caster.GetTransform().ToWorld({0, 0, halfExtents.z}), halfExtents, caster.Rotation());
}

void SkillProcessorBase::BindAnimationEvents(const SkillCommandPtr& command, Action<> onInvokeKeyFrame,
                                             Action<> onCompletionKeyFrame) {
    command->SkillInvoker()->AnimatorController->IntegrateSkillEvent(std::move(onInvokeKeyFrame),
                                                                     std::move(onCompletionKeyFrame));
}

void SkillProcessorBase::SetInterruptionCallback(const SkillCommand& command, Action<> onSkillInterrupted) {
    command.SkillInvoker()->AnimatorController->IntegrateInterruptEvent(std::move(onSkillInterrupted));
}

void SkillProcessorBase::StartCastRoutine(std::string name, Routine routine) {
    StartRoutine(Game::SkillManager.get(), std::move(name), IfRunning::Parallel, StopWhen::Destroyed, std::move(routine));
}

Action<> SkillProcessorBase::Completion(const SkillCommandPtr& command, bool isCutScene) {
    return {command.get(), isCutScene ? &SkillCommand::CompleteCutSceneSkill : &SkillCommand::CompleteSkill};
}

void SkillProcessorBase::ReportHits(SkillCommand& command, const UnitList& targets, float hpOutputScale, bool isCutScene) {
    if (isCutScene) command.CacheSkillTargets(targets, hpOutputScale);
    else command.ApplySkillTargets(targets, hpOutputScale);
}

float SkillProcessorBase::FloatArgument(const SkillCommand& command, std::size_t index) {
    return ParseArgument<float>(command, index).value_or(0);
}

int SkillProcessorBase::IntArgument(const SkillCommand& command, std::size_t index) {
    return ParseArgument<int>(command, index).value_or(0);
}

float SkillProcessorBase::StrictFloatArgument(const SkillCommand& command, std::size_t index) {
    return RequireArgument<float>(command, index);
}

int SkillProcessorBase::StrictIntArgument(const SkillCommand& command, std::size_t index) {
    return RequireArgument<int>(command, index);
}

}  // namespace game
