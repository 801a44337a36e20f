/*
 * Plays a runner's script as a coroutine, with one local x tween for each clip and a goal check on
 * the tween's steps and at its end. At x = 28 the check stops both and hands the runner to the
 * goal callback, which leads back to OnChickenGoal for the run-out. Init must come before
 * StartRacing, since it supplies the script and the clip handler. MeasureScript makes the same
 * walk in plain arithmetic, without frames or animation.
 */
#include "game/minigames/racing/race_chicken.h"

#include "game/game_layer.h"

namespace game {

REGISTER(RaceChicken)

void RaceChicken::Init(game::RaceChickenData data, ClipHandler onClipPlay) {
    raceChickenData = std::move(data);
    onMoveClipPlay = std::move(onClipPlay);
    actionList = raceChickenData.action;
    GetObject().SetActive(true);
    PlaceableUtils::SetLayerRecursively(GetObject(), EGameLayer::PlayerBattleCamp);
    PlaceOnStartMark(GetTransform());
    GetTransform().SetLocalScale({1, 1, 1});
}

void RaceChicken::StartRacing(Action<RaceChicken&> onGoal) {
    onChickenGoal = std::move(onGoal);
    racingHandle.Stop();
    PlaceOnStartMark(GetTransform());
    racingHandle = StartRoutine(this, "racing", IfRunning::Parallel, StopWhen::Destroyed, Racing());
}

Routine RaceChicken::Racing() {
    move.Kill();
    float endX = 0;
    // Clips end on a schedule. Waits that each round up to a frame would add up, and could change the order at the goal.
    double clipEnd = Clock::Game();
    // The coroutine is suspended between clips. Looping over a copy keeps the iterators valid if
    // Init replaces actionList meanwhile.
    for (auto& letter : std::vector(actionList)) {
        auto motion = RaceChickenAnimatorController::GetAnimatorRacingMotion(letter);
        animatorCtrler->PlayAnimatorMotion(motion);
        if (auto sound = PlayerChickenRacing::GetMoveSfxId(int(motion)); !sound.empty()) Game::PlayOneShotSFX(sound);

        for (auto& clip : animatorCtrler->GetMoveMotionClipDataList(motion)) {
            move.Kill(true);
            co_await CancellationPoint();  // the end of the previous clip may be the goal
            // Targets add up from the start mark, not from the current x. From 0, the three clips
            // of the letter "e" lead to 1, 1 and -1.
            endX += clip.moveX;
            onMoveClipPlay(*this, clip);
            Action<> check(this, &RaceChicken::CheckRaceCompleted);
            move = MoveLocalX(&GetTransform(), endX, clip.time).SetFixed().OnStep(check).OnComplete(check);
            clipEnd += clip.time;
            // If a clip of 2 s ended 0.01 s late, the next one of 2 s waits only 1.99 s.
            co_await Seconds(clipEnd - Clock::Game());
        }
    }
}

void RaceChicken::CheckRaceCompleted() {
    if (Progress() < GOAL_POS_X) return;
    Game::PlayOneShotSFX("sou_043");
    // Both stop before the callback, because OnChickenGoal assigns move again and a further script
    // clip would replace the run-out.
    move.Kill();
    racingHandle.Stop();
    std::exchange(onChickenGoal, {})(*this);
}

void RaceChicken::OnChickenGoal(bool isFirstGoal) {
    using enum EAnimatorChickenMotion;
    animatorCtrler->PlayAnimatorMotion(MoveGoal);
    auto& clip = animatorCtrler->GetMoveMotionClipDataList(MoveGoal).at(0);
    onMoveClipPlay(*this, clip);
    // The step that crossed the line may have gone past 28, so the run-out starts exactly there
    // and ends at 29.5 after one second.
    move = MoveLocalX(&GetTransform(), GOAL_POS_X + clip.moveX, clip.time)
               .From(GOAL_POS_X)
               .SetFixed()
               .OnComplete({this, [=, this] { animatorCtrler->PlayAnimatorMotion(isFirstGoal ? Stand02 : Stand); }});
}

void RaceChicken::OnRaceResult(int rank) {
    TransformUtils::ResetLocalTransform(GetTransform(), /*resetRotation=*/true, /*resetScale=*/false);
    animatorCtrler->PlayWinMotion(rank);
}

void PlaceOnStartMark(Transform& runner) {
    runner.SetLocalPosition({});
    runner.SetLocalRotation(Quaternion::Euler({0, 90, 0}));
}

ScriptRun MeasureScript(const RaceChickenAnimatorController& controller, const std::vector<std::string>& script) {
    constexpr double goal = RaceChicken::GOAL_POS_X;
    ScriptRun run;
    for (auto& letter : script) {
        ++run.letters;
        for (auto& clip : controller.GetMoveMotionClipDataList(controller.GetAnimatorRacingMotion(letter))) {
            double next = run.distance + clip.moveX;
            // A clip that crosses the line counts in part: from 26, "move03" covers 6 in 2 s, so
            // the last 2 units add about 0.67 s. The division is reached only when the clip moves
            // forward, so moveX is not zero there.
            run.time += next > goal ? (goal - run.distance) / (clip.moveX / clip.time) : clip.time;
            run.distance = std::min(next, goal);
            if (next >= goal) return run;
        }
    }
    // The script ended short of the goal: distance is below 28, and time covers the whole script.
    return run;
}

}  // namespace game
