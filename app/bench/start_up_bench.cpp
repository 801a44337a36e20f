// Runs the game in a process of its own, rendering offscreen, until the title screen shows. The budget is one second.
#include <benchmark/benchmark.h>

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <filesystem>

#include "runtime/files/files.h"

namespace app {
namespace {

// Returns whether the script passed.
bool PlayInNewProcess(const std::string& folder, std::string_view script) {
    std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("game"), file = folder + "/script.txt";
    rt::WriteFile(file, script);
    const char* arguments[] = {game.c_str(), "--player", "veteran",  "--data",     folder.c_str(),
                               "--shots",    "none",     "--script", file.c_str(), nullptr};
    pid_t child = 0;
    int status = 0;
    if (posix_spawn(&child, game.c_str(), nullptr, nullptr, const_cast<char**>(arguments), environ)) return false;
    return waitpid(child, &status, 0) == child && status == 0;
}

// The time includes the exit.
void StartToTitleScreen(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    std::string folder = std::filesystem::temp_directory_path() / "game_start_up_bench";
    if (!PlayInNewProcess(folder, "home")) state.SkipWithError("The first start, which signs in, failed.");
    for (auto _ : state)
        if (!PlayInNewProcess(folder, "expect ui_login *")) state.SkipWithError("The title screen did not show.");
    rt::DeleteTree(folder);
}
BENCHMARK(StartToTitleScreen)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

}  // namespace
}  // namespace app
