#include "app/scenes.h"

#include "framework/core/engine.h"
#include "framework/core/scene/scene_manager.h"
#include "runtime/content/scene_load.h"
#include "runtime/frame/later.h"
#include "runtime/object/scene.h"

#include <map>

namespace rt {
namespace {

std::map<std::string, void (*)()>& Trials() {
    static std::map<std::string, void (*)()> all;
    return all;
}

SceneLoad first;

// The framework's root is created after the first scene's Awake calls and before its first frame.
void AwaitFirst() {
    if (!first.Valid()) return;
    if (!first.Done()) return Later(&AwaitFirst);
    first = {};
    Norvane::Engine::PrepareEngine();
}

void OpenGameScene(const std::string& name) {
    if (auto* scenes = Norvane::Engine::GetService<Norvane::ISceneManager>())
        return scenes->LoadMainScene(MakeShared<Norvane::GeneralSceneArguments>(scenes->MainSceneName(), name, ""));
    first = SceneLoad(name, SceneMode::Main);
    AwaitFirst();
}

}  // namespace

bool AddTrialScene(const char* name, void (*build)()) { return Trials().emplace(name, build).second; }

bool OpenScene(const std::string& name) {
    auto trial = Trials().find(name);
    if (trial == Trials().end()) {
        if (!ContentExists(name)) return false;
        OpenGameScene(name);
        return true;
    }
    World::RemoveScene(World::Main());
    World::SetMain(World::AddScene(name));
    trial->second();
    return true;
}

bool SceneIsOpen(const std::string& name) {
    auto* scenes = Norvane::Engine::GetService<Norvane::ISceneManager>();
    bool comesAgain = scenes && scenes->MainSceneName() == name && scenes->LoadingPercentCompletion() < 1;
    return World::FindScene(name) && !comesAgain;
}

std::string TrialSceneNames() {
    std::string names;
    for (auto& [name, build] : Trials()) names += (names.empty() ? "" : ", ") + name;
    return names;
}

}  // namespace rt
