/*
 * Turns the animation events of a cast into flying effects that strike where they land. Both entry
 * points create one Cast, which the event handlers, the landings and the cut scene's waiting
 * routine share. An invoke event leads to LaunchSkill, where the shoot, throw or fall variant
 * spawns its effects and passes them to Cast::Fly, which counts them and reports the hits on
 * landing. In a cut scene the end of the animation only sets a flag, and CompleteWhenLanded ends
 * the cast once the flights allow it.
 */
#include "game/battle/skills/processors/projectile_skills.h"

#include "game/battle/effects/visual_effects.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

struct ProjectileSkill::Cast {
    SkillCommandPtr command;
    bool isCutScene = false;
    // Advanced by ShootSkill alone, to give each shot its turn in the target list.
    int invokeCount = 0;
    // Raised by Fly and lowered by each landing, so 0 means that nothing is in the air, including
    // when nothing was launched.
    int inFlight = 0;
    bool hasLanded = false, motionCompleted = false;

    // The caster's attack speed. A cut scene runs on real time, so the battle speed has to be applied here.
    float SpeedFactor() const { return command->MotionMultiplier() * (isCutScene ? Game::BattleInfo->BattleSpeed() : 1); }

    // Null if the skill has no flight effect; the projectile is then dropped.
    Ref<LoopedVisualEffect> Spawn(Vector3 position, Quaternion rotation) const {
        auto effect = GetExtraSkillEffect(*command);
        if (!effect) return nullptr;
        effect->UpdateTransform(position, rotation);
        effect->GetObject().SetActive(true);
        return effect;
    }

    // On landing it strikes the one target or, without one, the spread of all the command's targets.
    static void Fly(const Shared<Cast>& cast, const Ref<LoopedVisualEffect>& effect, const Tween& flight,
                    std::optional<UnitRef> target = {}) {
        ++cast->inFlight;
        auto land = [=] {
            --cast->inFlight;
            cast->hasLanded = true;
            // The pose is read before the effect is recycled, because the area effect plays where
            // the projectile ended.
            auto position = effect->GetTransform().Position();
            auto rotation = effect->GetTransform().Rotation();
            effect->Recycle();
            auto& command = *cast->command;
            ReportHits(command, target ? UnitList{*target} : GetSkillSpreadTargets(command), 1, cast->isCutScene);
            command.EmitSkillAreaEffect(position, rotation);
        };
        // Unscaled time keeps the projectile moving while a cut scene holds the battle's time
        // still.
        flight.SetOwner(effect).SetUnscaled(cast->isCutScene).OnComplete(Step(cast->command, land));
    }
};

namespace {

// Ends a cut scene once its motion is over and its flights permit. With two projectiles of which
// one has landed, inFlight is 1 and hasLanded is true: that is enough unless waitForAll is set. If
// no projectile was spawned, the end of the motion suffices.
Routine CompleteWhenLanded(Shared<ProjectileSkill::Cast> cast, bool waitForAll) {
    auto& command = *cast->command;
    int id = command.CutSceneId();
    auto isDone = [&] { return cast->motionCompleted && (cast->inFlight == 0 || (cast->hasLanded && !waitForAll)); };
    // A changed id means that the cut scene was ended elsewhere, so the routine leaves without
    // completing it again.
    co_await Until([&] { return command.CutSceneId() != id || isDone(); });
    if (command.CutSceneId() == id) command.CompleteCutSceneSkill();
}

// A larger value is a slower flight: class 2 needs 0.5 seconds for 10 units at a speed factor of
// 1. Unknown classes get the fastest flight.
float SecondsPerUnit(int speedClass) {
    switch (speedClass) {
        case 1: return 0.03f;
        case 2: return 0.05f;
        case 3: return 0.1f;
        default: return 0.01f;
    }
}

// The height is measured from the launch point, and the duration holds for the whole flight
// whatever its distance.
struct Arc {
    float height, seconds;
};

Arc ArcOf(int arcClass) {
    switch (arcClass) {
        case 1: return {3, 0.7f};
        case 2: return {5, 1.3f};
        case 3: return {7, 2};
        default: return {1, 0.3f};
    }
}

}  // namespace

void ProjectileSkill::ProcessSkill(const SkillCommandPtr& command) const {
    auto cast = MakeShared<Cast>(command, false);
    BindAnimationEvents(command, Step(command, [=, this] { LaunchSkill(cast); }), Completion(command, false));
}

