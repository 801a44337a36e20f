/*
 * Moves a runner along local x by playing the motions of a script. A routine takes the script
 * letter by letter and starts one fixed-step tween per clip, while the tweens' callbacks report
 * the running time and watch for the goal at END_X. Reaching it kills the tweens, stops the
 * routine and hands the runner to the completion callback.
 */
#include "game/devscenes/sandbox_race_chicken.h"

namespace game::test {

REGISTER(RaceChickenTest)

void RaceChickenTest::StartRacing(std::vector<std::string> script, Action<int, double> onTime,
                                  Action<RaceChickenTest&> onCompleted) {
    actionList = std::move(script);
    updateTime = std::move(onTime);
    onRaceCompleted = std::move(onCompleted);
    // The routine below starts as Parallel and would not replace a running one, so the old race is
    // stopped here first.
    racingHandle.Stop();
    updateTime(id, 0);
    time = 0;
    racingHandle = StartRoutine(this, "racing", IfRunning::Parallel, StopWhen::Destroyed, Racing());
}

Routine RaceChickenTest::Racing() {
    KillTweens(&GetTransform());
    float endX = 0;
    // Loops over a copy kept in the coroutine's frame, because StartRacing may replace actionList
    // while this routine is suspended.
    for (auto& letter : std::vector(actionList)) {
        auto motion = RaceChickenAnimatorController::GetAnimatorRacingMotion(letter);
        animatorCtrler->PlayAnimatorMotion(motion);
        for (auto& clip : animatorCtrler->GetMoveMotionClipDataList(motion)) {
            KillTweens(&GetTransform(), true);
            co_await CancellationPoint();  // the end of the previous clip may be the goal
            // Targets are absolute: clips that move 2 and then 3 units aim at x 2 and x 5, so a
            // clip that was cut short does not shift the later ones.
            endX += clip.moveX;
            MoveLocalX(&GetTransform(), endX, clip.time)
                .SetFixed()
                .OnStep({this, &RaceChickenTest::OnChickenRacing})
                .OnComplete({this, &RaceChickenTest::CheckRaceCompleted});
            co_await Seconds(clip.time);
        }
    }
}

void RaceChickenTest::OnChickenRacing() {
    // The step that reaches END_X adds no time, so the last value reported is that of the step
    // before.
    if (Progress() < END_X) updateTime(id, time += Clock::fixedStep);
    else CheckRaceCompleted();
}

void RaceChickenTest::CheckRaceCompleted() {
    // Needed because this also runs at the end of clips that stop short of the goal.
    if (Progress() < END_X) return;
    KillTweens(&GetTransform());
    racingHandle.Stop();
    // The callback is taken out before it is called, so it can start a new race without its own
    // callback being cleared afterwards.
    std::exchange(onRaceCompleted, {})(*this);
}

void RaceChickenTest::SetGoalAnim(bool isFirstGoal) {
    animatorCtrler->PlayAnimatorMotion(isFirstGoal ? EAnimatorChickenMotion::Stand02 : EAnimatorChickenMotion::Stand);
}

void RaceChickenTest::ShowRaceResult(int rank) {
    TransformUtils::ResetLocalTransform(GetTransform(), /*resetRotation=*/true, /*resetScale=*/false);
    animatorCtrler->PlayWinMotion(rank);
}

}  // namespace game::test
