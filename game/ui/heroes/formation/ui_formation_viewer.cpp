/*
 * Edits a deck on a board of slots. Card taps and drops end in ModifyData, which changes
 * tempDeckData and then redraws cards, power, buffs and locks from it through UpdateViewerCards.
 * Init loads the stored deck into that working copy, and SaveCardFormations sends a deck back.
 * Init has to run before the other calls, because the redraw uses the callbacks it stores;
 * SetUiByType supplies the deck type that the save checks.
 */
#include "game/ui/heroes/formation/ui_formation_viewer.h"

#include "game/battle/ui/controls/battle_setting_message.h"
#include "game/ui/common/widgets.h"
#include "game/ui/heroes/formation/deck_utils.h"
#include "game/ui/heroes/formation/formation_buffs.h"
#include "game/ui/quest/entry/quest_utils.h"
#include "runtime/draw/markup.h"
#include "runtime/ui/text_entry.h"

namespace game {

REGISTER(UIFormationDragDeckScroller)
REGISTER(UIFormationViewer)

namespace {

constexpr auto tapSound = "sou_001", removeSound = "sou_003", dropSound = "sou_009";

}  // namespace

void UIFormationDragDeckScroller::Init(UIFormationViewer& board) { receiver = &board; }
void UIFormationDragDeckScroller::Click(UICard& source) { receiver->OnClickDeckCard(source); }
void UIFormationDragDeckScroller::BeginDrag(UICard& source) { receiver->BeginCardDrag(source); }
void UIFormationDragDeckScroller::EndDrag(UICard& source) { receiver->EndCardDrag(source); }

void UIFormationViewer::SetUiByType(const PlayerDeckData& deckData) {
    modeTypeCache = deckData.type();
    // Slots below the hero maximum take heroes and the rest take the other kind: with a maximum of
    // 3, slots 0 to 2 are hero slots.
    for (auto& sensor : pointerSensors)
        sensor->SetType(sensor->Slot() < deckData.GetHeroMaxCount(), DeckUtils::IsSlotAvailable(modeTypeCache, sensor->Slot()));
    // A key number of 312 gives 12 for NameOf and, through % 10, 2 for the fixed title. A deck
    // with a fixed title hides its rename button.
    int number = DeckUtils::KeyNumber(deckData.id) % 100;
    auto title = DeckUtils::FixedTitleOf(modeTypeCache, number % 10);
    SetShown(namingButton, title.empty());
    cardDeckName->SetText(title.empty() ? DeckUtils::NameOf(deckData, number) : title);
}

void UIFormationViewer::Init(Action<> updateGrayStatus, Action<> switchListKind, const std::string& key, int level,
                             EWeapon banned) {
    // Stored before UpdateViewerCards below, which calls onUpdateGrayStatus and reads the level
    // and the banned type.
    onUpdateGrayStatus = std::move(updateGrayStatus);
    invokeTypeSwitchBtn = std::move(switchListKind);
    fixedLevel = level;
    bannedType = banned;
    cardSetEffectObj->SetActive(false);
    uiFormationDragDeckScroller->Init(*this);
    SetClickHandler(namingButton,
                    {this, [this] { StartRoutine(this, "rename", IfRunning::Refuse, StopWhen::Inactive, Rename()); }});
    SetClickHandler(clearButton, {this, &UIFormationViewer::AskToClear});
    // Cleared first so that a repeated Init does not send each rename twice.
    nameInputerForEditor->onEndEdit.Clear();
    nameInputerForEditor->onEndEdit += {this, &UIFormationViewer::ChangeDeckName};
    for (auto& card : displayingCards) card->Get<UICardDraggable>()->Init(uiFormationDragDeckScroller.get(), false);
    for (auto& sensor : pointerSensors) {
        sensor->Init({this, &UIFormationViewer::OnViewerSensorPointerEnter},
                     {this, &UIFormationViewer::OnViewerSensorPointerClick});
        sensor->ViewerBg().InitStatus();
        sensor->ViewerBg().SetDeckLockCallback({this, &UIFormationViewer::OnLockChanged});
    }
    UpdateViewerCards(key, false);
}

void UIFormationViewer::InitTween() {
    for (auto& sensor : pointerSensors) sensor->ViewerBg().RestartEffect();
}

void UIFormationViewer::PauseAllTween() {
    for (auto& sensor : pointerSensors) sensor->ViewerBg().PauseEffect();
}

void UIFormationViewer::UpdateViewerCards(const std::string& key, bool useCache) {
    deckKey = key;
    // Replaced before the callback below, so a listener that reads TempDeckData sees the new deck.
    if (!useCache) tempDeckData = DeckUtils::StoredDeck(deckKey);
    clearButton->SetInteractable(!tempDeckData.IsEmpty());
    onUpdateGrayStatus();
    for (std::size_t slot = 0; slot < displayingCards.size(); ++slot) {
        auto& view = displayingCards[slot];
        auto card = DeckUtils::CardInSlot(tempDeckData, slot);
        SetShown(view, bool(card));
        if (!card) continue;
        view->Set(*card, ESortMethod::Star);
        view->SetLevel(0);
        view->SetTypeInfo(card, false);
        view->SetBannedType(bannedType);
    }
    UpdateStatus(Game::SortSetting().Settings);
    combat->SetText(GeneralUtilities::ToBigNumberString(GetCombatNumber()));
    buffArea->Set(tempDeckData);
    for (auto& sensor : pointerSensors) {
        // Sets the toggle silently; otherwise this redraw would come back through OnLockChanged,
        // which calls this method.
        sensor->ViewerBg().SetLockEffect(tempDeckData.CheckLockState(sensor->Slot()));
        sensor->ViewerBg().ShowLockToggle(!tempDeckData.cardArray.at(std::size_t(sensor->Slot())).empty());
    }
}

void UIFormationViewer::UpdateStatus(const FormationCardListSettings& settings) {
    for (auto& sensor : pointerSensors)
        sensor->ViewerBg().SetProgressEffect(settings.IsHero(),
                                             bool(DeckUtils::CardInSlot(tempDeckData, std::size_t(sensor->Slot()))));
}

void UIFormationViewer::Clear() {
    // Pointers enter slots outside drags too, so a sensor left from earlier could take the next
    // drop.
    currentDragSensor = nullptr;
    onUpdateGrayStatus();
}

void UIFormationViewer::OnClickPoolCard(UICard& source) {
    Clear();
    // A placed card is skipped, since ModifyData with -1 would take it off the board.
    if (!tempDeckData.HasCard(source.Uid())) ModifyData(source.Uid(), tapSound, -1);
}

void UIFormationViewer::OnClickDeckCard(UICard& source) {
    Clear();
    // Read before ModifyData, whose redraw hides this card's view once its slot is empty.
    bool isHero = source.UnitData()->IsHero();
    ModifyData(source.Uid(), removeSound, -1);
    ShowListOfKind(isHero);
}

void UIFormationViewer::OnViewerSensorPointerClick(UIFormationViewerSensor& sensor) {
    Game::PlayOneShotSFX(tapSound);
    ShowListOfKind(sensor.IsHero());
}

void UIFormationViewer::ShowListOfKind(bool isHero) {
    // The callback flips between the two lists, so it runs only while the wrong one is shown.
    if (isHero != Game::SortSetting().Settings.IsHero()) invokeTypeSwitchBtn();
}

void UIFormationViewer::EndCardDrag(UICard& source) {
    if (!currentDragSensor || !currentDragSensor->IsUnlocked()) return;
    int slot = currentDragSensor->Slot();
    // A placed card dropped on an empty slot is stopped here: TryModifyCacheFormation would find
    // no occupant, see that the deck holds the card, and remove it.
    bool movesToEmptySlot = tempDeckData.HasCard(source.Uid()) && tempDeckData.cardArray.at(std::size_t(slot)).empty();
    if (source.UnitData()->IsHero() == currentDragSensor->IsHero() && !movesToEmptySlot)
        ModifyData(source.Uid(), dropSound, slot);
    Clear();
}

// A target of -1 is a tap. On return it is the slot that changed.
bool UIFormationViewer::TryModifyCacheFormation(const std::string& draggingCardUid, int& targetIndex) {
    if (!Game::PlayerData()->cards->Find(draggingCardUid)) return false;
    auto occupant = targetIndex < 0 ? std::string() : tempDeckData.cardArray.at(std::size_t(targetIndex));
    // An occupied target means a swap. A card dropped on its own slot counts as success without a
    // change, so effect and sound still follow.
    if (!occupant.empty()) return occupant == draggingCardUid || tempDeckData.SwitchCard(draggingCardUid, occupant);
    if (tempDeckData.HasCard(draggingCardUid)) {
        // Looked up before the removal, after which the card has no index. A tap on the card in
        // slot 2 turns -1 into 2.
        targetIndex = tempDeckData.FindIndex(draggingCardUid);
        return tempDeckData.RemoveCard(draggingCardUid);
    }
    // AddCard is not told the target slot, so the index is looked up afterwards to find where the
    // card landed.
    bool isAdded = tempDeckData.AddCard(draggingCardUid);
    targetIndex = tempDeckData.FindIndex(draggingCardUid);
    return isAdded;
}

void UIFormationViewer::ModifyData(std::string draggingCardUid, const char* soundEfxId, int targetIndex) {
    if (!TryModifyCacheFormation(draggingCardUid, targetIndex)) return;
    UpdateViewerCards(deckKey, true);
    ShowCardSetEffect(targetIndex);
    Game::PlayOneShotSFX(soundEfxId);
}

void UIFormationViewer::ShowCardSetEffect(int index) {
    cardSetEffectObj->GetTransform().SetPosition(displayingCards.at(std::size_t(index))->GetTransform().Position());
    // Switched off and on so that an effect still active from the last edit starts again.
    cardSetEffectObj->SetActive(false);
    cardSetEffectObj->SetActive(true);
}

void UIFormationViewer::OnLockChanged(int slot, NorvaneToggle& toggle) {
    constexpr auto slotLocked = "2629";
    tempDeckData.SetLockState(slot, toggle.IsOn());
    UpdateViewerCards(deckKey, true);
    if (toggle.IsOn()) lockHintMsg->Show(Game::GetMessage(slotLocked), true);
}

void UIFormationViewer::SaveCardFormations(const std::string& key, const PlayerDeckData& assignDeckData,
                                           Action<DChgDeckCard*> onFinish) {
    constexpr auto needsHero = "2486";
    // These two deck types need a hero. The return comes before the lock is taken, so the screen
    // stays usable.
    if ((modeTypeCache == EDeckType::WorldWar_Defense || modeTypeCache == EDeckType::Temple) &&
        assignDeckData.HeroDic().empty()) {
        Game::ShowMessageBox(needsHero, {});
        return;
    }
    auto receive = [=, this](DChgDeckCard* response) {
        saveLock.Release();
        onFinish(response);
    };
    // Taken before Save, because the response handler releases it; an answer given within the call
    // would otherwise leave the screen locked.
    saveLock = ScopedScreenLock(*GetObject().GetInParents<UICanvasBase>());
    DeckUtils::Save(key, assignDeckData, {this, receive});
}

void UIFormationViewer::AskToClear() {
    constexpr auto confirmClear = "1649";
    auto clear = [this] {
        tempDeckData.ClearAll();
        SaveCardFormations(deckKey, tempDeckData, {});
        // Redraws from the working copy, as the stored deck keeps its old cards until the save
        // succeeds.
        UpdateViewerCards(deckKey, true);
    };
    Game::ShowMessageBox(confirmClear, Action<>(this, clear), Action<>([] {}));
}

Routine UIFormationViewer::Rename() {
    auto entry = OpenTextEntry(DeckUtils::StoredDeck(deckKey).name);
    // Waits for any outcome, but only Done passes the text on, so a cancelled entry keeps the old
    // name.
    co_await Until([&] { return entry->status != TextEntry::Open; });
    if (entry->status == TextEntry::Done) ChangeDeckName(entry->text);
}

void UIFormationViewer::ChangeDeckName(const std::string& text) {
    constexpr int maxLength = 8;
    SetShown(nameInputerForEditor, false);
    if (text.empty()) return;
    UChgDeckName command;
    command.DeckMapId(deckKey);
    // The limit counts UTF-16 units, not bytes: "Formation" is sent as "Formatio".
    command.DeckMapName(text.substr(0, Utf16Offset(text, maxLength)));
    auto onResponse = [this](DChgDeckName& response) {
        bool isRenamed = response.Succeeded() && response.DeckMapData;
        // The label waits for the server and shows the name it returns, escaped so that typed
        // markup is not interpreted.
        if (isRenamed) cardDeckName->SetText(EscapeMarkup(response.DeckMapData->name));
        LogInfo(isRenamed ? "RequestChgDeckName SUCCESS" : "RequestChgDeckName Fail");
    };
    ServerAPI::RequestChgDeckName(command, {this, onResponse});
}

}  // namespace game
