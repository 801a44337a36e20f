// Arena tiers in ascending order of score. Some unlock a battlefield.
#pragma once
#include "game/tables/enums/arena.h"
#include "game/tables/table.h"

namespace game {

struct PvpTierData {
    int Index = 0, Score = 0;
    EPvpTierClass Class{};
    int Star = 0, RewardId = 0, RewardAmount = 0, OpponentId = 0;
    std::string BattleFieldName, MapMsgIdx;  // the map it unlocks, if any, and that map's name
    FIELDS((Index, "id"), (Score, "point"), (Class, "color"), (Star, "star"), (RewardId, "reward_id"),
           (RewardAmount, "reward_count"), (OpponentId, "opponent"), (BattleFieldName, "templet"), (MapMsgIdx, "battleFieldName"))
};

using Entity_PvpTier = RowList<&PvpTierData::Index, "PvpTier">;

class PvpTierTable : public Table<Entity_PvpTier> {
public:
    explicit PvpTierTable(Entity_PvpTier rows);

    // The tier that a score has reached and the next tier. Either may be null.
    std::pair<RowPtr, RowPtr> GetByScore(int score) const { return GetReached(&PvpTierData::Score, std::max(score, 0)); }

    std::vector<RowPtr> PvpMapNameList;
    // The map for each arena deck id: 401, 601 and 701 use the first map.
    OrderedMap<int, RowPtr> PvpMapNameDic;
};

}  // namespace game
