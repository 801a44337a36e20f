// Friends, those who want to be, and those who are blocked.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct UserInfo;

using Users = std::vector<Shared<UserInfo>>;
using FriendGifts = OrderedMap<std::string, bool>;  // by user

struct PlayerSocial {
    int chatStatus = 0;                    // 0: the player may not write
    int chat = 0;                          // 1: private messages come from friends only
    std::vector<std::string> channelList;  // joined when the chat starts
    Users friendList;
    Users blackList;
    Users applyList;  // whom the player has asked, the latest first
    Users auditList;  // who has asked the player, the latest first
    Users suggestList;
    FriendGifts sendGiftMap;     // friends who were given something
    FriendGifts receiveGiftMap;  // friends who gave something: whether it was taken
    FIELDS(chatStatus, chat, channelList, friendList, blackList, applyList, auditList, suggestList, sendGiftMap, receiveGiftMap)

    // Turns the server's lists into those that are shown. Call it once, after reading.
    void Derive();
    static bool isUnlock();

    // Lists of requests and suggestions leave out friends and whoever is blocked.
    void UpdateFriendList(Users to) { friendList = std::move(to); }
    void UpdateBlackList(Users to) { blackList = std::move(to); }
    void UpdateApplyList(Users to);
    void UpdateAuditList(Users to);
    void UpdateSuggestList(Users to);
    void UpdateSendGiftMap(FriendGifts to) { sendGiftMap = std::move(to); }
    void UpdateReceiveGiftMap(FriendGifts to) { receiveGiftMap = std::move(to); }
    void UpdateChat(int to) { chat = to; }

    // One more, or one less; users are the same if their ids are.
    void UpdateFriendList(bool isFriend, const Shared<UserInfo>& user);
    void UpdateBlackList(bool isBlack, const Shared<UserInfo>& user);
    void UpdateApplyList(bool isApply, const Shared<UserInfo>& user);
    void RemoveAuditList(const Shared<UserInfo>& user);

    // What the player has not looked at yet.
    bool isNewFriend(std::string_view userId) const;
    bool isNewFriendRequest(std::string_view userId) const;
    void SetAllFriendListRead();
    void SetAllFriendRequestRead();

    // A gift a day for each friend, and for so many of them.
    bool GetSendGiftStatus(std::string_view userId) const;  // it was sent
    bool CanSendGift(std::string_view userId) const;
    bool CanReceiveGift(std::string_view userId) const;

private:
    Users WithoutKnown(Users from) const;
};

}  // namespace game
