/*
 * Drives a quest window from a bound view model. OpenWithNewModel binds a new model, whose
 * properties come in through the change handlers: union data builds the chapter toggles and groups
 * the quests by difficulty, records unlock toggles and pick the page to show, and a chapter's
 * quest list fills the slots. The player's choices go the other way: a difficulty leads back to
 * the first chapter, and a chapter asks eventData for its quests. The current difficulty, chapter
 * and page tie both directions together, so a handler stores its new value before it calls the
 * methods that read it.
 */
#include "game/ui/progression/books/ui_memoir.h"

#include "game/ui/common/widgets.h"

namespace game {

REGISTER_SCREEN(UIMemoir, UIMemoir::AssetName)

void UIMemoir::Awake() {
    UIViewBase::Awake();
    closeButton->OnClick += {this, &UIMemoir::Close};
    tipButton->OnClick += [] { UITip::OpenMessage("3603", "3604"); };  // "Memoir"
    difficultyButton->OnClick += {this, [this] { ShowDifficultyPanel(!difficultyPanel->ActiveSelf()); }};
    blockButton->OnClick += {this, [this] { ShowDifficultyPanel(false); }};
    switchLeftButton->OnClick += {this, [this] { SwitchPage(currentPage - 1); }};
    switchRightButton->OnClick += {this, [this] { SwitchPage(currentPage + 1); }};
    for (auto& toggle : difficultyToggleGroup->Toggles()) toggle->OnValueChanged += {this, &UIMemoir::OnDifficultyToggled};
    // The buttons found here fix the page size, and their order is the order in which FillSlots
    // hands out quests.
    for (auto* slot : questObjRoot->GetAllInChildren<MemoirQuestGroupButton>()) {
        slot->SetEvent({this, [this](NorvaneButton& source) { SelectQuest(source.handlerId); }});
        questButtons.push_back(slot);
    }
}

void UIMemoir::OpenWithNewModel(Action<> closed) {
    auto model = MakeShared<MemoirViewModel>();
    // The model is bound before Init, so that values set during Init find the handlers already in
    // place.
    SetBindingViewModel(model);
    model->Init();
    Open(std::move(closed));
}

void UIMemoir::Close() {
    // Also moves the selector back to its own parent, so that the next opening does not start with
    // it above the blocker.
    ShowDifficultyPanel(false);
    UIViewBase::Close();
}

Action<> UIMemoir::GetCommand(const std::string& command) {
    if (command == "open") return {this, [this] { OpenWithNewModel(); }};
    return UIViewBase::GetCommand(command);
}

void UIMemoir::OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) {
    Rebind(oldModel, newModel, &MemoirViewModel::UnionData, this, &UIMemoir::OnUnionDataChanged);
    Rebind(oldModel, newModel, &MemoirViewModel::EventData, this, &UIMemoir::OnEventDataChanged);
    Rebind(oldModel, newModel, &MemoirViewModel::QuestRecords, this, &UIMemoir::OnRecordChanged);
    Rebind(oldModel, newModel, &MemoirViewModel::ChapterQuestList, this, &UIMemoir::OnQuestListChanged);
}

void UIMemoir::OnUnionDataChanged(const MemoirUnionData&, const MemoirUnionData& data) {
    unionData = data;
    // Toggles and groups are rebuilt only for a different quest list. A change of the open quest
    // alone takes the shorter path below.
    if (data.questList != questList) {
        questList = data.questList;
        questRecords = nullptr;  // they describe the previous list
        CreateChapterToggles();
        // The spans point into questList, so those of the replaced list must go. equal_range needs
        // the list sorted by difficulty. A difficulty without quests gets no entry, which
        // UpdateDifficultyStatus notices from the size of the map.
        questGroup.clear();
        for (auto difficulty : EnumUtils::AllValues<EMemoirDifficulty>())
            if (auto quests = std::ranges::equal_range(questList, difficulty, {}, &MemoirQuestData::Difficulty))
                questGroup[difficulty] = quests;
    }
    // exchange stores the new id and returns the old one, so the locks are refreshed only when the
    // id has changed.
    if (std::exchange(openQuestId, data.CurrentOpenedQuestId) != data.CurrentOpenedQuestId) {
        UpdateDifficultyStatus();
        UpdateChapterStatus();
    }
    if (auto tutorial = GameTable::Tutorial->GetAfterBattleData(ToInt(Game::GetParameterTableValue("FIRST_HIS_BOOK_TUTORIAL"))))
        TutorialExtension::PlayTutorial(tutorial, true);
}

