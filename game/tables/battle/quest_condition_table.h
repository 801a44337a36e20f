// The conditions for a quest's three stars.
#pragma once
#include "game/tables/enums/quests.h"
#include "game/tables/table.h"

namespace game {

struct QuestCondition {
    EQuestCondition Condition{};
    int Argument = 0;
    std::string Desciption;  // message id; the text has a placeholder for Argument; i.e. description
    FIELDS((Condition, "cond"), (Argument, "argu"), (Desciption, "desc"))
};

struct QuestConditionData {
    int Id = 0;
    EQuestType QuestType{};
    EBattleMode battleMode{};
    std::array<QuestCondition, 3> QuestConditionList;  // some may be empty
    FIELDS((Id, "id"), (QuestType, "type"), (battleMode, "conditions_id"), (QuestConditionList, "stars_*_#"))
};

using Entity_ThreeStars = RowList<&QuestConditionData::Id, "ThreeStars">;

class QuestConditionTable : public Table<Entity_ThreeStars> {
public:
    explicit QuestConditionTable(Entity_ThreeStars rows)
        : Table("QuestConditionTable", std::move(rows)), types(GroupBy(&QuestConditionData::QuestType)) {}
    const std::vector<RowPtr>& GetByType(EQuestType type) const { return InGroup(types, type, "type="); }

private:
    Groups<EQuestType> types;
};

}  // namespace game
