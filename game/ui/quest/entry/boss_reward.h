// A damage milestone of a world or clan boss.
#pragma once
#include <cstdint>

namespace game {

struct BossReward {
    std::int64_t Condition = 0;  // the damage to reach
    int RewardType = 0, RewardId = 0, RewardCount = 0, RewardIconType = 0;
    bool IsGot = false;
    bool operator==(const BossReward&) const = default;
};

}  // namespace game
