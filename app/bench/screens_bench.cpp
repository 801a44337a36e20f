// Opens the game's screens as a player does, in the whole running game, for a player with 2,000 cards and 1,000 items.
//
// The time is that of the slowest frame while a loaded screen opens (budget: 8 ms, plus 0.1 ms per row of a list that has a row
// for every entry). "idle_ms" is the mean of its later frames (budget: 0.2 ms), and "allocating" the share of those that
// allocate.
#include <benchmark/benchmark.h>

#include <GLES3/gl3.h>
#include <ctime>
#include <filesystem>

#include "app/driver.h"
#include "app/steps/server/server_steps.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_info.h"
#include "game/bench_game.h"
#include "game/tables/table_settings.h"
#include "localserver/sample_game.h"
#include "localserver/server_clock.h"
#include "runtime/base/allocations.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/texture.h"

namespace game {
namespace {

struct Visit {
    const char* name;
    const char* road;     // script steps from the home screen
    const char* opening;  // the steps that are measured
};

constexpr Visit visits[] = {
    {"Home", "press mailButton\nuntil ui_mail", "back\nuntil ui_world_map_main"},
    {"ChapterList", "", "press worldButton\nuntil ui_world"},
    {"Memoir", "press worldButton", "press memoirBtn\nuntil ui_memoir"},
    {"Story", "press worldButton", "press storyBtn\nuntil ui_story"},
    {"QuestInfo", "open ui_tower", "press floor_14/Btn\nuntil ui_quest_info"},
    {"DeckEditor", "quest 2001\nuntil ui_quest_info", "press player_1\nuntil ui_deck_editor"},
    {"Challenges", "", "press challengeButton\nuntil ui_challenge_lobby"},
    {"Temple", "press challengeButton", "press Temple/Button\nuntil ui_temple"},
    {"HeroList", "", "press heroButton\nuntil ui_hero"},
    {"HeroInfo", "press heroButton\nuntil ui_hero", "pick heroContent 0\nuntil ui_hero_info"},
    {"Bag", "press heroButton\nuntil ui_hero", "press bagBtn\nuntil ui_hero_bag"},
    {"Album", "", "press albumButton\nstep 0.5"},
    {"Mall", "", "press martButton\nstep 0.5"},
    {"Summon", "", "press gachaButton\nuntil ui_gacha"},
    {"Subscriptions", "", "press subsButton\nuntil ui_mart_subs"},
    {"Passes", "", "press noviceQuestButton\nuntil ui_novice_quest"},
    {"Missions", "", "press cycleRewardButton\nuntil ui_cycle_reward"},
    {"LoginDays", "", "press loginRewardButton\nuntil ui_cycle_reward"},
    {"News", "", "press bannerSlide\nuntil ui_announcement"},
    {"Mail", "", "press mailButton\nuntil ui_mail"},
    {"Lord", "", "press lordButton\nuntil ui_lord"},
    {"Badges", "press lordButton\nuntil ui_lord", "press tab_badges"},
    {"Chat", "", "press chatButton\nuntil ui_chat"},
    {"Friends", "", "press friendButton\nuntil ui_friend"},
    {"Clan", "", "press clanButton\nuntil ui_clan"},
    {"ClanMembers", "press clanButton\nuntil ui_clan", "press memberBtn"},
    {"ClanBoss", "press clanButton\nuntil ui_clan", "press battleButton\nuntil ui_clanBoss"},
    {"Leaderboards", "", "press leaderboardButton\nuntil ui_world_leaderboard"},
    {"Arena", "press challengeButton", "press PVP/Button\nstep 0.5"},
    {"ArcheryLobby", "press worldButton", "press chapter_103/miniGameBtn\nuntil ui_archery_field"},
    {"ChickenBurn", "press worldButton", "press chapter_109/miniGameBtn\nuntil ui_chicken_burn"},
    {"Patrol", "", "press patrolButton\nuntil ui_patrol"},
    {"PatrolHeroes", "press patrolButton", "press slot_3/assignButton\nuntil patrolHeroWindow"},
    {"Island", "press worldButton", "press chapter_102/miniGameBtn\nuntil ui_island_explore"},
    {"Stadium", "press worldButton", "press chapter_105/miniGameBtn\nuntil ui_stadium"},
    {"WarLobby", "press worldWarButton\nuntil ui_worldwar_lobby\npress chatButton\nuntil ui_chat",
     "back\nuntil ui_worldwar_lobby"},
    {"WarStandings", "press worldWarButton\nuntil ui_worldwar_lobby", "press myWorldWarDataView\nuntil ui_worldwar_leaderBoard"},
    {"WarDefence", "", "press worldWarDefButton\nuntil ui_worldwar_defense"},
    {"WorldBoss", "press worldButton", "press mainstoryCanvasGroup/miniGameBtn\nuntil ui_worldBoss"},
    {"ChickenRacing", "press worldButton", "press chapter_101/miniGameBtn\nuntil ui_chicken_racing"},
};

// Frame costs, in CPU time of the main thread: the embedded server and other load on the machine do not count.
struct Frames {
    double slowest = 0, total = 0;  // seconds
    int count = 0, allocating = 0;
} frames;

double SecondsOf(clockid_t clock) {
    timespec now;
    clock_gettime(clock, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}
double ThreadSeconds() { return SecondsOf(CLOCK_THREAD_CPUTIME_ID); }
double ProcessSeconds() { return SecondsOf(CLOCK_PROCESS_CPUTIME_ID); }

void MeasuredFrame() {
    auto allocatedBefore = allocations;
    double start = ThreadSeconds();
    StepFrame();
    double cost = ThreadSeconds() - start;
    frames.slowest = std::max(frames.slowest, cost);
    frames.total += cost;
    frames.allocating += allocations != allocatedBefore;
    ++frames.count;
    localserver::SetServerTime(Clock::DeviceTime());
}

// The veteran at the home screen, with a data directory and a server of its own.
class RunningGame {
public:
    RunningGame() {
        StopDrawing();  // another benchmark may have started it
        DeleteTree(folder);
        SetDataFolder(folder);
        Clock::SetStepped(true);
        localserver::ServeSampleGame(server, TableSettings::Load().archivePassword, {.account = "veteran"});
        server.TakeOver();
        app::SetScriptedServer(&server);
        driver.Scene("bootup");
        Play("weekday 3 12\nhome");  // the world war is open
        BenchGame::FillCollection();
    }
    ~RunningGame() {
        ClearAll();
        app::SetScriptedServer(nullptr);
        DeleteTree(folder);
    }

    void Play(std::string_view steps) { driver.Run(steps, "benchmark"); }
    Frames Measure(std::string_view steps) {
        frames = {};
        Play(steps);
        return frames;
    }

private:
    const std::string folder = std::filesystem::temp_directory_path() / "game_screens_bench";
    localserver::GameServer server;
    Driver driver{MeasuredFrame};
};

void VisitScreen(benchmark::State& state, const Visit& visit) try {
    RunningGame game;
    auto open = [&] {
        game.Play("try ui_chicken_burn/closeBtn");  // it ignores the back key
        game.Play("back_to heroButton");
        game.Play(visit.road);
        game.Play("step 1");
        return game.Measure(std::string(visit.opening) + "\nstep 1");
    };
    open();  // loads the screen
    for (auto _ : state) state.SetIterationTime(open().slowest);
    game.Play("step 3");
    auto idle = game.Measure("step 5");
    state.counters["idle_ms"] = idle.total / idle.count * 1000;
    state.counters["allocating"] = double(idle.allocating) / idle.count;
} catch (const std::exception& e) { state.SkipWithError(e.what()); }

// A frame of a story battle with its screen at 1280 x 720, including the GL driver's work (budget: 16 ms while the camera rests,
// 33 ms while it moves).
void RenderBattle(benchmark::State& state, bool moving) try {
    RunningGame game;
    if (!StartDrawing()) throw DriverError("there is no GL context");
    Texture screen(1280, 720);
    game.Play("timeout 30\nbattle quest 10613\nuntil ui_battle_main\nstep 6");
    auto frame = [&] {
        if (moving) Game::BattleFieldManager->ProcessDragGesture({Clock::Frame() / 30 % 2 ? 4.f : -4.f, 0});
        StepFrame();
        RenderScreen(screen, true);
        glFinish();
    };
    for (int i = 0; i < 60; ++i) frame();  // compiles the shaders
    for (auto _ : state) frame();
    if (Game::BattleInfo->BattleStatus() != EBattleStatus::Start) state.SkipWithError("the battle is not running");
} catch (const std::exception& e) { state.SkipWithError(e.what()); }
BENCHMARK_CAPTURE(RenderBattle, CameraAtRest, false)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(200);
BENCHMARK_CAPTURE(RenderBattle, CameraMoving, true)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(200);

// Twenty seconds of a battle of 30 units with ultimates, at 30 frames a second, in processor time of all cores. The time is that
// of the frame which 99 of 100 do not exceed; "mean_ms" is the mean.
void RenderCrowd(benchmark::State& state) try {
    RunningGame game;
    if (!StartDrawing()) throw DriverError("there is no GL context");
    Texture screen(1280, 720);
    game.Play(
        "timeout 30\n"
        R"(battle scenario {"quest": 10754, "level": 40, "enemyLevel": 60, "deck": [1101, 1201, 1301, 1401, 1501, 1601], )"
        R"("soldiers": [3101, 3301, 3501, 3201, 3401, 3101], "enemies": [1801, 1901, 2101, 3101, 3301, 3201]})"
        "\nuntil ui_battle_main");
    std::vector<double> costs;
    for (auto _ : state) {
        for (int i = 0; i < 660; ++i) {
            if (i % 150 == 120) {
                game.Play("battle charge");
                Game::BattleInfo->SetAutoUltimate(true);
            }
            double start = ProcessSeconds();
            StepFrame(1.0 / 30);
            RenderScreen(screen, true);
            glFinish();
            if (i >= 60) costs.push_back(ProcessSeconds() - start);  // the first ones compile the shaders
        }
        std::ranges::sort(costs);
        state.SetIterationTime(costs[costs.size() * 99 / 100]);
    }
    state.counters["mean_ms"] = std::accumulate(costs.begin(), costs.end(), 0.0) / double(costs.size()) * 1000;
    if (Game::BattleInfo->BattleStatus() != EBattleStatus::Start) state.SkipWithError("the battle is not running");
} catch (const std::exception& e) { state.SkipWithError(e.what()); }
BENCHMARK(RenderCrowd)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

// The game time from the press on enter until the loading panel has given way to the camera's opening flight (budget: 1 s).
// Loading does not advance the stepped clock; "cpu_ms" is its cost.
void EnterBattle(benchmark::State& state) try {
    RunningGame game;
    for (auto _ : state) {
        game.Play("timeout 30\nquest 10613\nuntil ui_quest_info\nstep 1");
        double start = Clock::Real();
        game.Measure("press enterBtn");
        while (!Game::BattleInfo || Game::IsLoadingScene()) {
            if (Clock::Real() > start + 30) throw DriverError("the battle was not entered");
            MeasuredFrame();
        }
        state.SetIterationTime(Clock::Real() - start);
        state.counters["cpu_ms"] = frames.total * 1000;
    }
} catch (const std::exception& e) { state.SkipWithError(e.what()); }
BENCHMARK(EnterBattle)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

[[maybe_unused]] const bool registered = [] {
    for (auto& visit : visits)
        benchmark::RegisterBenchmark(Format("Screen/{0}", visit.name).c_str(), VisitScreen, visit)
            ->UseManualTime()
            ->Iterations(3)
            ->Unit(benchmark::kMillisecond);
    return true;
}();

}  // namespace
}  // namespace game
