// Opens a scene of the content by name, starting the framework with the first one.
#pragma once
#include <string>

namespace rt {

// Replaces the main scene in a later frame. Returns false if the name is unknown.
bool OpenScene(const std::string& name);
bool SceneIsOpen(const std::string& name);
// Throws if the framework could not be started. Call it once per frame.
void CheckFramework();

}  // namespace rt
