// One runner of a chicken race. Its run is not simulated: it plays the server's script clip by clip along its local x axis,
// until it reaches the goal line.
#pragma once
#include "game/minigames/racing/race_chicken_animator_controller.h"

namespace game {

class RaceChicken : public Component {
    COMPONENT(RaceChicken, Component)
    FIELDS(animatorCtrler)

public:
    static constexpr float GOAL_POS_X = 28;
    using ClipHandler = Action<RaceChicken&, const RaceChickenMoveClipData&>;

    void Init(game::RaceChickenData data, ClipHandler onClipPlay);
    void StartRacing(Action<RaceChicken&> onGoal);
    void OnChickenGoal(bool isFirstGoal);  // runs out past the line
    void OnRaceResult(int rank);           // call it after moving the chicken under the winners' stand

    RaceChickenAnimatorController& AnimatorCtrler() const { return *animatorCtrler; }
    const game::RaceChickenData& RaceChickenData() const { return raceChickenData; }
    float Progress() const { return GetTransform().LocalPosition().x; }

    Ref<RaceChickenAnimatorController> animatorCtrler;

private:
    Routine Racing();
    void CheckRaceCompleted();

    game::RaceChickenData raceChickenData;
    std::vector<std::string> actionList;
    RoutineHandle racingHandle;
    Tween move;
    Action<RaceChicken&> onChickenGoal;
    ClipHandler onMoveClipPlay;
};

// Resets a runner's local position, and turns it to face along its lane.
void PlaceOnStartMark(Transform& runner);

// Where a script takes a chicken, at a steady speed within each clip.
struct ScriptRun {
    double distance = 0, time = 0;
    std::size_t letters = 0;  // how many are played; those after the goal are not
};
ScriptRun MeasureScript(const RaceChickenAnimatorController& controller, const std::vector<std::string>& script);

}  // namespace game
