// Runs actions in the order of their registration: at most one per frame, and only in a frame that had a fixed step.
// There are no fixed steps while time is stopped, which keeps new casts out of a cut scene.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

class SkillActionQueue {
public:
    int Register();
    void Push(int uid, Action<> action);  // a second push under the same uid is dropped
    void OnFixedStep();
    void OnUpdate() {
        if (waitingUid >= 0) RunWaiting();
    }

private:
    using Entry = std::pair<int, Action<>>;
    void RunWaiting();

    std::vector<int> registerQueue;
    std::vector<Entry> actionDic;
    int registerUid = 0;
    int waitingUid = -1;
};

}  // namespace game
