// Scenes by address. Their files are written like templates; the children of the top object are the scene's objects.
#pragma once
#include "runtime/content/load.h"

namespace rt {

enum class SceneMode {
    Main,   // in place of all scenes but the lasting one, whose objects are destroyed first, hooks included
    Beside  // those that are there; World::RemoveScene ends it again
};

// The scene comes whether or not somebody keeps this handle, and its objects wake in the frame that finishes the load.
// If it cannot be read the load fails, and everything stays as it was.
class SceneLoad : public AnyLoad {
public:
    SceneLoad() = default;
    SceneLoad(const std::string& address, SceneMode mode);
    Scene* Result() const;  // named by its address; none once it has ended
};

}  // namespace rt
