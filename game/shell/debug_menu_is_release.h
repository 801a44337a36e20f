// Whether the debug menu considers this a release build.
#pragma once

namespace game {

// Unused interface (docs/architecture.md)
struct DebugMenuIsRelease {
    static inline bool isRelease = false;
};

}  // namespace game
