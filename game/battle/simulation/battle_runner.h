// Runs a whole battle in the real battle scene, without screens or server and as fast as possible. It drives the frame loop
// itself and replaces the logged-in player.
//
//  BattleRunner runner(scenario, BattleRunner::Logging::On);
//  runner.RunToEnd();
//  Print(runner.Log(), runner.Hash());
#pragma once
#include "game/battle/records/battle_result_data.h"
#include "game/battle/simulation/battle_event_log.h"
#include "game/battle/simulation/battle_scenario.h"

namespace game {

class BattleRunner : public Entity {
public:
    enum class Logging { Off, On };

    // For programs that only simulate: starts the framework on a stepped clock and loads the tables.
    static void PrepareGame(const std::string& tableDirectory);

    // Loads the scene and returns in the frame in which the battle starts. Throws if it does not start.
    explicit BattleRunner(const BattleScenario& scenario, Logging logging = Logging::Off);

    void Step();                         // one frame
    void Run(double seconds);            // of real time, including cut scenes
    const BattleResultData& RunToEnd();  // throws if the battle is overdue
    bool IsOverdue() const;              // it has gone on far beyond its time limit

    const Shared<BattleResultData>& Result() const { return result; }  // null until the end
    int Frames() const { return frames; }
    const std::vector<std::string>& Log() const { return eventLog->lines; }
    // Of the state in which the battle ended: result, frame count, every unit's HP and position, and the random stream.
    const std::string& Hash() const { return hash; }

private:
    void Load(Shared<BattleSceneArguments> arguments);
    void OnEnded(Shared<BattleResultData> data);
    std::string HashState() const;

    const double frameSeconds;
    int frames = 0;
    Shared<BattleEventLog> eventLog;  // null without logging
    Shared<BattleResultData> result;
    std::string hash;
};

}  // namespace game
