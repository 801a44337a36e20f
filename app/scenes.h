// Opens scenes by name: a scene of the content, or one that a test builds in code.
#pragma once
#include <string>

namespace rt {

// Registers a scene that is built in code:  static const bool added = AddTrialScene("sounds", [] { ... });
bool AddTrialScene(const char* name, void (*build)());

// Replaces the main scene. A content scene loads in a later frame. Returns false if the name is unknown.
bool OpenScene(const std::string& name);
bool SceneIsOpen(const std::string& name);
std::string TrialSceneNames();

}  // namespace rt
