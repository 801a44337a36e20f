// Helpers shared by the home scene and the chapter maps.
#pragma once
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/waits.h"
#include "game/ui/screen.h"

namespace game {

constexpr int stationsPerChapter = 5, questsPerStation = 4, starsPerQuest = 3;

constexpr int StationOfVipBoss(int questId) { return (questId + 4) % stationsPerChapter; }
constexpr bool IsLastQuestOfChapter(int questId) { return questId % 100 == 54; }

// Awaits a child coroutine that ends with its owner.
inline Ended RunTied(Component* owner, Routine routine) {
    return Ended(StartRoutine(owner, "child", IfRunning::Parallel, StopWhen::Destroyed, std::move(routine)));
}

// Loads a template, cached until the scene exits, and passes it on. A template that cannot be loaded is skipped.
Routine WithTemplate(std::string address, Action<const Object&> use);
// Plays a one-shot effect and then destroys its object.
void PlayOnce(Object& effect);
// The point of the canvas that covers this point of the 3D scene.
Vector3 SceneToCanvas(Vector3 point);

// Starts a tutorial that follows a battle, unless it has no row or is already done. Returns whether it started.
bool StartPendingTutorial(const SceneArgumentBase& arguments, Action<> onComplete);
// Reopens the screens that the previous scene has requested, once, each above the one before.
void ReplayUiCommands(Component& scene, SceneArgumentBase& arguments);
bool IsReplayingUiCommands();

}  // namespace game
