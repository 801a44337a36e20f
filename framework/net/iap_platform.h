// The stores that a purchase may go through, as the game server numbers them.
#pragma once
#include "runtime/base/enumeration.h"

namespace Norvane {

ENUM(EIAPPlatform, SANDBOX = -1, GOOGLEPLAY = 1, APPLESTORE, MYCARD, THIRDPARTY_ANDROID, THIRDPARTY_IOS, THIRDPARTY, ONESTORE,
     GALAXYSTORE)

}  // namespace Norvane
