/*
 * Sets up a battle from a scenario and advances it with fixed frame lengths, so that equal
 * scenarios give equal runs. The constructor installs the player, passes the seed and the end
 * handler along with the scene arguments, and steps frames until the battle has started. From then
 * on the caller drives it through Step, Run or RunToEnd. OnEnded stores the result during one of
 * those frames, and this is what ends the loops.
 */
#include "game/battle/simulation/battle_runner.h"

#include <filesystem>
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace game {

namespace {

constexpr int maxLoadingFrames = 100'000;
// Durations are often whole numbers of frames. Without this excess, rounding in the clock would decide in which frame they end.
constexpr double frameExcess = 1.37e-7;
constexpr double maxTimeLimitFactor = 20;  // cut scenes and suspensions do not count toward the time limit

// FNV-1a.
struct StateHash {
    void Add(std::string_view bytes) {
        for (unsigned char byte : bytes) value = (value ^ byte) * 0x100000001b3;
    }
    // Hashes the raw bytes, so T must be a plain value without pointers or padding, whose bytes
    // could differ between equal runs.
    template <class T> void AddBits(const T& plain) { Add({reinterpret_cast<const char*>(&plain), sizeof plain}); }
    std::uint64_t value = 0xcbf29ce484222325;
};

}  // namespace

void BattleRunner::PrepareGame(const std::string& tableDirectory) {
    // The clock has to be stepped before the first frame runs, or real time would enter the
    // simulation.
    Clock::SetStepped(true);
    // The file name without its extension is the table's name.
    for (std::filesystem::path file : ListFiles(tableDirectory))
        GameTable::FillTable(file.stem().string(), ReadFile(tableDirectory / file).value());
    Engine::PrepareEngine();
    StepFrames(0.1);  // lets the framework's root start
    Game::InitServerData();
}

BattleRunner::BattleRunner(const BattleScenario& scenario, Logging logging)
    : frameSeconds(1.0 / scenario.framesPerSecond + frameExcess) {
    // Written as a negation so that NaN is refused as well.
    if (!(scenario.framesPerSecond >= 1 && scenario.speed > 0)) throw std::invalid_argument("Invalid frame rate or speed");
    auto player = scenario.owner ? scenario.owner : scenario.MakePlayer();
    Game::AssignPlayerData(player);
    auto arguments = scenario.MakeArguments(*player);
    arguments->Seed = scenario.seed;
    arguments->Simulation = {scenario.autoUltimate, scenario.skipUltimate, {this, &BattleRunner::OnEnded}};
    Load(std::move(arguments));
    Game::BattleUI->SpeedUp(scenario.speed);
    // Created after loading, so the log's times count from the start of the battle.
    if (logging == Logging::On) eventLog = MakeShared<BattleEventLog>();
}

void BattleRunner::Load(Shared<BattleSceneArguments> arguments) {
    if (Game::BattleUI) Game::BattleUI->ResetTime();  // the previous battle may have been left running
    Game::SceneManager().LoadMainScene(arguments);
    // Casts begin in fixed steps. Loading in whole fixed steps makes their phase independent of how long it takes.
    StepFrame(Clock::fixedStep - std::fmod(Clock::Game(), Clock::fixedStep));
    for (int i = 0; i < maxLoadingFrames; ++i) {
        auto& info = Game::BattleInfo;
        // Comparing the arguments keeps the info of a previous battle from being taken for the new
        // one.
        if (info && info->SceneArguments() == arguments && info->BattleStatus() >= EBattleStatus::Start) return;
        StepFrame(Clock::fixedStep);
    }
    throw std::runtime_error("The simulated battle did not start");
}

void BattleRunner::Step() {
    // Counted before the frame runs, because OnEnded can be called within it and puts the count
    // into the hash.
    ++frames;
    StepFrame(frameSeconds);
    if (eventLog && !result) eventLog->OnFrame();
}

void BattleRunner::Run(double seconds) {
    // The excess makes frames slightly too long, so the quotient falls just short of a whole
    // number. At 30 frames per second, 10 seconds give about 299.999, which rounding turns into
    // 300 and truncation into 299.
    for (int i = ToInt(RoundHalfAway(seconds / frameSeconds)); i > 0; --i) Step();
}

bool BattleRunner::IsOverdue() const {
    // With a time limit of 60 seconds, a battle is overdue after 1200 simulated seconds.
    return frames * frameSeconds > Game::BattleInfo->QuestData()->TimeLimit * maxTimeLimitFactor;
}

const BattleResultData& BattleRunner::RunToEnd() {
    while (!result && !IsOverdue()) Step();
    if (!result) throw std::runtime_error(Format("The simulated battle did not end within {0} frames", frames));
    return *result;
}

void BattleRunner::OnEnded(Shared<BattleResultData> data) {
    result = std::move(data);
    // HashState reads the result, so that is stored first. Hashing here fixes the state at the
    // end; frames stepped afterwards do not change it.
    hash = HashState();
    if (eventLog) eventLog->Add(Format("end with status {0} after {1} frames", result->Status, frames));
}

std::string BattleRunner::HashState() const {
    StateHash state;
    state.Add(ToJson(*result));
    state.AddBits(frames);
    // Brings in the random stream, which can have moved on differently even where HP and positions
    // agree.
    state.AddBits(Random(Random::battle).Fraction());
    for (auto& camp : {Game::BattleUnitManager->PlayerCamp(), Game::BattleUnitManager->EnemyCamp()}) {
        for (auto& stats : camp->AllUnitStats()) state.AddBits(stats->HpInfo.Hp);
        for (auto& unit : camp->GetAllBattleUnits()) state.AddBits(unit->Position());
    }
    // 16 hexadecimal digits and the terminating zero. Leading zeros keep the length constant.
    char digits[17];
    std::snprintf(digits, sizeof digits, "%016llx", static_cast<unsigned long long>(state.value));
    return digits;
}

}  // namespace game
