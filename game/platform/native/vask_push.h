// Receives the device's push messages. It only logs them.
#pragma once

namespace game {

// Unused interface (docs/architecture.md)
struct VaskPush {
    static void Init();
};

}  // namespace game
