/*
 * Hands out rising uids as places in a line and runs the pushed actions by place, whatever order
 * they arrive in.
 */
#include "game/battle/skills/skill_action_queue.h"

#include <algorithm>

namespace game {

int SkillActionQueue::Register() {
    registerQueue.push_back(registerUid);
    return registerUid++;
}

void SkillActionQueue::Push(int uid, Action<> action) {
    if (std::ranges::count(actionDic, uid, &Entry::first) == 0) actionDic.emplace_back(uid, std::move(action));
}

void SkillActionQueue::OnFixedStep() {
    if (waitingUid >= 0 || registerQueue.empty()) return;
    waitingUid = registerQueue.front();
    registerQueue.erase(registerQueue.begin());
}

void SkillActionQueue::RunWaiting() {
    auto entry = std::ranges::find(actionDic, waitingUid, &Entry::first);
    // A place whose action has not been pushed yet keeps its turn, and later places wait for it.
    if (entry == actionDic.end()) return;
    auto action = std::move(entry->second);
    actionDic.erase(entry);
    waitingUid = -1;  // before the call, so that an error does not block the queue
    action();
}

}  // namespace game
