// Friends, their gifts, and the search for players.
#pragma once
#include "game/server/requests/u_base.h"

namespace game {

struct URelationship : UBase {
    URelationship() : UBase(MessageMode::U_RELATIONSHIP) {}
    PARAM(0, Command, std::string)  // "applyFriend", "beFriend", "rejectFriend", "unFriend", "beBlack", "unBlack"
    PARAM(1, UserId, std::string)
};

struct UGift : UBase {
    UGift() : UBase(MessageMode::U_GIFT) {}
    PARAM(0, Command, std::string)  // "all", "oneSend", "oneGet"
    PARAM(1, UserList, std::vector<std::string>)
};

struct UGetSocial : UBase {
    UGetSocial() : UBase(MessageMode::U_GET_SOCIAL) {}
    PARAM(0, Type, std::string)  // "get", or "refresh" for new suggestions
};

struct USearch : UBase {
    USearch() : UBase(MessageMode::U_SEARCH) {}
    PARAM(0, Type, std::string)  // "userName", "uiid", "userId"
    PARAM(1, Data, std::string)
};

}  // namespace game
