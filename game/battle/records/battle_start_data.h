// The request data for starting a quest. Each mode fills the fields it needs.
#pragma once
#include "game/player/records/games/player_monster_arena.h"
#include "runtime/base/values.h"

namespace game {

ENUM(EPVPType, Offend, FightBack, Advance, Throne, Friend)

struct BattleStartData {
    using Cards = std::vector<std::string>;
    static BattleStartData ForCards(int questId, Cards cardList);  // temple and bosses
    static BattleStartData ForArena(int questId, Cards cardList, EPVPType pvpType);
    static BattleStartData ForQuest(int questId, Cards cardList, std::int64_t timeId, bool review);
    static BattleStartData ForWorldWar(int questId, Cards cardList, std::int64_t timeId, int warTileId, int warEnemyType);
    static BattleStartData ForStadium(int questId, int betNumber, EBetType betType);
    static BattleStartData ForChickenRacing(int questId, int betNumber, int betUid, int betAmount);
    static BattleStartData ForMiniGame(int questId, int index);  // archery and chicken burn; the index starts at 0

    int QuestId = 0;
    List<std::string> CardList;  // card uids in deck order; empty in the betting modes
    EPVPType PvpType{};
    std::int64_t TimeId = 0;  // the quest's start time
    int WarTileId = 0;
    int WarEnemyType = 0;
    int BetNumber = 0;  // the stake, class or game, counted from 1
    EBetType BetType{};
    int BetUid = 0;  // the contestant that the bet is on
    int BetAmount = 0;
    bool Review = false;  // the quest was cleared before
    FIELDS(PvpType, QuestId, CardList, TimeId, WarTileId, WarEnemyType, BetNumber, BetType, BetUid, BetAmount, Review)
};

}  // namespace game
