// Clan requests: membership, positions, donations and rewards.
#pragma once
#include "game/server/requests/u_base.h"
#include "runtime/base/enumeration.h"

namespace game {

// Carries no parameters: the mode alone is the request.
struct UGetClan : UBase {
    UGetClan() : UBase(MessageMode::U_GET_CLAN) {}
};

// AuditType is a plain int here, while the parameter of the same name in UAuditMember holds an
// EClanReviewAction.
struct UCreateClan : UBase {
    UCreateClan() : UBase(MessageMode::U_CREATE_CLAN) {}
    PARAM(0, ClanName, std::string)
    PARAM(1, AuditType, int)
};

// An unset parameter is left out of the message, so withdrawing needs Type(0) to be called
// explicitly.
struct UJoinClan : UBase {
    UJoinClan() : UBase(MessageMode::U_JOIN_CLAN) {}
    PARAM(0, Type, int)            // 1 join or apply, 0 withdraw the application
    PARAM(1, ClanId, std::string)  // empty for any clan
};

// The numbers run differently from UJoinClan: here 1 disbands the whole clan, there 1 joins one.
struct UQuitClan : UBase {
    UQuitClan() : UBase(MessageMode::U_QUIT_CLAN) {}
    PARAM(0, Type, int)  // 0 leave, 1 disband
};

struct UClanDonate : UBase {
    UClanDonate() : UBase(MessageMode::U_CLAN_DONATE) {}
    PARAM(0, DonateType, std::string)  // "CLAN_DONATE_1" is the first option
};

// Enum parameters are sent as numbers, so reordering these names would change what the server
// reads.
ENUM(EClanReviewAction, Refuse, Approve, RefuseAll)

struct UAuditMember : UBase {
    UAuditMember() : UBase(MessageMode::U_AUDIT_MEMBER) {}
    PARAM(0, AuditType, EClanReviewAction)
    PARAM(1, UserId, std::string)
};

struct UExpelMember : UBase {
    UExpelMember() : UBase(MessageMode::U_EXPEL_MEMBER) {}
    PARAM(0, UserId, std::string)
};

struct UChangeLeader : UBase {
    UChangeLeader() : UBase(MessageMode::U_CHANGE_LEADER) {}
    PARAM(0, UserId, std::string)
};

// To vacate the position, set UserId to an empty string; leaving it unset would drop the key "0"
// altogether.
struct USubLeader : UBase {
    USubLeader() : UBase(MessageMode::U_SUB_LEADER) {}
    PARAM(0, UserId, std::string)  // empty vacates the position
};

// One text field serves all four commands, so even the audit type, an int in UCreateClan, has to
// be passed in Data as text.
struct UEditClan : UBase {
    UEditClan() : UBase(MessageMode::U_EDIT_CLAN) {}
    PARAM(0, Command, std::string)  // "editIntro", "editPost", "editSymbol", "editAuditType"
    PARAM(1, Data, std::string)
};

struct URefreshSuggest : UBase {
    URefreshSuggest() : UBase(MessageMode::U_REFRESH_CLAN_SUGGEST) {}
    PARAM(0, Refresh, bool)
};

struct USearchClan : UBase {
    USearchClan() : UBase(MessageMode::U_SEARCH_CLAN) {}
    PARAM(0, ClanId, std::string)
};

struct UReceiveClanReward : UBase {
    UReceiveClanReward() : UBase(MessageMode::U_RECEIVE_CLAN_REWARD) {}
    PARAM(0, RewardId, int)
};

}  // namespace game
