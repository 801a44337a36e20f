/*
 * Rushes a caster along a path to its first target, striking units beside each leg and the main
 * targets on arrival. DashSkill computes the path and binds a Dash to the end of the animation. An
 * ordinary cast launches it at once, a cut scene when the ultimate's effect ends. From then on the
 * end of each tween and the end of the animation drive it from corner to corner. It borrows the
 * caster's navigation agent meanwhile, and gives it back when it finishes or is interrupted. With
 * an empty path the cast completes without moving or striking.
 */
#include "game/battle/skills/processors/dash_skill.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/effects/visual_effects.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "runtime/navigation/nav_agent.h"
#include "runtime/physics/collider.h"

namespace game {
namespace {

// One dash. The caster holds at the path's first corner, its own position, until the animation ends, and then rushes from
// corner to corner. An ordinary cast completes with the animation, so the rush outlasts it.
//
// The animation events and the running tween own the dash.
class Dash : public Entity, public std::enable_shared_from_this<Dash> {
public:
    Dash(SkillCommandPtr command, std::vector<Vector3> corners, bool isCutScene)
        : command(command),
          caster(command->SkillInvoker()),
          mainTargets(command->SkillTargetList()),
          struck(mainTargets),
          corners(std::move(corners)),
          isCutScene(isCutScene) {}

    // The captured pointer keeps the dash alive while an event or tween can still call it. It
    // works only on a dash that a shared pointer already owns, so not in the constructor.
    template <class F> Action<> Callback(F method) {
        return SkillProcessorBase::Step(command, [self = shared_from_this(), method] { std::invoke(method, *self); });
    }

    void Launch() {
        // Drops the subscription first, so that the caster's next ultimate does not launch this
        // dash again.
        caster->AnimatorController->EndSuperSkillEffect -= {this, &Dash::OnUltimateEffectEnd};
        if (corners.empty() || animationComplete) return;
        trail = SkillProcessorBase::GetExtraSkillEffect(*command);
        if (trail) {
            TransformUtils::SetParentAndResetLocalStats(trail->GetTransform(), caster->GetTransform());
            trail->GetObject().SetActive(true);
        }
        isRunning = true;
        TakeOverAgent();
        // Must follow TakeOverAgent, whose call to SkillInterrupted is meant for the callback of
        // an earlier dash, not for this one.
        SkillProcessorBase::SetInterruptionCallback(*command, {this, &Dash::RecoverNavagengSetting});
        caster->DeadHandler += {this, &Dash::Finish};
        caster->ExcludeBattleHandler += {this, &Dash::Finish};
        // Comes last because it may call Finish at once, which undoes the steps above.
        MoveToSkillTarget();
    }

    void OnUltimateEffectEnd() { Callback (&Dash::Launch)(); }

    void OnMotionCompleted() {
        // Lets only the first end of the animation through, so the cast is not completed twice.
        if (std::exchange(animationComplete, true)) return;
        // Without a tween the dash is waiting at a corner and goes on now. With one,
        // OnMoveCompleted goes on when the tween ends.
        if (isRunning && !tween) OnCornerReached();
        if (isCutScene) SkillProcessorBase::StartCastRoutine("dash", CompleteCutSceneSoon(command));
        else command->CompleteSkill();
    }

private:
    struct AgentSettings {
        int obstacleAvoidance, avoidancePriority;
        bool updateRotation, updateUpAxis;
    };

    static Routine CompleteCutSceneSoon(SkillCommandPtr command) {
        // The command may have moved on to another cut scene after the wait; the id keeps this
        // routine from ending that one.
        int id = command->CutSceneId();
        co_await RealSeconds(0.5);
        if (command->CutSceneId() == id) command->CompleteCutSceneSkill();
    }

