// Receives the device's push messages. It only logs them.
#pragma once

namespace game {

struct VaskPush {
    static void Init();
};

}  // namespace game
