// The 3D island of the exploration game: seven blocks that flip over to show a reward marker or the exit.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

// The blocks of a floor. A floor that the player has not reached has seven hidden blocks.
PlayerIslandData IslandFloor(int floorIndex);

class IslandExploreModel : public Component {
    COMPONENT(IslandExploreModel, Component)
    FIELDS(blockAnimatorList, baseAanimator, exitEffect, greenEffect, blueEffect, orangeEffect, purpleEffect, goldEffect,
           exitResultObjList, greenResultObjList, blueResultObjList, orangeResultObjList, purpleResultObjList, goldResultObjList)

public:
    static constexpr const char *RESET_TRIGGERNAME = "reset", *FLIP_TRIGGERNAME = "flip", *BLOCK_IDLE = "idle",
                                *BLOCK_ROTATION = "rotation";
    static constexpr int exitStatus = 7;

    void Set(int curFloorIndex);  // shows the floor at rest

    // Showing another floor or hiding the model cuts these animations short; onFinish runs all the same.
    void Flip(int curFloorIndex, int blockIndex, int blockStatus, Action<> onFinish);
    void Reset(Action<> onFinish);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    using Markers = std::vector<Ref<Object>>;  // by block

    void SetBlock(int floorIndex, std::size_t block, int status);
    void ShowResult(std::size_t block, const Markers& markers, const Ref<ParticleSystem>& effect);
    bool HasLanded(std::size_t block) const;
    Routine StopEffectOnLanding(std::size_t block, Ref<ParticleSystem> effect);
    Routine AwaitFlip(std::size_t block, Action<> onFinish);
    Routine AwaitReset(Action<> onFinish);
    void SetFlipping(bool on);

    std::vector<Ref<Animator>> blockAnimatorList;
    Ref<Animator> baseAanimator;
    Ref<ParticleSystem> exitEffect, greenEffect, blueEffect, orangeEffect, purpleEffect, goldEffect;
    Markers exitResultObjList, greenResultObjList, blueResultObjList, orangeResultObjList, purpleResultObjList, goldResultObjList;

    bool isFlipping = false, isResetEnd = false;
    std::vector<SkillBehaviourBase*> behaviours;  // owned by baseAanimator
};

}  // namespace game
