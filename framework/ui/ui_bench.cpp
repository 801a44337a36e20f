#include <benchmark/benchmark.h>

#include "framework/core/engine.h"
#include "framework/ui/ui_canvas_base.h"
#include "framework/ui/ui_manager.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

// A full screen: 100 objects, most with an image or a text, some with their own sorting order.
std::string FullScreen() {
    std::string parts;
    for (int i = 0; i < 100; ++i)
        parts += std::string(i ? "," : "") + R"({"RectTransform": {}, )" +
                 (i % 10 == 0 ? R"("CanvasLayer": {"sortingOrder": 2}})"
                  : i % 2     ? R"("Image": {}})"
                              : R"("Label": {"text": "text"}})");
    return R"({"UICanvasBase": {}, "RectTransform": {}, "children": [)" + parts + "]}";
}

// The rest of the frame, and the tween, are not counted.
void OpenLoadedScreen(benchmark::State& state) {
    LogWatch quiet;
    Clock::SetStepped(true);
    SetTestContent({{"DefaultRes/Engine.json", *ReadFile("content/DefaultRes/Engine.json")},
                    {"DefaultRes/UIRoot.json", *ReadFile("content/DefaultRes/UIRoot.json")},
                    {"under.json", FullScreen()},
                    {"full.json", FullScreen()}});
    Engine::PrepareEngine();
    auto& manager = *Engine::UIManager();
    auto open = [&](const char* name) {
        return manager.GetUICanvas<UICanvasBase>(name, {manager.AsEntity(), [](UICanvasBase& screen) { screen.Open(); }});
    };
    open("under");
    open("full");
    StepFrames(0.2);
    for (auto _ : state) {
        state.PauseTiming();
        manager.GetLastUICanvas()->Close();
        StepFrame();
        state.ResumeTiming();
        open("full");
    }
    ClearAll();
}
BENCHMARK(OpenLoadedScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Norvane
