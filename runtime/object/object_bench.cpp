/*
 * Measures how long it takes to copy a tree the size of a screen and wake the copy. Screen builds
 * the sample outside any scene, with each part pointing at the next; CopyScreen instantiates it
 * under an active canvas and destroys each copy before making another.
 */
#include "runtime/object/object.h"

#include "runtime/base/type.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/rect_transform.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

// About as much data as a label or a button has.
class BenchPart : public Component {
    COMPONENT(BenchPart, Component)
    FIELDS(text, color, size, next, names)

public:
    void Awake() override { ++woken; }
    std::string text = "1234";
    Color color;
    float size = 30;
    Ref<BenchPart> next;
    std::vector<std::string> names;
    static inline int woken = 0;
};
REGISTER(BenchPart)

// 100 objects with 230 components: 100 transforms and 130 others.
std::unique_ptr<Object> Screen() {
    auto top = std::make_unique<Object>("screen");
    top->AddComponent<RectTransform>();
    BenchPart* last = &top->AddComponent<BenchPart>();
    for (int i = 1; i < 100; ++i) {
        // Every tenth object goes under top and the following nine under it: part10 gets part11 to
        // part19. part1 takes that role for part2 to part9, as top has no child yet.
        Object* parent = i % 10 ? top->Child(std::size_t(i) / 10 ? top->Children().size() - 1 : 0) : top.get();
        auto& object = (parent ? *parent : *top).Add(std::make_unique<Object>("part" + std::to_string(i)));
        object.AddComponent<RectTransform>();
        for (int k = 0; k < (i % 10 < 3 ? 2 : 1); ++k) {
            auto& part = object.AddComponent<BenchPart>();
            last->next = &part;
            last = &part;
        }
    }
    return top;
}

void CopyScreen(benchmark::State& state) {
    auto screen = Screen();
    auto& canvas = Object::Create("canvas");
    for (auto _ : state) {
        auto& copy = Instantiate(*screen, &canvas);
        // Destroying and freeing each copy is not timed.
        state.PauseTiming();
        copy.Destroy();
        World::FreeDestroyed();
        state.ResumeTiming();
    }
    state.counters["woken"] = double(BenchPart::woken) / double(state.iterations());
    ClearAll();
}
BENCHMARK(CopyScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace rt
