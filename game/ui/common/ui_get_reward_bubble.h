// Small rewards that come with other answers. They wait here, by occasion, until a screen lets them fly to their balance.
#pragma once
#include "game/common.h"
#include "runtime/base/ordered_map.h"

namespace game {

class UIGetRewardBubble {
public:
    static void AddReward(const OrderedMap<std::string, int>& rewards);  // to what waits already
    static bool HasReward(std::string_view key);
};

}  // namespace game
