/*
 * Draws one stored deck into the slots and moves between the decks of one type. Set stores the
 * quest and its limits, Init lists the matching decks, and RefreshCurrentCardDeck copies a deck
 * into curDeckData and redraws from it. Drag and drop and the automatic deck come back through
 * that same redraw, which also hands the deck to the drag manager and raises OnDeckChanged. Before
 * the panel slides to another deck or opens another screen, it saves the drag manager's copy and
 * goes on from the callback. curDeckIndex is -1 while no deck is listed.
 */
#include "game/ui/heroes/deck_panel/card_deck_view.h"

#include "game/ui/common/widgets.h"
#include "game/ui/heroes/deck_panel/card_deck_drag_manager.h"
#include "game/ui/heroes/deck_panel/card_deck_view_slot.h"
#include "game/ui/heroes/equipment/hero_bag.h"
#include "game/ui/heroes/equipment/ui_hero_wingman.h"
#include "game/ui/heroes/formation/deck_utils.h"
#include "game/ui/heroes/formation/ui_card_deck_editor.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(CardDeckView)

namespace {

template <class View> View& AddToSlot(const Ref<View>& sample, const CardDeckViewSlot& slot) {
    auto& view = AddEntry(sample, slot.CardRoot());
    view.GetTransform().SetLocalPosition({});
    view.GetTransform().SetLocalScale({0.8f, 0.8f, 1});
    return view;
}

// An empty slot yields EWeapon{}, which SetCardStrength takes as no weapon and leaves unmarked.
EWeapon WeaponOf(const Shared<PlayerCardData>& card) { return card ? card->UnitData()->Weapon : EWeapon{}; }

}  // namespace

// The type comes from the stored deck, so the list must be built before the key is looked up in
// it. A key that is not listed, such as a defence deck of a tier not yet reached, gives an index
// equal to the list's size, which SetDeckIndex turns into 0.
void CardDeckView::Set(Quest quest, const std::string& deckKey, EWeapon banned) {
    questData = std::move(quest);
    bannedType = banned;
    activeUnits = PlayerDeckData::MAX_CARD_COUNT;
    Init(DeckUtils::StoredDeck(deckKey).type());
    SetDeckIndex(int(std::ranges::find(deckNumberList, deckKey) - deckNumberList.begin()));
    RefreshCurrentCardDeck();
}

void CardDeckView::Set(EDeckType type, int deckIndex, EWeapon banned) {
    Set(nullptr, type, deckIndex, banned, showNumber, PlayerDeckData::MAX_CARD_COUNT);
}

// The quest must be in place before Init, where FixedLevel reads it and the bar receives it. With
// fightingUnits 3, AddCard greys the cards from slot index 3 on.
void CardDeckView::Set(Quest quest, EDeckType type, int deckIndex, EWeapon banned, bool numbered, int fightingUnits) {
    questData = std::move(quest);
    bannedType = banned;
    showNumber = numbered;
    activeUnits = fightingUnits;
    Init(type);
    SetDeckIndex(deckIndex);
    RefreshCurrentCardDeck();
}

void CardDeckView::Init(EDeckType type) {
    deckType = type;
    // The bar's own Init puts its toggles back to Hero without calling back, so the mode has to be
    // reset here as well.
    deckMode = EDeckMode::Hero;
    fixedLevel = FixedLevel();
    ListDecks();
    Action<const PlayerDeckData&> redraw(this, [this](const PlayerDeckData& deck) { RefreshCurrentCardDeck(deck); });
    deckOperation->Init(questData, redraw, {this, &CardDeckView::SwitchDeckMode});
    // The bar needs the new quest each time, but the rest is set up once: a second Connect would
    // add the handlers again, and one click would be handled twice.
    if (std::exchange(isInit, true)) return;
    cardDeckDragManager->Init(redraw, {this, &CardDeckView::OnButtonClickEditDeck});
    Connect();
}

void CardDeckView::Connect() {
    // Keeps the bar's copy equal to what is drawn, since the automatic deck is built from that
    // copy.
    OnDeckChanged += {deckOperation.get(), &DeckOperation::SetDeck};
    editDeckEmptyButton->OnClick += {this, &CardDeckView::OnButtonClickEditDeck};
    if (switchLeftButton) switchLeftButton->OnClick += {this, [this] { ShiftCardDeck(-1, false); }};
    if (switchRightButton) switchRightButton->OnClick += {this, [this] { ShiftCardDeck(1, false); }};
}

