// Publishes the memoir's data and actions to its window.
#pragma once
#include "framework/ui/bindable_property.h"
#include "game/ui/progression/books/memoir_model.h"

namespace game {

struct MemoirUnionData {
    std::vector<std::string> chapterBackground;
    std::vector<MemoirChapterText> chapterText;
    MemoirQuests questList;
    int CurrentOpenedQuestId = 0;  // quests from this id on are not released yet
    friend bool operator==(const MemoirUnionData&, const MemoirUnionData&) = default;
};

struct MemoirEventData {
    Action<int, EMemoirDifficulty> GetChapterQuests;
    Action<int> OpenQuestInfo;
    friend bool operator==(const MemoirEventData&, const MemoirEventData&) = default;
};

// Its event handler ends with the scene or with the object, whichever comes first.
class MemoirViewModel : public UIViewModelBase {
public:
    explicit MemoirViewModel(Shared<IMemoirModel> model = MakeShared<MemoirModel>());

    void Init();                                                       // call after binding, so that the view receives the values
    void GetChapterQuests(int chapter, EMemoirDifficulty difficulty);  // into ChapterQuestList
    void OpenQuestInfo(int questId);
    void RefreshQuestRecords() { QuestRecords.SetValue(model->GetQuestRecords()); }

    BindableProperty<MemoirUnionData> UnionData;
    BindableProperty<MemoirEventData> EventData;
    BindableProperty<MemoirRecords> QuestRecords;
    BindableProperty<MemoirQuests> ChapterQuestList;

private:
    Shared<IMemoirModel> model;
};

}  // namespace game
