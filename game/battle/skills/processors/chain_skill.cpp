/*
 * Picks a chain of units by random hops and then strikes them one after another, each hit weaker
 * than the last, while an effect draws the segments between them. An ordinary cast picks the chain
 * at the invoke event. A cut scene picks it at once, so that it can report the targets, and
 * strikes that same chain later.
 */
#include "game/battle/skills/processors/chain_skill.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/effects/battle_resource_library.h"
#include "runtime/base/random.h"

namespace game {

// Only the current unit is excluded from a hop, so the chain can return to a unit that it has struck.
UnitList ChainSkill::GetSkillTargets(const SkillCommand& command) {
    auto* first = command.FirstSkillTarget();
    if (!first) return {};
    UnitList chain{first};
    auto* camp = GetFriendCamp(first);
    // The argument counts hops after the first target, so 2 hops give up to three units. Every hop
    // searches the first target's camp.
    for (int hops = IntArgument(command, 0); camp && hops > 0; --hops) {
        UnitList found = camp->SearchBattleUnitsWithSphere(chain.back()->Position(), command.SkillData().InvokeRange, false);
        // The search is centred on the current unit and normally finds it too, so a single result
        // means nowhere to go. From two results on, at least one is left after the erase, which
        // Range needs.
        if (found.size() < 2) break;
        std::erase(found, chain.back());
        chain.push_back(found[std::size_t(Random::battle.Range(0, int(found.size())))]);
    }
    return chain;
}

void ChainSkill::ProcessSkill(const SkillCommandPtr& command) const {
    auto invoke = [command] { StartCastRoutine("chain", LaunchSkill(command, GetSkillTargets(*command), false)); };
    BindAnimationEvents(command, Step(command, invoke), Completion(command, false));
}

void ChainSkill::ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const {
    auto chain = GetSkillTargets(*command);
    cutSceneSkillTargets = GetSkillSpreadTargets(*command, &chain);
    auto invoke = [=] { StartCastRoutine("chain", LaunchSkill(command, chain, true)); };
    BindAnimationEvents(command, Step(command, invoke), Completion(command, true));
}

// The hops wait on scaled time, so in a cut scene all but the first land after it.
Routine ChainSkill::LaunchSkill(SkillCommandPtr command, UnitList skillTargets, bool isCutScene) {
    constexpr float segmentSeconds = 0.3f, hopSeconds = 0.2f;
    auto effect = Game::BattleResourceLibrary->GetChainSkillVisualEffect(command->SkillData().ExtraVfxId);
    effect->GetObject().SetActive(true);
    auto start = command->SkillInvoker()->Position() + Vector3(0, FloatArgument(*command, 1), 0);
    // The loss is a fixed step, not compounded: 25 gives hits at 1, 0.75 and 0.5 of the damage.
    float scale = 1, attenuation = FloatArgument(*command, 2) * 0.01f;

    for (auto& target : skillTargets) {
        // A unit that left the battle during the earlier hops costs no damage step, and the next
        // segment starts from the last unit struck.
        if (!IsInBattle(target)) continue;
        auto& unit = *target;
        ReportHits(*command, {target}, scale, isCutScene);
        scale -= attenuation;
        auto end = unit.SkillApplyPoint ? unit.SkillApplyPoint->Position() : unit.Position();
        // A segment lasts longer than the wait between hops, so it runs in parallel and overlaps
        // the next one.
        StartRoutine(effect.get(), "segment", IfRunning::Parallel, StopWhen::Destroyed,
                     effect->LaunchEffect(start, end, segmentSeconds));
        start = end;
        command->EmitSkillAreaEffect(unit.Position(), unit.Rotation());
        co_await Seconds(hopSeconds);
    }
    // Also reached when the list is empty or every unit was skipped, so the effect goes back in
    // those cases too.
    effect->Recycle();
}

}  // namespace game
