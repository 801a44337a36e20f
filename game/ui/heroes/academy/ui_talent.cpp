/*
 * Shows the talent books and buys their levels. Opening the screen builds the book data from the
 * player's skill tree map and selects a tab, whose handler makes the shelf list that tree's books.
 * The first book is toggled on, and Select then fills the upgrade and sum panels from it.
 * Confirming sends a request, and the response replaces the book's data in the shelf and, if it is
 * still selected, on screen. Closing starts the recalculation of the academy buffs and announces
 * it.
 */
#include "game/ui/heroes/academy/ui_talent.h"

namespace game {

using namespace heroes;

REGISTER(TalentBook)
REGISTER(TalentUpgrade)
REGISTER(TalentBuffSum)
REGISTER(TalentBookshelf)
REGISTER_SCREEN(UITalent, UITalent::AssetName)

namespace {

// Splits a level into rank and progress: level 10 is rank 10 / 4 = 2 with progress 10 % 4 = 2.
constexpr int levelsPerRank = 4;
constexpr auto signedPercent = "+0%;-#%";

struct RankStyle {
    const char* name;
    ETextColor color;
    const char* frame;
};

const RankStyle& StyleOfRank(int rank) {
    using enum ETextColor;
    static constexpr RankStyle styles[] = {{"--", White, "head_frame_p05"},
                                           {"N", Green, "head_frame_p08"},
                                           {"R", Blue, "head_frame_p11"},
                                           {"SR", Orange, "head_frame_p14"},
                                           {"SSR", GradientPurple, "head_frame_p17"},
                                           {"UR", GradientGold, "head_frame_p20"}};
    // Row 0 serves rank 0 and any rank out of range, so the lookup stays within the table.
    return styles[rank >= 1 && rank <= TalentUpgrade::MAX_RANK ? rank : 0];
}

void ShowRank(NorvaneText& label, int rank) {
    label.SetText(StyleOfRank(rank).name);
    label.SetTextColor(StyleOfRank(rank).color);
}

// Returns whether the requirement is met.
bool ShowRequiredItem(const Ref<ItemRequireLayout>& widget, ItemCount required) {
    // An id below 1 means that there is no requirement: the widget is hidden and the requirement
    // counts as met.
    SetShown(widget, required.id >= 1);
    if (required.id < 1) return true;
    widget->Set(required.id, required.count);
    return widget->IsEnough;
}

ETipMessage TipOfTalent(ESkillTreeBuffType type) {
    switch (type) {
        case ESkillTreeBuffType::Attack: return ETipMessage::Stats_Atk;
        case ESkillTreeBuffType::AttackSpeed: return ETipMessage::Stats_AS;
        case ESkillTreeBuffType::MoveSpeed: return ETipMessage::Stats_MS;
        case ESkillTreeBuffType::CriticalDamage: return ETipMessage::Stats_Cri;
        default: return ETipMessage::Stats_Hp;
    }
}

}  // namespace

void TalentBook::Awake() {
    auto onToggled = [this] {
        // The toggle also reports being turned off, which is not a selection.
        if (toggle->IsOn()) OnClick(*this);
    };
    toggle->OnValueChanged += {this, onToggled};
}

void TalentBook::Set(TalentBookPtr book) {
    data = std::move(book);
    talentName->SetText(MessageOf(data->Name));
    talentLevel->SetText(Format("{0}<size=90>{1}</size>", Game::GetMessage("1912"), data->Level));  // "Lv."
    // Trees count from 1 and materials from 0. A type of 0 wraps to a huge unsigned index, fails
    // the bound check and leaves the material as it is.
    if (auto tree = std::size_t(data->Type) - 1; tree < buffTextMat.size()) talentLevel->SetMaterial(buffTextMat[tree]);
    // The Defense format has a minus in both sections, so a positive value is shown as a reduction
    // instead of with a plus.
    talentBuff->SetText(
        // "Core effect {0}"
        Game::GetMessage("3729", ToText(data->BuffCoreValue, data->Type == ESkillTreeType::Defense ? "-0%;-#%" : signedPercent)));
    // Ten consecutive ids share a race: ids 20 to 29 all give 20 / 10 + 1 = 3.
    icon->SetSprite(Game::GetBattleRace(ERace(data->Id / 10 + 1), EWeapon::Normal));
    frame->SetSprite(Game::GetHeadIcon(StyleOfRank(data->Level / levelsPerRank).frame));
}

void TalentUpgrade::Awake() {
    // The book is read at the press, so the event carries the one set last. Set must have run
    // before the button can be pressed.
    confirmButton->OnClick += {this, [this] { OnConfirmUpgrade(*data); }};
}

void TalentUpgrade::Set(TalentBookPtr book) {
    data = std::move(book);
    int rank = data->Level / levelsPerRank, progress = data->Level % levelsPerRank;
    ShowRank(*buffCoreRankCurrentText, rank);
    // At the top rank the next rank repeats the current one. The heading below starts at rank 1,
    // so a book of rank 0 is headed "N" and not "--".
    ShowRank(*buffCoreRankNextText, std::min(rank + 1, MAX_RANK));
    ShowRank(*buffCoreRankText, std::max(rank, 1));
    buffCoreNameText->SetText(data->BuffCoreName);
    buffCoreContentText->SetText(data->BuffCoreContent);
    buffCoreIcon->SetSprite(Game::GetTalentIcon(data->BuffCoreIcon));
    buffCoreValueCurrentText->SetText(ToText(data->BuffCoreValue, signedPercent));
    buffCoreValueNextText->SetText(ToText(data->NextBuffCoreValue, signedPercent));
    // Green marks that the very next level brings a new rank, as from level 7 (progress 3) to
    // level 8.
    buffCoreValueNextText->SetTextColor(progress == levelsPerRank - 1 ? ETextColor::Green : ETextColor::Gray);
    // A core buff that is still zero is slightly faded; the tolerance allows for float error.
    buffCoreCanvasGroup->SetAlpha(std::abs(data->BuffCoreValue) < 0.0001f ? 0.85f : 1);
    // With progress 2, segments 0 and 1 get state 0, segment 2 gets state 1 and segment 3 is
    // hidden. The index is raised only in the second statement, because both need the same value.
    for (int i = 0; auto& segment : upgradeBar) {
        SetShown(segment, i <= progress);
        segment->SetSpriteState(i++ >= progress);
    }

    // No next level means that the book is at its maximum: the other content is shown and the
    // button stays disabled.
    auto& next = data->Next;
    normalContent->SetActive(bool(next));
    maxContent->SetActive(!next);
    bool met = bool(next);
    if (next) {
        // These use &= and not &&, so that every requirement is drawn even after one has failed.
        met &= ShowQuest(next->UnlockQuestId);
        met &= ShowRequiredItem(require1, next->UpgradeRequire1);
        met &= ShowRequiredItem(require2, next->UpgradeRequire2);
    }
    confirmButton->SetInteractable(met);
}

bool TalentUpgrade::ShowQuest(int questId) {
    if (questId < 1) {
        unlockQuestText->SetText("");
        return true;
    }
    // Quest 1205 belongs to story 12, which is displayed as 12 % 10 = 2. A quest missing from the
    // table only leaves its name empty.
    int storyId = questId / 100;
    auto quest = GameTable::Quest->Find(questId);
    bool cleared = Game::HasQuestClear(questId);
    // "Requires a win at '{2}'"
    unlockQuestText->SetText(Game::GetMessage("3718", Game::GetEnumMessage(GameTable::MainStoryData(storyId)->Type), storyId % 10,
                                              quest ? quest->NameMsg() : ""));
    unlockQuestText->SetTextColor(cleared ? ETextColor::White : ETextColor::Red);
    return cleared;
}

void TalentBuffSum::Awake() {
    tipButton->OnClick += {this, [this] { UITip::OpenMessage(TipOfTalent(buffType)); }};
}

void TalentBuffSum::Set(const TalentBookData& data) {
    // Halves round to the even number: 0.125 becomes 12.5 and is shown as 12%.
    buffValueText->SetText(Format("<size=50>{0}</size>%", ToInt(RoundHalfEven(data.BuffValue * 100))));
}

void TalentBuffSum::SetType(const TalentTypeData& typeData) {
    buffType = typeData.buffType;
    buffBg->SetSprite(typeData.bg);
    buffIcon->SetSprite(typeData.icon);
}

// Rebuilds all trees from the player's current levels. The books are sorted by id, which fixes
// their order in the list.
void TalentBookshelf::Init() {
    bookDataDic.clear();
    for (auto& [group, level] : Game::PlayerData()->skillTreeMap) {
        auto book = MakeShared<const TalentBookData>(group, level);
        bookDataDic[book->Type].push_back(book);
    }
    for (auto& [type, books] : bookDataDic) SortBy(books, &TalentBookData::Id);
    currentBook = nullptr;
}

void TalentBookshelf::SetType(ESkillTreeType type) {
    // Must be null before the loop, which toggles on a book only while none is selected. The old
    // entry is also about to be destroyed.
    currentBook = nullptr;
    ScrollToTop(*scroll);
    ClearEntries(*scroll->content);
    for (auto& data : bookDataDic[type]) {
        auto& book = AddEntry(bookSample, *scroll->content);
        // The order matters: turning the toggle on calls Select at once, which needs the book's
        // data and the handler to be in place. Select sets currentBook, so the later books stay
        // off.
        book.Set(data);
        book.Toggle().BindToggleGroup(*bookGroup);
        book.OnClick += {this, &TalentBookshelf::Select};
        if (!currentBook) book.SetToggleOn();
    }
    // A tree without books has nothing to upgrade, so the panel is hidden.
    SetShown(upgrade, bool(currentBook));
}

void TalentBookshelf::Select(TalentBook& book) {
    currentBook = &book;
    upgrade->Set(book.Data());
    buffSum->Set(*book.Data());
    auto typeData = std::ranges::find(talentTypes, book.Data()->BuffType, &TalentTypeData::buffType);
    // Without a matching type the values are already updated, and the icons and title stay as they
    // were.
    if (typeData == talentTypes.end()) return;
    buffSum->SetType(*typeData);
    upgrade->SetType(*typeData);
}

void TalentBookshelf::UpdateCurrent(const TalentBookPtr& data) {
    // The stored data is replaced even if the book is not selected, so the next SetType lists the
    // new level.
    for (auto& book : bookDataDic[data->Type])
        if (book->Id == data->Id) book = data;
    // Another book may have been selected before the response came; the panels then keep showing
    // that one.
    if (!currentBook || currentBook->Data()->Id != data->Id) return;
    currentBook->Set(data);
    Select(*currentBook);
}

void UITalent::Awake() {
    UIPopupBase::Awake();
    closeBtn->OnClick += {this, &UITalent::Close};
    tipBtn->OnClick += [] { UITip::OpenMessage("3730", "3731"); };  // explains the academy
    for (auto& tab : typeToggleGroup->Toggles()) tab->OnValueChanged += {this, &UITalent::OnTabChanged};
    OnTypeChanged += {bookshelf.get(), &TalentBookshelf::SetType};
    upgrade->OnConfirmUpgrade += {this, &UITalent::Upgrade};
}

void UITalent::Open(Action<> closed) {
    UIPopupBase::Open(std::move(closed));
    // The books must be built before a tab is selected, because the tab's handler lists them.
    bookshelf->Init();
    SelectFirstTab(*typeToggleGroup);
}

void UITalent::Close() {
    // Keeps a repeated call from recalculating and sending the event again.
    if (!IsOpen()) return;
    UIPopupBase::Close();
    PlayerBuffCaculator::Instance().StartCalculate(EPlayerBuffType::Academy);
    Game::EventManager().SendEvent(EUIEvent::UpdateAcademyBuff);
}

void UITalent::OnTabChanged(NorvaneToggle& tab) {
    // Runs for the tab turned off as well, which gets its white label back here; only the tab
    // turned on changes the list.
    tab.labelText->SetTextColor(tab.IsOn() ? ETextColor::Black : ETextColor::White);
    if (!tab.IsOn()) return;
    currentType = tagTypeList.at(std::size_t(tab.Index()));
    OnTypeChanged(currentType);
}

void UITalent::Upgrade(const TalentBookData& book) {
    UUpgradeSkillTree command;
    command.GroupId(book.Id);
    auto onResponse = [this](DUpdateSkillTree& response) {
        // A failed or empty response changes nothing on the shelf. Otherwise only the first
        // changed entry is used, as a request names a single group.
        if (!response.Succeeded() || response.DiffSkillTree.empty()) return;
        auto [group, level] = *response.DiffSkillTree.begin();
        bookshelf->UpdateCurrent(MakeShared<const TalentBookData>(group, level));
    };
    ServerAPI::RequestUpgradeSkillTree(command, {this, onResponse});
}

}  // namespace game
