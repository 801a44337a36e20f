/*
 * Maintains the friend, block, request and suggestion lists, tracks which entries the player has
 * seen, and decides whether gifts can be sent or claimed. Whole lists pass through WithoutKnown,
 * which needs friendList and blackList to be free of nulls, while single changes are matched by
 * user id. What has been seen is kept in Game::PromptCache() rather than in this record. Changes
 * to friends, blocked users and received requests end with an event, sent once the lists are up to
 * date.
 */
#include "game/player/records/people/player_social.h"

#include "game/player/records/people/user_info.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game.h"
#include "game/shell/prompt_cache.h"
#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(PlayerSocial)

namespace {

using SeenUsers = Maybe<std::vector<std::string>>;

// The entries must not be null. The projection returns a view of each id, so no strings are
// copied.
auto Find(const Users& users, std::string_view userId) {
    return std::ranges::find(users, userId, [](auto& user) -> std::string_view { return user->userid; });
}
bool Has(const Users& users, std::string_view userId) { return Find(users, userId) != users.end(); }

void Remove(Users& users, std::string_view userId) {
    if (auto found = Find(users, userId); found != users.end()) users.erase(found);
}

Users Reversed(Users users) {
    std::ranges::reverse(users);
    return users;
}

// The list of seen users must hold a value here, even if it is an empty list.
bool Has(const SeenUsers& seen, std::string_view userId) { return std::ranges::find(*seen, userId) != seen->end(); }

// Replaces the old ids instead of adding to them, so users who have left the list are forgotten.
void SetSeen(SeenUsers& seen, const Users& users) {
    auto& ids = seen.Emplace();
    for (auto& user : users) ids.push_back(user->userid);
}

}  // namespace

// Missing unlock data or a missing FRIEND item counts as locked.
bool PlayerSocial::isUnlock() {
    auto& unlock = Game::PlayerUnlock();
    auto* gate = unlock ? unlock->Item("FRIEND") : nullptr;
    return gate && gate->IsUnlock();
}

// Nulls must leave the friend and block lists first, because the three updates below search both
// and read the id of each entry. A second call would turn the request lists round again, with the
// oldest first.
void PlayerSocial::OnParsed() {
    for (auto* users : {&friendList, &blackList}) std::erase(*users, nullptr);
    UpdateApplyList(std::move(applyList));
    UpdateAuditList(std::move(auditList));
    UpdateSuggestList(std::move(suggestList));
}

Users PlayerSocial::WithoutKnown(Users from) const {
    std::erase_if(from, [&](auto& user) { return !user || Has(friendList, user->userid) || Has(blackList, user->userid); });
    return from;
}

// Requests 1, 2 are stored as 2, 1.
void PlayerSocial::UpdateApplyList(Users to) { applyList = Reversed(WithoutKnown(std::move(to))); }
void PlayerSocial::UpdateAuditList(Users to) { auditList = Reversed(WithoutKnown(std::move(to))); }
void PlayerSocial::UpdateSuggestList(Users to) { suggestList = WithoutKnown(std::move(to)); }

void PlayerSocial::UpdateFriendList(bool isFriend, const Shared<UserInfo>& user) {
    auto& seen = Game::PromptCache()->oldFriendList;
    if (isFriend) {
        friendList.push_back(user);
        if (!seen) seen.Emplace();
        // A friend added here counts as seen at once, so isNewFriend returns false for them.
        seen->push_back(user->userid);
        Game::AddOrUpdateFriendListNode(user->userid);
        // Drops the request that has just become a friendship. This calls WithoutKnown directly
        // because UpdateApplyList would also reverse the list.
        applyList = WithoutKnown(std::move(applyList));
    } else {
        Remove(friendList, user->userid);
        std::erase(*seen, user->userid);
        Game::RemoveFriendListNode(user->userid);
    }
    Game::EventManager().SendEvent(EUIEvent::UpdateFriendList);
}

void PlayerSocial::UpdateBlackList(bool isBlack, const Shared<UserInfo>& user) {
    if (isBlack) blackList.push_back(user);
    else Remove(blackList, user->userid);
    Game::EventManager().SendEvent(EUIEvent::UpdateBlackList);
}

void PlayerSocial::UpdateApplyList(bool isApply, const Shared<UserInfo>& user) {
    // Inserting at the front keeps the newest request first.
    if (isApply) applyList.insert(applyList.begin(), user);
    else Remove(applyList, user->userid);
}

void PlayerSocial::RemoveAuditList(const Shared<UserInfo>& user) {
    Remove(auditList, user->userid);
    // Forgetting the id lets a later request from the same user show up as new.
    std::erase(*Game::PromptCache()->oldFriendRequestList, user->userid);
    Game::RemoveFriendRequestNode(user->userid);
    Game::EventManager().SendEvent(EUIEvent::UpdateAuditList);
}

bool PlayerSocial::isNewFriend(std::string_view userId) const { return !Has(Game::PromptCache()->oldFriendList, userId); }
bool PlayerSocial::isNewFriendRequest(std::string_view userId) const {
    return !Has(Game::PromptCache()->oldFriendRequestList, userId);
}
void PlayerSocial::SetAllFriendListRead() { SetSeen(Game::PromptCache()->oldFriendList, friendList); }
void PlayerSocial::SetAllFriendRequestRead() { SetSeen(Game::PromptCache()->oldFriendRequestList, auditList); }

bool PlayerSocial::GetSendGiftStatus(std::string_view userId) const {
    auto* sent = sendGiftMap.Find(userId);
    return sent && *sent;
}

bool PlayerSocial::CanSendGift(std::string_view userId) const {
    // The comparison is strict: with a limit of 20, 19 entries still allow a gift and 20 do not.
    return !GetSendGiftStatus(userId) && Game::GetParameterTableValue("FRIEND_SEND_GIFT") > float(sendGiftMap.size());
}

bool PlayerSocial::CanReceiveGift(std::string_view userId) const {
    auto* taken = receiveGiftMap.Find(userId);
    // No entry means that this user has sent nothing to claim, and a true entry means that the
    // gift is already taken.
    return taken && !*taken && Game::GetParameterTableValue("FRIEND_GET_GIFT") > float(receiveGiftMap.size());
}

}  // namespace game
