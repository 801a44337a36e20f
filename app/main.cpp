// The program: a window or none, a scene, and one frame after the other until somebody quits.
#include "app/driver.h"
#include "app/scenes.h"
#include "framework/core/utils/plinth_utils.h"
#include "game/tables/table_settings.h"
#include "localserver/sample_game.h"
#include "runtime/base/random.h"
#include "runtime/content/content.h"
#include "runtime/device/application.h"
#include "runtime/device/window.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/frame.h"
#include "runtime/media/playback.h"
#include "runtime/ui/canvas.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <random>

using namespace rt;

namespace {

constexpr const char* usage =
    "./play [--scene NAME] [--script FILE] [--headless] [--size WxH] [--seconds N] [--content FOLDER]\n"
    "  --script    plays by itself, as app/driver.h tells, and ends\n"
    "  --headless  without a window, as fast as it can; it needs a script or seconds\n"
    "./play --pack FILE    writes the prompt map FILE from FILE.json\n";

struct UsageError : std::runtime_error {
    using runtime_error::runtime_error;
};

struct Options {
    std::string scene = "bootup", script, packed;
    bool headless = false;
    Vector2 size{1280, 720};
    double seconds = 0;  // 0: until somebody quits
};

template <class T> T Number(std::string_view text) {
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !(number > 0))
        throw UsageError("not a number: " + std::string(text));
    return number;
}

Options Read(std::span<char*> arguments) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        std::string_view option = arguments[i];
        auto value = [&]() -> std::string {
            if (++i == arguments.size()) throw UsageError(std::string(option) + " needs a value");
            return arguments[i];
        };
        if (option == "--headless") options.headless = true;
        else if (option == "--scene") options.scene = value();
        else if (option == "--script") options.script = value();
        else if (option == "--pack") options.packed = value();
        else if (option == "--seconds") options.seconds = Number<double>(value());
        else if (option == "--content") SetContentFolder(value());
        else if (option == "--size") {
            auto size = value();
            auto x = size.find('x');
            if (x == size.npos) throw UsageError(size + " is no size such as 1280x720");
            options.size = {float(Number<int>(size.substr(0, x))), float(Number<int>(size.substr(x + 1)))};
        } else throw UsageError("unknown: " + std::string(option));
    }
    if (options.headless && options.script.empty() && options.seconds == 0)
        throw UsageError("--headless needs --script or --seconds");
    return options;
}

void Pack(const std::string& file) {
    auto text = ReadFile(file + ".json");
    if (!text) throw std::runtime_error("There is no " + file + ".json");
    Norvane::PlinthUtils::IOSaveFileDest(*text, file);
}

std::unique_ptr<Window> window;
volatile std::sig_atomic_t interrupted = 0;

void Frame() {
    if (interrupted) Application::Quit();
    if (window) window->Poll();
    StepFrame();
    if (window) window->Present(FrameIsNew());
}

void Run(const Options& options) {
    if (!options.packed.empty()) return Pack(options.packed);
    auto script = ReadFile(options.script);
    if (!script && !options.script.empty()) throw std::runtime_error("There is no script " + options.script);
    if (script) {  // it finds the same new player each time, and leaves the real one alone
        SetDataFolder(DataFolder() + "/script");
        DeleteTree(DataFolder());
    }
    if (options.headless) SetScreen(options.size);
    else {
        window = std::make_unique<Window>("Game", options.size);
        OpenAudioDevice();
        Random::visuals.Seed(std::random_device()());
    }
    Clock::SetStepped(options.headless);

    localserver::GameServer server;
    localserver::ServeSampleGame(server, game::TableSettings::Load().archivePassword, DataFolder() + "/local_server");
    server.TakeOver();

    Driver driver(Frame);
    driver.Scene(options.scene);
    if (script) driver.Run(*script, options.script);
    else
        while (!Application::HasQuit() && (options.seconds == 0 || Clock::Real() < options.seconds)) Frame();
}

}  // namespace

int main(int count, char** arguments) {
    // The first time ends the program as a player would, the second at once.
    for (int signal : {SIGINT, SIGTERM})
        std::signal(signal, [](int signal) {
            interrupted = 1;
            std::signal(signal, SIG_DFL);
        });
    int failed = 0;
    try {
        Run(Read({arguments + 1, std::size_t(count - 1)}));
    } catch (const UsageError& e) {
        std::fprintf(stderr, "%s\n%s", e.what(), usage);
        return 2;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        failed = 1;
    }
    Application::Quit();  // everybody saves
    ClearAll();
    CloseAudioDevice();
    window.reset();
    return failed;
}
