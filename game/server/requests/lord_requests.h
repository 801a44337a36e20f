// Patrols, and the rewards of missions, passes, badges and the album.
#pragma once
#include "game/server/requests/u_base.h"
#include "game/tables/enums/missions.h"

namespace game {

struct UStartPatrol : UBase {
    UStartPatrol() : UBase(MessageMode::U_START_PATROL) {}
    PARAM(0, PatrolMap, OrderedMap<int, std::vector<std::string>>)  // heroes by the patrol's index
};

struct UPatrolDone : UBase {
    UPatrolDone() : UBase(MessageMode::U_PATROL_DONE) {}
    PARAM(0, PatrolIdList, std::vector<int>)
};

struct UGetLordQuest : UBase {
    UGetLordQuest() : UBase(MessageMode::U_GET_LORD_QUEST) {}
};

struct UReceivePt : UBase {
    UReceivePt() : UBase(MessageMode::U_RECEIVE_PT) {}
    PARAM(0, CareerId, int)
};

struct UBuyPt : UBase {
    UBuyPt() : UBase(MessageMode::U_BUY_PT) {}
    PARAM(0, type, int)  // an ECareerQuestType
    PARAM(1, groupId, int)
    PARAM(2, amount, int)
};

struct UReceiveLordReward : UBase {
    UReceiveLordReward() : UBase(MessageMode::U_RECEIVE_LORD_REWARD) {}
    PARAM(0, PointId, int)
    PARAM(1, Flag, bool)  // the reward is that of CareerId
    PARAM(2, CareerId, int)
};

struct UGetDailyReward : UBase {
    UGetDailyReward() : UBase(MessageMode::U_GET_DAILY_REWARD) {}
};

struct UReceiveBadgeReward : UBase {
    UReceiveBadgeReward() : UBase(MessageMode::U_RECEIVE_BADGE_REWARD) {}
    PARAM(0, type, int)  // an EBadgeType
    PARAM(1, id, int)
    PARAM(1, idList, std::vector<int>)  // in place of the id
};

struct UFastReceiveLordReward : UBase {
    UFastReceiveLordReward() : UBase(MessageMode::U_FAST_RECEIVE_LORD_REWARD) {}
    PARAM(0, type, ECareerQuestType)
    PARAM(1, groupId, int)
};

struct UReceiveCollectReward : UBase {
    UReceiveCollectReward() : UBase(MessageMode::U_RECEIVE_COLLECT_REWARD) {}
    PARAM(0, id, int)
};

}  // namespace game
