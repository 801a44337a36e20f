// The tiers of the arena by rising score. Some open a battle field.
#pragma once
#include "game/tables/enums/arena.h"
#include "game/tables/table.h"

namespace game {

struct PvpTierData {
    int Index = 0, Score = 0;
    EPvpTierClass Class{};
    int Star = 0, RewardId = 0, RewardAmount = 0, OpponentId = 0;
    std::string BattleFieldName, MapMsgIdx;  // its map, if it brings one, and the name of that
    FIELDS((Index, "id"), (Score, "point"), (Class, "color"), (Star, "star"), (RewardId, "reward_id"),
           (RewardAmount, "reward_count"), (OpponentId, "opponent"), (BattleFieldName, "templet"), (MapMsgIdx, "battleFieldName"))
};

class PvpTierTable : public Table<&PvpTierData::Index> {
public:
    explicit PvpTierTable(Rows rows);

    // The tier that a score has reached and the one that comes next. Either may be none.
    std::pair<RowPtr, RowPtr> GetByScore(int score) const { return GetReached(&PvpTierData::Score, std::max(score, 0)); }

    std::vector<RowPtr> PvpMapNameList;
    // The map on which a deck of the arena fights, by the deck's id: 401, 601 and 701 are for the first one.
    OrderedMap<int, RowPtr> PvpMapNameDic;
};

}  // namespace game
