// Responses to commands for the profile, mail, story rewards, patrols and the island.
#pragma once
#include <map>
#include "game/common.h"
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/games/player_island.h"
#include "game/server/responses/d_base.h"

namespace game {

struct DCreateUser : DBase {
    DCreateUser() : DBase(MessageMode::D_CREATE_USER_DATA) {}
    std::string UserId;
    int min = 0, max = 0;  // the allowed name length
    FIELDS(BASE(DBase), UserId, min, max)
};

struct DModifyUser : DBase {
    DModifyUser() : DBase(MessageMode::D_MODIFY_USER_DATA) {}
    ChangedItems Items;
    Maybe<std::vector<int>> initList;  // all completed tutorials
    int min = 0, max = 0;              // the allowed name length
    FIELDS(BASE(DBase), (Items, "items"), initList, min, max)
};

struct DUpdateMail : DBase {
    DUpdateMail() : DBase(MessageMode::D_UPDATE_MAIL) {}
    Maybe<ChangedMails> MailMap;
    Maybe<ChangedMails> DiffMailData;  // empty when there was nothing to receive or delete
    ChangedItems DiffItemData;
    ChangedCards DiffCardData;
    Amounts RewardList;
    bool armReplace = false;  // equipment was replaced: notify the player first
    Maybe<PackageData> Package;
    FIELDS(BASE(DBase), MailMap, DiffMailData, DiffItemData, DiffCardData, RewardList, armReplace, (Package, "firstPackage"))
};

struct DCalStarReward : DBase {
    DCalStarReward() : DBase(MessageMode::D_CAL_STAR_REWARD) {}
    ChangedItems Items;
    ChangedCards Cards;
    Amounts DiffItems, DiffCards;
    Maybe<std::vector<int>> DiffRewardId;  // the rewards just claimed
    FIELDS(BASE(DBase), (Items, "items"), (Cards, "cards"), DiffItems, DiffCards, (DiffRewardId, "diffRewardId"))
};

struct DGetCrumbReward : DBase {
    DGetCrumbReward() : DBase(MessageMode::D_GET_CRUMB_REWARD) {}
    ChangedItems Items;
    ChangedCards Cards;
    Amounts diffItems;
    std::map<int, OrderedMap<std::string, int>> CrumbData;  // changed entries, by hour and crumb
    FIELDS(BASE(DBase), (Items, "items"), (Cards, "cards"), diffItems, (CrumbData, "crumbData"))
};

struct DIslandReward : DBase {
    DIslandReward() : DBase(MessageMode::D_GET_ISLAND_REWARD) {}
    ChangedItems Items;
    Maybe<Amounts> RewardList;
    Maybe<OrderedMap<int, PlayerIslandData>> IslandMap;  // by floor
    ChangedMails DiffMailData;
    FIELDS(BASE(DBase), (Items, "items"), RewardList, (IslandMap, "map"), (DiffMailData, "diffMailData"))
};

struct DSearchUserData : DBase {
    DSearchUserData() : DBase(MessageMode::D_SEARCH_USER_DATA) {}
    Shared<UserInfo> Member;
    FIELDS(BASE(DBase), (Member, "member"))
};

struct DUpdateSkillTree : DBase {
    DUpdateSkillTree() : DBase(MessageMode::D_UPDATE_SKILL_TREE) {}
    ChangedItems DiffItemData;
    OrderedMap<int, int> DiffSkillTree;  // the new level of each group
    int CorpsScore = 0;
    FIELDS(BASE(DBase), DiffItemData, (DiffSkillTree, "DiffSkillTreeData"), (CorpsScore, "corpsScore"))
};

// The shared fields of starting and finishing patrols.
struct PatrolResponse : DBase {
    ChangedItems DiffItemData;
    std::vector<Shared<PlayerPatrolData>> DiffPatrolList;
    Amounts PatrolReward;
    FIELDS(BASE(DBase), DiffItemData, DiffPatrolList, PatrolReward)

protected:
    using DBase::DBase;
};
struct DStartPatrol : PatrolResponse {
    DStartPatrol() : PatrolResponse(MessageMode::D_START_PATROL) {}
    FIELDS(BASE(PatrolResponse))
};
struct DPatrolDone : PatrolResponse {
    DPatrolDone() : PatrolResponse(MessageMode::D_PATROL_DONE) {}
    FIELDS(BASE(PatrolResponse))
};

}  // namespace game
