// Frame times of a battle field with 50 animated figures at 1280 x 720, including the GL driver's work.
#include <benchmark/benchmark.h>

#include "placeholders/figures/figure.h"
#include "placeholders/scenery/test_field.h"
#include "runtime/base/allocations.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/texture.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/animator.h"

#include <GLES3/gl3.h>

namespace rt::models {
namespace {

// Every fifth one is a hero.
void AddRunningFigures(int count) {
    for (int i = 0; i < count; ++i) {
        Appearance appearance;
        appearance.body = i % 5 ? FigureBody::Soldier : FigureBody::Hero;
        appearance.scale = i % 5 ? 0.82f : 1.2f;
        auto& figure = Instantiate(*MakeFigure("figure", appearance, UnitMotions(appearance)));
        // Ten figures stand in a row 2.6 apart, and the integer division i / 10 starts a new row
        // every 4 units. Fifty figures fill x from -13 to 10.4 and z from -9 to 7.
        figure.GetTransform().SetPosition({float(i % 10) * 2.6f - 13, 0, float(i / 10) * 4 - 9});
        figure.Get<Animator>()->Play("move01", Chance(i));
    }
}

// Measures the cost of a settled scene, so the setup and the 120 warm-up frames stay outside the
// timed loop.
void RenderField(benchmark::State& state, bool moving) {
    Clock::SetStepped(true);
    StartDrawing();
    auto& camera = BuildTestField(1);
    AddRunningFigures(50);
    Texture screen(1280, 720);
    auto frame = [&] {
        // The aim moves along a circle of radius 2, one degree a frame, so the view changes with
        // every frame.
        if (moving) AimCamera(camera, Around(float(Clock::Frame()), 2), 41, 57);
        StepFrame();
        RenderScreen(screen, true);
        // Waits until the GL commands are complete; otherwise a frame would count only the time to
        // submit them.
        glFinish();
    };
    for (int i = 0; i < 120; ++i) frame();  // compiles the shaders, and lets the particle buffers reach their size
    // Taken after the warm-up, so the counter shows what a settled frame still allocates.
    auto before = allocations;
    for (auto _ : state) frame();
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
    ClearAll();
}
// Wall time is used because waiting in glFinish need not consume CPU time.
BENCHMARK_CAPTURE(RenderField, CameraAtRest, false)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(200);
BENCHMARK_CAPTURE(RenderField, CameraMoving, true)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(200);

void GenerateLandscape(benchmark::State& state) {
    std::size_t triangles = 0;
    // The mesh is a temporary, so freeing it is timed too. Three entries make one triangle.
    for (auto _ : state) triangles = MakeBattleLandscape(BiomeOfStyle(1))->triangles.size() / 3;
    state.counters["triangles"] = double(triangles);
}
BENCHMARK(GenerateLandscape)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace rt::models
