// The charge of one skill. The skill can be cast when the counter equals its requirement.
#pragma once
#include "game/battle/forward.h"

namespace game {

class SkillInvokeCounter {
public:
    explicit SkillInvokeCounter(Shared<game::SkillCommand> command);

    const Shared<game::SkillCommand>& SkillCommand() const { return skillCommand; }
    int GetCounter() const { return counter; }
    bool MatchesInvokeCondition() const { return counter == invokableCondition; }
    float InvokableProgress() const { return float(counter) / float(invokableCondition); }

    void IncreaseCounter(int amount);  // clamps to the requirement
    void ResetCounter() { counter = 0; }
    void SetTutorialCounter() { counter = invokableCondition; }
    // Sets an ultimate's starting charge, or else exactly `count`, unclamped.
    void UpdateCounter(bool isSetUltBase, int count);

private:
    Shared<game::SkillCommand> skillCommand;
    int invokableCondition;
    int counter = 0;
};

}  // namespace game
