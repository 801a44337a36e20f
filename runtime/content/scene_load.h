// Loads scenes by address. A scene file is a layout; the children of its top element become the scene's root objects.
#pragma once
#include "runtime/content/load.h"

namespace rt {

enum class SceneMode {
    Main,     // replaces all scenes but the persistent one; their objects are destroyed first
    Additive  // World::RemoveScene unloads it
};

// The scene loads even if the handle is dropped, and its objects wake in the frame that completes the load.
// If the file cannot be read, the load fails and the current scenes stay.
class SceneLoad : public AnyLoad {
public:
    SceneLoad() = default;
    SceneLoad(const std::string& address, SceneMode mode);
    Scene* Result() const;  // named after its address; null once it is unloaded
};

}  // namespace rt
