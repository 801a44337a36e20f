// The data of the memoir, a book of replayable quests. A quest id reads 6 D CC G P: difficulty, chapter, group and position.
#pragma once
#include "framework/ui/bindable_property.h"
#include "framework/ui/ui_view_model_base.h"
#include "game/ui/screen.h"

namespace game {

ENUM(EMemoirDifficulty, Normal = 1, Hard, Expert, Extrmeme, Ultimate)

struct MemoirQuestData {
    int QuestId = 0, RequireQuestId = 0;
    std::string QuestName;
    EWeapon BgType{};  // this and the race are those of the first enemy
    ERace IconType{};

    EMemoirDifficulty Difficulty() const { return EMemoirDifficulty(QuestId / 10000 % 10); }
    int Chapter() const { return QuestId % 10000 / 100; }
    int Number() const { return QuestId % 10 + 4 * (QuestId % 100 / 10) - 4; }
    friend bool operator==(const MemoirQuestData&, const MemoirQuestData&) = default;
};

struct MemoirQuestRecord {
    bool IsUnlock = false;
    int Star = 0;
};

using MemoirQuests = std::vector<MemoirQuestData>;
using MemoirRecords = Shared<const OrderedMap<int, MemoirQuestRecord>>;  // by quest id

class MemoirModel : public UIModelBase {
public:
    static std::string GetChapterBackground(int chapter);
    static std::pair<std::string, std::string> GetChapterText(int chapter);  // message ids of the title and the content
    static bool CheckQuestIsClear(int questId);                              // with every star

    const MemoirQuests& GetQuestList();  // by ascending id
    MemoirRecords GetQuestRecords();
    MemoirQuests GetChapterQuests(int chapter, EMemoirDifficulty difficulty);

private:
    MemoirQuests questListCache;
};

struct MemoirUnionData {
    MemoirQuests questList;
    int CurrentOpenedQuestId = 0;  // quests from this id on are not released yet

    friend bool operator==(const MemoirUnionData&, const MemoirUnionData&) = default;
};

class MemoirViewModel : public UIViewModelBase {
public:
    void Init();  // call after binding, so that the view receives the values
    void GetChapterQuests(int chapter, EMemoirDifficulty difficulty) {
        ChapterQuestList.SetValue(model.GetChapterQuests(chapter, difficulty));
    }
    void OpenQuestInfo(int questId) const;
    void RefreshQuestRecords() { QuestRecords.SetValue(model.GetQuestRecords()); }

    BindableProperty<MemoirUnionData> UnionData;
    BindableProperty<MemoirRecords> QuestRecords;
    BindableProperty<MemoirQuests> ChapterQuestList;

private:
    MemoirModel model;
};

}  // namespace game
