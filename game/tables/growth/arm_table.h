// Soldier units: their family and unlock requirements.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ArmData {
    int Index = 0, GroupIndex = 0, RequiredBuildingIndex = 0, RequiredBuildingLevel = 0, RequiredQuestIndex = 0,
        monster_ability = 0, coin_01 = 0, item_01 = 0, num_01 = 0, item_02 = 0, num_02 = 0, time = 0, ReserveLimit = 0;
    FIELDS((Index, "id"), (GroupIndex, "group_id"), (RequiredBuildingIndex, "position_id"),
           (RequiredBuildingLevel, "position_lv"), (RequiredQuestIndex, "quest_id"), monster_ability, coin_01, item_01, num_01,
           item_02, num_02, time, (ReserveLimit, "reserve_max"))
};

using Entity_Arm = RowList<&ArmData::Index, "Arm">;

class ArmTable : public Table<Entity_Arm> {
public:
    explicit ArmTable(Entity_Arm rows);

    // The soldiers of a family, sorted by required building level.
    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(DataGroupMap, group, "group="); }
    std::vector<RowPtr> GetByBuilding(int buildingId) const;  // the soldiers that the building unlocks

    Groups<int> DataGroupMap;
};

}  // namespace game
