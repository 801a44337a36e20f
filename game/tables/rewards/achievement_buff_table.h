// The buffs that achievement points earn.
#pragma once
#include "game/tables/enums/missions.h"
#include "game/tables/table.h"

namespace game {

struct AchievementBuffData {
    int Index = 0;
    EBadgeType AchievementType{};
    int CategoryKey = 0, Point = 0, RewardType = 0;
    float BuffValue = 0;
    // Some columns have quite different names: BuffValue is read from count, and CategoryKey from
    // type_b.
    FIELDS((Index, "id"), (AchievementType, "type_a"), (CategoryKey, "type_b"), (Point, "point"), (RewardType, "reward_type"),
           (BuffValue, "count"))
};

using Entity_AchievementBuff = RowList<&AchievementBuffData::Index, "AchievementBuff">;

class AchievementBuffTable : public Table<Entity_AchievementBuff> {
public:
    // GroupBy needs the rows in place. That holds because C++ initializes the base before the
    // members.
    explicit AchievementBuffTable(Entity_AchievementBuff rows)
        : Table("AchievementBuffTable", std::move(rows), IfMissing::ThrowWithId),
          GroupDataMap(GroupBy(&AchievementBuffData::AchievementType)) {}

    // The key is the achievement type alone, so rows with different CategoryKey values share a
    // list.
    Groups<EBadgeType> GroupDataMap;
};

}  // namespace game
