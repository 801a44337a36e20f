/*
 * Measures three costs of loading: reading and parsing a template, instantiating one that is
 * already in memory, and the longest frame while a screen's images load. Each benchmark starts
 * with a Folder, which installs the test content and a stepped clock and cleans up at the end. The
 * first two deliver loads without running frames; the third turns stepping off and drives whole
 * frames.
 */
#include "runtime/content/load.h"

#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/rect_transform.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <thread>

namespace rt {
namespace {

class Caption : public Component {
    COMPONENT(Caption, Component)
    FIELDS(text, color, size, next)

public:
    std::string text;
    Color color;
    float size = 30;
    Ref<Caption> next;
};
REGISTER(Caption)

class Picture : public Component {
    COMPONENT(Picture, Component)
    FIELDS(sprite)

public:
    SpritePtr sprite;
};
REGISTER(Picture)

// 100 objects in ten rows, 200 components.
std::string Screen() {
    // Ten outer cells each hold nine inner ones: 10 + 10 * 9 = 100.
    return R"(<node>
                <part name="cell">
                  <node name="cell" at="top-left" x="40" y="-60" size="300 48">
                    <Caption text="1234" color="#AEBAD6" size="28" next="cell"/>
                  </node>
                </part>
                <cell repeat="10"><cell repeat="9"/></cell>
              </node>)";
}

struct Folder {
    Folder() {
        Clock::SetStepped(true);
        SetDataFolder("build/bench_data");
        SetTestContent({{"ui_screen.xml", Screen()}});
    }
    ~Folder() {
        ClearAll();
        DeleteTree(DataFolder());
    }
};

// Reads and parses the template.
void ReadScreen(benchmark::State& state) {
    Folder folder;
    // The handle dies at the end of each pass and releases the template, so the next pass has to
    // read it again.
    for (auto _ : state) {
        Load<Template> load("ui_screen");
        DeliverLoads();
        benchmark::DoNotOptimize(load.Result());
    }
}
BENCHMARK(ReadScreen)->Unit(benchmark::kMicrosecond);

// A load from memory and the instantiation.
void OpenScreenAgain(benchmark::State& state) {
    Folder folder;
    // Keeps the template in memory, so the loads in the loop finish inside the call and their
    // result can be used at once.
    Load<Template> holder("ui_screen");
    DeliverLoads();
    auto& canvas = Object::Create("canvas");
    for (auto _ : state) {
        Load<Template> load("ui_screen");
        auto& copy = Instantiate(*load.Result()->object, &canvas);
        // Cleaning up is not timed, but has to happen in each pass, or the copies would pile up
        // under the canvas.
        state.PauseTiming();
        copy.Destroy();
        World::FreeDestroyed();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenScreenAgain)->Unit(benchmark::kMicrosecond);

// The longest frame while a screen with 20 uncached images loads.
void FramesWhilePicturesLoad(benchmark::State& state) {
    Folder folder;
    // Must come after the Folder, whose constructor turns stepping on; with a stepped clock no
    // image would be read on a worker.
    Clock::SetStepped(false);
    std::vector<std::uint8_t> noise(512 * 512 * 4);
    // The top four bits of a wrapping 32-bit generator give bytes from 0 to 15; the first is
    // 1015568748 >> 28 = 3.
    for (std::uint32_t i = 0, n = 1; i < noise.size(); ++i) noise[i] = std::uint8_t((n = n * 1664525 + 1013904223) >> 28);
    auto picture = WritePng(Texture(512, 512, noise));
    std::string parts;
    for (int i = 0; i < 20; ++i) {
        auto name = "picture" + std::to_string(i);
        WriteFile(DataFolder() + "/content/" + name + ".png", picture);
        parts += "<object Picture.sprite='" + name + "'/>";
    }
    WriteFile(DataFolder() + "/content/ui_gallery.xml", "<object>" + parts + "</object>");
    SetContentFolder(DataFolder() + "/content");
    double longest = 0;
    for (auto _ : state) {
        Load<Template> load("ui_gallery");
        while (!load.Done()) {
            auto begin = std::chrono::steady_clock::now();
            StepFrame();
            longest = std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    state.counters["longest_ms"] = longest * 1000;
}
// Real time, because the main thread's CPU time leaves out its sleeps and the workers' reading.
BENCHMARK(FramesWhilePicturesLoad)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace rt
