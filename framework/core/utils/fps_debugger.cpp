#include "framework/core/utils/fps_debugger.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(FPSDebugger)

namespace {

// An editing aid in scenes; destroys itself at run time.
class UIRootForEditing : public Component {
    COMPONENT(UIRootForEditing, Component)
    FIELDS()
    void Awake() override { GetObject().Destroy(); }
};
constinit const Type UIRootForEditing::rtType = RecordType<UIRootForEditing>("UIRoot__forEditing");
[[maybe_unused]] const bool registered = AddClass(UIRootForEditing::rtType, typeid(UIRootForEditing));

}  // namespace
}  // namespace Norvane
