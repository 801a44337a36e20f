// Requests for the player: creation, loading, profile, mail, map rewards and the skill tree.
#pragma once
#include "game/server/requests/u_base.h"

namespace game {

struct UActivateNumber : UBase {
    UActivateNumber() : UBase(MessageMode::U_ACTIVATE_NUMBER) {}
    PARAM(0, SerialNumber, std::string)
};

struct UCreateUser : UBase {
    UCreateUser() : UBase(MessageMode::U_CREATE_USER_DATA) {}
    PARAM(0, ServerId, std::string)
    PARAM(1, Name, std::string)
    PARAM(2, CardList, std::vector<int>)  // ids of the chosen units
    PARAM(3, Lang, std::string)
    PARAM(4, logParams, std::string)
};

struct UGetUserData : UBase {
    UGetUserData() : UBase(MessageMode::U_GET_USER_DATA) {}
    PARAM(0, UserId, std::string)
    PARAM(1, logParams, std::string)
};

struct UModifyUser : UBase {
    UModifyUser() : UBase(MessageMode::U_MODIFY_USER_DATA) {}
    PARAM(0, Command, std::string)  // "editName", "editIntro", "editLang" ...
    PARAM(1, Data, std::string)
};

struct UUpdateMail : UBase {
    UUpdateMail() : UBase(MessageMode::U_UPDATE_MAIL) {}
    PARAM(0, Type, int)            // 0 refresh, 1 receive, 2 delete, 3 receive all, 4 delete all
    PARAM(1, MailId, std::string)  // for one mail only
};

struct UCalStarReward : UBase {
    UCalStarReward() : UBase(MessageMode::U_CAL_STAR_REWARD) {}
    PARAM(0, Type, int)
};

struct UGetCrumbReward : UBase {
    UGetCrumbReward() : UBase(MessageMode::U_GET_CRUMB_REWARD) {}
    PARAM(0, CrumbId, std::string)
    PARAM(1, Hour, int)
    PARAM(2, Type, bool)  // all crumbs of the hour
};

struct UIslandReward : UBase {
    UIslandReward() : UBase(MessageMode::U_GET_ISLAND_REWARD) {}
    PARAM(0, IslandId, int)
    PARAM(1, NodeId, int)  // counted from 1
};

struct USearchUserData : UBase {
    USearchUserData() : UBase(MessageMode::U_SEARCH_USER_DATA) {}
    PARAM(0, UserId, std::string)
};

struct UUpgradeSkillTree : UBase {
    UUpgradeSkillTree() : UBase(MessageMode::U_UPDATE_SKILL_TREE) {}
    PARAM(0, GroupId, int)
};

}  // namespace game
