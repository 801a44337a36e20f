/*
 * Turns events and state changes of a battle into timed lines. OnFrame looks for new units and
 * compares states, while damage, casts, deaths and buffs arrive through handlers between those
 * calls. Both ways lead through Label, which starts to follow an unknown unit, so its spawn line
 * comes before any other line about it.
 */
#include "game/battle/simulation/battle_event_log.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/skills/skill_output_result.h"
#include "game/battle/states/battle_state_base.h"
#include "game/ui/screen.h"

namespace game {

BattleEventLog::BattleEventLog() : startTime(Clock::Game()) {
    Game::EventManager().AddEventHandler(EBattleUnitEvent::RecordDamageOutput, {this, &BattleEventLog::OnHpChanged},
                                         CacheMethod::CacheUntilSceneExit);
    // Logs the units that are already there when the log is created, with their first states.
    OnFrame();
}

void BattleEventLog::Add(std::string_view text) {
    // Without the rounding noise of the absolute clock, which differs between runs.
    lines.push_back(Format("{0:0.00} {1}", TimeSpan::Seconds(Clock::Game() - startTime + 1e-6).TotalSeconds(), text));
}

void BattleEventLog::Add(BattleUnitBase& unit, std::string_view text) { Add(Format("{0} {1}", Label(unit), text)); }

void BattleEventLog::OnFrame() {
    for (auto& camp : {Game::BattleUnitManager->PlayerCamp(), Game::BattleUnitManager->EnemyCamp()})
        for (auto& unit : camp->GetAllBattleUnits()) Label(*unit);
    // Add calls Label, but these units already have entries, so the map does not grow during the
    // loop.
    for (auto& [id, entry] : entries) {
        if (!IsInBattle(entry.unit)) continue;
        auto state = entry.unit->CurrentState->StateId();
        // The stored state starts empty, which differs from any value, so a unit's first state is
        // logged too.
        if (std::exchange(entry.state, state) != state) Add(*entry.unit, Format("state {0}", state));
    }
}

std::string BattleEventLog::Label(BattleUnitBase& unit) {
    if (!entries.Contains(unit.Id())) Follow(unit);
    return entries.At(unit.Id()).label;
}

void BattleEventLog::Follow(BattleUnitBase& unit) {
    auto& service = *Game::BattleUnitManager;
    bool isPlayers = service.GetFriendCamp(unit.campInfo, false) == service.PlayerCamp();
    // The entry must exist before Add is called below. Add asks for the label, and without an
    // entry Label would call Follow again without end. The index is 1 for the player's side and 0
    // for the enemy's, with separate counts: the first units are P1 and E1.
    entries[unit.Id()] = {&unit, Format("{0}{1}", isPlayers ? "P" : "E", ++spawned[isPlayers])};
    Vector3 at = unit.Position();
    Add(unit, Format("spawn {0} at {1:0.0}, {2:0.0} with {3:0} HP", unit.TrueUnitData()->Index, at.x, at.z, unit.HpInfo().Hp));

    // The unit owns these events, so the reference outlives them.
    auto report = [this, &unit](const char* text) { return Action<>(this, [=, this, &unit] { Add(unit, text); }); };
    unit.OnAdvanceSkillLaunched += report("casts its skill");
    unit.OnCutSceneSkillCompleted += report("ends its cut scene");
    unit.OnUltSkillLaunched += {this, report("casts its ultimate")};
    unit.DeadHandler += {this, report("dies")};
    auto onTriggered = [this](BattleUnitBase& owner, const BuffBase& buff) {
        Add(owner, Format("buff {0}", buff.BuffTableData().Index));
    };
    unit.BuffControllerSystem->OnBuffTriggered += {this, onTriggered};
}

void BattleEventLog::OnHpChanged(const EventArguments& arguments) {
    auto &invoker = *arguments.Get<UnitRef>(0), &target = *arguments.Get<UnitRef>(1);
    auto& result = *arguments.Get<SkillOutputResult>(2);
    // A miss is tested first and shows no amount. Otherwise a nonzero DamageType means damage and
    // zero means healing.
    auto change = !result.IsHitted ? "miss" : Format("{0} {1}", result.DamageType ? "damage" : "heal", result.Output);
    // The invoker can be null and then appears as "?".
    Add(*target, Format("{0} from {1}{2}, {3:0} left", change, invoker ? Label(*invoker) : "?",
                        result.CriticalHit ? " critical" : "", target->HpInfo().Hp));
}

}  // namespace game
