// The stages of the archery game.
#pragma once
#include "game/tables/table.h"

namespace game {

struct BowGameData {
    int Index = 0, GroupIndex = 0, TimeLimit = 0, RotateDegreePerSec = 0;
    float RotateReverseTime = 0;
    int ArrowAmount = 0, TargetAmount = 0;
    // Not bound to a column: AfterRead fills it from targets, so it is only valid once the row has
    // been read.
    std::vector<int> TargetIndexArray;  // target positions on the wheel, in degrees
    int OpeningDialogId = 0, WinDialogId = 0, LoseDialogId = 0;
    FIELDS((Index, "id"), (GroupIndex, "group_id"), (TimeLimit, "time"), (RotateDegreePerSec, "spin"),
           (turnDirection, "turn_direction"), (RotateReverseTime, "direction_switch"), (ArrowAmount, "bow_amount"),
           (TargetAmount, "target_amount"), (targets, "target_position"), (OpeningDialogId, "dialog_id_0"),
           (WinDialogId, "dialog_id_1"), (LoseDialogId, "dialog_id_2"))
    void AfterRead();

    // Only 1 means clockwise; 0, which is the default for a missing column, and 2 both give false.
    bool IsClockwise() const { return turnDirection == 1; }

private:
    int turnDirection = 0;
    // Raw column text with commas between the numbers, such as "1,3,5".
    std::string targets;
};

using Entity_BowGame = RowList<&BowGameData::Index, "BowGame">;

class BowGameTable : public Table<Entity_BowGame> {
public:
    explicit BowGameTable(Entity_BowGame rows) : Table("BowGameTable", std::move(rows)) {}
    // Filters on GroupIndex and then sorts, so the order of rows in the file does not matter.
    std::vector<RowPtr> GetDataByGroup(int groupId) const;  // sorted by id
};

}  // namespace game
