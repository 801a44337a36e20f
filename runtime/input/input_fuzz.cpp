// For any event sequence, every press ends exactly once, and no drag ends without having begun.
#include "runtime/base/type.h"
#include "runtime/input/event_system.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/ui/graphic.h"

#include <cstdlib>

namespace rt {
namespace {

// Counts open presses and drags for each touch and aborts as soon as a count leaves the range 0 to
// 1.
class Counted : public Component,
                public PointerDownHandler,
                public PointerUpHandler,
                public BeginDragHandler,
                public DragHandler,
                public EndDragHandler {
    COMPONENT(Counted, Component)
    FIELDS()

public:
    void OnPointerDown(const PointerEvent& e) override { Count(down, e, 1); }
    void OnPointerUp(const PointerEvent& e) override { Count(down, e, -1); }
    void OnBeginDrag(const PointerEvent& e) override { Count(drags, e, 1); }
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& e) override { Count(drags, e, -1); }

private:
    static void Count(int (&counts)[3], const PointerEvent& e, int by) {
        // The id is a valid index because the fuzzer sends only touches 0 to 2.
        int count = counts[e.id] += by;
        if (count < 0 || count > 1) std::abort();
    }
    int down[3] = {}, drags[3] = {};
};
REGISTER(Counted)

}  // namespace
}  // namespace rt

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace rt;
    auto& list = Object::Create("list");
    list.AddComponent<Graphic>();
    list.AddComponent<Counted>();
    auto& button = Object::Create("button", &list);
    button.AddComponent<Graphic>();
    button.AddComponent<Counted>();
    // Four bytes make one event; up to three bytes left at the end are ignored.
    for (std::size_t i = 0; i + 3 < size; i += 4) {
        // The low three bits choose among the eight kinds. Bits 64 and 128 are separate from them:
        // 192 is a press, then a frame, then a flip of the enabled flag.
        auto kind = DeviceEvent::Kind(data[i] % 8);
        Input::Send({kind,
                     data[i + 1] % 3,
                     {900 + float(data[i + 2]), 480 + float(data[i + 3])},
                     {1, 1},
                     {char(data[i + 1])},
                     KeyCode(data[i + 2] % 13)});
        if (data[i] & 64) StepFrame();
        if (data[i] & 128) EventSystem::enabled = !EventSystem::enabled;
    }
    Input::CancelTouches();
    // A frame dispatches at least one queued event. At most size / 4 events and three cancels are
    // waiting, so size + 1 frames also leave one to drop the last ended touch.
    for (std::size_t i = 0; i <= size; ++i) StepFrame();
    if (Input::TouchCount()) std::abort();
    ClearAll();
    return 0;
}
