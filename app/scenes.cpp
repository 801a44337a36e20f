#include "app/scenes.h"

#include "framework/core/engine.h"
#include "framework/core/scene/scene_manager.h"
#include "runtime/content/bundles.h"
#include "runtime/content/scene_load.h"
#include "runtime/content/template.h"
#include "runtime/files/file_problems.h"
#include "runtime/files/files.h"
#include "runtime/frame/deferred.h"
#include "runtime/object/scene.h"

namespace rt {
namespace {

SceneLoad firstLoad;
std::string firstScene, startError;

std::string TakeDamagedFiles() {
    std::string damaged;
    for (auto& problem : TakeFileProblems()) {
        if (problem.kind == FileProblem::Damaged) damaged += "\n" + problem.path;
        else ReportFileProblem(std::move(problem));
    }
    return damaged;
}

// The framework's root is created after the first scene's Awake calls and before its first frame.
void AwaitFirst() {
    if (!firstLoad.Valid()) return;
    if (!firstLoad.Done()) {
        RunNextFrame(&AwaitFirst);
        return;
    }
    auto failure = std::exchange(firstLoad, {}).Error();
    // The scene has loaded in spite of these; the game reports them to the player.
    auto harmless = failure.empty() ? TakeFileProblems() : std::vector<FileProblem>();
    // Without these no message box can be shown. They stay in memory for the framework.
    auto root = GetBuiltIn<Template>("DefaultRes/Engine"), box = GetBuiltIn<Template>("ui_message_box");
    auto damaged = TakeDamagedFiles();
    for (auto& problem : harmless) ReportFileProblem(std::move(problem));
    if (!failure.empty() || !damaged.empty()) {
        if (damaged.find("\n" + DataFolder()) != damaged.npos && Bundles::Clear()) {  // published damaged
            firstLoad = SceneLoad(firstScene, SceneMode::Main);
            RunNextFrame(&AwaitFirst);
            return;
        }
        startError = "Files of the game are damaged. Please install it again." + (damaged.empty() ? "\n" + failure : damaged);
        return;
    }
    Norvane::Engine::PrepareEngine();
}

void OpenGameScene(const std::string& name) {
    if (auto* scenes = Norvane::Engine::GetService<Norvane::ISceneManager>()) {
        scenes->LoadMainScene(MakeShared<Norvane::GeneralSceneArguments>(scenes->MainSceneName(), name, ""));
        return;
    }
    firstScene = name;
    firstLoad = SceneLoad(name, SceneMode::Main);
    AwaitFirst();
}

}  // namespace

bool OpenScene(const std::string& name) {
    if (!ContentExists(name)) return false;
    OpenGameScene(name);
    return true;
}

bool SceneIsOpen(const std::string& name) {
    auto* scenes = Norvane::Engine::GetService<Norvane::ISceneManager>();
    bool isReloading = scenes && scenes->MainSceneName() == name && scenes->LoadingPercentCompletion() < 1;
    return World::FindScene(name) && !isReloading;
}

void CheckFramework() {
    if (!startError.empty()) throw std::runtime_error(std::exchange(startError, {}));
}

}  // namespace rt
