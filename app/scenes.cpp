#include "app/scenes.h"

#include "runtime/content/scene_load.h"
#include "runtime/object/scene.h"

#include <map>

namespace rt {
namespace {

std::map<std::string, void (*)()>& Trials() {
    static std::map<std::string, void (*)()> all;
    return all;
}

}  // namespace

bool AddTrialScene(const char* name, void (*build)()) { return Trials().emplace(name, build).second; }

bool OpenScene(const std::string& name) {
    auto trial = Trials().find(name);
    if (trial == Trials().end()) {
        if (!ContentExists(name)) return false;
        SceneLoad(name, SceneMode::Main);
        return true;
    }
    World::RemoveScene(World::Main());
    World::SetMain(World::AddScene(name));
    trial->second();
    return true;
}

std::string TrialSceneNames() {
    std::string names;
    for (auto& [name, build] : Trials()) names += (names.empty() ? "" : ", ") + name;
    return names;
}

}  // namespace rt
