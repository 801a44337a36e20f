// The driver must either play a script or throw a DriverError, whatever the script contains.
#include "app/driver.h"

#include "app/scenes.h"
#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/json_template.h"
#include "runtime/object/scene.h"

namespace rt {
namespace {

int frames;
void Frame() {
    if (++frames > 2000) throw DriverError("long enough");
    StepFrame();
}

const bool added = AddTrialScene("s", [] {
    World::Main().root.Add(
        ReadTemplate(R"({"name": "a", "RectTransform": {"sizeDelta": [300, 300]}, "RectMask": {}, "Graphic": {}, "children": [
        {"name": "b", "RectTransform": {"anchoredPosition": [0, 400]}, "InputField": {"label": "t"}, "children": [
            {"name": "t", "RectTransform": {}, "Label": {"text": "c"}}]}]})",
                     "fuzz"));
});

}  // namespace
}  // namespace rt

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace rt;
    std::string_view script(reinterpret_cast<const char*>(data), size);
    for (auto word : {"shot", "login"})  // these write files or contact servers
        if (script.find(word) != script.npos) return 0;
    LogWatch log;
    Clock::SetStepped(true);
    frames = 0;
    Driver driver(Frame);
    driver.timeout = 0.1;
    try {
        driver.Scene("s");
        driver.Run(script, "fuzz");
    } catch (const DriverError&) {}
    ClearAll();
    return 0;
}
