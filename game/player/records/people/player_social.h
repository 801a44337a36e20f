// Friends, friend requests and blocked users.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

using Users = std::vector<Shared<UserInfo>>;
using FriendGifts = OrderedMap<std::string, bool>;  // by user

struct PlayerSocial {
    int chatStatus = 0;                    // 0: the player is muted
    int chat = 0;                          // 1: private messages come from friends only
    std::vector<std::string> channelList;  // joined when the chat starts
    Users friendList;
    Users blackList;
    Users applyList;  // sent requests, newest first
    Users auditList;  // received requests, newest first
    Users suggestList;
    FriendGifts sendGiftMap;     // gifts sent
    FriendGifts receiveGiftMap;  // gifts received; true once claimed
    FIELDS(chatStatus, chat, channelList, friendList, blackList, applyList, auditList, suggestList, sendGiftMap, receiveGiftMap)

    // Filters and orders the server's lists for display. Call once after parsing.
    void OnParsed();
    static bool isUnlock();

    // Request and suggestion lists exclude friends and blocked users.
    void UpdateFriendList(Users to) { friendList = std::move(to); }
    void UpdateBlackList(Users to) { blackList = std::move(to); }
    void UpdateApplyList(Users to);
    void UpdateAuditList(Users to);
    void UpdateSuggestList(Users to);
    void UpdateSendGiftMap(FriendGifts to) { sendGiftMap = std::move(to); }
    void UpdateReceiveGiftMap(FriendGifts to) { receiveGiftMap = std::move(to); }
    void UpdateChat(int to) { chat = to; }

    // Add or remove one user, matched by id.
    void UpdateFriendList(bool isFriend, const Shared<UserInfo>& user);
    void UpdateBlackList(bool isBlack, const Shared<UserInfo>& user);
    void UpdateApplyList(bool isApply, const Shared<UserInfo>& user);
    void RemoveAuditList(const Shared<UserInfo>& user);

    // Entries that the player has not seen yet.
    bool isNewFriend(std::string_view userId) const;
    bool isNewFriendRequest(std::string_view userId) const;
    void SetAllFriendListRead();
    void SetAllFriendRequestRead();

    // One gift per friend per day, up to a daily limit.
    bool GetSendGiftStatus(std::string_view userId) const;  // true if sent
    bool CanSendGift(std::string_view userId) const;
    bool CanReceiveGift(std::string_view userId) const;

private:
    Users WithoutKnown(Users from) const;
};

}  // namespace game
