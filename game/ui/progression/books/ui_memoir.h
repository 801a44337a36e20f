// The memoir window: a list of chapters, a difficulty selector, and one of the chapter's four pages of quests. It opens at the
// page that the player has reached.
#pragma once
#include "game/ui/progression/books/memoir_view_model.h"
#include "game/ui/progression/books/memoir_widgets.h"

namespace game {

// Keeps copies of what the view model last published and derives the toggles, groups and slots
// from them. Awake must have collected the quest buttons before a page can be computed.
class UIMemoir : public UIViewBase {
    COMPONENT(UIMemoir, UIViewBase)
    FIELDS(closeButton, tipButton, switchLeftButton, switchRightButton, pageText, questObjRoot, chapterBg, chapterTitleText,
           chapterContentText, chapterScroll, chapterLayoutGroup, chapterToggleGroup, chapterToggleRef, difficultyButton,
           blockButton, difficultyGroup, difficultyGroupParent, difficultyPanel, difficultyImg, difficultyBg,
           difficultyToggleGroup, difficultyToggleLocks)

public:
    static constexpr const char* AssetName = "ui_memoir";
    // Pages run from 0 to MAX_PAGE - 1. The value also sets how many quests make up a chapter, so
    // changing it moves the chapter borders in the quest list.
    static constexpr int MAX_PAGE = 4;

    void OpenWithNewModel(Action<> closed = {});
    void Close() override;
    Action<> GetCommand(const std::string& command) override;

    void SwitchPage(int page);
    // Requests go through the actions that the model supplied in eventData, so they depend on
    // OnEventDataChanged having run.
    void SelectQuest(int questId) { eventData.OpenQuestInfo(questId); }
    void GetChapterQuests(int chapter, EMemoirDifficulty difficulty) { eventData.GetChapterQuests(chapter, difficulty); }

protected:
    void Awake() override;
    void OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) override;

private:
    void OnUnionDataChanged(const MemoirUnionData&, const MemoirUnionData& data);
    void OnEventDataChanged(const MemoirEventData&, const MemoirEventData& actions) { eventData = actions; }
    void OnRecordChanged(const MemoirRecords&, const MemoirRecords& records);
    void OnQuestListChanged(const MemoirQuests&, const MemoirQuests& quests);

    void CreateChapterToggles();
    void UpdateDifficultyStatus();
    void UpdateChapterStatus();
    void SelectReachedPage();
    // Needs at least one chapter toggle, since it measures the first one.
    Routine ScrollToChapter(int position);

    void ShowDifficultyPanel(bool show);
    void OnDifficultyToggled(NorvaneToggle& toggle);
    void SelectDifficulty(EMemoirDifficulty difficulty);
    void OnChapterToggled(NorvaneToggle& toggle);
    void SelectChapter(int chapter);

    // Six buttons give 24. It is 0 until Awake has filled questButtons.
    std::size_t QuestsPerChapter() const { return MAX_PAGE * questButtons.size(); }
    std::span<const MemoirQuestData> QuestsOnPage() const;  // empty until a whole chapter is known
    void FillSlots();
    void UpdateSlotStatus();

    Ref<NorvaneButton> closeButton, tipButton, switchLeftButton, switchRightButton, difficultyButton, blockButton;
    Ref<NorvaneText> pageText, chapterTitleText, chapterContentText;
    Ref<Object> questObjRoot, difficultyGroup, difficultyGroupParent, difficultyPanel;
    Ref<Image> chapterBg, difficultyImg, difficultyBg;
    Ref<ScrollView> chapterScroll;
    Ref<VerticalLayoutGroup> chapterLayoutGroup;
    Ref<NorvaneToggleGroup> chapterToggleGroup, difficultyToggleGroup;
    Ref<MemoirChapterToggle> chapterToggleRef;
    // One lock per difficulty toggle, in the same order; a missing one makes
    // UpdateDifficultyStatus throw.
    std::vector<Ref<Object>> difficultyToggleLocks;

    // In slot order: the button at index i shows the i-th quest of the page.
    std::vector<Ref<MemoirQuestGroupButton>> questButtons;
    // Points to entries owned by the scroll list, so it is cleared together with them.
    std::vector<Ref<MemoirChapterToggle>> chapterToggles;
    MemoirUnionData unionData;
    MemoirEventData eventData;
    MemoirRecords questRecords;  // null until the first arrive
    // questList holds the quests of all difficulties, sorted by difficulty, while currentQuests
    // holds those of the chosen chapter.
    MemoirQuests questList, currentQuests;
    // The spans own nothing and must be rebuilt whenever questList is assigned.
    std::map<EMemoirDifficulty, std::span<const MemoirQuestData>> questGroup;  // parts of questList
    EMemoirDifficulty currentDifficulty = EMemoirDifficulty::Normal;
    // Quests with an id of openQuestId or more count as not yet released. currentChapter counts
    // from 1, with 0 for none chosen, and currentPage counts from 0.
    int openQuestId = 0, currentChapter = 0, currentPage = 0;
};

}  // namespace game
