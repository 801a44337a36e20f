/*
 * Maintains the player's "already seen" state for upgradable heroes, friends and friend requests.
 */
#include "game/shell/prompt_cache.h"

#include "game/player/records/people/player_social.h"
#include "game/player/records/people/user_info.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/user_file.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PromptCache)

std::string PromptCache::FileOf(std::string_view userId) { return UserFile("promptCache_", userId); }

void PromptCache::ClickHeroButton() {
    ClickedHeroCanUpgrade = HeroCanUpgrade;
    // Checked after the copy, so that the node sees the two ids as equal.
    if (auto node = Game::Prompt::GetBattleUnitCanUpgradeNode()) node->Check();
}

void PromptCache::UpdateFriendPromptCache() {
    auto& social = Game::PlayerData()->social;
    if (!social) return;
    // Only removes ids and never adds any: with a and b seen and b and c listed, b remains and c
    // still counts as new. Someone who leaves the list and returns later is new again.
    auto keep = [](std::vector<std::string>& seen, auto& users) {
        std::erase_if(seen,
                      [&](auto& id) { return std::ranges::none_of(users, [&](auto& user) { return user->userid == id; }); });
    };
    if (oldFriendRequestList) keep(*oldFriendRequestList, social->auditList);
    else oldFriendRequestList.Emplace();  // every request counts as new
    // An unset list means that nothing was recorded yet, which differs from an empty one.
    if (oldFriendList) {
        keep(*oldFriendList, social->friendList);
        return;
    }
    auto& friends = oldFriendList.Emplace();  // no friend counts as new
    for (auto& user : social->friendList) friends.push_back(user->userid);
}

}  // namespace game