void UIMemoir::OnRecordChanged(const MemoirRecords&, const MemoirRecords& records) {
    questRecords = records;
    // The locks are settled before SelectReachedPage notifies the toggles.
    UpdateDifficultyStatus();
    UpdateChapterStatus();
    SelectReachedPage();
}

void UIMemoir::OnQuestListChanged(const MemoirQuests&, const MemoirQuests& quests) {
    // A short list is dropped and the previous quests stay on show. The 24 in the message is the
    // case of six buttons on four pages.
    if (quests.size() < QuestsPerChapter()) {
        LogError(Format("QuestList長度不足，需要24但目前只有{0}", quests.size()));  // 24 quests are needed
        return;
    }
    currentQuests = quests;
    // Fills the slots again without leaving the page that SelectReachedPage or a chapter toggle
    // has set.
    SwitchPage(currentPage);
}

void UIMemoir::CreateChapterToggles() {
    // The set counts a chapter once however many quests or difficulties share it. Only its size is
    // used below, so chapters have to be numbered from 1 without gaps: {1, 2, 3} gives the indices
    // 0 to 2.
    std::set<int> chapters;
    for (auto& quest : questList) chapters.insert(quest.Chapter());
    ClearEntries(*chapterScroll->content);
    chapterToggles.clear();
    for (int i = 0; i < std::ssize(chapters); ++i) {
        auto& entry = AddEntry(chapterToggleRef, *chapterScroll->content);
        entry.GetObject().name = Format("Chapter_{0}", i + 1);
        entry.Text().SetText(Game::GetMessage("3611", i + 1));  // "Chapter {0}"
        // The index starts at 0 because OnChapterToggled adds 1 to the handler id to get the
        // chapter.
        chapterToggleGroup->AddAndBind(entry.Toggle(), i);
        entry.Toggle().OnValueChanged += {this, &UIMemoir::OnChapterToggled};
        chapterToggles.push_back(&entry);
    }
}

// A difficulty opens once the last quest of the previous one has a star.
void UIMemoir::UpdateDifficultyStatus() {
    int count = difficultyToggleGroup->Count();
    // Equal numbers guarantee an entry for each difficulty that the loop looks up. Otherwise, or
    // without records, only the first toggle opens.
    bool isKnown = questRecords && std::ssize(questGroup) == count;
    // "The difficulties and their toggles differ in number"
    if (questRecords && !isKnown) LogError(Format("關卡難度數量({0}) != 難度toggle數量({1})", questGroup.size(), count));
    for (int i = 0; i < count; ++i) {
        // Difficulties count from 1 and toggles from 0, so EMemoirDifficulty(i) is the one before
        // toggle i: toggle 1 looks at the last quest of difficulty 1.
        bool isOpen = i == 0 || (isKnown && questRecords->At(questGroup.at(EMemoirDifficulty(i)).back().QuestId).Star > 0);
        (*difficultyToggleGroup)[i].SetInteractable(isOpen);
        difficultyToggleLocks.at(std::size_t(i))->SetActive(!isOpen);
    }
}

