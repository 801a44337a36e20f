/*
 * Switches the view mode and builds the automatic deck. Init picks the builder by quest type, and
 * SetDeck must keep currentDeckData up to date, as BuildDeck works from it. The equipment changes
 * go to the server at once, while the deck itself goes to onFinish.
 */
#include "game/ui/heroes/deck_panel/deck_operation.h"

#include "game/battle/ui/controls/battle_setting_message.h"
#include "game/ui/common/widgets.h"

namespace game {

REGISTER(DeckOperationView)
REGISTER(DeckOperation)

void DeckOperationView::Init(const Shared<const QuestData>& quest, Action<EDeckMode> onSwitch) {
    auto& modes = *switchModeToggleGroup;
    onSwitchDeckMode = std::move(onSwitch);
    SetShown(autoDeckButton, bool(quest));
    modes[int(EDeckMode::Soldier)].SetInteractable(quest && CheckSwitchCardEquipmentButton(quest->QuestType));
    // Set silently, so that the reset does not call onSwitchDeckMode.
    for (int i = 0; i < modes.Count(); ++i) modes[i].SetIsOnSilently(i == int(EDeckMode::Hero));
}

void DeckOperationView::SwitchDeckMode(NorvaneToggle& toggle) {
    if (toggle.IsOn()) onSwitchDeckMode(EDeckMode(toggle.Index()));
}

void DeckOperation::Init(Shared<const QuestData> quest, Action<const PlayerDeckData&> onBuilt, Action<EDeckMode> onSwitch) {
    questData = std::move(quest);
    onFinish = std::move(onBuilt);
    if (questData && questData->QuestType == EQuestType::PVP) autoDeck = MakeShared<PVPAutoDeck>();
    else autoDeck = MakeShared<GeneralAutoDeck>();
    DeckOperationView::Init(questData, std::move(onSwitch));
}

void DeckOperation::OnAutoDeck() {
    // A click while a build is still running is refused.
    if (!currentDeckData.id.empty()) StartRoutine(this, "auto deck", IfRunning::Refuse, StopWhen::Destroyed, BuildDeck());
}

// Needs a quest; Init shows the button only with one.
Routine DeckOperation::BuildDeck() {
    auto deckId = currentDeckData.id;
    auto deckMap = autoDeck->GetAutoDeck(*questData, currentDeckData);
    for (auto& uid : deckMap.At(PlayerDeckData::HERO_KEY)) {
        auto hero = Game::PlayerData()->cards->Find(uid);
        auto command = hero ? AutoEquipment(*hero) : std::nullopt;
        if (command && !co_await ServerAPI::RequestChgEquipment.SendAsync(*command)) co_return;  // the game will restart
    }
    // The player may have moved to another deck during the requests, and the result would then
    // overwrite the wrong one.
    if (currentDeckData.id != deckId) co_return;
    auto deck = currentDeckData;
    deck.SetTableAll(deckMap, currentDeckData.lockMap);
    ShowLockHint(deck);
    onFinish(deck);
}

void DeckOperation::ShowLockHint(const PlayerDeckData& deckData) {
    constexpr auto lockedCardsStay = "2631";
    if (!std::ranges::count(deckData.lockArray, true)) return;
    popUpMessage->Show(Game::GetMessage(lockedCardsStay), true);
    StartRoutine(this, "lock effect", IfRunning::Replace, StopWhen::Destroyed, PlayLockEffect(deckData.lockArray));
}

// Takes the list by value, because the routine outlives the call that started it.
Routine DeckOperation::PlayLockEffect(std::array<bool, PlayerDeckData::MAX_CARD_COUNT> lockList) {
    for (std::size_t i = 0; i < lockCardEfxList.size(); ++i) lockCardEfxList[i]->SetActive(lockList.at(i));
    co_await Seconds(1.2);
    for (auto& effect : lockCardEfxList) effect->SetActive(false);
}

}  // namespace game
