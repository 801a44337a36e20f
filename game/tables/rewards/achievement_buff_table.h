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
    FIELDS((Index, "id"), (AchievementType, "type_a"), (CategoryKey, "type_b"), (Point, "point"), (RewardType, "reward_type"),
           (BuffValue, "count"))
};

class AchievementBuffTable : public Table<&AchievementBuffData::Index> {
public:
    explicit AchievementBuffTable(Rows rows)
        : Table("AchievementBuffTable", std::move(rows), IfMissing::ThrowWithId),
          GroupDataMap(GroupBy(&AchievementBuffData::AchievementType)) {}

    Groups<EBadgeType> GroupDataMap;
};

}  // namespace game
