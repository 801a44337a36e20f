#pragma once
#include "runtime/base/enumeration.h"

namespace Norvane {

// The lifetime of a registration: until the main scene is left, or until it is removed explicitly.
ENUM(CacheMethod, CacheUntilSceneExit, Permanent)

}  // namespace Norvane
