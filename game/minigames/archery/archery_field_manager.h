// The root of the archery scene. It owns the rotating wheel, its targets and arrows, and the hit rules; UIArcheryFieldMain owns
// the timer and the result. Every arrow enters the wheel at the same point in space, so the wheel's angle decides what it hits.
#pragma once
#include "game/minigames/archery/archery_field_scene.h"
#include "game/minigames/forward.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/particles.h"

namespace game {

// One degree of the wheel.
struct ArrowSlotData {
    ArrowSlotData() = default;
    explicit ArrowSlotData(bool setTarget) : isTarget(setTarget) {}
    int uid = 0;         // the serial number of the arrow
    bool isHit = false;  // an arrow sticks here
    bool isTarget = false;
};

class ArcheryFieldManager : public NorvaneSceneBase {
    COMPONENT(ArcheryFieldManager, NorvaneSceneBase)
    FIELDS(mainCamera, sceneAnimator, cameraAnimator, pillarAnimator, archerAnimator, rouletteTrans, targetAnchorArr,
           shootHitEffect, shootMissEffect, winEffect, loseEffect)

public:
    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }

    void Init(int gameIndex, int stageIndex);  // prepares one stage
    void AttachArrow(int degree);              // lands a shot in that slot
    bool CheckWin() const;
    void GameEnd(bool isWin);
    static int SlotOf(float degrees);  // 0 to 359

private:
    static constexpr int slotCount = 360, slotsPerAnchor = 10;
    static constexpr int HIT_RANGE = 15;  // degrees to either side
    static constexpr float rouletteRadius = 1.342514f;

    int StageId() const { return sceneArgs->ArcheryFieldIndexList.at(std::size_t(curStageIndex)); }
    Routine PlayOpening();
    Routine PrepareNextStage();
    void OpenScreen(UIArcheryFieldMain& screen);
    void LoadModels(Shared<const BowGameData> stage);
    void SetAngle(float degrees);
    void OnMainStart();
    void OnMainEnd();
    void OnShootArrow();
    void OnTimeLimitReach() { GameEnd(false); }
    Routine CoolDown();
    void AddArrowModel(int degree);
    bool KnockOffTarget(int degree);

    Ref<Object> mainCamera;
    Ref<Animator> sceneAnimator, cameraAnimator, pillarAnimator, archerAnimator;
    Ref<Transform> rouletteTrans;
    std::vector<Ref<Transform>> targetAnchorArr;
    Ref<ParticleSystem> shootHitEffect, shootMissEffect, winEffect, loseEffect;

    Ref<UIArcheryFieldMain> uiArcheryField;
    Shared<ArcheryFieldSceneArguments> sceneArgs;
    int curGameIndex = 0, curStageIndex = 0;
    Shared<Template> arrowObj;
    std::vector<Ref<Object>> arrowList;
    std::array<ArrowSlotData, slotCount> slotData;
    Tween counterTween;       // also rotates the wheel, so that the two cannot drift apart
    float rotateCounter = 0;  // degrees rotated in this stage; clockwise is negative
    unsigned serialNum = 0;
    int arrowRemain = 0;
    bool canShoot = false, isEnd = false;

public:
    // Unused interface (docs/architecture.md)
    bool CheckArrowRemain() const { return arrowRemain > 0; }
};

}  // namespace game
