#include "game/ui/progression/books/ui_memoir.h"

#include "game/ui/common/widgets.h"

namespace game {

REGISTER(MemoirChapterToggle)
REGISTER(MemoirQuestGroupButton)
REGISTER_SCREEN(UIMemoir, UIMemoir::AssetName)

void MemoirQuestGroupButton::SetData(const MemoirQuestData& quest) {
    bgImage->SetSprite(Game::GetBattleIconTypeH(quest.BgType));
    iconImage->SetSprite(Game::GetBattleRace(quest.IconType, quest.BgType));
    questGroupNameText->SetText(quest.QuestName);
    button->handlerId = quest.QuestId;
}

void MemoirQuestGroupButton::SetRecord(bool isUnlock, int star) {
    button->SetInteractable(isUnlock);
    lockImage->SetActive(!isUnlock);
    SetShown(bgImage, isUnlock);
    for (int i = 0; auto& image : starImgs) image->SetActive(i++ < star);
    perfectEffect->SetActive(star == 3);
    frameImage->SetSpriteState(star == 3);
    SetFocus(isUnlock && star == 0);
}

void MemoirQuestGroupButton::SetFocus(bool value) {
    SetShown(focusImage, value);
    KillTweens(focusImage);
    questGroupNameText->SetTextColor(value ? ETextColor::GradientGold : ETextColor::White);
    if (value)
        ScaleTo(focusImage, 1.f, 0.2).From(Vector3(1.3f, 1.3f, 1)).SetEase(Ease::OutSine).SetLoops(-1, Loops::BackAndForth);
}

void UIMemoir::Awake() {
    UIViewBase::Awake();
    tipButton->OnClick += [] { UITip::OpenMessage("3603", "3604"); };
    switchLeftButton->OnClick += {this, [this] { SwitchPage(currentPage - 1); }};
    switchRightButton->OnClick += {this, [this] { SwitchPage(currentPage + 1); }};
    difficultyToggleGroup->OnToggleValueChanged += {this, [this](int index, bool) {
                                                        SelectDifficulty(index);
                                                        SelectChapter(0);
                                                        ScrollToTop(*chapterScroll);
                                                    }};
    for (auto& slot : questButtons)
        slot->SetEvent({this, [this](NorvaneButton& source) { Model().OpenQuestInfo(source.handlerId); }});
}

void UIMemoir::OpenWithNewModel(Action<> closed) {
    auto model = MakeShared<MemoirViewModel>();
    SetBindingViewModel(model);
    model->Init();
    Open(std::move(closed));
}

Action<> UIMemoir::GetCommand(const std::string& command) {
    if (command == "open") return {this, [this] { OpenWithNewModel(); }};
    return UIViewBase::GetCommand(command);
}

void UIMemoir::OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) {
    Rebind(oldModel, newModel, &MemoirViewModel::UnionData, this, &UIMemoir::OnUnionDataChanged);
    Rebind(oldModel, newModel, &MemoirViewModel::QuestRecords, this, &UIMemoir::OnRecordChanged);
    Rebind(oldModel, newModel, &MemoirViewModel::ChapterQuestList, this, &UIMemoir::OnQuestListChanged);
}

void UIMemoir::OnUnionDataChanged(const MemoirUnionData&, const MemoirUnionData& data) {
    unionData = data;
    std::set<int> chapters;
    for (auto& quest : data.questList) chapters.insert(quest.Chapter());
    ClearEntries(*chapterScroll->content);
    chapterToggles.clear();
    for (int i = 0; i < std::ssize(chapters); ++i) {
        auto& entry = AddEntry(chapterToggleRef, *chapterScroll->content);
        entry.GetObject().name = Format("Chapter_{0}", i + 1);
        entry.Toggle->labelText->SetText(Game::GetMessage("3611", i + 1));
        entry.Toggle->OnValueChanged += {this, [=, this](NorvaneToggle& toggle) {
                                             if (toggle.IsOn()) SelectChapter(i);
                                         }};
        chapterToggles.push_back(&entry);
    }
    if (auto tutorial = GameTable::Tutorial->GetAfterBattleData(ToInt(Game::GetParameterTableValue("FIRST_HIS_BOOK_TUTORIAL"))))
        TutorialExtension::PlayTutorial(tutorial, true);
}

void UIMemoir::OnRecordChanged(const MemoirRecords&, const MemoirRecords& records) {
    questRecords = records;
    UpdateDifficultyLocks();
    SelectReachedPage();
}

