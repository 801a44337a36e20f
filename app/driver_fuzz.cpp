// The driver must either play a script or throw a DriverError, whatever the script contains.
#include "app/driver.h"

#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/frame/clock.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"

namespace rt {
namespace {

int frames;
void Frame() {
    // Throwing here ends a script that asks for too many frames, such as a very long step, on the
    // 2001st. The count stays above the limit, so a further call throws too.
    if (++frames > 2000) throw DriverError("long enough");
    StepFrame();
}

void BuildScene() {
    // The node b spans 350 to 450 from the centre, but its masked parent reaches only 150, so b
    // starts out of view.
    World::Main().root.Add(ReadLayout(R"(
        <node name="a" at="center" size="300">
          <RectMask/><Graphic/>
          <node name="b" at="center" y="400" size="100">
            <InputField label="t"/>
            <node name="t" at="center" size="100"><Label text="c"/></node>
          </node>
        </node>)",
                                      "fuzz"));
}

}  // namespace
}  // namespace rt

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace rt;
    std::string_view script(reinterpret_cast<const char*>(data), size);
    for (auto word : {"home", "send"})  // these need a server
        if (script.find(word) != script.npos) return 0;
    LogWatch log;
    Clock::SetStepped(true);
    // The count outlives the call; without this, a later input would start with frames already
    // used up.
    frames = 0;
    Driver driver(Frame);
    driver.timeout = 0.1;
    try {
        BuildScene();
        driver.Run(script, "fuzz");
    } catch (const DriverError&) {}
    // Reached after a failed script as well as a played one, since the fuzzer calls this function
    // repeatedly in one process.
    ClearAll();
    return 0;
}