void ProjectileSkill::ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const {
    cutSceneSkillTargets = GetSkillSpreadTargets(*command);
    auto cast = MakeShared<Cast>(command, true);
    // The end of the motion cannot complete the command here, since projectiles may still be in
    // the air.
    BindAnimationEvents(command, Step(command, [=, this] { LaunchSkill(cast); }),
                        Step(command, [cast] { cast->motionCompleted = true; }));
    StartCastRoutine("projectiles", CompleteWhenLanded(cast, WaitsForAllProjectiles()));
}

void ShootSkill::LaunchSkill(const Shared<Cast>& cast) const {
    auto& command = *cast->command;
    auto& targets = command.SkillTargetList();
    // Counted even if the target turns out to be missing, so that the others keep their turns.
    // With three targets, four events pick 0, 1, 2 and 0 again.
    auto invokeIndex = std::size_t(cast->invokeCount++);
    UnitRef target = targets.empty() ? nullptr : targets[invokeIndex % targets.size()];
    if (!target) return;

    auto start = command.SkillInvoker()->Position() + Vector3(0, FloatArgument(command, 1), 0);
    auto destination = target->SkillApplyPoint ? target->SkillApplyPoint->Position() : target->Position();
    auto effect = cast->Spawn(start, Quaternion::LookRotation(destination - start));
    if (!effect) return;
    // For example, 10 units at speed class 1 and a factor of 1.5 take 10 * 0.03 / 1.5 = 0.2
    // seconds.
    float seconds = Distance(start, target->Position()) * SecondsPerUnit(IntArgument(command, 0)) / cast->SpeedFactor();
    Cast::Fly(cast, effect, MoveWorld(&effect->GetTransform(), destination, seconds).SetEase(Ease::Linear), target);
}

void ThrowSkill::LaunchSkill(const Shared<Cast>& cast) const {
    auto& command = *cast->command;
    auto& caster = command.SkillInvoker();
    auto start = caster->Position() + Vector3(0, float(IntArgument(command, 1)), 0);
    auto arc = ArcOf(IntArgument(command, 0));
    float seconds = arc.seconds / cast->SpeedFactor();

    // Without targets the projectile is thrown at the caster's own position. The loop runs over a
    // copy of the list.
    for (auto& target : command.SkillTargetList().empty() ? UnitList{caster} : command.SkillTargetList()) {
        auto effect = target ? cast->Spawn(start, caster->Rotation()) : nullptr;
        if (!effect) continue;
        auto landing = target->Position();
        auto follow = [=, peak = start.y + arc.height](LoopedVisualEffect& projectile, float progress) {
            auto position = Lerp(start, landing, progress);
            // Rises to the peak in the first half and drops to the landing height in the second,
            // slowest around the top. From height 2 with an arc of 3 the peak is 5, and at
            // progress 0.25 the height is 2 + 3 * 0.875 = 4.625.
            position.y = progress < 0.5f ? Lerp(start.y, peak, float(Eased(Ease::OutCubic, progress * 2)))
                                         : Lerp(peak, landing.y, float(Eased(Ease::InCubic, progress * 2 - 1)));
            auto& transform = projectile.GetTransform();
            auto step = position - transform.Position();
            // A step of zero length has no direction to face, so the old rotation stays.
            projectile.UpdateTransform(position, step == Vector3() ? transform.Rotation() : Quaternion::LookRotation(step));
        };
        Cast::Fly(cast, effect, TweenBetween(effect.get(), 0, 1, seconds, follow).SetEase(Ease::Linear));
    }
}

void FallSkill::LaunchSkill(const Shared<Cast>& cast) const {
    auto& command = *cast->command;
    auto pointingDown = Quaternion::Euler({90, 0, 0});
    for (auto& target : command.SkillTargetList()) {
        auto effect = target ? cast->Spawn(target->Position() + Vector3(0, FloatArgument(command, 0), 0), pointingDown) : nullptr;
        // Falls straight down to world height 0, whatever the target's own height.
        if (effect)
            Cast::Fly(cast, effect, MoveWorldY(&effect->GetTransform(), 0, FloatArgument(command, 1)).SetEase(Ease::Linear));
    }
}

}  // namespace game
