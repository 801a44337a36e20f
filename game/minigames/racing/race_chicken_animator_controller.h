// The motions of a racing chicken, and the table of how far and how long each one carries it. A chicken's script is a list of
// letters; each letter is a move motion, and each move motion is a fixed sequence of clips.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/animator.h"

namespace game {

ENUM(EAnimatorChickenMotion, Stand, Stand02, MoveA, MoveB, MoveC, MoveD, MoveE, MoveF, MoveGoal, Win01, Win02, Win03, Win04)
ATTRIBUTES(EAnimatorChickenMotion, StringAttribute, {MoveA, "move01"}, {MoveB, "move02"}, {MoveC, "move03"}, {MoveD, "move04"},
           {MoveE, "move05_1,move05_2,move05_3"}, {MoveF, "move05_3,move05_2,move05_1"}, {MoveGoal, "goal"})

struct MoveClipAttribute {
    std::string_view name;
    float distance = 0;  // negative moves the chicken back
    int milliseconds = 0;
};
ENUM(EAnimatorChickenMoveClip, MoveA, MoveB, MoveC, MoveD, MoveEPart1, MoveEPart2, MoveEPart3, MoveFPart1, MoveFPart2, MoveFPart3,
     MoveGoal)
ATTRIBUTES(EAnimatorChickenMoveClip, MoveClipAttribute, {MoveA, "move01", 3.f, 2000}, {MoveB, "move02", 4.f, 2000},
           {MoveC, "move03", 6.f, 2000}, {MoveD, "move04", 0.f, 2000}, {MoveEPart1, "move05_1", 1.f, 333},
           {MoveEPart2, "move05_2", 0.f, 1000}, {MoveEPart3, "move05_3", -2.f, 667}, {MoveFPart1, "move05_3", -2.f, 667},
           {MoveFPart2, "move05_2", 0.f, 1000}, {MoveFPart3, "move05_1", 1.f, 333}, {MoveGoal, "goal", 1.5f, 1000})

struct RaceChickenMoveClipData {
    std::string name;
    float time = 0;  // seconds
    float moveX = 0;
};

class RaceChickenAnimatorController : public Component {
    COMPONENT(RaceChickenAnimatorController, Component)
    FIELDS()

public:
    using Clips = std::vector<RaceChickenMoveClipData>;

    rt::Animator* Animator() const { return animator.get(); }  // may be null
    void PlayAnimatorMotion(EAnimatorChickenMotion motion);
    void PlayWinMotion(int rank);  // plays Stand for a rank outside 1 to 4
    bool CheckAnimatorMotion(EAnimatorChickenMotion motion) const;
    static AnimatorId GetMotionHash(EAnimatorChickenMotion motion);

    const Clips& GetMoveMotionClipDataList(EAnimatorChickenMotion motion) const;
    static EAnimatorChickenMotion GetAnimatorRacingMotion(std::string_view letter);  // throws unless it is "a" to "f"
    static bool IsMoveMotion(EAnimatorChickenMotion motion) { return NameOf(motion).starts_with("Move"); }
    static std::vector<std::string> GetClipName(EAnimatorChickenMotion motion);
    // Both are 0 for an unknown clip.
    static float GetClipLength(std::string_view clipName);
    static float GetClipMoveX(std::string_view clipName);

protected:
    void Awake() override;

private:
    Ref<rt::Animator> animator;
    std::map<EAnimatorChickenMotion, Clips> moveClipDic;
};

}  // namespace game
