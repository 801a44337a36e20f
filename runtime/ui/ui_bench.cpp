/*
 * Times the UI's layout, idle frames, canvas listing and scrolling on columns of generated rows.
 * Each benchmark builds its objects and settles the layout before the loop where layout is not the
 * subject, then calls ClearAll so that the next one does not measure them too.
 */
#include "runtime/base/allocations.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/layout/layout_element.h"
#include "runtime/ui/layout/line_layout_group.h"
#include "runtime/ui/scroll_view.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

// Reports a constant size, so the layout timings contain the work of the groups and no measuring
// of text.
class BenchWords : public Graphic, public LayoutPart {
    COMPONENT(BenchWords, Graphic)
    FIELDS()

public:
    LayoutSize GetLayoutSize(Axis axis) override { return {0, axis == Axis::Horizontal ? 120.f : 40.f, -1}; }
};
REGISTER(BenchWords)

RectTransform& Add(std::string name, RectTransform* parent) {
    return Object::Create(std::move(name), parent ? &parent->GetObject() : nullptr).AddComponent<RectTransform>();
}

// A column of rows with five rectangles each.
RectTransform& Column(int rows, RectTransform* parent = nullptr) {
    auto& column = Add("column", parent);
    // The height of 0 is only a start; the ContentSizeFitter derives it from the rows.
    column.SetSize({1000, 0});
    column.GetObject().AddComponent<VerticalLayoutGroup>().SetExpands({true, false});
    column.GetObject().AddComponent<ContentSizeFitter>().SetFit(Axis::Vertical, ContentSizeFitter::Fit::PreferredSize);
    for (int i = 0; i < rows; ++i) {
        auto& row = Add("row", &column);
        row.GetObject().AddComponent<Graphic>();
        row.GetObject().AddComponent<HorizontalLayoutGroup>().SetSpacing(10);
        for (int k = 0; k < 4; ++k) Add("words", &row).GetObject().AddComponent<BenchWords>();
    }
    return column;
}

void LayoutScreen(benchmark::State& state) {
    auto& column = Column(60);  // 301 rectangles
    float width = 1000;
    for (auto _ : state) {
        // Alternates between 1001 and 1000, so every pass has a real change to lay out.
        column.SetSize(Axis::Horizontal, width = 2001 - width);
        UpdateLayout();
    }
    ClearAll();
}
BENCHMARK(LayoutScreen)->Unit(benchmark::kMicrosecond);

void IdleFrame(benchmark::State& state) {
    Clock::SetStepped(true);
    Column(60);
    // Lets the new objects settle, so that their first layout is not counted as idle work.
    StepFrames(1);
    auto before = allocations;
    for (auto _ : state) {
        StepFrame();
        benchmark::DoNotOptimize(ListCanvas().items.size());
    }
    // The total over all iterations, not per frame, so even a single stray allocation shows.
    state.counters["allocations"] = double(allocations - before);
    ClearAll();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

void ListScreen(benchmark::State& state) {
    Column(60);
    UpdateLayout();
    for (auto _ : state) {
        // Marks the world as changed in each pass, unlike in IdleFrame, so the listing is timed
        // with a change pending.
        ++World::changes;
        benchmark::DoNotOptimize(ListCanvas().items.size());
    }
    ClearAll();
}
BENCHMARK(ListScreen)->Unit(benchmark::kMicrosecond);

// A thousand rows of five rectangles each, about twenty of them visible.
void ScrollThousandRows(benchmark::State& state) {
    Clock::SetStepped(true);
    auto& window = Add("window", nullptr);
    window.SetSize({1000, 800});
    window.GetObject().AddComponent<RectMask>();
    auto& list = window.GetObject().AddComponent<ScrollView>();
    list.content = &Column(1000, &window);
    StepFrame();
    // Read after the first frame, which keeps the building of the rows out of the count.
    std::size_t shown = 0, before = allocations;
    float position = 0;
    for (auto _ : state) {
        // Vertically 0 is the end of the list, so this scrolls from the bottom towards the top in
        // steps of a thousandth of the range and jumps back after reaching 0.9. Each frame thus
        // has a new position to show.
        list.SetNormalizedPosition(Axis::Vertical, position = position < 0.9f ? position + 0.001f : 0);
        StepFrame();
        shown = ListCanvas().items.size();
    }
    state.counters["shown"] = double(shown);
    // Averaged per frame, while the shown counter holds the item count of the last frame only.
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
    ClearAll();
}
BENCHMARK(ScrollThousandRows)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace rt
