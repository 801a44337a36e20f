/*
 * Keeps a unit's skills charged and starts its casts, one pick at a time. InvokeNextSkill takes
 * the highest charged skill and queues it, a later update runs Cast or QueueAutoUltimate, and
 * Launch sends the request and empties the counter. Every queued or waiting step carries the
 * number of its pick and does nothing once a newer pick exists or the unit has left the Skill
 * state. Init has to come first, since it fills the counters and sets the unit that the other
 * methods read.
 */
#include "game/battle/skills/skill_controller.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_command.h"
#include "game/battle/skills/skill_manager.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

REGISTER(SkillController)

void SkillController::Awake() {
    auto& events = Game::EventManager();
    events.AddEventHandler(EBattlePlayerOperateEvent::OnPlayerDargCard, {this, &SkillController::OnPlayerPlayingCard},
                           CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(EBattlePlayerOperateEvent::OnPlayerDargCardEnd, {this, &SkillController::OnPlayerPlayingCardEnd},
                           CacheMethod::CacheUntilSceneExit);
}

void SkillController::OnEnable() { Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit); }

void SkillController::OnDisable() {
    if (auto* updates = Engine::GetService<IUpdateManager>()) updates->RemoveUpdateHandler(this);
}

void SkillController::OnDestroy() {
    auto* events = Engine::GetService<IEventManager>();
    if (!events) return;
    events->RemoveHandler(EBattlePlayerOperateEvent::OnPlayerDargCard, {this, &SkillController::OnPlayerPlayingCard});
    events->RemoveHandler(EBattlePlayerOperateEvent::OnPlayerDargCardEnd, {this, &SkillController::OnPlayerPlayingCardEnd});
}

// The position in skillCounters is also the priority of the skill, so the order of the ids
// matters. With a basic skill and an ultimate alone, ultSkillIndex becomes 1. A second call would
// append duplicates.
void SkillController::Init(BattleUnitBase& skillInvoker, Action<> onSkillCompleted) {
    battleUnit = &skillInvoker;
    isEnemy = !skillInvoker.campInfo.isPlayerCamp;
    for (int id : skillInvoker.UnitData()->GetAvailableSkillIndices()) {
        auto skill = Game::BattleResourceLibrary->GetSkillData(id);
        if (skill->SkillFlag == ESkillFlag::Super) ultSkillIndex = int(skillCounters.size());
        skillCounters.emplace_back(MakeShared<SkillCommand>(skillInvoker, skill, onSkillCompleted));
    }
}

bool SkillController::IsInSkillState() const {
    return IsInBattle(battleUnit) && battleUnit->IsInState(EBattleState::Skill) && battleUnit->IsActive();
}

void SkillController::InvokeNextSkill() {
    if (!IsInSkillState()) return;
    int pick = ++pickCount;
    queue = {};  // earlier picks have lapsed, and each would delay this one by a frame
    isCastPending = false;
    // A forced cast skips the queue, the charge and the wait for running time. The flag is cleared
    // here, so it serves one cast, but it survives a call that returned above because the unit was
    // not in the Skill state.
    if (std::exchange(isForce, false)) {
        auto onStart = onCutSceneStartCallback;
        Launch(counterIndex, onCutSceneEndCallback);
        onStart();
        return;
    }

    // Searching from the end prefers the ultimate, then the skill, then the attack.
    int index = int(skillCounters.size()) - 1;
    while (index >= 0 && !IsSkillInvokable(index)) --index;
    if (index < 0) return;

    isCastPending = true;
    bool isAutoUltimate = index == ultSkillIndex && !isEnemy && (Game::BattleInfo->AutoUltimate() || battleUnit->IsRebellion());
    if (isAutoUltimate) PushPersonalAction(GetPersonalRegisterUid(), {this, [=, this] { QueueAutoUltimate(pick); }});
    else PushPersonalAction(GetPersonalRegisterUid(), {this, [=, this] { Cast(index, pick); }});
}

bool SkillController::IsSkillInvokable(int index) const {
    auto& counter = skillCounters[std::size_t(index)];
    if (!counter.MatchesInvokeCondition()) return false;
    bool isBasic = counter.SkillCommand()->SkillData().SkillFlag == ESkillFlag::Basic;
    // Silence blocks everything but basic attacks, even at full charge.
    if (!isBasic && battleUnit->BuffControllerSystem->Any(&BuffBase::IsSilenced)) return false;
    // A player's ultimate is picked here only in auto mode and while no card is being played; an
    // enemy's needs just the charge.
    return index != ultSkillIndex || isEnemy || (Game::BattleInfo->AutoUltimate() && !isPlayerPlayingCard);
}