    void TakeOverAgent() {
        caster->AnimatorController->SkillInterrupted();  // an earlier dash that is still running releases the agent first
        auto& agent = *caster->NavMeshAgent;
        // Saved only after the earlier dash has restored the agent. Otherwise its temporary values
        // would be saved here and put back for good.
        savedSettings = {agent.obstacleAvoidance, agent.avoidancePriority, agent.updateRotation, agent.updateUpAxis};
        agent.obstacleAvoidance = 0;
        agent.avoidancePriority = 10;
        // The tween moves the caster, so the agent must not write its position or rotation.
        agent.updatePosition = agent.updateRotation = agent.updateUpAxis = false;
    }

    void RecoverNavagengSetting() {
        // Taking the settings out makes the restore happen once. An interrupted dash keeps moving,
        // and when it finishes later it finds nothing saved and leaves the agent to the newer
        // dash.
        auto saved = std::exchange(savedSettings, std::nullopt);
        if (!saved || !caster) return;
        auto& agent = *caster->NavMeshAgent;
        agent.obstacleAvoidance = saved->obstacleAvoidance;
        agent.avoidancePriority = saved->avoidancePriority;
        agent.updateRotation = saved->updateRotation;
        agent.updateUpAxis = saved->updateUpAxis;
        // Not a saved value: a root or a knock-up may have begun or ended during the dash.
        auto& buffs = *caster->BuffControllerSystem;
        agent.updatePosition =
            !buffs.IsCommandActive(CommandContentType::Root) && !buffs.IsCommandActive(CommandContentType::Knockup);
    }

    bool IsLastCorner() const { return cornerIndex + 1 == corners.size(); }

    void MoveToSkillTarget() {
        // There is a first target here, because GetPath returns no corners without one and Launch
        // then stops.
        auto& target = mainTargets.front();
        if (!IsInBattle(target)) {
            Finish();
            return;
        }
        auto from = caster->Position(), corner = corners[cornerIndex];
        float contact = BattleUnitBase::GetRadius(*target->UnitData()) + BattleUnitBase::GetRadius(*caster->UnitData());
        // The distance left until the two units touch. With radii of 0.5 each and a last corner 6
        // away, contact is 1 and the caster moves 5. On an earlier corner it goes the whole way,
        // or stays put if the gap is not positive. That is how it holds at the first corner, its
        // own position.
        float gap = Distance(from, corner) - contact;
        auto direction = (corner - from).Normalized();
        auto destination = gap > 0 ? corner : from;
        if (IsLastCorner()) destination = gap > 0 ? from + gap * direction : target->Position() - contact * direction;
        destination.y = 0;

        // The speed is above 0, as IsPathValid rejects other paths.
        float seconds = Distance(from, destination) / SkillProcessorBase::FloatArgument(*command, 1);
        caster->LookAt(gap <= 0 || destination == from ? target->Position() : corner);
        // Searched after the turn, because the box lies ahead of the caster.
        passbyList = GetAllPassbyTargets(*target);
        // Unscaled time ignores the battle's speed, so it is applied by hand: 2 seconds become 1
        // at double speed.
        if (isCutScene) seconds /= Game::BattleInfo->BattleSpeed();
        tween = MoveWorld(&caster->GetTransform(), destination, seconds)
                    .SetEase(Ease::OutQuad)
                    .SetUnscaled(isCutScene)
                    .OnComplete(Callback(&Dash::OnMoveCompleted));
    }

    UnitList GetAllPassbyTargets(const BattleUnitBase& target) const {
        float range = command->SkillData().SpreadRange;
        // Half extents: for a target 6 away the box is 6 long, and SpreadRange reaches to either
        // side. The length follows the distance to the target, not to the next corner.
        Vector3 halfExtents(range, range, Distance(caster->Position(), target.Position()) * 0.5f);
        return SkillProcessorBase::SearchBattleUnitsWithBox(SkillProcessorBase::GetFriendCamp(&target), *caster, halfExtents);
    }

    void OnMoveCompleted() {
        // An empty tween tells OnMotionCompleted that the dash is waiting at a corner.
        tween = {};
        if (animationComplete || IsLastCorner()) OnCornerReached();
    }