void UIMemoir::UpdateChapterStatus() {
    if (!questRecords || !questGroup.contains(currentDifficulty)) return;
    // Cuts the difficulty's quests into consecutive chapters, which relies on them being in
    // chapter order. With 24 quests per chapter the first toggle gets quests 0 to 23 and the
    // second 24 to 47. A toggle left without quests stays locked.
    auto remaining = questGroup.at(currentDifficulty);
    for (auto& entry : chapterToggles) {
        auto quests = remaining.first(std::min(QuestsPerChapter(), remaining.size()));
        remaining = remaining.subspan(quests.size());
        bool isUnlocked = !quests.empty() && questRecords->At(quests.front().QuestId).IsUnlock;
        // The weakest quest decides the icon. Stars of 3, 3 and 1 give 1 and the clear icon, a
        // single 0 gives the new icon, and only 3 throughout gives the perfect one.
        int fewestStars = 3;
        for (auto& quest : quests) fewestStars = std::min(fewestStars, questRecords->At(quest.QuestId).Star);

        entry->Toggle().SetInteractable(isUnlocked);
        entry->PerfectIcon().SetActive(isUnlocked && fewestStars == 3);
        entry->ClearIcon().SetActive(isUnlocked && fewestStars > 0 && fewestStars < 3);
        entry->NewIcon().SetActive(isUnlocked && fewestStars == 0);
    }
}

// Counts the released pages whose last quest has a star. With all of them cleared it stays on the last page.
void UIMemoir::SelectReachedPage() {
    int chapters = int(chapterToggles.size()), count = 0;
    if (chapters == 0) return;
    // Looks at the last quest of each page except the final one, so count is the index of the page
    // to show. With 48 quests and six buttons it checks quests 5, 11 and so on up to 41, and count
    // ends at 7 at most.
    for (auto last = questButtons.size() - 1; last + 1 < questList.size(); last += questButtons.size(), ++count)
        if (int id = questList[last].QuestId; id >= openQuestId || questRecords->At(id).Star < 1) break;

    // Splits the running page number into difficulty, chapter and page. With 3 chapters, count 13
    // gives chapter index 13 / 4 % 3 = 0, difficulty index 13 / 12 = 1 and page 13 % 4 = 1.
    int chapter = count / MAX_PAGE % chapters;
    difficultyToggleGroup->ResetAllToggle();
    difficultyToggleGroup->NotifyToggles(count / (MAX_PAGE * chapters));
    // Comes after the difficulty, because SelectDifficulty may put the choice back to the first
    // chapter.
    chapterToggleGroup->NotifyToggles(chapter);
    // Has to be the last selection, since OnChapterToggled sets the page to 0.
    SwitchPage(count % MAX_PAGE);
    StartRoutine(this, "scroll", IfRunning::Replace, StopWhen::Destroyed, ScrollToChapter(chapter));
}

Routine UIMemoir::ScrollToChapter(int position) {
    constexpr float margin = 20;
    co_await NextFrame();  // the list is laid out by then
    float pitch = RectTransform::Of(*chapterToggles.front()).Size().y + chapterLayoutGroup->Spacing();
    // The height of the list that does not fit into the view, which is zero or less when all
    // chapters fit.
    float hidden = chapterScroll->content->Size().y - RectTransform::Of(*chapterScroll).Size().y;
    float above = pitch * float(position) + chapterLayoutGroup->Padding().w - margin;
    // Position 1 is the top and 0 the bottom. With 440 hidden and 220 above the chapter the result
    // is 1 - 220 / 440 = 0.5. The clamp covers the last chapters, which cannot reach the top.
    chapterScroll->SetNormalizedPosition(Axis::Vertical, hidden > 0 ? std::clamp(1 - above / hidden, 0.f, 1.f) : 1);
}

// The open selector is moved above the button that covers the rest of the window.
void UIMemoir::ShowDifficultyPanel(bool show) {
    SetShown(blockButton, show);
    difficultyPanel->SetActive(show);
    auto& parent = show ? blockButton->GetObject() : *difficultyGroupParent;
    difficultyGroup->SetParent(&parent, false);
}

void UIMemoir::OnDifficultyToggled(NorvaneToggle& toggle) {
    // The toggle that goes off is ignored; the one that goes on does the work.
    if (!toggle.IsOn()) return;
    difficultyButton->labelText->SetMessageIndex(toggle.labelText->MessageIndex());
    SelectDifficulty(EMemoirDifficulty(toggle.handlerId + 1));
    ShowDifficultyPanel(false);
}

