#include "framework/forward.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

// A screen root that exists only while a scene is edited.
class UIRootForEditing : public Component {
    COMPONENT(UIRootForEditing, Component)
    FIELDS()
    void Awake() override { GetObject().DestroyNow(); }
};
constinit const Type UIRootForEditing::rtType = RecordType<UIRootForEditing>("UIRoot__forEditing");
[[maybe_unused]] const bool registered = AddClass(UIRootForEditing::rtType, typeid(UIRootForEditing));

}  // namespace
}  // namespace Norvane
