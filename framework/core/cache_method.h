#pragma once
#include "runtime/base/enumeration.h"

namespace Norvane {

// How long a registration lasts: until the main scene is left, or until it is taken back.
ENUM(CacheMethod, CacheUntilSceneExit, Permanent)

}  // namespace Norvane
