// Tutorials: their triggers and steps.
#pragma once
#include "game/tables/enums/tutorials.h"
#include "game/tables/table.h"
#include "runtime/base/math.h"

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

struct TutorialTargetData {
    explicit TutorialTargetData(const TutorialColumns& from);

    TutorialEventType BattleEventType{};  // the event that the step waits for
    TutorialTargetType TargetObjectType{};
    std::string TargetTagName;
    int HintDialogId = 0, MainDialogId = 0;
    bool IsHintForceAlign = false;
    Vector2 AlignHintVector, AlignEffectVector;
    float DelayTime = 0;
};

struct TutorialData {
    int Index = 0;
    int QuestId = 0;  // below 1 means no quest
    TutorialModeType TutorialType{};
    TutorialTriggerType BattleTriggerFlag{};
    std::string BattleTriggerVarify;  // i.e. verify
    float StartDelay = 0;
    int NextTutorialId = 0;
    std::vector<TutorialTargetData> TargetDataList;  // its own steps, then those of the tutorials that continue it
    FIELDS((Index, "id"), (QuestId, "quest_id"), (TutorialType, "type"), (BattleTriggerFlag, "start_flag_type"),
           (BattleTriggerVarify, "varify"), (StartDelay, "start_delay"), (NextTutorialId, "next_id"), (columns, "*_##"))
    void AfterRead();
    void SetContinueData(const TutorialData& continueData);  // appends that tutorial's own steps

private:
    std::array<TutorialColumns, 10> columns{};
    std::size_t ownSteps = 0;
};

using Entity_Tutorial = RowList<&TutorialData::Index, "Tutorial", TutorialData>;

// These lookups never throw for a missing row.
class TutorialTable : public Table<Entity_Tutorial> {
public:
    explicit TutorialTable(Entity_Tutorial rows);

    // Each returns the first matching tutorial that has steps, or null.
    RowPtr GetInBattleData(int questId, TutorialTriggerType eventType) const;
    RowPtr GetInBattleDataWithVarify(int questId, TutorialTriggerType eventType,
                                     std::string_view varifyString) const;  // i.e. verify
    RowPtr GetAfterBattleData(int tutorialId) const;
    RowPtr GetEnterQuestInfoData(int questId) const;

    bool CheckInBattleTutorial(int questId) const;   // whether the quest's first tutorial plays in battle
    int FindAfterBattleTutorial(int questId) const;  // its id, or 0; creates the tutorial manager if one is found
    std::vector<RowPtr> GetTutorialByQuestId(int questId) const;
};

struct TutorialExtension {
    // Returns whether it started. With checkPlayed, a tutorial that the player has completed is skipped.
    static bool PlayTutorial(const Shared<const TutorialData>& tutorialData, bool checkPlayed);
};

}  // namespace game
