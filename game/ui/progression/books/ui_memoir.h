// The memoir window: a list of chapters, a difficulty selector, and one of the chapter's four pages of quests. It opens at the
// page that the player has reached.
#pragma once
#include "game/ui/progression/books/memoir_view_model.h"

namespace game {

class MemoirChapterToggle : public Component {
    COMPONENT(MemoirChapterToggle, Component)
    FIELDS(Toggle, ClearIcon, PerfectIcon, NewIcon)

public:
    Ref<NorvaneToggle> Toggle;
    Ref<Object> ClearIcon, PerfectIcon, NewIcon;
};

class MemoirQuestGroupButton : public Component {
    COMPONENT(MemoirQuestGroupButton, Component)
    FIELDS(button, questGroupNameText, perfectEffect, focusImage, lockImage, bgImage, iconImage, frameImage, starImgs)

public:
    void SetEvent(Action<NorvaneButton&> callback) { button->OnClick += std::move(callback); }  // its handler id is the quest
    void SetData(const MemoirQuestData& quest);
    void SetRecord(bool isUnlock, int star);

private:
    void SetFocus(bool value);

    Ref<NorvaneButton> button;
    Ref<NorvaneText> questGroupNameText;
    Ref<Object> perfectEffect, lockImage;
    Ref<Transform> focusImage;
    Ref<Image> bgImage, iconImage;
    Ref<NorvaneMultiStateImage> frameImage;
    std::vector<Ref<Object>> starImgs;
};

class UIMemoir : public UIViewBase {
    COMPONENT(UIMemoir, UIViewBase)
    FIELDS(tipButton, switchLeftButton, switchRightButton, pageText, chapterBg, chapterTitleText, chapterContentText,
           chapterScroll, chapterToggleRef, difficultyToggleGroup, difficultyToggleLocks, questButtons)

public:
    static constexpr const char* AssetName = "ui_memoir";
    static constexpr int MAX_PAGE = 4;

    void OpenWithNewModel(Action<> closed = {});
    Action<> GetCommand(const std::string& command) override;
    void SwitchPage(int page);

protected:
    void Awake() override;
    void OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) override;

private:
    void OnUnionDataChanged(const MemoirUnionData&, const MemoirUnionData& data);
    void OnRecordChanged(const MemoirRecords&, const MemoirRecords& records);
    void OnQuestListChanged(const MemoirQuests&, const MemoirQuests& quests);
    void UpdateDifficultyLocks();
    void UpdateChapterIcons();
    void SelectReachedPage();
    void SelectDifficulty(int index);
    void SelectChapter(int index);
    MemoirViewModel& Model() const { return *StaticCast<MemoirViewModel>(BindingViewModel()); }

    Ref<NorvaneButton> tipButton, switchLeftButton, switchRightButton;
    Ref<NorvaneText> pageText, chapterTitleText, chapterContentText;
    Ref<Image> chapterBg;
    Ref<ScrollView> chapterScroll;
    Ref<MemoirChapterToggle> chapterToggleRef;
    Ref<NorvaneToggleGroup> difficultyToggleGroup;
    std::vector<Ref<Object>> difficultyToggleLocks;
    std::vector<Ref<MemoirQuestGroupButton>> questButtons;

    MemoirUnionData unionData;
    MemoirRecords questRecords;
    MemoirQuests currentQuests;
    std::vector<Ref<MemoirChapterToggle>> chapterToggles;
    EMemoirDifficulty currentDifficulty = EMemoirDifficulty::Normal;
    int currentChapter = 0, currentPage = 0;
};

}  // namespace game