    void OnCornerReached() {
        if (IsLastCorner()) {
            // Finishes before the hits, so that a caster killed by returned damage has no dash
            // left to stop.
            Finish();
            SkillProcessorBase::PlayrAreaEffect(*command);
            SkillProcessorBase::ReportHits(*command, mainTargets, 1, isCutScene);
            return;
        }
        // Skips units struck on an earlier leg, and the main targets, which are hit on arrival.
        std::erase_if(passbyList, [&](auto& unit) { return std::ranges::count(struck, unit) > 0; });
        struck.insert(struck.end(), passbyList.begin(), passbyList.end());
        SkillProcessorBase::ReportHits(*command, passbyList, 1, isCutScene);
        ++cornerIndex;
        if (isRunning) MoveToSkillTarget();  // returned damage may have killed the caster
    }

    // Ends the movement, on arrival or early. It does not complete the cast.
    void Finish() {
        // Arrival, death and leaving the battle all lead here; only the first does the work.
        if (!std::exchange(isRunning, false)) return;
        auto self = shared_from_this();  // the tween may be the last owner
        std::exchange(tween, {}).Kill();
        RecoverNavagengSetting();
        if (trail) trail->Recycle();
        caster->DeadHandler -= {this, &Dash::Finish};
        caster->ExcludeBattleHandler -= {this, &Dash::Finish};
    }

    const SkillCommandPtr command;
    const UnitRef caster;
    const UnitList mainTargets;
    // `struck` starts as a copy of mainTargets and must stay declared after it, since members are
    // initialized in order of declaration.
    UnitList struck, passbyList;
    const std::vector<Vector3> corners;  // empty if the caster stays where it is
    std::size_t cornerIndex = 0;
    const bool isCutScene;
    bool isRunning = false, animationComplete = false;
    // Set only while this dash holds the agent.
    std::optional<AgentSettings> savedSettings;
    Ref<LoopedVisualEffect> trail;
    Tween tween;
};

}  // namespace

// The path leads to the nearest point of the target's collider, not to its centre. The caster
// turns to the target even if the path is then refused.
std::vector<Vector3> DashSkill::GetPath(const SkillCommand& command) {
    auto& caster = *command.SkillInvoker();
    auto* target = command.FirstSkillTarget();
    if (!target || !caster.NavMeshAgent || !caster.NavMeshAgent->IsWorking()) return {};
    caster.LookAt(target->Position());
    NavPath path;
    caster.NavMeshAgent->CalculatePath(target->ColliderSensor->ClosestPoint(caster.Position()), path);
    return IsPathValid(command, path) ? std::move(path.corners) : std::vector<Vector3>();
}

bool DashSkill::IsPathValid(const SkillCommand& command, const NavPath& path) {
    return path.status == NavPathStatus::Complete && path.Length() <= StrictFloatArgument(command, 2) &&
           FloatArgument(command, 1) > 0;
}

void DashSkill::ProcessSkill(const SkillCommandPtr& command) const {
    auto dash = MakeShared<Dash>(command, GetPath(*command), false);
    // Bound even for an empty path, so that the cast still completes. The callback also keeps the
    // dash alive after this method returns.
    BindAnimationEvents(command, {}, dash->Callback(&Dash::OnMotionCompleted));
    dash->Launch();
}

void DashSkill::ProcessSkillCutScene(const SkillCommandPtr& command, UnitList& cutSceneSkillTargets) const {
    auto corners = GetPath(*command);
    // Without a path nobody will be struck, so no targets are reported.
    cutSceneSkillTargets = corners.empty() ? UnitList() : command->SkillTargetList();
    auto dash = MakeShared<Dash>(command, std::move(corners), true);
    BindAnimationEvents(command, {}, dash->Callback(&Dash::OnMotionCompleted));
    // The subscription takes a plain pointer; the callback bound above owns the dash until the
    // launch.
    command->SkillInvoker()->AnimatorController->EndSuperSkillEffect += {dash.get(), &Dash::OnUltimateEffectEnd};
}

}  // namespace game
