/*
 * Times EventSystem::Move, called directly rather than through Input's queue, while touch 0 is
 * held over a list of 200 children whose handlers do nothing, with the setup and the press kept
 * outside the timed loop.
 */
#include "runtime/input/event_system.h"

#include "runtime/base/type.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/rect_transform.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

class Pulled : public Component, public DragHandler, public PointerClickHandler {
    COMPONENT(Pulled, Component)
    FIELDS()

public:
    void OnDrag(const PointerEvent&) override {}
    void OnPointerClick(const PointerEvent&) override {}
};
REGISTER(Pulled)

// One move event while dragging a list of 200 items.
void MoveOverAScreen(benchmark::State& state) {
    auto& list = Object::Create("list");
    list.AddComponent<Graphic>().GetRectTransform().SetSize({1900, 1000});
    list.AddComponent<Pulled>();
    for (int i = 0; i < 200; ++i) {
        auto& thing = Object::Create("thing", &list);
        // Twenty columns and ten rows, 90 apart: item 0 is at (-855, -405) and item 199 at (855,
        // 405).
        thing.AddComponent<Graphic>().GetRectTransform().SetAnchoredPosition(
            {float(i % 20) * 90 - 855, float(i / 20) * 90 - 405});
        thing.AddComponent<Pulled>();
    }
    EventSystem::Press(0, {960, 540});
    float x = 0;
    // Each step is longer than the drag threshold and x wraps at 1900, so after 1891 comes 22.
    for (auto _ : state) EventSystem::Move(0, {x = std::fmod(x + 31, 1900.f), 540});
    ClearAll();
}
BENCHMARK(MoveOverAScreen);

}  // namespace
}  // namespace rt
