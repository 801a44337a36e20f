/*
 * Checks the typed scripts, then either measures them without a race or runs the race. A race goes
 * from reset through an optional opening shot and countdown to StartRace, where the chickens
 * report back through callbacks while a routine moves the camera beside the leader. The first
 * arrival stops that routine and starts a pull-back shot. The result appears once that shot has
 * ended and the last chicken has arrived. The flags waitForFinish and firstChickenGoal connect the
 * callbacks to the routines, so they must be reset before a new race.
 */
#include "game/devscenes/chicken_racing_sandbox.h"

#include "game/minigames/racing/race_shots.h"
#include "runtime/frame/fixed_step.h"

namespace game::test {

REGISTER(ChickenRacingTest)

void ChickenRacingTest::Awake() {
    caculateBtn->OnClick += {this, [this] { CheckInput({this, &ChickenRacingTest::CaculateTime}); }};
    startBtn->OnClick += {this, [this] { CheckInput({this, &ChickenRacingTest::OnRaceBtnClicked}); }};
    EnableCameraAnimator(false);
}

void ChickenRacingTest::CheckInput(const Action<>& onCorrect) {
    // The loop goes on after a bad input so that one click logs every wrong field, and the action
    // runs only if none was found.
    bool allCorrect = true;
    for (std::size_t i = 0; i < actionsInputs.size(); ++i) {
        if (isStringCorrect(actionsInputs[i]->Text())) continue;
        LogError(Format("Input [{0}] is Not Correct!!", i + 1));
        allCorrect = false;
    }
    if (allCorrect) onCorrect();
}

bool ChickenRacingTest::isStringCorrect(const std::string& str) {
    // A wrong length is logged here, while a wrong letter just returns false and leaves the
    // message to CheckInput.
    if (str.size() >= 5 && str.size() <= 10) return str.find_first_not_of("abcdef") == str.npos;
    LogError("動作序列的長度不符：必須在5~10之間");  // the sequence needs 5 to 10 motions
    return false;
}

std::vector<std::string> ChickenRacingTest::GetStringList(const std::string& str) {
    std::vector<std::string> letters;
    for (char letter : str) letters.emplace_back(1, letter);
    return letters;
}

void ChickenRacingTest::CaculateTime() {
    for (std::size_t i = 0; i < actionsInputs.size(); ++i) {
        std::string script = actionsInputs[i]->Text();
        auto run = MeasureScript(chickens.at(i)->AnimatorCtrler(), GetStringList(script));
        // The measurement may end before the script does, so the log shows just the letters it
        // used.
        auto used = script.substr(0, run.letters), time = ToText(run.time, "F");
        bool completed = run.distance >= END_X;
        if (completed) LogInfo("[Completed] actionList: " + used + ", time: " + time);
        else LogError(Format("[NotCompleted]actionList: {0},distance: {1}, time: {2}", used, run.distance, time));
        // Red marks a script that stops short of END_X, and its time is then the time it ran, not
        // a finishing time.
        timeTexts.at(i)->SetText(completed ? time : R"(<color="red">)" + time);
    }
}

void ChickenRacingTest::UpdateTimeText(int id, double time) { timeTexts.at(std::size_t(id))->SetText(ToText(time, "F")); }

void ChickenRacingTest::OnRaceBtnClicked() {
    EnableCameraAnimator(false);
    // The race routines start in Parallel mode, so a countdown or camera routine of an interrupted
    // race would otherwise run on beside the new one.
    ClearRoutines();  // those of the whole game, including its timers
    waitForFinish = true;
    firstChickenGoal = false;
    lookPosZ = targetPosZ = 0;
    for (std::size_t i = 0; i < chickens.size(); ++i) {
        auto& runner = chickens[i]->GetTransform();
        KillTweens(&runner);  // a clip of an interrupted race would move it off its mark
        runner.GetObject().SetParent(&startRoot.at(i)->GetObject());
        PlaceOnStartMark(runner);
        chickens[i]->AnimatorCtrler().PlayAnimatorMotion(EAnimatorChickenMotion::Stand);
    }
    // An opening or pull-back shot left from the last race would keep moving the camera.
    KillTweens(&mainCamera->GetTransform());
    winCamera->SetActive(false);
    mainCamera->SetActive(true);

    Action<> start(this, &ChickenRacingTest::StartRace);
    if (directStart) start();
    else OnReady({this, [this, start] { OnBegin(start); }});
}

void ChickenRacingTest::OnReady(Action<> onCompleted) {
    race_shots::FaceRunners(mainCamera->GetTransform());
    race_shots::PlayOpening(mainCamera->GetTransform()).OnComplete(std::move(onCompleted));
}

void ChickenRacingTest::OnBegin(Action<> onCompleted) {
    race_shots::ShowStartLine(mainCamera->GetTransform());
    StartRoutine(this, "countdown", IfRunning::Parallel, StopWhen::Destroyed, StartCountDown(std::move(onCompleted)));
}

Routine ChickenRacingTest::StartCountDown(Action<> onCompleted) {
    for (int count = 3; count > 0; --count) {
        LogInfo(std::to_string(count));
        // The callback runs one second after the 1 is logged, three seconds after the countdown
        // began.
        co_await Seconds(1);
    }
    onCompleted();
}

void ChickenRacingTest::StartRace() {
    // Held in a member because the faster time must outlast this call. ShowRaceResult releases it.
    raceSpeed = ScopedTimeScale(2);
    LogInfo("----------------Race Start----------------");
    // Must be empty before the chickens start, since OnChickenRaceCompleted takes an empty list to
    // mean that the first one is arriving.
    finishChickenList.clear();
    for (std::size_t i = 0; i < chickens.size(); ++i)
        chickens[i]->StartRacing(GetStringList(actionsInputs.at(i)->Text()), {this, &ChickenRacingTest::UpdateTimeText},
                                 {this, &ChickenRacingTest::OnChickenRaceCompleted});
    StartRoutine(this, "follow", IfRunning::Parallel, StopWhen::Destroyed, StartWaitFirstChickenGoal());
}

Routine ChickenRacingTest::StartWaitFirstChickenGoal() {
    while (!firstChickenGoal) {
        auto& leader = GetFirstChicken();
        // Counts the chickens level with the leader, including the leader itself. With progress 5,
        // 5 and 3 the count is 2, so the camera keeps its lane and does not flicker between the
        // tied ones.
        auto level = std::ranges::count_if(chickens, [&](auto& chicken) { return chicken->Progress() == leader.Progress(); });
        OnTargetChickenRacing(leader.GetTransform().Position(), level == 1);
        co_await NextFixedStep();
    }
}

RaceChickenTest& ChickenRacingTest::GetFirstChicken() const {
    // On a tie this returns the first of them in list order.
    return **std::ranges::max_element(chickens, {}, [](auto& chicken) { return chicken->Progress(); });
}

void ChickenRacingTest::OnTargetChickenRacing(Vector3 chickenPos, bool changeTargetZ) {
    race_shots::PlaceBesideTrack(mainCamera->GetTransform(), GetCameraPosX(chickenPos.x));
    UpdateLookPos(chickenPos, changeTargetZ);
}

float ChickenRacingTest::GetCameraPosX(float chickenPosX) { return race_shots::FollowX(chickenPosX); }

void ChickenRacingTest::UpdateLookPos(Vector3 chickenPos, bool changeTargetZ) {
    // Acts once per lane change. Without the comparison, every fixed step would restart the glide
    // towards the same lane.
    if (changeTargetZ && chickenPos.z != targetPosZ) {
        targetPosZ = chickenPos.z;
        if (!LookAtPosTweener) {
            auto onStep = [this] { LogInfo(Format("lookPosZ: {0}", lookPosZ)); };
            LookAtPosTweener = TweenTo(this, &ChickenRacingTest::lookPosZ, targetPosZ, 1).OnStep({this, onStep});
        }
        // Reached with a new or an existing tween, so a change of leader in the middle of a glide
        // continues from the current lookPosZ.
        race_shots::ChangeLane(LookAtPosTweener, lookPosZ, targetPosZ);
    }
    // The x follows the chicken directly while the z lags behind through the tween, which makes
    // lane changes smooth.
    race_shots::LookAtTrack(mainCamera->GetTransform(), chickenPos.x, lookPosZ);
}

void ChickenRacingTest::OnChickenRaceCompleted(RaceChickenTest& chicken) {
    // Has to be read before the chicken is added, as the list is never empty afterwards.
    bool isFirst = finishChickenList.empty();
    chicken.SetGoalAnim(isFirst);
    finishChickenList.push_back(&chicken);
    if (isFirst) OnFirstChickenGoal();
    else if (finishChickenList.size() == chickens.size()) OnRaceFinished();
}

void ChickenRacingTest::OnFirstChickenGoal() {
    LogInfo("----------------Goal----------------");
    // Ends the follow routine, which would otherwise keep placing the camera during the pull-back
    // shot.
    firstChickenGoal = true;
    auto wait = [this] { StartRoutine(this, "finish", IfRunning::Parallel, StopWhen::Destroyed, StartWaitForFinish()); };
    race_shots::PlayPullBack(mainCamera->GetTransform()).OnComplete({this, wait});
}

void ChickenRacingTest::OnRaceFinished() {
    waitForFinish = false;
    LogInfo("----------------Race Finish----------------");
}

Routine ChickenRacingTest::StartWaitForFinish() {
    // The last chicken may arrive before or after the pull-back ends. Waiting on a flag covers
    // both orders, since a flag already cleared lets the routine go on.
    co_await Until([this] { return !waitForFinish; });
    ShowRaceResult();
}

void ChickenRacingTest::ShowRaceResult() {
    LogInfo("----------------Show Race Result----------------");
    raceSpeed.Release();
    // The list is in order of arrival, so the position in it is the rank.
    for (int rank = 1; auto& chicken : finishChickenList) {
        chicken->GetObject().SetParent(&winRoot->GetObject());
        chicken->ShowRaceResult(rank);
        // Logs the chicken's one-based place in the scene's list: the chicken at index 0 is number
        // 1.
        LogInfo(Format("Rank: {0}, Chicken: {1}", rank, std::ranges::find(chickens, chicken) - chickens.begin() + 1));
        ++rank;
    }
    race_shots::ResetForResult(mainCamera->GetTransform());
    EnableCameraAnimator(true);
}

void ChickenRacingTest::EnableCameraAnimator(bool on) {
    // The animator is looked up from the camera through its parents, and a scene without one skips
    // the switch.
    if (auto* animator = mainCamera->GetInParents<Animator>()) animator->SetEnabled(on);
}

}  // namespace game::test
