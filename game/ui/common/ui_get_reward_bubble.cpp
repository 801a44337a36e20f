/*
 * Keeps a per-session tally of reward amounts by key: repeated additions are summed, and a key
 * counts as present only while its amount is above zero.
 */
#include "game/ui/common/ui_get_reward_bubble.h"

#include "game/shell/per_session.h"

namespace game {
namespace {

PerSession<OrderedMap<std::string, int>> pending;

}  // namespace

void UIGetRewardBubble::AddReward(const OrderedMap<std::string, int>& rewards) {
    for (auto& [key, amount] : rewards) (*pending)[key] += amount;
}

bool UIGetRewardBubble::HasReward(std::string_view key) {
    auto* amount = pending->Find(key);
    return amount && *amount > 0;
}

}  // namespace game
