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
    return R"(<node class="UICanvasBase">
                <node repeat="10"><CanvasLayer sortingOrder="2"/></node>
                <node repeat="50"><Image/></node>
                <node repeat="40"><Label text="text"/></node>
              </node>)";
}

// The rest of the frame, and the tween, are not counted.
void OpenLoadedScreen(benchmark::State& state) {
    LogWatch quiet;
    Clock::SetStepped(true);
    SetTestContent({{"under.xml", FullScreen()}, {"full.xml", FullScreen()}});
    AddTestContent("content");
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
