// The script step "store", which scripts the device's store: "deferred" and "late" for the next payment, "approve" for all open
// ones.
#include "app/driver.h"
#include "runtime/device/scripted_services.h"

namespace app {
namespace {

using namespace rt;

void StoreStep(Driver&, std::string_view what) {
    auto& store = static_cast<ScriptedStore&>(*PlatformServices().store);
    if (what == "approve") store.Approve();
    else if (what == "deferred") store.answers.push_back({ScriptedStore::Answer::Deferred});
    else if (what == "late") store.answers.push_back({ScriptedStore::Answer::Late});
    else throw DriverError("deferred, late or approve was expected");
}

[[maybe_unused]] const bool storeStepAdded = Driver::AddStep("store", StoreStep);

}  // namespace
}  // namespace app
