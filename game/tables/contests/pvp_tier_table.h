// The tiers of the arena by rising score. Some open a battle field.
#pragma once
#include "game/tables/enums/arena.h"
#include "game/tables/table.h"

namespace game {

struct PvpTierData {
    int Index = 0, Score = 0;
    EPvpTierClass Class{};
    int Star = 0, RewardId = 0, RewardAmount = 0, OpponentId = 0;
    std::string BattleFieldName, MapMsgIdx;
    FIELDS((Index, "id"), (Score, "point"), (Class, "color"), (Star, "star"), (RewardId, "reward_id"),
           (RewardAmount, "reward_count"), (OpponentId, "opponent"), (BattleFieldName, "templet"), (MapMsgIdx, "battleFieldName"))
};

class PvpTierTable : public Table<&PvpTierData::Index> {
public:
    explicit PvpTierTable(Rows rows) : Table("PvpTierTable", std::move(rows)) {}
};

}  // namespace game