// Reads deckType and questData, so both must be set first. With the level restriction on, a level
// 60 player in a level 40 quest gets 40; without a quest it stays 60.
int CardDeckView::FixedLevel() const {
    int level = Game::PlayerData()->stats->level;
    switch (deckType) {
        case EDeckType::WorldWar_Defense:
        case EDeckType::PVP_DEFENSE:
        case EDeckType::PVP_Friend: return GameTable::ParameterDataInt("PVP_PLAYER_DEFENSE_LEVEL");
        case EDeckType::PVP_OFFENSE:
        case EDeckType::WorldWar_Attack: return GameTable::ParameterDataInt("PVP_PLAYER_OFFENSE_LEVEL");
        default: return questData && Game::IsUseLevelRestrict() ? std::min(level, questData->Level) : level;
    }
}

// A defence deck is left out if its number has no tier row or the row's Index is above the
// player's rankStar: Index 5 with rankStar 4 stays hidden, unless hideLockedPvpDeck is off.
void CardDeckView::ListDecks() {
    auto isReached = [](const std::string& id) {
        auto* tier = GameTable::PvpTier->PvpMapNameDic.Find(DeckUtils::KeyNumber(id));
        return tier && (*tier)->Index <= Game::PlayerData()->pvp->rankData.rankStar;
    };
    bool needsTier = deckType == EDeckType::PVP_DEFENSE && hideLockedPvpDeck;
    deckNumberList.clear();
    for (auto& [id, deck] : Game::PlayerData()->cards->deckMap)
        if (deck->type() == deckType && (!needsTier || isReached(id))) deckNumberList.push_back(id);
    // The ids sort as text, so "1002" comes before "101". This order is what curDeckIndex counts
    // in.
    std::ranges::sort(deckNumberList);
    // The new list may be shorter than the last one, so the old index is brought back into range.
    SetDeckIndex(curDeckIndex);
}

// With 3 decks, 3 becomes 0 and -1 becomes 2. An index beyond the end goes to the first deck, not
// to a remainder, so 5 becomes 0 too.
void CardDeckView::SetDeckIndex(int index) {
    int count = int(deckNumberList.size());
    curDeckIndex = count == 0 || index < 0 ? count - 1 : index >= count ? 0 : index;
}

std::string CardDeckView::DeckNumber() const { return curDeckIndex < 0 ? "-1" : deckNumberList.at(std::size_t(curDeckIndex)); }

int CardDeckView::CaculateDeckPower(int level) const {
    return curDeckData.GetDeckPower(activeUnits, level, questData && Game::IsSoldierAvailableBattle(questData->QuestType));
}

void CardDeckView::RefreshCurrentCardDeck() {
    if (curDeckIndex >= 0) {
        RefreshCurrentCardDeck(DeckUtils::StoredDeck(DeckNumber()));
        return;
    }
    // Without a deck, an empty one is drawn so that the slots and texts of the last deck do not
    // stay. Type 3 gives it the id "300".
    PlayerDeckData empty;
    empty.id = ToText(int(deckType) * 100);
    empty.AfterRead();
    RefreshCurrentCardDeck(empty);
    // Must follow the redraw, whose OnDeckChanged has just given the bar the placeholder.
    // OnAutoDeck starts nothing for a deck with an empty id.
    deckOperation->SetDeck({});
}

void CardDeckView::RefreshCurrentCardDeck(const PlayerDeckData& tempDeckData) {
    constexpr auto deck = "1339", moneyDungeonDeck = "3616", power = "2411";
    // SwitchDeckMode passes curDeckData itself, so nothing in it may be reset before this copy.
    curDeckData = tempDeckData;
    for (int i = 0; i < std::ssize(slots); ++i) {
        auto& slot = *slots[std::size_t(i)];
        auto hero = DeckUtils::CardInSlot(curDeckData, std::size_t(i));
        ClearEntries(slot.CardRoot());
        slot.SetLock(deckMode != EDeckMode::Equipment && curDeckData.CheckLockState(i));
        slot.SetBadge(hero && deckMode != EDeckMode::Hero ? hero->UnitData()->CardIcon : "");
        if (deckMode == EDeckMode::Equipment) ShowEquipment(slot, hero);
        else if (deckMode == EDeckMode::Soldier) ShowSoldiers(slot, i, hero);
        else ShowHero(slot, i, hero);
    }

    // Decks count from 1 on screen; the index -1 also shows as 1.
    int number = std::max(curDeckIndex, 0) + 1;
    auto title =
        deckType == EDeckType::ChallengeMoney ? Game::GetMessage(moneyDungeonDeck) : DeckUtils::FixedTitleOf(deckType, number);
    cardDeckIndexText->SetText(Format("{0}{1}", Game::GetMessage(deck), number));
    cardDeckNameText->SetText(title.empty() ? DeckUtils::NameOf(curDeckData, number) : title);
    deckPower = CaculateDeckPower(fixedLevel);
    combatPowerText->SetText(Game::GetMessage(power) + GeneralUtilities::ToAmountString(deckPower));
    // Replaces the working copy that SaveCardFormations sends later. This is how an automatic deck
    // gets saved, as the bar only passes it on.
    cardDeckDragManager->Set(curDeckData);
    UpdateCardInfoVisible(true);
    for (auto& button : {switchLeftButton, switchRightButton})
        if (button) SetShown(button, deckMode == EDeckMode::Hero && deckNumberList.size() >= 2);
    OnDeckChanged(curDeckData);
}

