/*
 * Times the stages of 2D drawing apart from each other: filling a batch, rasterizing it and
 * shaping text. The first two benchmarks open the same crowded screen; one repaints it in the
 * timed loop without drawing, the other paints it once beforehand and times only the drawing. The
 * last two ask for text layouts, one with a changing text and one with a constant text, so their
 * difference shows the effect of repeating a request.
 */
#include "runtime/draw/painter.h"

#include "runtime/base/allocations.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/texture.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"
#include "runtime/ui/box.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

template <class T> T& Put(Object& parent, Rect place) {
    auto& made = Object::Create("part", &parent).AddComponent<T>();
    made.GetRectTransform().SetAnchoredPosition(place.Center());
    made.GetRectTransform().SetSize(place.Size());
    return made;
}

void Write(Object& parent, Rect place, const char* text, float size) {
    auto& label = Put<Label>(parent, place);
    label.SetText(text);
    label.SetSize(size);
}

// A shop screen: 24 cards, each with an image, five labels and a button.
void OpenScreen() {
    auto texture = MakeShared<Texture>(128, 128, std::vector<std::uint8_t>(128 * 128 * 4, 200));
    auto& screen = Object::Create("screen");
    Put<Box>(screen, {-960, -540, 1920, 1080});
    for (int i = 0; i < 24; ++i) {
        // Eight columns by three rows: card 23 is in column 7 of row 2, so x is 682 and y is 160,
        // and its far corner (892, 470) stays inside the 1920 by 1080 background.
        float x = -900 + float(i % 8) * 226, y = -500 + float(i / 8) * 330;
        auto& card = Put<Box>(screen, {x, y, 210, 310});
        card.radius = 16;
        card.border = 2;
        card.shadow = {0, 0, 0, 0.4f};
        card.shadowSoftness = 12;
        Put<Image>(screen, {x + 40, y + 160, 128, 128}).SetSprite(MakeShared<Sprite>(texture));
        Write(screen, {x + 10, y + 130, 190, 30}, "별빛 기사 아린", 25);
        Write(screen, {x + 10, y + 100, 190, 30}, "5회 남음 02:10:45", 25);
        Write(screen, {x + 10, y + 76, 190, 30}, "Remaining 7 / 10", 25);
        Write(screen, {x + 10, y + 290, 190, 30}, "Lv. 57", 25);
        Put<Box>(screen, {x + 10, y + 10, 190, 60}).radius = 18;
        Write(screen, {x + 60, y + 24, 130, 36}, "12,480", 30);
    }
}

// The CPU cost of rebuilding the batch for a full screen.
void BuildBatch(benchmark::State& state) {
    StartDrawing();
    OpenScreen();
    Painter painter;
    // At 2/3 pixel per unit, the 1280 by 720 target covers exactly the 1920 by 1080 units of the
    // background.
    auto paint = [&] {
        painter.Begin({1280, 720}, 2.f / 3);
        PaintCanvases(painter);
    };
    // The first paint takes the one-time costs, so the counters below describe a repaint.
    paint();
    auto shaped = TextLayout::shaped;
    auto allocated = allocations;
    paint();
    // The difference is taken before touching the counters, as inserting into that map may
    // allocate too.
    allocated = allocations - allocated;
    state.counters["allocations"] = double(allocated);
    state.counters["shaped"] = TextLayout::shaped - shaped;
    for (auto _ : state) paint();
    state.counters["quads"] = double(painter.Quads().size());
    ClearAll();
}
BENCHMARK(BuildBatch)->Unit(benchmark::kMicrosecond);

// The cost of rasterizing that batch.
void DrawScreen(benchmark::State& state) {
    StartDrawing();
    OpenScreen();
    Painter painter({1280, 720}, 2.f / 3);
    PaintCanvases(painter);
    Texture picture(1280, 720);
    for (auto _ : state) {
        painter.Draw({}, &picture);
        benchmark::DoNotOptimize(picture.Pixels().data());
    }
    ClearAll();
}
BENCHMARK(DrawScreen)->Unit(benchmark::kMillisecond);

void ShapeText(benchmark::State& state) {
    // The growing number makes every text in the loop a new one.
    int i = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(TextLayout::Make("제한 시간 안에 모든 적을 쓰러뜨리세요 " + std::to_string(++i), {}, 300));
}
BENCHMARK(ShapeText)->Unit(benchmark::kMicrosecond);

void FindShapedText(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout::Make("제한 시간 안에 모든 적을 쓰러뜨리세요", {}, 300));
}
BENCHMARK(FindShapedText);

}  // namespace
}  // namespace rt
