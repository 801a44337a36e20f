#include "game/minigames/archery/archery_field_manager.h"

#include "game/minigames/archery/ui_archery_field_main.h"
#include "game/shell/fatal_errors.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widget_utils.h"

#include <numbers>

namespace game {

REGISTER(ArcheryFieldManager)

void ArcheryFieldManager::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    sceneArgs = DynamicCast<ArcheryFieldSceneArguments>(arguments);
    RunOrShowFatalError([this] { Init(sceneArgs->GameIndex, 0); });
    sceneAnimator->SetTrigger("opening");
    cameraAnimator->SetTrigger("opening");
    StartRoutine(this, "opening", IfRunning::Replace, StopWhen::Destroyed, PlayOpening());
    if (TutorialManager::CheckExist() && !TutorialManager::IsRunning()) TutorialManager::ForceWait = false;

    auto listen = [this](EArcheryFieldEvent event, void (ArcheryFieldManager::*handler)()) {
        Game::EventManager().AddEventHandler(event, {this, handler}, CacheMethod::CacheUntilSceneExit);
    };
    listen(EArcheryFieldEvent::MainStart, &ArcheryFieldManager::OnMainStart);
    listen(EArcheryFieldEvent::MainEnd, &ArcheryFieldManager::OnMainEnd);
    listen(EArcheryFieldEvent::ShootArrow, &ArcheryFieldManager::OnShootArrow);
    listen(EArcheryFieldEvent::TimeLimitReach, &ArcheryFieldManager::OnTimeLimitReach);
    SetShown(winEffect, false);
    SetShown(loseEffect, false);
    onSceneReady();
}

Routine ArcheryFieldManager::PlayOpening() {
    co_await Seconds(3);
    co_await Until([this] { return bool(uiArcheryField); });
    pillarAnimator->Play("opening");
    Game::EventManager().SendEvent(EArcheryFieldEvent::OpeningEnd);
}

void ArcheryFieldManager::Init(int gameIndex, int stageIndex) {
    mainCamera->SetActive(true);
    curGameIndex = gameIndex;
    curStageIndex = stageIndex;
    auto stage = GameTable::BowGameData(StageId());
    Game::UIManager().GetUICanvas<UIArcheryFieldMain>(UIArcheryFieldMain::AssetName, {this, &ArcheryFieldManager::OpenScreen});

    isEnd = false;
    serialNum = 0;
    for (int degree = 0; auto& slot : slotData) slot = ArrowSlotData(std::ranges::count(stage->TargetIndexArray, degree++) > 0);
    counterTween.Kill();
    SetAngle(0);
    arrowRemain = stage->ArrowAmount;
    for (; !arrowList.empty(); arrowList.pop_back()) arrowList.back()->Destroy();
    LoadModels(stage);
}

void ArcheryFieldManager::OpenScreen(UIArcheryFieldMain& screen) {
    RunOrShowFatalError([&] {
        screen.Init(*sceneArgs, ARCHERY_FIELD_QUEST_ID, StageId(), curGameIndex, curStageIndex);
        screen.Open();
        uiArcheryField = &screen;
    });
}

void ArcheryFieldManager::LoadModels(Shared<const BowGameData> stage) {
    auto load = [](const char* address, Action<AssetRequest<Template>&> onLoaded) {
        AssetLoader::AssetRequest<Template>(address, CacheMethod::CacheUntilSceneExit)->OnCompleted(std::move(onLoaded))->Load();
    };
    auto placeTargets = [=, this](AssetRequest<Template>& request) {
        for (int degree : stage->TargetIndexArray) {
            auto anchor = std::size_t(degree / slotsPerAnchor);
            if (anchor >= targetAnchorArr.size()) continue;
            auto& target = Instantiate(*request.Result()->object, &targetAnchorArr[anchor]->GetObject());
            TransformUtils::ResetLocalTransform(target.GetTransform());
        }
    };
    load("cs003_target", {this, placeTargets});
    if (!arrowObj) load("cs003_arrow", {this, [this](AssetRequest<Template>& request) { arrowObj = request.Result(); }});
}

void ArcheryFieldManager::SetAngle(float degrees) {
    rotateCounter = degrees;
    rouletteTrans->SetLocalRotation(Quaternion::Euler({0, 0, degrees}));
}