// The card may be a hero's soldiers, while the cooldown is looked up by hero, hence the separate
// heroUid.
UICard& CardDeckView::AddCard(CardDeckViewSlot& slot, int index, const Shared<PlayerCardData>& card, const std::string& heroUid) {
    auto& view = AddToSlot(cardRef, slot);
    view.Set(*card, ESortMethod::Star);
    view.SetLevel(0);
    view.SetTypeInfo(card, true);
    view.SetBannedType(bannedType);
    view.SetRarityIconVisible(!curDeckData.CheckLockState(index));
    if (index >= activeUnits || QuestUtils::IsCardCooldown(deckType, questData ? questData->QuestGroup : 0, heroUid))
        view.SetEffect(CardEffectType::Gray);
    return view;
}

void CardDeckView::ShowHero(CardDeckViewSlot& slot, int index, const Shared<PlayerCardData>& hero) {
    if (hero) AddCard(slot, index, hero, hero->uid).Get<UICardDraggable>()->Init(cardDeckDragManager.get(), false);
    slot.SetNumber(showNumber && hero);
    slot.SetCardStrength(questData.get(), WeaponOf(hero));
    // An available slot gets an empty action, which also removes the one left by another mode.
    slot.SetClickEvent(DeckUtils::IsSlotAvailable(deckType, index) ? Action<>()
                                                                   : Action<>(this, [index] { ShowUnlockMessage(index); }));
}

void CardDeckView::ShowSoldiers(CardDeckViewSlot& slot, int index, const Shared<PlayerCardData>& hero) {
    auto soldiers = hero ? hero->GetEquipmentSoldier() : nullptr;
    // Soldiers follow their hero, so the order of the slots is changed by dragging hero cards.
    if (soldiers) AddCard(slot, index, soldiers, hero->uid).Get<UICardDraggable>()->SetEnabled(false);
    slot.SetNumber(showNumber && soldiers);
    slot.SetCardStrength(questData.get(), WeaponOf(soldiers));
    slot.SetClickEvent(SaveThen(&CardDeckView::OpenHeroWingman, hero));
}

void CardDeckView::ShowEquipment(CardDeckViewSlot& slot, const Shared<PlayerCardData>& hero) {
    if (auto weapon = hero ? hero->GetEquipmentData() : nullptr) AddToSlot(itemCardRef, slot).Set(weapon->Data(), 0);
    slot.SetNumber(false);
    slot.SetCardStrength(nullptr, {});
    slot.SetClickEvent(SaveThen(&CardDeckView::OnOpenBag, hero));
}

// The shared pointer is captured by value, which keeps the hero alive until the save has answered.
// A slot without a hero gets an empty action.
Action<> CardDeckView::SaveThen(void (CardDeckView::*open)(const PlayerCardData&), const Shared<PlayerCardData>& hero) {
    if (!hero) return {};
    return {this, [=, this] { SaveCardFormations({this, [=, this] { (this->*open)(*hero); }}); }};
}

void CardDeckView::UpdateCardInfoVisible(bool visible) {
    for (auto& slot : slots) slot->SetCardInfoVisible(visible);
}

void CardDeckView::SwitchDeckMode(EDeckMode mode) {
    deckMode = mode;
    // Redraws from curDeckData, not from the stored deck, so that a new order not yet saved
    // survives the switch.
    if (isInit && curDeckIndex >= 0) RefreshCurrentCardDeck(curDeckData);
}

