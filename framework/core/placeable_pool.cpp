#include "framework/core/placeable_pool.h"

#include "runtime/object/transform.h"

namespace Norvane {

void Park(Object& copy, Object& root) {
    copy.SetActive(false);
    copy.SetParent(&root, false);
    copy.GetTransform().SetLocalPosition({});
    copy.GetTransform().SetLocalRotation({});
}

}  // namespace Norvane
