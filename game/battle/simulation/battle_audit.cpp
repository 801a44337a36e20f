/*
 * Plays a battle frame by frame and collects broken invariants as text. Before a frame is stepped,
 * the units of both camps are checked for symptoms of being stuck, and a symptom is reported once
 * it has lasted beyond its limit. After the end the battle runs on for a while, and then the
 * clock's scale and the pooled effects are checked. That order matters, since effects still
 * finishing at the end would otherwise count as lost.
 */
#include "game/battle/simulation/battle_audit.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "runtime/navigation/nav_agent.h"

namespace game {

namespace {

// Counts how long each unit has shown the same symptom. A few frames are normal between two casts.
class StuckUnits {
public:
    void Check(std::vector<std::string>& violations) {
        for (auto& camp : {Game::BattleUnitManager->PlayerCamp(), Game::BattleUnitManager->EnemyCamp()})
            for (auto& unit : camp->Units()) {
                auto symptom = SymptomOf(*unit);
                // A unit seen for the first time gets an empty history, which equals the healthy
                // symptom.
                auto& [known, seconds] = histories[unit->Id()];
                if (symptom != known) seconds = 0;
                known = symptom;
                // Taken before the time is added, so a lasting symptom gives one line, in the
                // frame that crosses the limit. With limit 3, going from 2.99 to 3.01 reports; the
                // next frame starts above 3 and stays silent.
                bool wasReported = seconds > symptom.limit;
                seconds += Clock::Delta();
                if (symptom.text && !wasReported && seconds > symptom.limit)
                    violations.push_back(Format("{0} {1}", unit->Name(), symptom.text));
            }
    }

private:
    struct Symptom {
        const char* text = nullptr;
        double limit = 3;
        UnitRef target;
        // The target takes part in the comparison, so a chaser that switches targets starts again
        // from 0. The text is compared by address, which suits the literals used here.
        bool operator==(const Symptom&) const = default;
    };

    static Symptom SymptomOf(const BattleUnitBase& unit) {
        // An empty symptom has no text. Its time is counted too, but it is never reported.
        if (!unit.IsActive() || !unit.IsActable()) return {};
        if (unit.IsCaptain() && unit.IsInState(EBattleState::Idle)) return {"is an idle captain"};
        // A unit that cannot walk may wait in Chase for long without being stuck.
        bool canWalk = unit.CanMove && unit.NavMeshAgent->updatePosition;
        if (unit.IsInState(EBattleState::Chase) && canWalk) return {"does not reach its target", 12, unit.AttackTarget};
        if (!unit.IsInState(EBattleState::Skill)) return {};
        using enum EAnimatorMotion;
        for (auto motion : {Attack, Shoot01, Shoot02, Shoot02Part2})
            if (unit.Animator()->IsIn(BattleUnitAnimatorController::GetMotionHash(motion))) return {};
        return {"stands in Skill without a cast"};
    }

    struct History {
        Symptom symptom;
        double seconds = 0;
    };
    OrderedMap<int, History> histories;  // by component id
};

// Buffs do not expire after the end, so the survivors keep their effects.
int CountAttachedEffects() {
    int count = 0;
    for (auto* unit : World::Main().root.GetAllInChildren<BattleUnitBase>())
        count += int(unit->GetObject().GetAllInChildren<VisualEffect>().size());
    return count;
}

}  // namespace

std::vector<std::string> AuditBattle(BattleRunner& battle) {
    std::vector<std::string> violations;
    StuckUnits stuck;
    while (!battle.Result() && !battle.IsOverdue()) {
        stuck.Check(violations);
        battle.Step();
    }
    if (!battle.Result()) violations.push_back("the battle does not end");

    battle.Run(10);
    if (Clock::Scale() != 1) violations.push_back(Format("the time scale is {0}", Clock::Scale()));
    // Effects under a surviving unit are still in use rightfully. With 5 in use and 3 attached, 2
    // are lost.
    if (int lost = Game::BattleResourceLibrary->CountEffectsInUse() - CountAttachedEffects(); lost > 0)
        violations.push_back(Format("{0} effects are not back in their pools", lost));
    return violations;
}

}  // namespace game
