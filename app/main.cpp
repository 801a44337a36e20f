// The program's entry point: sets up directories, window and servers, then runs frames or plays a script.
#include "app/battle_commands.h"
#include "app/driver.h"
#include "app/newcomer_days.h"
#include "app/options.h"
#include "app/scenes.h"
#include "app/steps/frames_step.h"
#include "app/steps/server/server_steps.h"
#include "framework/core/prompt/prompt_manager.h"
#include "game/shell/game_settings.h"
#include "game/tables/table_settings.h"
#include "localserver/sample_game.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/base/random.h"
#include "runtime/content/bundles.h"
#include "runtime/content/content.h"
#include "runtime/device/application.h"
#include "runtime/device/window.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/files/files.h"
#include "runtime/files/folder_lock.h"
#include "runtime/files/saved_file.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/media/playback.h"
#include "runtime/media/recording.h"
#include "runtime/net/network.h"
#include "runtime/ui/canvas.h"

#include <malloc.h>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <random>

using namespace rt;
using app::Options;
namespace fs = std::filesystem;

namespace {

std::unique_ptr<Window> window;
std::optional<FolderLock> dataLock;  // held until the last save at exit
volatile std::sig_atomic_t interrupted = 0;
std::string temporaryData;
bool isHeadless = true;

// Looks in the working directory, then in the directories above the executable.
std::string FindContent() {
    if (fs::is_directory("content/DefaultRes")) return "content";
    for (auto folder = fs::read_symlink("/proc/self/exe"); folder.has_relative_path();) {
        folder = folder.parent_path();
        if (fs::is_directory(folder / "content/DefaultRes")) return folder / "content";
    }
    throw std::runtime_error("The content directory was not found: name it with --content DIR");
}

std::string ContentRoot(const Options& options) {
    return options.content.empty() ? FindContent() : fs::absolute(options.content).string();
}

bool Simulates(const Options& options) { return !options.battle.empty() || options.soak > 0 || options.newcomerDays > 0; }

void SetUpFolders(const Options& options) {
    auto content = ContentRoot(options);
    if (!fs::is_directory(content)) throw std::runtime_error("There is no content directory " + content);
    SetContentFolder(content);
    localserver::SetContentRoot(content);
    SetStreamingFolder(content + "/streaming");
    if (!options.data.empty()) {
        SetDataFolder(fs::absolute(options.data));
    } else if (!options.script.empty() || Simulates(options)) {
        std::string folder = fs::temp_directory_path() / "game_script_XXXXXX";
        if (!mkdtemp(folder.data())) throw std::runtime_error("Cannot create " + folder);
        SetDataFolder(temporaryData = folder);
    }
}

void Frame() {
    app::BeginMeasuredFrame();
    if (interrupted) Application::Quit();
    if (window) window->Poll();
    StepFrame();
    CheckFramework();
    if (Clock::Stepped()) localserver::SetServerTime(Clock::DeviceTime());
    else localserver::StartServerTime(Clock::DeviceTime());
    if (!window) return;
    window->Present(FrameIsNew());
    app::EndMeasuredFrame(FrameIsNew());
    window->WaitForNextFrame(IsResultImminent());
}

void PlayScript(const Options& options) {
    SetLogLevel(LogLevel::Warning);
    Driver driver(Frame);
    if (options.shots.empty()) driver.shotFolder = "build/screenshots" / fs::path(options.script).stem();
    else if (options.shots != "none") driver.shotFolder = options.shots;
    if (!driver.shotFolder.empty()) {
        fs::remove(driver.shotFolder + "/failure.png");
        StartDrawing();  // before the first screenshot, because windows keep an image of what was behind them
    }
    driver.Scene(options.scene);
    driver.Run(options.scriptText, options.script);
}

void Play(const Options& options) {
    if (!OpenScene(options.scene)) throw std::runtime_error("There is no scene " + options.scene);
    while (!Application::HasQuit() && (options.seconds == 0 || Clock::Real() < options.seconds)) Frame();
}

// A headless script plays the same way on any day and under any load.
void MakeRepeatable() {
    constexpr std::int64_t wednesdayNoon = 1'799'204'400'000;  // 2027-01-06 in the game's time zone
    Clock::SetDeviceTime(wednesdayNoon);
    localserver::SetServerTime(wednesdayNoon);
    SetSteppedTimeout(std::chrono::milliseconds(300));
}

void RunGame(const Options& options) {
    isHeadless = options.headless;
    SetUpFolders(options);
    dataLock.emplace(DataFolder());
    game::GameSettings::launcherLanguage = options.language;
    if (options.headless) {
        SetScreen(options.size);
    } else {
        window = std::make_unique<Window>("Silver Oath", options.size);
        if (options.record.empty()) OpenAudioDevice();
        Random::visuals.Seed(std::random_device()());
    }
    if (!options.record.empty()) RecordAudio(options.record);
    Clock::SetStepped(options.headless);
    if (options.headless && options.embeddedServer && !temporaryData.empty()) MakeRepeatable();
    std::optional<localserver::GameServer> server;
    if (options.embeddedServer) {
        localserver::ServerOptions saves{.folder = DataFolder() + "/local_server", .account = options.player};
        if (options.script.empty()) saves.seed = std::random_device()();
        server.emplace();
        localserver::ServeSampleGame(*server, game::TableSettings::Load().archivePassword, saves);
        server->TakeOver();
        app::SetScriptedServer(&*server);
    }
    if (options.script.empty()) Play(options);
    else PlayScript(options);
}

void Simulate(const Options& options) {
    SetUpFolders(options);
    auto tables = ContentRoot(options) + "/tables";
    if (options.soak > 0) app::SoakBattles(tables, options.soak);
    else if (options.newcomerDays > 0) app::PlayNewcomerDays(tables, options.newcomerDays, options.habits);
    else if (options.seeds > 0) app::CompareSeeds(tables, options.battle, options.seeds);
    else app::SimulateBattle(tables, options.battle);
}

void Run(const Options& options) {
    if (options.help) std::fputs(app::usage, stdout);
    else if (!options.pack.empty()) Norvane::EnginePromptManager::Pack(options.pack);
    else if (!options.index.empty()) WriteFile(options.index + "/index.json", MakeBundleIndex(options.index));
    else if (Simulates(options)) Simulate(options);
    else RunGame(options);
}

}  // namespace

int main(int count, char** arguments) {
    // Return large blocks to the system. By default the threshold grows, and images fragment the heap.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    // But keep what each frame allocates and frees: returning it, and getting it again, took 30 ms a frame on some screens.
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
    // The first signal quits cleanly; a second one kills the process.
    for (int signal : {SIGINT, SIGTERM})
        std::signal(signal, [](int signal) {
            interrupted = 1;
            std::signal(signal, SIG_DFL);
        });
    int status = 0;
    try {
        Run(app::ParseOptions({arguments + 1, arguments + count}));
    } catch (const app::UsageError& e) {
        std::fprintf(stderr, "%s\n%s", e.what(), app::usage);
        return 2;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        if (!isHeadless) ShowSystemMessage("Silver Oath", e.what());
        status = 1;
    }
    Application::Quit();  // the handlers of onQuit save their state
    StoreUnwritten();
    ClearAll();
    CloseAudioDevice();
    window.reset();
    if (!temporaryData.empty()) DeleteTree(temporaryData);
    return status;
}
