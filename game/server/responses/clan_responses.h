// Responses to clan commands.
#pragma once
#include "game/common.h"
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

struct DGetClan : DBase {
    DGetClan() : DBase(MessageMode::D_GET_CLAN) {}
    // Information and boss are separate pointers, so one may be null while the other is set. Check
    // each before use.
    Shared<ClanInfo> clanInfo;
    Shared<ClanBoss> clanBoss;
    FIELDS(BASE(DBase), clanInfo, clanBoss)
};

struct DCreateClan : DBase {
    DCreateClan() : DBase(MessageMode::D_CREATE_CLAN) {}
    ChangedItems Items;
    Shared<PlayerClan> Clan;
    int min = 0, max = 0;  // the allowed name length
    FIELDS(BASE(DBase), (Items, "items"), (Clan, "clan"), min, max)
};

struct DJoinClan : DBase {
    DJoinClan() : DBase(MessageMode::D_JOIN_CLAN) {}
    // Compare with 0 only, since any other value means pending. The default is also 0, so a failed
    // response looks like a successful join unless Succeeded() is checked first.
    int Status = 0;  // 0: joined; otherwise approval is pending
    std::string ClanId;
    Shared<PlayerClan> Clan;
    FIELDS(BASE(DBase), (Status, "status"), (ClanId, "clanId"), (Clan, "clan"))
};

struct DQuitClan : DBase {
    DQuitClan() : DBase(MessageMode::D_QUIT_CLAN) {}
    Shared<PlayerClan> Clan;
    FIELDS(BASE(DBase), (Clan, "clan"))
};

struct DClanDonate : DBase {
    DClanDonate() : DBase(MessageMode::D_CLAN_DONATE) {}
    // Both lists hold complete records with new totals. If 30 of 50 are donated, the Minus record
    // says 20, and it replaces the stored record instead of being subtracted from it.
    ChangedItems Items, Minus;
    Amounts DiffItems;
    // The type is qualified because the member has the same name. An unqualified DailyClan would
    // change its meaning inside the struct, which C++ does not allow.
    Shared<game::DailyClan> DailyClan;
    std::int64_t UserExp = 0, ClanExp = 0;
    FIELDS(BASE(DBase), (Items, "items"), (Minus, "minus"), (DiffItems, "diffItems"), (DailyClan, "dailyClan"),
           (UserExp, "userExp"), (ClanExp, "clanExp"))
};

struct DAuditMember : DBase {
    DAuditMember() : DBase(MessageMode::D_AUDIT_MEMBER) {}
    int Headcount = 0;
    Shared<ClanUserInfo> MemberData;
    FIELDS(BASE(DBase), (Headcount, "headcount"), (MemberData, "memberData"))
};

// Does not say who was expelled, so the caller has to remember the member from its own command.
struct DExpelMember : DBase {
    DExpelMember() : DBase(MessageMode::D_EXPEL_MEMBER) {}
    int Headcount = 0;
    FIELDS(BASE(DBase), (Headcount, "headcount"))
};

// Brings back no clan data, so the new leader is not in the reply. The same holds for DSubLeader
// and DEditClan.
struct DChangeLeader : DBase {
    DChangeLeader() : DBase(MessageMode::D_CHANGE_LEADER) {}
    FIELDS(BASE(DBase))
};

struct DSubLeader : DBase {
    DSubLeader() : DBase(MessageMode::D_SUB_LEADER) {}
    FIELDS(BASE(DBase))
};

struct DEditClan : DBase {
    DEditClan() : DBase(MessageMode::D_EDIT_CLAN) {}
    FIELDS(BASE(DBase))
};

struct DRefreshSuggest : DBase {
    DRefreshSuggest() : DBase(MessageMode::D_REFRESH_CLAN_SUGGEST) {}
    Maybe<std::vector<Shared<ClanSuggest>>> SuggestList;
    FIELDS(BASE(DBase), (SuggestList, "suggestList"))
};

struct DSearchClan : DBase {
    DSearchClan() : DBase(MessageMode::D_SEARCH_CLAN) {}
    // A single result of the same type as the entries of DRefreshSuggest. It is null until filled,
    // so check it before use.
    Shared<ClanSuggest> Clan;
    FIELDS(BASE(DBase), (Clan, "clan"))
};

struct DReceiveClanReward : DBase {
    DReceiveClanReward() : DBase(MessageMode::D_RECEIVE_CLAN_REWARD) {}
    // Replaces the local list rather than extending it. With 1 and 2 claimed earlier and 3 claimed
    // now, it holds 1, 2 and 3.
    Maybe<std::vector<int>> RewardList;  // all claimed rewards
    ChangedItems Items;
    Amounts DiffItems;
    FIELDS(BASE(DBase), (RewardList, "rewardList"), (Items, "items"), (DiffItems, "diffItems"))
};

}  // namespace game