void UIMemoir::SelectDifficulty(EMemoirDifficulty difficulty) {
    currentDifficulty = difficulty;
    // Difficulty 1 gives "a" and 2 gives "b", which end the image names.
    std::string letter(1, char('a' + int(difficulty) - 1));
    difficultyImg->SetSprite(Game::GetClassIcon("bg_memory_02_" + letter));
    // The image may arrive after another difficulty was chosen, so a late one is dropped instead
    // of replacing the newer background.
    auto onLoaded = [=, this](SpritePtr sprite) {
        if (sprite && difficulty == currentDifficulty) difficultyBg->SetSprite(sprite);
    };
    Game::LoadUIImage("bg_memory_03_" + letter, {this, onLoaded});
    UpdateChapterStatus();
    ScrollToTop(*chapterScroll);
    // No chapter has been chosen yet on the first pass through SelectReachedPage, which picks one
    // itself right afterwards.
    if (currentChapter == 0) return;
    // The reset lets chapter 1 be notified even if it was already on, because its quests must be
    // requested again for the new difficulty.
    chapterToggleGroup->ResetAllToggle();
    chapterToggleGroup->NotifyToggles(0);
}

void UIMemoir::OnChapterToggled(NorvaneToggle& toggle) {
    if (!toggle.IsOn()) return;
    currentPage = 0;
    SelectChapter(toggle.handlerId + 1);
}

void UIMemoir::SelectChapter(int chapter) {
    currentChapter = chapter;
    // Chapters count from 1, the background and text lists from 0. at() throws if either list is
    // shorter than the chapters.
    auto index = std::size_t(chapter - 1);
    auto onLoaded = [=, this](SpritePtr sprite) {
        if (sprite && chapter == currentChapter) chapterBg->SetSprite(sprite);
    };
    Game::LoadUIImage(unionData.chapterBackground.at(index), {this, onLoaded});
    auto& [title, content] = unionData.chapterText.at(index);
    chapterTitleText->SetMessageIndex(title);
    chapterContentText->SetMessageIndex(content);
    // The quests come back through ChapterQuestList and OnQuestListChanged, so the slots keep the
    // old ones until then.
    GetChapterQuests(chapter, currentDifficulty);
}

void UIMemoir::SwitchPage(int page) {
    // The arrow buttons pass currentPage - 1 or + 1 unchecked, so the range is enforced here.
    currentPage = std::clamp(page, 0, MAX_PAGE - 1);
    FillSlots();
    UpdateSlotStatus();
}

std::span<const MemoirQuestData> UIMemoir::QuestsOnPage() const {
    if (currentQuests.empty()) return {};
    if (currentQuests.size() < QuestsPerChapter()) {
        LogError(Format("QuestList長度不足，需要{0}但目前只有{1}", QuestsPerChapter(), currentQuests.size()));  // too few quests
        return {};
    }
    // With six buttons, page 2 covers quests 12 to 17. The span is a view into currentQuests and
    // must not outlive a change of that list.
    return std::span(currentQuests).subspan(std::size_t(currentPage) * questButtons.size(), questButtons.size());
}

void UIMemoir::FillSlots() {
    // The page holds exactly as many quests as there are buttons, or none, so the index stays in
    // range. With none, the slots keep their content.
    for (std::size_t i = 0; auto& quest : QuestsOnPage()) questButtons[i++]->SetData(quest);
    pageText->SetText(Format("{0} / {1}", currentPage + 1, MAX_PAGE));
    switchLeftButton->SetInteractable(currentPage > 0);
    switchRightButton->SetInteractable(currentPage < MAX_PAGE - 1);
}

void UIMemoir::UpdateSlotStatus() {
    // Before the records arrive the slots show quests without their state. OnRecordChanged comes
    // back here through SelectReachedPage.
    if (!questRecords) return;
    for (std::size_t i = 0; auto& quest : QuestsOnPage()) {
        auto& record = questRecords->At(quest.QuestId);
        questButtons[i++]->SetRecord(record.IsUnlock, record.Star);
    }
}

}  // namespace game
