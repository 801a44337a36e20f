// A sandbox for trying race scripts by hand: type one per chicken, then compute their times or run the race.
//
//   ./play --scene chicken_racing_test
#pragma once
#include "game/devscenes/sandbox_race_chicken.h"

namespace game::test {

class ChickenRacingTest : public Component {
    COMPONENT(ChickenRacingTest, Component)
    FIELDS(directStart, actionsInputs, caculateBtn, startBtn, timeTexts, startRoot, winRoot, chickens, mainCamera, winCamera)

public:
    static constexpr int END_X = RaceChickenTest::END_X;

    static bool isStringCorrect(const std::string& str);  // five to ten letters from a to f
    static std::vector<std::string> GetStringList(const std::string& str);

protected:
    void Awake() override;

private:
    void CheckInput(const Action<>& onCorrect);
    void CaculateTime();  // i.e. calculate
    void UpdateTimeText(int id, double time);

    void OnRaceBtnClicked();
    void OnReady(Action<> onCompleted);
    void OnBegin(Action<> onCompleted);
    Routine StartCountDown(Action<> onCompleted);
    void StartRace();

    Routine StartWaitFirstChickenGoal();
    RaceChickenTest& GetFirstChicken() const;
    void OnTargetChickenRacing(Vector3 chickenPos, bool changeTargetZ);
    static float GetCameraPosX(float chickenPosX);
    void UpdateLookPos(Vector3 chickenPos, bool changeTargetZ);

    void OnChickenRaceCompleted(RaceChickenTest& chicken);
    void OnFirstChickenGoal();
    void OnRaceFinished();
    Routine StartWaitForFinish();
    void ShowRaceResult();
    void EnableCameraAnimator(bool on);

    bool directStart = false;  // skips the opening shot and the countdown
    std::vector<Ref<InputField>> actionsInputs;
    Ref<NorvaneButton> caculateBtn, startBtn;  // i.e. calculate
    std::vector<Ref<NorvaneText>> timeTexts;
    std::vector<Ref<Transform>> startRoot;
    Ref<Transform> winRoot;
    std::vector<Ref<RaceChickenTest>> chickens;
    Ref<Object> mainCamera, winCamera;

    std::vector<Ref<RaceChickenTest>> finishChickenList;
    bool waitForFinish = true, firstChickenGoal = false;
    float lookPosZ = 0, targetPosZ = 0;
    Tween LookAtPosTweener;
    ScopedSwitch raceSpeed;
};

}  // namespace game::test
