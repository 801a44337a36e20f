// Whether the debug menu considers this a release build.
#pragma once

namespace game {

struct DebugMenuIsRelease {
    static inline bool isRelease = false;
};

}  // namespace game
