// The sample screens, to look at and to play with: ./play --scene market
#include "app/scenes.h"
#include "app/driver.h"
#include "runtime/base/type.h"
#include "runtime/object/scene.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/canvas.h"

namespace samples {
namespace {

using namespace rt;

// Any class by its name, laid out for the screen as it is.
bool Open(const std::string& screen) {
    auto* type = FindClass(screen);
    if (!type) return false;
    World::Main().root.Add(SketchScreen(*type, CanvasRect().Size()));
    return true;
}

[[maybe_unused]] const bool scenes[] = {
    AddTrialScene("title", [] { Open("SampleTitle"); }), AddTrialScene("naming", [] { Open("SampleNaming"); }),
    AddTrialScene("home", [] { Open("SampleHome"); }),   AddTrialScene("market", [] { Open("SampleMarket"); }),
    AddTrialScene("clan", [] { Open("SampleClan"); }),   AddTrialScene("heroes", [] { Open("SampleHeroes"); }),
    AddTrialScene("quest", [] { Open("SampleQuest"); }), AddTrialScene("summon", [] { Open("SampleSummon"); }),
};

}  // namespace
}  // namespace samples
