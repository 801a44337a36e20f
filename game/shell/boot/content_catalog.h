// Learns what content the servers have, before any of it is fetched. It ends whatever comes of that: what is here already is
// good to play with.
#pragma once
#include "runtime/frame/routine.h"

namespace game {

rt::Routine InitAddressableSystem();

}  // namespace game