void SkillController::Cast(int index, int pick) {
    if (!IsCurrent(pick)) return;
    if (Clock::Scale() > 0) Launch(index, {});
    else StartRoutine(this, "postponed cast", IfRunning::Parallel, StopWhen::Destroyed, CastWhenTimeRuns(index, pick));
}

// Goes back through Cast, which tests the pick again and waits once more if time has stopped anew.
Routine SkillController::CastWhenTimeRuns(int index, int pick) {
    co_await Until([] { return Clock::Scale() > 0; });
    Cast(index, pick);
}

// The launch waits in two queues, first the unit's own and then the shared one of SkillManager, so
// the pick is tested after each wait.
void SkillController::QueueAutoUltimate(int pick) {
    if (!IsCurrent(pick)) return;
    auto launch = [=, this] {
        if (!IsCurrent(pick)) return;
        Game::BattleUI->StartCutSceneUI(*battleUnit->TrueUnitData(), battleUnit->UnitData()->SpecialSkillIndex,
                                        {battleUnit.get(), &BattleUnitBase::SkipSuperSkill});
        Launch(ultSkillIndex, {});
    };
    Game::SkillManager->PushAction(Game::SkillManager->GetRegisterUid(), {this, launch});
}

void SkillController::ForceInvokeSuperSkill(Action<> onCutSceneStart, Action<> onCutSceneEnd) {
    // Thrown before anything is stored, so a failed call leaves no forced cast behind.
    if (ultSkillIndex < 0) throw std::logic_error(Format("{0} has no ultimate", Name()));
    onCutSceneStartCallback = std::move(onCutSceneStart);
    onCutSceneEndCallback = std::move(onCutSceneEnd);
    isForce = true;
    counterIndex = ultSkillIndex;
}

void SkillController::Launch(int index, Action<> onCutSceneEnd) {
    counterIndex = index;
    isCastPending = false;
    auto& counter = skillCounters.at(std::size_t(index));
    counter.SkillCommand()->SendSkillRequest(std::move(onCutSceneEnd));
    // Casting the skill at index 0 charges every counter by 1, its own too; the reset comes
    // afterwards so that it ends at 0.
    if (index == 0) IncreaseAllSkillCounter(1);
    counter.ResetCounter();
    ReportUltProgress();
}

void SkillController::ReportUltProgress() const {
    if (ultSkillIndex >= 0) OnSuperSkillUpdated(skillCounters[std::size_t(ultSkillIndex)].InvokableProgress());
}

void SkillController::IncreaseAllSkillCounter(int amount) {
    for (auto& counter : skillCounters) counter.IncreaseCounter(amount);
}

void SkillController::IncreaseSkillCounter(int skillGroup, int amount) {
    for (auto& counter : skillCounters)
        if (counter.SkillCommand()->SkillData().SkillGroup == skillGroup) counter.IncreaseCounter(amount);
}

void SkillController::UpdateUltCounter(bool isSetUltBase, int count) {
    if (ultSkillIndex < 0) return;
    skillCounters[std::size_t(ultSkillIndex)].UpdateCounter(isSetUltBase, count);
    ReportUltProgress();
}

void SkillController::SetTutorailCounter() {
    if (ultSkillIndex < 0) return;
    skillCounters[std::size_t(ultSkillIndex)].SetTutorialCounter();
    ReportUltProgress();
}

int SkillController::GetUltCounter() const {
    return ultSkillIndex < 0 ? 0 : skillCounters[std::size_t(ultSkillIndex)].GetCounter();
}

const SkillData* SkillController::GetSkillData(ESkillFlag flag) const {
    for (auto& counter : skillCounters)
        if (auto& skill = counter.SkillCommand()->SkillData(); skill.SkillFlag == flag) return &skill;
    return nullptr;
}

// Index 0 until something is cast, and the ultimate as soon as one is forced, even before it
// starts. Throws if the unit has no skills.
const SkillData& SkillController::NextInvokeSkillData() const {
    return skillCounters.at(std::size_t(counterIndex)).SkillCommand()->SkillData();
}

// A range of 0 replaces the running minimum and is itself replaced by the next range.
float SkillController::SkillInvokeRangeMin() {
    // The result is cached; 0 doubles as the mark for not computed yet.
    if (skillInvokeRangeMin != 0) return skillInvokeRangeMin;
    // Ranges of 6, 2 and 4 give 2, while 3, 0 and 5 give 5.
    for (auto& counter : skillCounters) {
        float range = counter.SkillCommand()->SkillData().InvokeRange;
        if (skillInvokeRangeMin == 0 || range <= skillInvokeRangeMin) skillInvokeRangeMin = range;
    }
    return skillInvokeRangeMin;
}

}  // namespace game
