/*
 * Hands the line from one notice to the next and tells the old one that it was cut off.
 */
#include "game/ui/common/notices/notice_line.h"

namespace game {

void NoticeLine::Take(Component& notice, Action<> onInterrupted) {
    // The callback is emptied before it runs, so it cannot run twice. A notice that takes the line
    // again only replaces its own callback.
    if (auto* shown = holder.get(); shown && shown != &notice) std::exchange(interrupt, {})();
    holder = &notice;
    interrupt = std::move(onInterrupted);
}

void NoticeLine::Release(const Component& notice) {
    // A late release by an interrupted notice must not free the line of its successor.
    if (holder.get() != &notice) return;
    holder = nullptr;
    interrupt = {};
}

}  // namespace game