// A difficulty opens once the last quest of the previous one has a star.
void UIMemoir::UpdateDifficultyLocks() {
    OrderedMap<EMemoirDifficulty, int> lastQuests;
    for (auto& quest : unionData.questList) lastQuests[quest.Difficulty()] = quest.QuestId;
    int count = difficultyToggleGroup->Count();
    if (std::ssize(lastQuests) != count) LogError(Format("關卡難度數量({0}) != 難度toggle數量({1})", lastQuests.size(), count));
    for (int i = 0; i < count; ++i) {
        auto* previous = lastQuests.Find(EMemoirDifficulty(i));
        bool isOpen = i == 0 || (previous && questRecords->At(*previous).Star > 0);
        (*difficultyToggleGroup)[i].SetInteractable(isOpen);
        difficultyToggleLocks.at(std::size_t(i))->SetActive(!isOpen);
    }
}

void UIMemoir::UpdateChapterIcons() {
    std::map<int, MemoirQuestRecord> chapters;  // whether the first quest is unlocked, and the fewest stars
    for (auto& quest : unionData.questList) {
        if (quest.Difficulty() != currentDifficulty) continue;
        auto& record = questRecords->At(quest.QuestId);
        auto& chapter = chapters.try_emplace(quest.Chapter(), record).first->second;
        chapter.Star = std::min(chapter.Star, record.Star);
    }
    for (int number = 0; auto& entry : chapterToggles) {
        auto [isUnlocked, stars] = chapters[++number];
        entry->Toggle->SetInteractable(isUnlocked);
        entry->PerfectIcon->SetActive(isUnlocked && stars == 3);
        entry->ClearIcon->SetActive(isUnlocked && stars > 0 && stars < 3);
        entry->NewIcon->SetActive(isUnlocked && stars == 0);
    }
}

void UIMemoir::SelectReachedPage() {
    auto& quests = unionData.questList;
    int chapters = int(chapterToggles.size()), page = 0;
    if (chapters == 0) return;
    for (auto last = questButtons.size() - 1; last + 1 < quests.size(); last += questButtons.size(), ++page)
        if (quests[last].QuestId >= unionData.CurrentOpenedQuestId || questRecords->At(quests[last].QuestId).Star < 1) break;
    int chapter = page / MAX_PAGE % chapters;
    SelectDifficulty(page / MAX_PAGE / chapters);
    SelectChapter(chapter);
    SwitchPage(page % MAX_PAGE);
    RebuildLayoutNow(*chapterScroll->content);
    chapterScroll->SetNormalizedPosition(Axis::Vertical, 1 - float(chapter) / float(std::max(chapters - 1, 1)));
}

void UIMemoir::SelectDifficulty(int index) {
    currentDifficulty = EMemoirDifficulty(index + 1);
    for (int i = 0; auto& toggle : difficultyToggleGroup->Toggles()) toggle->SetIsOn(i++ == index, false);
    UpdateChapterIcons();
}

void UIMemoir::SelectChapter(int index) {
    currentChapter = index + 1;
    currentPage = 0;
    for (int i = 0; auto& entry : chapterToggles) entry->Toggle->SetIsOn(i++ == index, false);
    Game::LoadUIImage(MemoirModel::GetChapterBackground(currentChapter),
                      {this, [this, wanted = currentChapter](SpritePtr sprite) {
                           if (sprite && wanted == currentChapter) chapterBg->SetSprite(sprite);
                       }});
    auto [title, content] = MemoirModel::GetChapterText(currentChapter);
    chapterTitleText->SetMessageIndex(title);
    chapterContentText->SetMessageIndex(content);
    Model().GetChapterQuests(currentChapter, currentDifficulty);
}

void UIMemoir::OnQuestListChanged(const MemoirQuests&, const MemoirQuests& quests) {
    if (quests.size() < MAX_PAGE * questButtons.size()) {
        LogError(Format("QuestList長度不足，需要{0}但目前只有{1}", MAX_PAGE * questButtons.size(), quests.size()));
        return;
    }
    currentQuests = quests;
    SwitchPage(currentPage);
}

void UIMemoir::SwitchPage(int page) {
    if (currentQuests.empty()) return;
    currentPage = std::clamp(page, 0, MAX_PAGE - 1);
    for (auto i = std::size_t(currentPage) * questButtons.size(); auto& slot : questButtons) {
        auto& quest = currentQuests.at(i++);
        auto& record = questRecords->At(quest.QuestId);
        slot->SetData(quest);
        slot->SetRecord(record.IsUnlock, record.Star);
    }
    pageText->SetText(Format("{0} / {1}", currentPage + 1, MAX_PAGE));
    switchLeftButton->SetInteractable(currentPage > 0);
    switchRightButton->SetInteractable(currentPage < MAX_PAGE - 1);
}

}  // namespace game
