/*
 * Poses the island's blocks from their stored statuses and plays the flip and reset animations.
 * Flip and Reset start an animation and a routine that polls for its end, then runs onFinish. The
 * polled flags isFlipping and isResetEnd are shared, so clearing the first or setting the second
 * releases the waits early.
 */
#include "game/minigames/island/island_explore_model.h"

#include "game/battle/units/model/skill_behaviours.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(IslandExploreModel)

namespace {

constexpr float flipSpeed = 2;

}  // namespace

// Returns a value in both cases, so callers need no null check for a floor without an entry.
PlayerIslandData IslandFloor(int floorIndex) {
    auto* floor = Game::PlayerData()->island->islandMap.Find(floorIndex);
    return floor ? *floor : PlayerIslandData();
}

void IslandExploreModel::OnEnable() {
    behaviours = baseAanimator->Behaviours<SkillBehaviourBase>();
    for (auto* behaviour : behaviours) behaviour->SetCallback({this, [this] { isResetEnd = true; }});
}

// The waiting routines stop only on destruction, so they outlive hiding. Setting both flags here
// lets them finish and run their callbacks, and puts the sound speed back.
void IslandExploreModel::OnDisable() {
    SetFlipping(false);
    isResetEnd = true;
}

void IslandExploreModel::Set(int curFloorIndex) {
    SetFlipping(false);
    for (auto* markers : {&exitResultObjList, &greenResultObjList, &blueResultObjList, &orangeResultObjList, &purpleResultObjList,
                          &goldResultObjList})
        for (auto& marker : *markers) marker->SetActive(false);
    auto floor = IslandFloor(curFloorIndex);
    for (std::size_t block = 0; int status : floor.GetRewardDataArray()) {
        auto& animator = *blockAnimatorList.at(block);
        // Drops a flip trigger that was set but not yet used, which could otherwise turn a block
        // that should be at rest.
        animator.ResetTrigger(FLIP_TRIGGERNAME);
        animator.Play(status > 0 ? BLOCK_ROTATION : BLOCK_IDLE, 1);
        SetBlock(curFloorIndex, block++, status);
    }
}

// Status 0 is a hidden block, 1 to 6 a position in the floor's reward list, and 7 the exit. For
// example, status 3 reads RewardDataList.at(2), and that item's color picks the marker and effect.
// An unknown item or another color shows no marker.
void IslandExploreModel::SetBlock(int floorIndex, std::size_t block, int status) {
    if (status == exitStatus) ShowResult(block, exitResultObjList, exitEffect);
    if (status < 1 || status >= exitStatus) return;
    auto item = GameTable::Item->Find(GameTable::ExploreRewardData(floorIndex)->RewardDataList.at(std::size_t(status - 1)).id);
    if (!item) return;
    switch (item->Color) {
        case EItemColor::Green: ShowResult(block, greenResultObjList, greenEffect); break;
        case EItemColor::Blue: ShowResult(block, blueResultObjList, blueEffect); break;
        case EItemColor::Orange: ShowResult(block, orangeResultObjList, orangeEffect); break;
        case EItemColor::Purple: ShowResult(block, purpleResultObjList, purpleEffect); break;
        case EItemColor::Golden: ShowResult(block, goldResultObjList, goldEffect); break;
        default: break;
    }
}

void IslandExploreModel::ShowResult(std::size_t block, const Markers& markers, const Ref<ParticleSystem>& effect) {
    auto& marker = *markers.at(block);
    effect->GetTransform().SetPosition(marker.GetTransform().Position());
    effect->GetObject().SetActive(true);
    effect->Play();
    marker.SetActive(true);
    // Each color has one effect, moved to the block shown last. Replacing the earlier wait keeps
    // it from stopping the effect at its new place. At rest isFlipping is false, so the wait has
    // nothing to hold it.
    StartRoutine(effect.get(), "landing", IfRunning::Replace, StopWhen::Destroyed, StopEffectOnLanding(block, effect));
}

bool IslandExploreModel::HasLanded(std::size_t block) const {
    auto& animator = *blockAnimatorList.at(block);
    // The state is checked too, because until the flip starts the time belongs to another state.
    return animator.IsIn(BLOCK_ROTATION) && animator.NormalizedTime() >= 1;
}

Routine IslandExploreModel::StopEffectOnLanding(std::size_t block, Ref<ParticleSystem> effect) {
    co_await Until([=, this] { return !isFlipping || HasLanded(block); });
    effect->Stop();
    effect->GetObject().SetActive(false);
}

void IslandExploreModel::Flip(int curFloorIndex, int blockIndex, int blockStatus, Action<> onFinish) {
    auto block = std::size_t(blockIndex);
    auto& animator = *blockAnimatorList.at(block);
    // Must come before SetBlock: the effect's routine ends as soon as it sees isFlipping false.
    SetFlipping(true);
    SetBlock(curFloorIndex, block, blockStatus);
    animator.SetTrigger(FLIP_TRIGGERNAME);
    animator.speed = flipSpeed;
    Game::PlayOneShotSFX("sou_062");
    StartRoutine(this, "flip", IfRunning::Parallel, StopWhen::Destroyed, AwaitFlip(block, std::move(onFinish)));
}

Routine IslandExploreModel::AwaitFlip(std::size_t block, Action<> onFinish) {
    co_await Until([=, this] { return !isFlipping || HasLanded(block); });
    // Cleared before the callback, so that onFinish may start another flip without having its flag
    // cleared afterwards.
    SetFlipping(false);
    onFinish();
}

// Sound effects play at the speed of the flip while it lasts.
void IslandExploreModel::SetFlipping(bool on) {
    if (std::exchange(isFlipping, on) != on) Game::SetAudioSpeed(EAudioTrack::SFX, on ? flipSpeed : 1);
}

void IslandExploreModel::Reset(Action<> onFinish) {
    // Cleared before the trigger, so that the end of an earlier reset is not taken for the end of
    // this one.
    isResetEnd = false;
    baseAanimator->SetTrigger(RESET_TRIGGERNAME);
    Game::PlayOneShotSFX("sou_063");
    for (std::size_t block = 0; block < blockAnimatorList.size(); ++block) {
        blockAnimatorList[block]->Play(BLOCK_IDLE, 1);
        greenResultObjList.at(block)->SetActive(false);
        blueResultObjList.at(block)->SetActive(false);
    }
    StartRoutine(this, "reset", IfRunning::Replace, StopWhen::Destroyed, AwaitReset(std::move(onFinish)));
}

Routine IslandExploreModel::AwaitReset(Action<> onFinish) {
    co_await Until([this] { return isResetEnd; });
    onFinish();
}

}  // namespace game
