// A runner of the race sandbox: plays a typed script, and reports its running time and its finish.
#pragma once
#include "game/minigames/racing/race_chicken.h"

namespace game::test {

class RaceChickenTest : public Component {
    COMPONENT(RaceChickenTest, Component)
    FIELDS(animatorCtrler, id)

public:
    static constexpr int END_X = 28;

    void StartRacing(std::vector<std::string> script, Action<int, double> onTime, Action<RaceChickenTest&> onCompleted);
    void SetGoalAnim(bool isFirstGoal);
    void ShowRaceResult(int rank);

    RaceChickenAnimatorController& AnimatorCtrler() const { return *animatorCtrler; }
    float Progress() const { return GetTransform().LocalPosition().x; }

private:
    Routine Racing();
    void OnChickenRacing();
    void CheckRaceCompleted();

    Ref<RaceChickenAnimatorController> animatorCtrler;
    int id = 0;  // the index of its time display

    std::vector<std::string> actionList;
    RoutineHandle racingHandle;
    Action<RaceChickenTest&> onRaceCompleted;
    double time = 0;
    Action<int, double> updateTime;
};

}  // namespace game::test
