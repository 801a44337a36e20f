// Tutorials, each up to ten steps long.
#pragma once
#include "game/tables/enums/tutorials.h"
#include "game/tables/table.h"

namespace game {

struct TutorialColumns {
    TutorialEventType flag{};
    TutorialTargetType target{};
    std::string name, hintAlign, effectAlign;
    int hint = 0, dialog = 0;
    float delay = 0;
    FIELDS((flag, "flag_type"), (target, "target_type"), (name, "target_name"), (hint, "target_dia"), (dialog, "dialog_id"),
           (hintAlign, "dialog_align"), (delay, "delay_time"), (effectAlign, "effect_align"))
};

struct TutorialData {
    int Index = 0, QuestId = 0;
    TutorialModeType TutorialType{};
    TutorialTriggerType BattleTriggerFlag{};
    std::string BattleTriggerVarify;
    float StartDelay = 0;
    int NextTutorialId = 0;
    std::array<TutorialColumns, 10> steps{};
    FIELDS((Index, "id"), (QuestId, "quest_id"), (TutorialType, "type"), (BattleTriggerFlag, "start_flag_type"),
           (BattleTriggerVarify, "varify"), (StartDelay, "start_delay"), (NextTutorialId, "next_id"), (steps, "*_##"))
};

class TutorialTable : public Table<&TutorialData::Index> {
public:
    explicit TutorialTable(Rows rows) : Table("TutorialTable", std::move(rows)) {}
};

}  // namespace game
