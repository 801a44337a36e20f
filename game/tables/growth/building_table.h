// The player's buildings, a row for each level.
#pragma once
#include <set>
#include "game/tables/enums/units.h"
#include "game/tables/table.h"

namespace game {

struct BuildingData {
    int Index = 0;
    std::string Icon, Banner, BuildingName;
    int Level = 0;
    EBuildingType BuildingType{};
    int BuildingGroup = 0, NextBuildingId = 0, RequiredQuest = 0, RequirePlayerLevel = 0, RequiredMoney = 0, RequiredRock = 0,
        RequiredFood = 0, RequiredWood = 0, RequiredItem = 0, RequiredItemAmount = 0, UpgradeTime = 0, ProduceTimeInterval = 0,
        OutputItemId = 0, OutputDropId = 0, OutputItemCount = 0, Achievement_Score = 0;
    FIELDS((Index, "id"), (Icon, "icon"), (Banner, "banner"), (BuildingName, "name"), (Level, "level"), (BuildingType, "type"),
           (BuildingGroup, "group_id"), (NextBuildingId, "privious_id"), (RequiredQuest, "quest_id"),
           (RequirePlayerLevel, "player_lv"), (RequiredMoney, "count_01"), (RequiredRock, "count_02"), (RequiredFood, "count_03"),
           (RequiredWood, "count_04"), (RequiredItem, "item_id"), (RequiredItemAmount, "item_count"), (UpgradeTime, "time"),
           (ProduceTimeInterval, "item_time"), (OutputItemId, "output_item"), (OutputDropId, "output_drop_id"),
           (OutputItemCount, "output_count"), (Achievement_Score, "achievement_integral"))
    void AfterRead();

    OrderedMap<int, int> Requirements;  // upgrade cost: amount by item id

    std::string NameMsg() const { return MessageOf(BuildingName); }
};

using Entity_Building = RowList<&BuildingData::Index, "Building">;

class BuildingTable : public Table<Entity_Building> {
public:
    explicit BuildingTable(Entity_Building rows);

    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(GroupDataMap, group, "group="); }

    std::vector<RowPtr> DataList;  // includes rows without a group, which lookups do not find
    Groups<int> GroupDataMap;      // the levels of each building, sorted by id
    std::set<int> UpgradeItemIds;  // items that an upgrade may cost
};

}  // namespace game
