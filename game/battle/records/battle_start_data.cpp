/*
 * Builds start requests, one builder per way of entering a quest. A builder names the fields its
 * mode uses and leaves the others at the defaults declared in the struct. The designated
 * initializers have to follow the order in which the struct declares its members, so reordering
 * fields there can stop these builders from compiling.
 */
#include "game/battle/records/battle_start_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(BattleStartData)

BattleStartData BattleStartData::ForCards(int questId, Cards cardList) {
    // The caller's list arrives by value and is moved on, so passing a temporary costs no copy of
    // the strings.
    return {.QuestId = questId, .CardList = std::move(cardList)};
}

BattleStartData BattleStartData::ForArena(int questId, Cards cardList, EPVPType pvpType) {
    return {.QuestId = questId, .CardList = std::move(cardList), .PvpType = pvpType};
}

BattleStartData BattleStartData::ForQuest(int questId, Cards cardList, std::int64_t timeId, bool review) {
    return {.QuestId = questId, .CardList = std::move(cardList), .TimeId = timeId, .Review = review};
}

BattleStartData BattleStartData::ForWorldWar(int questId, Cards cardList, std::int64_t timeId, int warTileId, int warEnemyType) {
    return {.QuestId = questId,
            .CardList = std::move(cardList),
            .TimeId = timeId,
            .WarTileId = warTileId,
            .WarEnemyType = warEnemyType};
}

BattleStartData BattleStartData::ForStadium(int questId, int betNumber, EBetType betType) {
    return {.QuestId = questId, .BetNumber = betNumber, .BetType = betType};
}

BattleStartData BattleStartData::ForChickenRacing(int questId, int betNumber, int betUid, int betAmount) {
    return {.QuestId = questId, .BetNumber = betNumber, .BetUid = betUid, .BetAmount = betAmount};
}

// BetNumber counts from 1, so index 0 is sent as 1 and index 2 as 3.
BattleStartData BattleStartData::ForMiniGame(int questId, int index) { return {.QuestId = questId, .BetNumber = index + 1}; }

}  // namespace game
