// Friends, those who want to be, and those who are blocked.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct UserInfo;

struct PlayerSocial {
    int chatStatus = 0;                    // 0: the player may not write
    int chat = 0;                          // 1: private messages come from friends only
    std::vector<std::string> channelList;  // joined when the chat starts
    std::vector<std::shared_ptr<UserInfo>> friendList;
    std::vector<std::shared_ptr<UserInfo>> blackList;
    std::vector<std::shared_ptr<UserInfo>> applyList;  // whom the player has asked
    std::vector<std::shared_ptr<UserInfo>> auditList;  // who has asked the player
    std::vector<std::shared_ptr<UserInfo>> suggestList;
    OrderedMap<std::string, bool> sendGiftMap;     // friends who were given something
    OrderedMap<std::string, bool> receiveGiftMap;  // friends who gave something: whether it was taken
    FIELDS(chatStatus, chat, channelList, friendList, blackList, applyList, auditList, suggestList, sendGiftMap, receiveGiftMap)
};

}  // namespace game
