/*
 * Prepares the game's tables, then builds battle scenarios from a file or a seed, runs them and
 * prints the outcome. The three commands share no state: each one makes its own runners, and a new
 * runner for each battle, so that no battle starts from the remains of another. Faults leave as
 * exceptions only after the output is printed, which keeps the text that explains them.
 */
#include "app/battle_commands.h"

#include <cstdio>
#include "game/battle/simulation/battle_audit.h"
#include "runtime/files/files.h"

namespace app {

using namespace game;

namespace {

// A source of digits only is a seed: "12" gives Random(12), while "./12" or "12.json" is read as a
// file.
BattleScenario ReadScenario(const std::string& source) {
    if (source.find_first_not_of("0123456789") == source.npos) return BattleScenario::Random(ParseInteger(source));
    auto text = ReadFile(source);
    if (!text) throw std::runtime_error("There is no battle scenario " + source);
    BattleScenario scenario;
    FromJson(*text, scenario, source);
    return scenario;
}

void PrintSpread(const char* title, std::vector<int> seconds) {
    std::ranges::sort(seconds);
    // The index is rounded down: with 10 sorted values, 0.95 * 9 = 8.55 picks index 8, the ninth
    // value.
    auto at = [&](double share) { return seconds[std::size_t(share * double(seconds.size() - 1))]; };
    std::printf("%s: %d to %d s, median %d s, 95%% within %d s\n", title, at(0), at(1), at(0.5), at(0.95));
}

}  // namespace

void SimulateBattle(const std::string& tableDirectory, const std::string& source) {
    SetLogLevel(LogLevel::Warning);
    BattleRunner::PrepareGame(tableDirectory);
    auto scenario = ReadScenario(source);
    std::puts(ToJson(scenario).c_str());
    BattleRunner battle(scenario, BattleRunner::Logging::On);
    auto violations = AuditBattle(battle);
    for (auto& line : battle.Log()) std::puts(line.c_str());
    std::printf("hash %s\n", battle.Hash().c_str());
    if (!violations.empty()) throw std::runtime_error(violations.front());
}

void CompareSeeds(const std::string& tableDirectory, const std::string& source, int seeds) {
    SetLogLevel(LogLevel::Error);
    BattleRunner::PrepareGame(tableDirectory);
    auto scenario = ReadScenario(source);
    int won = 0;
    std::vector<int> lengths, lengthsWithCutScenes;
    // The scenario's own seed is the loop variable, so the one that came with the source is
    // overwritten and all else stays equal between battles.
    for (scenario.seed = 1; scenario.seed <= seeds; ++scenario.seed) {
        BattleRunner battle(scenario);
        auto& result = battle.RunToEnd();
        won += result.PlayerWin;
        lengths.push_back(int(result.SpendTime));
        lengthsWithCutScenes.push_back(int(float(battle.Frames()) / scenario.framesPerSecond));
    }
    std::printf("won %d of %d battles\n", won, seeds);
    PrintSpread("length", lengths);
    PrintSpread("with cut scenes", lengthsWithCutScenes);
}

void SoakBattles(const std::string& tableDirectory, int count) {
    LogWatch log;
    BattleRunner::PrepareGame(tableDirectory);
    int failed = 0;
    for (int seed = 1; seed <= count; ++seed) {
        BattleRunner battle(BattleScenario::Random(seed));
        auto faults = AuditBattle(battle);
        // The faults grow inside this loop, so an error that the audit has returned, or that was
        // logged before in this battle, is listed once.
        for (auto& line : log.TakeLines())
            if (line.level == LogLevel::Error && !std::ranges::count(faults, line.text)) faults.push_back(line.text);
        for (auto& fault : faults) std::printf("seed %d: %s\n", seed, fault.c_str());
        failed += !faults.empty();
    }
    if (failed) throw std::runtime_error(Format("{0} of {1} battles failed", failed, count));
    std::printf("%d battles passed\n", count);
}

}  // namespace app
