/*
 * Measures what a frame costs while a long virtualized list scrolls. The benchmark builds the list
 * from XML, fills it with records, runs enough frames to warm the caches and then times single
 * frames. Besides the time it reports heap allocations per frame and the number of texts shaped
 * during the whole measurement.
 */
#include "framework/ui/controls/list/norvane_scroll.h"

#include <benchmark/benchmark.h>

#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/allocations.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/draw/text_layout.h"
#include "runtime/frame/clock.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/scroll_view.h"

namespace Norvane {
namespace {

// The two texts a row displays.
class BenchRecord : public NorvaneScrollCellData {
public:
    std::string name, state;
};
class BenchCell : public NorvaneScrollCell {
    COMPONENT(BenchCell, NorvaneScrollCell)
    FIELDS(name, state)

public:
    void SetData(const Shared<NorvaneScrollCellData>& data) override {
        // The cast is unchecked, so this cell may only be given BenchRecord data.
        auto& record = static_cast<BenchRecord&>(*data);
        name->SetText(record.name);
        state->SetText(record.state);
    }
    Ref<NorvaneText> name, state;
};
REGISTER(BenchCell)

constexpr const char* list = R"(
        <node name="list" at="center" size="1000 900">
          <Image/><ScrollView content="content" horizontal="false"/><RectMask/>
          <NorvaneScroll scroll="." layoutGroup="content" cellMouldcast="sample"/>
          <object name="content">
            <RectTransform anchorMin="0 1" anchorMax="1 1" pivot="0.5 1" sizeDelta="0 0"/>
            <VerticalLayoutGroup spacing="10"/>
            <object name="sample" hidden="true">
              <RectTransform sizeDelta="1000 100"/><Image/><BenchCell name="name" state="state"/>
              <node name="icon" at="center" size="80"><Image/></node>
              <node name="name" at="center" size="400 80"><Label/><NorvaneText/></node>
              <node name="state" at="center" size="400 80"><Label/><NorvaneText/></node>
            </object>
          </object>
        </node>)";

// Scrolls 1,000 records by one row every other frame, with the text cache already warm.
void ScrollLongList(benchmark::State& state) {
    // Frames advance by stepping instead of following real time, so each run does the same work.
    Clock::SetStepped(true);
    SetScreen({1920, 1080});
    auto& scroll = *Instantiate(*ReadLayout(list, "list")).Get<NorvaneScroll>();
    ScrollRecords records;
    for (int i = 0; i < 1000; ++i) {
        auto record = MakeShared<BenchRecord>();
        // Names repeat after 100 rows, so the warm-up meets every text that the timed frames show.
        record->name = "Row " + std::to_string(i % 100);
        record->state = i % 3 ? "waiting" : "done";
        records.push_back(record);
    }
    scroll.SetData(std::move(records));
    float position = 1;
    auto frame = [&] {
        // The range is 1000 * 110 - 10 - 900 = 109090, and 0.0005 of it is about 55, half a row.
        // At 0.1 the list jumps back to the top, after about 1800 frames.
        position = position > 0.1f ? position - 0.0005f : 1;
        scroll.scroll->SetNormalizedPosition(Axis::Vertical, position);
        StepFrame();
        // Asking for the canvas items counts their cost in the frame, and using the result keeps
        // the call from being optimized away.
        benchmark::DoNotOptimize(ListCanvas().items.size());
    };
    // 2000 frames cover a full pass and the jump back to the top.
    for (int i = 0; i < 2000; ++i) frame();
    // The counters are read after the warm-up, so building the list is left out of the results.
    auto before = allocations;
    int shaped = TextLayout::shaped;
    for (auto _ : state) frame();
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
    state.counters["shaped"] = double(TextLayout::shaped - shaped);
    ClearAll();
}
BENCHMARK(ScrollLongList)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Norvane
