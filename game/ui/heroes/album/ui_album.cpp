/*
 * Draws the album and handles its clicks. The command "open" binds a new view-model, whose card
 * list is turned into groups of card widgets and whose buff list fills the row of totals. A click
 * on a card opens the enlarged picture, asks for the unlock or shows a hint, depending on the
 * card's status. The widgets share their card objects with the model, so after an unlock only the
 * one card and its group's count are redrawn. The enlarged card also controls the screen
 * orientation and has to be hidden with the screen to give it back.
 */
#include "game/ui/heroes/album/ui_album.h"

#include "runtime/device/orientation.h"

namespace game {

using namespace heroes;

REGISTER(AlbumBuff)
REGISTER(AlbumCard)
REGISTER(AlbumCardGroup)
REGISTER(AlbumCardDisplay)
REGISTER_SCREEN(UIAlbum, UIAlbum::AssetName)

void AlbumBuff::ShowTip(EAlbumBuffType type) {
    using enum ETipMessage;
    // The order must follow EAlbumBuffType, as the type is the index: CriticalDamage is 2 and
    // gives Stats_Cri. Unknown, which is -1, is raised to 0 and gives the first tip.
    constexpr std::array tips{Stats_Hp, Stats_Atk, Stats_Cri, Stats_AS, Stats_MS};
    UITip::OpenMessage(tips.at(std::size_t(std::max(int(type), 0))));
}

void AlbumBuff::Awake() {
    // The handler reads the type at the time of the click, so adding it once is enough even though
    // Set may change the type later.
    tipButton->OnClick += {this, [this] { ShowTip(type); }};
}

// The value is a fraction, so 0.15 reads as +15%. A value of 0 is how the view shows a buff that
// the player lacks: white text and a gray icon.
void AlbumBuff::Set(EAlbumBuffType to, float value) {
    type = to;
    icon->SetSprite(GetIcon(type));
    buffValue->SetText(ToText(value, "+0%;-#%"));
    buffValue->SetTextColor(value > 0 ? ETextColor::Green : ETextColor::White);
    grayState->SetGray(value <= 0);
}

// Redraws the whole widget from the card's current status, so it serves both for the first display
// and after an unlock.
void AlbumCard::Set(AlbumCardPtr card) {
    data = std::move(card);
    bool locked = data->status == EAlbumCardStatus::Locked, unlockable = data->status == EAlbumCardStatus::Unlockable;
    // A card of type Unknown has its picture hidden and no sprite loaded; the model gives it the
    // status Locked, so the lock is still shown.
    bool released = data->unlockType > EAlbumUnlockType::Unknown;
    SetShown(cardImg, released);
    if (released) cardImg->SetSprite(Game::GetAlbumCard(data->cardPreviewImgId));
    // A null material takes the gray off again when a locked card is redrawn in another status.
    cardImg->SetMaterial(locked ? grayMat : nullptr);
    SetShown(unlockableCoverImg, unlockable);
    SetShown(unlockableEfx, unlockable);
    SetShown(lockImg, locked);
    prompt->Set(Game::GetAlbumNode(data->id));
}

void AlbumCard::SetEvent(Action<AlbumCard&> onClick) {
    // Passes the widget, not the card, so the receiver reads the data that the widget holds when
    // it is clicked.
    SetClickHandler(button, {this, [=, this] { onClick(*this); }});
}

// Takes over widgets that were already created elsewhere, moves them under cardRoot and lays them
// out by index.
void AlbumCardGroup::SetCards(std::vector<Ref<AlbumCard>> list) {
    ClearEntries(*cardRoot);
    cards = std::move(list);
    for (int i = 0; auto& card : cards) {
        card->GetObject().SetParent(&cardRoot->GetObject(), false);
        int column = i % MAX_CARD_COLUMN, row = i++ / MAX_CARD_COLUMN;
        // Subtracting 1 centers the three columns on x = 0, at -400, 0 and 400. Rows go downwards:
        // the fifth card, index 4, is in column 1 and row 1, at (0, -240).
        card->GetTransform().SetLocalPosition({CARD_SPACE.x * float(column - 1), -CARD_SPACE.y * float(row), 0});
    }
    // Integer division gives the index of the last row. Five cards give row 1 and a height of 240
    // + 300 = 540; an empty list gives -1 / 3 = 0 and so a height of 300.
    int lastRow = (int(cards.size()) - 1) / MAX_CARD_COLUMN;
    float height = CARD_SPACE.y * float(lastRow) + 300;
    rectTransform->GetObject().GetOrAdd<LayoutElement>().SetLayoutSize(Axis::Vertical, {height, height, 0});
    UpdateCount();
}

// Counts from the cards' shared statuses, so after an unlock it can be called again without
// setting the cards anew.
void AlbumCardGroup::UpdateCount() {
    auto unlocked = std::ranges::count_if(cards, [](auto& card) { return card->Data()->status == EAlbumCardStatus::Unlocked; });
    SetCount(int(unlocked), int(cards.size()));
}

void AlbumCardGroup::SetCount(int current, int max) {
    countText->SetText(Game::GetMessage("3618", current, max));  // "Collected {0}/{1}"
    countText->SetTextColor(current >= max ? ETextColor::Yellow : ETextColor::White);
}

void AlbumCardDisplay::Awake() {
    closeButton->OnClick += {this, &AlbumCardDisplay::Hide};
    SetShown(rotateButton, GameTable::ParameterDataInt("COLLECT_TURN_BUTTON") == 1);
    rotateButton->OnClick += {this, &AlbumCardDisplay::EnterPortrait};
    protraitPanel->OnClick += {this, &AlbumCardDisplay::LeavePortrait};
}

// The field holds the awaited card. It blocks further calls until the image arrives or Hide clears
// it, and it identifies the request when the result comes.
void AlbumCardDisplay::Show(AlbumCardPtr card) {
    if (loading) return;
    loading = card;
    auto onLoaded = [this, card](SpritePtr sprite) {
        // After Hide the field is null or holds a newly requested card, so a late image is dropped
        // and can't reopen the display or replace the newer card.
        if (loading != card) return;  // hidden in the meantime
        loading = nullptr;
        // The object is activated only now, so the display never appears while its image is still
        // on the way.
        GetObject().SetActive(true);
        for (auto& image : cardImgs) SetSpriteOrDisable(*image, sprite);
        titleText->SetText(card->name);
        contentText->SetText(card->content);
        ClearEntries(*buffRoot);
        for (auto& buff : card->buffs) AddEntry(buffSample, *buffRoot).Set(buff.type, buff.value);
    };
    Game::LoadUIImage(card->cardImgId, {this, onLoaded});
}

// Clearing the field cancels a pending image. Portrait mode is left here too, or the screen would
// stay fixed in portrait after the display is gone.
void AlbumCardDisplay::Hide() {
    loading = nullptr;
    if (protraitPanel->GetObject().ActiveSelf()) LeavePortrait();
    GetObject().SetActive(false);
}

// Pins the screen to portrait. Each way out has to go through LeavePortrait, which hands the
// orientation back to auto-rotation.
void AlbumCardDisplay::EnterPortrait() {
    DeviceOrientationState().screen = ScreenOrientation::Portrait;
    SetShown(protraitPanel, true);
}

void AlbumCardDisplay::LeavePortrait() {
    DeviceOrientationState().screen = ScreenOrientation::AutoRotation;
    SetShown(protraitPanel, false);
}

void UIAlbum::Awake() {
    UIViewBase::Awake();
    closeButton->OnClick += {this, &UIAlbum::Close};
}

// Covers the screen being turned off while a card is enlarged or still loading: Hide drops the
// pending image and restores the rotation.
void UIAlbum::OnDisable() {
    if (display) display->Hide();
}

Action<> UIAlbum::GetCommand(const std::string& command) {
    if (command != "open") return UIViewBase::GetCommand(command);
    // Each opening makes a new view-model, and with it a new model, so statuses and hints match
    // the current records. Binding comes before Init so that the handlers are attached when Init
    // sets the values.
    auto open = [this] {
        auto model = MakeShared<AlbumViewModel>();
        SetBindingViewModel(model);
        model->Init();
        Open();
    };
    return {this, open};
}

void UIAlbum::OnBindingVMChanged(const ViewModel& from, const ViewModel& to) {
    Rebind(from, to, &AlbumViewModel::UnionData, this, &UIAlbum::OnUnionDataChanged);
    Rebind(from, to, &AlbumViewModel::EventData, this, &UIAlbum::OnEventDataChanged);
    Rebind(from, to, &AlbumViewModel::CardListData, this, &UIAlbum::OnCardListChanged);
    Rebind(from, to, &AlbumViewModel::UnlockCardData, this, &UIAlbum::OnUnlockCard);
    Rebind(from, to, &AlbumViewModel::BuffListData, this, &UIAlbum::OnBuffListChanged);
}

void UIAlbum::OnCardListChanged(const AlbumCards&, const AlbumCards& to) {
    cardDataList = to;
    GenerateCards();
}

// Builds the widgets anew from cardDataList. The dictionaries are emptied along with the entries,
// since they refer to the widgets being removed.
void UIAlbum::GenerateCards() {
    OrderedMap<int, std::vector<AlbumCardPtr>> groups;
    for (auto& card : *cardDataList) groups[card->group].push_back(card);
    groupDict.clear();
    cardDict.clear();
    ClearEntries(*scroll->content);
    for (auto& [id, cards] : groups) {
        SortBy(cards, &AlbumCardData::id);
        auto& group = AddEntry(groupSample, *scroll->content);
        group.GetObject().name = Format("group_{0}", id);
        // A group comes into being with its first card, so front() has one. The name of the card
        // with the lowest id stands for the whole group.
        group.SetName(cards.front()->heroName);
        std::vector<Ref<AlbumCard>> widgets;
        for (auto& card : cards) {
            // The widget is created under the group for now; SetCards moves it to its place in the
            // grid.
            auto& widget = AddEntry(cardSample, group);
            widget.GetObject().name = Format("card_{0}", card->id);
            widget.Set(card);
            widget.SetEvent({this, &UIAlbum::OnClickCard});
            widgets.push_back(&widget);
            cardDict[card->id] = &widget;
        }
        group.SetCards(std::move(widgets));
        groupDict[id] = &group;
    }
}

// Reads the status at the time of the click, so a card that was just unlocked opens on the next
// click without a new handler.
void UIAlbum::OnClickCard(AlbumCard& widget) {
    auto& card = widget.Data();
    if (card->status == EAlbumCardStatus::Unlocked) OpenCard(card);
    else if (card->status == EAlbumCardStatus::Unlockable) UnlockCard(card->id);
    else ShowUnlockTip(*card);
}

void UIAlbum::ShowUnlockTip(const AlbumCardData& card) {
    if (card.unlockType == EAlbumUnlockType::Unknown) Game::ShowPopup("3628");  // not released yet
    else Game::ShowPopupDirectly(card.unlockMsg);
}

// The card is shared with cardDataList, which therefore needs no update.
void UIAlbum::OnUnlockCard(const AlbumCardPtr&, const AlbumCardPtr& card) {
    // The model has changed the status before this runs, so Set draws the unlocked look and
    // UpdateCount finds one more card.
    auto& widget = *cardDict.At(card->id);
    widget.Set(card);
    widget.PlayUnlockedEfx();
    groupDict.At(card->group)->UpdateCount();
}

void UIAlbum::OnBuffListChanged(const AlbumBuffs&, const AlbumBuffs& to) {
    // Resets each widget to 0 first, because the list leaves out types without an unlocked buff.
    // The index is also the type, so the widgets must be in enum order, starting with Hp at 0;
    // Attack, which is 1, goes to buffs[1].
    for (int i = 0; auto& widget : buffs) widget->Set(EAlbumBuffType(i++), 0);
    for (auto& buff : *to) buffs.at(std::size_t(buff.type))->Set(buff.type, buff.value);
}

}  // namespace game