// The id is taken from curDeckData, not DeckNumber(): during a slide the index already names the
// next deck, while the working copy still belongs to the old one.
void CardDeckView::SaveCardFormations(Action<DChgDeckCard*> onFinish) {
    if (curDeckIndex < 0) onFinish(nullptr);
    else DeckUtils::Save(curDeckData.id, cardDeckDragManager->TempDeckData(), std::move(onFinish));
}

// A null response means that nothing had to be sent, so next runs as after a success. If the save
// fails, next does not run and the panel stays on this deck. Without decks nothing happens at all.
void CardDeckView::WhenSaved(Action<> next) {
    if (curDeckIndex < 0) return;
    auto onResponse = [next](DChgDeckCard* response) {
        if (!response || response->Succeeded()) next();
    };
    SaveCardFormations({this, onResponse});
}

void CardDeckView::ShiftCardDeck(int dir, bool tweenCompleteNow) {
    WhenSaved({this, [=, this] { Slide(dir, tweenCompleteNow); }});
}

void CardDeckView::SwitchCardDeck(int targetIndex) {
    // The target becomes a step: from index 1 to 4, dir is 3.
    if (targetIndex != curDeckIndex) ShiftCardDeck(targetIndex - curDeckIndex, true);
}

void CardDeckView::Slide(int dir, bool completeNow) {
    constexpr double seconds = 0.15;
    // A slide still under way is finished first, callbacks included, so that its deck is drawn
    // before the index moves again.
    slide.Complete(Calls::All);
    SetDeckIndex(curDeckIndex + dir);
    UpdateCardInfoVisible(false);
    // Clicks and drags are held off until finish, as the index and the drawn deck differ during
    // the first half.
    canvasGroup->SetBlocksRaycasts(false);
    float distance = CanvasRect().width * float(dir);
    auto finish = [this] {
        UpdateCardInfoVisible(true);
        canvasGroup->SetBlocksRaycasts(true);
    };
    // With width 1000 and dir 1, the row moves out to 1000, is redrawn there, jumps to -1000 and
    // comes in to 0. The deck thus changes while the row is out of place.
    slide = NewSequence()
                .Append(MoveLocalX(scrollViewObj, distance, seconds).SetEase(Ease::InSine))
                .AppendCall({this, [this] { RefreshCurrentCardDeck(); }})
                .Append(MoveLocalX(scrollViewObj, 0, seconds).From(-distance, false).SetEase(Ease::OutSine))
                .OnComplete({this, finish});
    if (completeNow) slide.Complete(Calls::All);
}

void CardDeckView::OnButtonClickEditDeck() {
    if (deckMode != EDeckMode::Hero) return;
    auto open = [this](UICardDeckEditor& editor) {
        // The editor is told the deck's id but not its cards, so the working copy has to be saved
        // before it opens.
        editor.Init(DeckNumber(), fixedLevel, bannedType);
        editor.SetSwitchCallback({this, &CardDeckView::SwitchCardDeck});
        // The editor may have changed the stored deck, so that one is read again on closing.
        editor.Open({this, [this] { RefreshCurrentCardDeck(); }});
    };
    bool isBoss = deckType == EDeckType::ClanBoss || deckType == EDeckType::WorldBoss_A;
    auto* assetName = isBoss ? UICardDeckEditor::AssetNameWorldBoss : UICardDeckEditor::AssetName;
    WhenSaved({this, [=, this] { Game::UIManager().GetUICanvas<UICardDeckEditor>(assetName, {this, open}); }});
}

template <class Screen> void CardDeckView::OpenHeroScreen(const PlayerCardData& hero) {
    // The hero's data is built now and shared with the callback, since the reference need not last
    // until the screen is there.
    auto open = [this, data = MakeShared<HeroData>(hero)](Screen& screen) {
        screen.heroData = data;
        screen.Open({this, [this] { RefreshCurrentCardDeck(curDeckData); }});
    };
    Game::UIManager().GetUICanvas<Screen>(Screen::AssetName, {this, open});
}

void CardDeckView::OpenHeroWingman(const PlayerCardData& hero) { OpenHeroScreen<UIHeroWingman>(hero); }
void CardDeckView::OnOpenBag(const PlayerCardData& hero) { OpenHeroScreen<HeroBag>(hero); }

// Slot index 3 reads DECK_FIELD_OPEN_2. A value of 0 shows no message.
void CardDeckView::ShowUnlockMessage(int index) {
    if (int questId = ToInt(Game::GetParameterTableValue(Format("DECK_FIELD_OPEN_{0}", index - 1))))
        PlayerUnlock::UnlockQuest(questId, {}).ShowUnlockMsg();
}

}  // namespace game
