/*
 * Parks pooled copies by switching them off before hanging them under the pool's root.
 */
#include "framework/core/placeable_pool.h"

#include "framework/core/utils/transform_utils.h"

namespace Norvane {

void Deactivate(Object& copy, Object& root) {
    copy.SetActive(false);
    TransformUtils::SetParentAndResetLocalStats(copy.GetTransform(), root.GetTransform(), false);
}

}  // namespace Norvane
