// Requests for quests, the arena, the temple and the chicken races.
#pragma once
#include "game/battle/records/battle_result_data.h"
#include "game/server/requests/u_base.h"
#include "game/tables/enums/quests.h"

namespace game {

// Wraps the whole start record as parameter "0". The constructor is explicit, so a record never
// turns into a request unnoticed.
struct UQuestStart : UBase {
    UQuestStart() : UBase(MessageMode::U_QUEST_START) {}
    explicit UQuestStart(const BattleStartData& start) : UQuestStart() { QuestStart(start); }
    PARAM(0, QuestStart, BattleStartData)
    EQuestType GetQuestType() const;
};

// Unlike UQuestStart, it writes the accessors by hand instead of using PARAM, because setting the
// record also has to compute its derived fields.
struct UQuestResult : UBase {
    UQuestResult() : UBase(MessageMode::U_QUEST_RESULT) {}
    explicit UQuestResult(const BattleResultData& result) : UQuestResult() { QuestResult(result); }
    // The record as sent: rewards and monsters exist only in the caller's copy.
    BattleResultData QuestResult() const { return GetParams<BattleResultData>("0"); }
    // Takes the record by value: the derived fields are computed on this copy, and the caller's
    // record stays as it was.
    void QuestResult(BattleResultData result);
    // Reads the quest id back from the stored record, so it follows the latest QuestResult set.
    EQuestType GetQuestType() const;
};

// Unused interface (docs/architecture.md)
struct UMainstoryEvents : UBase {
    UMainstoryEvents() : UBase(MessageMode::U_MAINSTORY_EVENTS) {}
};

// The deck index is text, while positionsMap has the int to int type of UChgDeckCard's
// PositionsMap, there at place 3 and here at 2.
struct UDefenseData : UBase {
    UDefenseData() : UBase(MessageMode::U_DEFENSEDATA) {}
    PARAM(0, battleFieldKey, std::string)
    PARAM(1, cardDeckIndex, std::string)
    PARAM(2, positionsMap, OrderedMap<int, int>)
};

// Set type(0) explicitly for the free refresh; an unset type is omitted.
struct UMatchList : UBase {
    UMatchList() : UBase(MessageMode::U_MATCHLIST) {}
    PARAM(0, type, int)  // 0 free, 1 paid, 3 the lobby renews its list
};

// Takes the enum itself, whereas UMatchList's type is a bare int; either way a number is sent.
struct UBuyCount : UBase {
    UBuyCount() : UBase(MessageMode::U_BUY_QUEST_COUNT) {}
    PARAM(0, QuestType, EQuestType)
    PARAM(1, Count, int)
};

struct UGetPvp : UBase {
    UGetPvp() : UBase(MessageMode::U_GET_PVP) {}
};

struct UDefenseReward : UBase {
    UDefenseReward() : UBase(MessageMode::U_DEFENSE_REWARD) {}
    PARAM(0, Type, int)
    PARAM(1, MatchId, std::string)
};

struct UTempleCharge : UBase {
    UTempleCharge() : UBase(MessageMode::U_TEMPLE_CHARGE) {}
    PARAM(0, Type, int)
    PARAM(1, QuestId, int)
};

// The mode has TEMPLE in its name though the class does not, which matters when searching for it.
struct UOptBuff : UBase {
    UOptBuff() : UBase(MessageMode::U_TEMPLE_OPT_BUFF) {}
    PARAM(0, BuffId, int)
};

// The parameter shares its name with BattleStartData's BetNumber.
struct UChickenExclude : UBase {
    UChickenExclude() : UBase(MessageMode::U_CHICKEN_EXCLUDE) {}
    PARAM(0, BetNumber, int)  // the class of the race
};

struct UPvpLeaderboardReward : UBase {
    UPvpLeaderboardReward() : UBase(MessageMode::U_PVP_LEADERBOARD_REWARD) {}
};

}  // namespace game
