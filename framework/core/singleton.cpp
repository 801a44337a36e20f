/*
 * Finds the component that serves as a singleton, or creates it. Collect walks the object trees of
 * the world's scenes, parents before children, and FindOrCreateSingleton returns the first match
 * or adds the component to a new object named after the type.
 */
#include "framework/core/singleton.h"

#include "runtime/base/type.h"
#include "runtime/object/scene.h"

namespace Norvane {
namespace {

void Collect(const Object& object, const Type& type, std::vector<Component*>& to) {
    // Skips the whole subtree: if the only instance sits below an inactive object, another one is
    // created.
    if (!object.IsActive()) return;
    if (auto* found = object.Get(type)) to.push_back(found);
    for (auto& child : object.Children()) Collect(*child, type, to);
}

}  // namespace

// Searches the scenes first: an instance may exist whose Awake has not run yet.
Component& FindOrCreateSingleton(const Type& type) {
    std::vector<Component*> found;
    for (auto& scene : World::Scenes()) Collect(scene->root, type, found);
    if (found.empty()) {
        auto& made = Object::Create(type.name).AddComponent(type);
        LogInfo("[Singleton] An instance of " + std::string(type.name) + " is needed: it was created and survives scene loads.");
        return made;
    }
    if (found.size() == 1) LogInfo("[Singleton] Using instance already created: " + found.front()->Name());
    else
        LogError(
            "[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might "
            "fix it.");
    return *found.front();
}

}  // namespace Norvane