void ArcheryFieldManager::OnMainStart() {
    canShoot = true;
    auto stage = GameTable::BowGame->Find(StageId());
    if (!stage) return;
    float speed = float(stage->IsClockwise() ? -stage->RotateDegreePerSec : stage->RotateDegreePerSec);
    float forward = stage->RotateReverseTime, backward = float(stage->TimeLimit) - forward;
    auto rotate = [this](float from, float to, float seconds) {
        return TweenBetween(this, from, to, seconds, &ArcheryFieldManager::SetAngle);
    };
    if (forward != 0 && backward > 0) {
        float farthest = speed * forward;
        counterTween =
            NewSequence().Append(rotate(0, farthest, forward)).Append(rotate(farthest, farthest - speed * backward, backward));
    } else {
        counterTween = rotate(0, speed, 1).SetLoops(-1, Loops::Incremental);
    }
}

void ArcheryFieldManager::OnMainEnd() {
    canShoot = false;
    isEnd = true;
    counterTween.Kill();
}

int ArcheryFieldManager::SlotOf(float degrees) { return (ToInt(RoundHalfEven(degrees)) % slotCount + slotCount) % slotCount; }

void ArcheryFieldManager::OnShootArrow() {
    if (!canShoot || isEnd) return;
    // Set first: a deciding shot replaces it with "win" or "lose".
    archerAnimator->SetTrigger("attack");
    AttachArrow(SlotOf(rotateCounter));
    StartRoutine(this, "cooldown", IfRunning::Replace, StopWhen::Destroyed, CoolDown());
}

Routine ArcheryFieldManager::CoolDown() {
    canShoot = false;
    co_await Seconds(0.5);
    canShoot = true;
}

void ArcheryFieldManager::AttachArrow(int degree) {
    auto& slot = slotData.at(std::size_t(degree));
    bool wasOccupied = std::exchange(slot.isHit, true);
    slot.uid = int(serialNum++);
    AddArrowModel(degree);
    --arrowRemain;

    bool hit = KnockOffTarget(degree), cleared = hit && CheckWin();
    bool lost = !cleared && (arrowRemain <= 0 || (!hit && wasOccupied));
    if (cleared && curStageIndex + 1 < std::ssize(sceneArgs->ArcheryFieldIndexList))
        StartRoutine(this, "next stage", IfRunning::Replace, StopWhen::Destroyed, PrepareNextStage());
    else if (cleared || lost) GameEnd(cleared);
    (hit ? shootHitEffect : shootMissEffect)->Play();
    Game::PlayOneShotSFX(hit ? "sou_021" : "sou_apply_02");
    Game::EventManager().SendEvent(EArcheryFieldEvent::ShootResult, hit, lost, cleared);
}

void ArcheryFieldManager::AddArrowModel(int degree) {
    if (!arrowObj) return;  // the shot counts even if its model failed to load
    auto& arrow = Instantiate(*arrowObj->object, &rouletteTrans->GetObject());
    arrow.name = Format("arrow_{0}_{1}", slotData[std::size_t(degree)].uid, degree);
    float radians = float(degree) * std::numbers::pi_v<float> / 180;
    arrow.GetTransform().SetLocalPosition(Vector3(-std::cos(radians), std::sin(radians)) * rouletteRadius);
    arrowList.push_back(&arrow);
}

// Removes the first target within range, and returns whether there was one.
bool ArcheryFieldManager::KnockOffTarget(int degree) {
    for (int offset = -HIT_RANGE; offset <= HIT_RANGE; ++offset) {
        auto index = std::size_t((degree + offset + slotCount) % slotCount);
        if (!std::exchange(slotData[index].isTarget, false)) continue;
        ClearEntries(*targetAnchorArr.at(index / slotsPerAnchor));
        return true;
    }
    return false;
}

bool ArcheryFieldManager::CheckWin() const { return std::ranges::none_of(slotData, &ArrowSlotData::isTarget); }

// The screen must handle the clearing shot before it is initialized for the next stage.
Routine ArcheryFieldManager::PrepareNextStage() {
    co_await OnError(&Game::ShowFatalError);
    co_await NextFrame();
    Init(curGameIndex, curStageIndex + 1);
}

void ArcheryFieldManager::GameEnd(bool isWin) {
    archerAnimator->ResetTrigger("attack");
    for (auto& animator : {archerAnimator, cameraAnimator}) animator->SetTrigger(isWin ? "win" : "lose");
    auto& effect = isWin ? winEffect : loseEffect;
    SetShown(effect, true);
    effect->Play();
    OnMainEnd();
}

}  // namespace game
