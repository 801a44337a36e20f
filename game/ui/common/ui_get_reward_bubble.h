// Small rewards attached to other responses. They are queued by key until a screen plays their animation.
#pragma once
#include "game/common.h"
#include "runtime/base/ordered_map.h"

namespace game {

class UIGetRewardBubble {
public:
    static void AddReward(const OrderedMap<std::string, int>& rewards);  // adds to the queued amounts
    static bool HasReward(std::string_view key);
};

}  // namespace game
