// Small scenes of our own, each to look at one thing: ./play --scene NAME. Anything else is a scene of the content.
#pragma once
#include <string>

namespace rt {

// For a file of its own, at its top:  static const bool added = AddTrialScene("sounds", [] { ... });
bool AddTrialScene(const char* name, void (*build)());

// In place of the main scene. Scenes of the content come in a later frame. False if there is none of that name.
bool OpenScene(const std::string& name);
bool SceneIsOpen(const std::string& name);
std::string TrialSceneNames();

}  // namespace rt
