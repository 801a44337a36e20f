#include "game/battle/simulation/battle_audit.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"

namespace game {

namespace {

// Counts how long each unit has seemed stuck. A few frames are normal between two casts.
class StuckUnits {
public:
    void Check(std::vector<std::string>& violations) {
        for (auto& camp : {Game::BattleUnitManager->PlayerCamp(), Game::BattleUnitManager->EnemyCamp()})
            for (auto& unit : camp->Units()) {
                auto* symptom = SymptomOf(*unit);
                double& seconds = secondsById[unit->Id()];
                bool wasReported = seconds > limit;
                seconds = symptom ? seconds + Clock::Delta() : 0;
                if (seconds > limit && !wasReported) violations.push_back(Format("{0} {1}", unit->Name(), symptom));
            }
    }

private:
    static constexpr double limit = 3;

    static const char* SymptomOf(const BattleUnitBase& unit) {
        if (!unit.IsActive() || !unit.IsActable()) return nullptr;
        if (unit.IsCaptain() && unit.IsInState(EBattleState::Idle)) return "is an idle captain";
        if (!unit.IsInState(EBattleState::Skill)) return nullptr;
        using enum EAnimatorMotion;
        for (auto motion : {Attack, Shoot01, Shoot02, Shoot02Part2})
            if (unit.Animator()->IsIn(BattleUnitAnimatorController::GetMotionHash(motion))) return nullptr;
        return "stands in Skill without a cast";
    }

    OrderedMap<int, double> secondsById;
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
    if (int lost = Game::BattleResourceLibrary->CountEffectsInUse() - CountAttachedEffects(); lost > 0)
        violations.push_back(Format("{0} effects are not back in their pools", lost));
    return violations;
}

}  // namespace game
