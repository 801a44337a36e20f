// Table files that the client does not load. Members are named like their columns.
#pragma once
#include <array>
#include "game/tables/table.h"

namespace game {

// FIELDS takes the column name from the member name here, so renaming a member changes the column
// it stands for.
struct LegionSymbolRow {
    bool enable = false;
    int id = 0, type = 0, init = 0;
    std::string img, color;
    FIELDS(id, enable, type, img, color, init)
};
using Entity_LegionSymbol = RowList<&LegionSymbolRow::id, "LegionSymbol">;

struct PvpDeckRow {
    bool enable = false;
    int id = 0, team_group = 0, score = 0, color = 0, level = 0, castle_id = 0;
    std::string name, templet;  // i.e. template
    // The braces set the elements to 0; without them the arrays would start with indeterminate
    // values.
    std::array<int, 2> fort_id{};
    std::array<int, 6> hero{}, weapon{}, position_id{};
    std::array<int, 3> army{};
    // The scalar members use their own names as columns. The arrays give a name pattern instead,
    // in which # stands for the number of the element's column, so the array sizes must agree with
    // the file's numbered columns.
    FIELDS(id, enable, team_group, score, color, level, name, templet, castle_id, (fort_id, "fort_id_##"), (hero, "hero_#"),
           (weapon, "weapon_#"), (position_id, "position_id_#"), (army, "army_#"))
};
using Entity_PvpDeck = RowList<&PvpDeckRow::id, "PvpDeck">;

struct RecycleItemRow {
    bool enable = false;
    int id = 0, item_id = 0, back_id = 0, rate = 0, subject_message = 0, body_message = 0;
    // Both times stay as text; nothing in this struct parses or compares them.
    std::string start_time, end_time;
    FIELDS(id, enable, start_time, end_time, item_id, back_id, rate, subject_message, body_message)
};
using Entity_RecycleItem = RowList<&RecycleItemRow::id, "RecycleItem">;

struct WMtRewardRow {
    bool enable = false;
    // id is the key of the row list below, while group_id is an ordinary column that several rows
    // may share.
    int id = 0, type = 0, group_id = 0, count = 0, reward_type = 0, reward_id = 0, reward_count = 0, reward_icon_type = 0;
    FIELDS(id, enable, type, group_id, count, reward_type, reward_id, reward_count, reward_icon_type)
};
using Entity_WMtReward = RowList<&WMtRewardRow::id, "WMtReward">;

struct WorldWarTileRow {
    bool enable = false;
    int id = 0, type = 0, param = 0, area = 0, quest_id = 0;
    // Kept as the raw column text, so a reader has to split it into numbers itself.
    std::string coordinate;
    FIELDS(id, enable, coordinate, type, param, area, quest_id)
};
using Entity_WorldWarTile = RowList<&WorldWarTileRow::id, "WorldWarTile">;

}  // namespace game
