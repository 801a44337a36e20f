// Writes one line for each event of the running battle. Units are named by side and spawn order, so two runs of one battle
// give the same log:
//
//    3.42 P1 state Skill
//    3.85 E4 damage 131 from P1 critical, 402 left
#pragma once
#include "framework/core/event_manager.h"
#include "game/battle/forward.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

class BattleEventLog : public Entity {
public:
    BattleEventLog();
    void OnFrame();  // reports new units and changed states
    void Add(std::string_view text);

    std::vector<std::string> lines;

private:
    struct Entry {
        UnitRef unit;
        std::string label;
        std::optional<EBattleState> state;
    };

    std::string Label(BattleUnitBase& unit);  // starts to follow a unit when it is first seen
    void Follow(BattleUnitBase& unit);
    void Add(BattleUnitBase& unit, std::string_view text);
    void OnHpChanged(const EventArguments& arguments);

    const double startTime;
    OrderedMap<int, Entry> entries;  // by component id
    int spawned[2] = {};
};

}  // namespace game
