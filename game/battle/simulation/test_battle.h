// Fixture for tests of whole battles.
#pragma once
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/simulation/battle_runner.h"
#include "game/test_game.h"

namespace game {

// Keeps at most one battle. Own and Enemy read the camps from the global unit manager, so they are
// meant for use after Start.
class BattleTest : public GameTest {
protected:
    // Sample units.
    static constexpr int mage = 1101, knight = 1201, healer = 1301, archer = 1401, swordsman = 1501;
    static constexpr int footmen = 3101, bowmen = 3301, castle = 5101, tower = 5301, giant = 6101;

    // An attack on a castle with one tower, at equal levels.
    static BattleScenario Scenario(std::vector<int> deck, std::vector<int> enemies) {
        // The tower quest only supplies a base row; the fields set below override what would
        // otherwise depend on it.
        BattleScenario scenario{.quest = GameTable::Quest->GetByType(EQuestType::Tower).at(0)->Index, .level = 10, .deck = deck};
        scenario.type = EQuestType::AreaMapStage;
        scenario.mode = EBattleMode::Offense;
        scenario.field = std::string("battle_field_01");
        scenario.timeLimit = 90;
        scenario.enemyLevel = 10;
        // An explicit 0 removes the scene's buff, while an unset field would let the row's buff
        // in.
        scenario.sceneBuff = 0;
        scenario.enemies = enemies;
        scenario.buildings = std::vector{castle, tower};
        return scenario;
    }
    // A second Start destroys the earlier runner and ends the life of references to it.
    BattleRunner& Start(const BattleScenario& scenario) { return battle.emplace(scenario, BattleRunner::Logging::On); }

    static BattleCampBase& Own() { return *Game::BattleUnitManager->PlayerCamp(); }
    static BattleCampBase& Enemy() { return *Game::BattleUnitManager->EnemyCamp(); }
    // The list is taken by value, so a camp that drops its dead units does not change it during
    // the loop.
    static void KillAll(UnitList units) {
        for (auto& unit : units) unit->Kill();
    }

    std::optional<BattleRunner> battle;
};

}  // namespace game
