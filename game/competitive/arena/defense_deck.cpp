/*
 * Shows a defense deck on a mini map and keeps the two in step. Bind sets the scene and starts
 * loading the field; OnFieldLoaded then builds the view model, selects the deck and subscribes.
 * From there, changes flow from the view model to the map and, through the callback, to the lobby
 * tab.
 */
#include "game/competitive/arena/defense_deck.h"

#include "game/ui/quest/entry/quest_info_mini_map.h"

namespace game {

REGISTER(PVPLobbyDefense)

void DefenseDeckBinding::Bind(Ref<QuestInfoMiniMap> map, int deckId, EDeckType type, Action<const PlayerDeckData&> deckChanged) {
    constexpr std::string_view fieldPrefix = "pvp_defense_";
    constexpr int firstScene = 500;
    // Stops the previous load and drops its view model, so a late field cannot reach the new map.
    // It must run before miniMap is overwritten, because it disposes the map it finds there.
    Dispose();
    miniMap = map;
    deckKey = std::to_string(deckId);
    deckType = type;
    onDeckChanged = std::move(deckChanged);

    auto& address = GameTable::PvpTier->PvpMapNameDic.At(deckId)->BattleFieldName;
    // The digits after the prefix select the scene: pvp_defense_3 gives 503. An address no longer
    // than the prefix counts as 0 and gives 500.
    int number = address.size() > fieldPrefix.size() ? std::atoi(address.c_str() + fieldPrefix.size()) : 0;
    miniMap->Set(GameTable::SceneData(firstScene + number), GameTable::QuestData(ArenaUtils::questId));
    miniMap->ForceDefence = miniMap->ShowEnemyNumber = true;
    StartRoutine(this, "load field", IfRunning::Replace, StopWhen::Destroyed,
                 ArenaUtils::LoadField(address, {this, &DefenseDeckBinding::OnFieldLoaded}));
}

void DefenseDeckBinding::Dispose() {
    StopRoutines(this);
    if (miniMap) miniMap->Dispose();
    if (auto old = std::exchange(deckVM, nullptr)) {
        old->EventData.OnValueChanged.Clear();
        old->CurrentDeckData.OnValueChanged.Clear();
        old->AvailableUnits.OnValueChanged.Clear();
    }
}

void DefenseDeckBinding::OnFieldLoaded(Shared<const BattleFieldData> field) {
    miniMap->Set(field);
    auto model = MakeShared<DeckModel>(GameTable::QuestData(ArenaUtils::questId), field, deckType);
    deckVM = MakeShared<DeckViewModel>(model);
    auto keys = model->GetDeckKeys();
    if (auto key = std::ranges::find(keys, deckKey); key != keys.end()) deckVM->SwitchCardDeck(int(key - keys.begin()));
    // Subscribed after the deck is chosen but before Init, so the switch itself goes unheard while
    // anything Init publishes reaches the map.
    deckVM->EventData.OnValueChanged += {this, &DefenseDeckBinding::OnDeckViewEventChanged};
    deckVM->CurrentDeckData.OnValueChanged += {this, &DefenseDeckBinding::OnPlayerDeckChanged};
    deckVM->AvailableUnits.OnValueChanged += {this, &DefenseDeckBinding::OnAvailableUnitsChanged};
    deckVM->Init();
}

// At a restart, the screen with the map is released first, and the closing deck editor still reports changes.
void DefenseDeckBinding::OnDeckViewEventChanged(const DeckEventData&, const DeckEventData& events) {
    if (miniMap) miniMap->SetDeckEvents(events);
}

void DefenseDeckBinding::OnPlayerDeckChanged(const Shared<PlayerDeckData>&, const Shared<PlayerDeckData>& deck) {
    if (!deck || !miniMap) return;
    if (onDeckChanged) onDeckChanged(*deck);
    miniMap->SetPlayerDeckData(*deck);
}

void DefenseDeckBinding::OnAvailableUnitsChanged(const int&, const int& count) {
    if (miniMap) miniMap->SetAvailableUnits(count);
}

void PVPLobbyDefense::Init(const std::string& key) {
    deckKey = key;
    binding->Bind(miniMap, std::stoi(key), EDeckType::PVP_DEFENSE, {this, &PVPLobbyDefense::OnPlayerDeckChanged});
}

void PVPLobbyDefense::SetVisible(bool isVisible, float duration) {
    ArenaUtils::ShowGroup(mainCanvasGroup, isVisible, duration);
    if (isVisible) ShowMapName();
}

void PVPLobbyDefense::OnPlayerDeckChanged(const PlayerDeckData& deck) {
    deckKey = deck.id;
    ShowMapName();
    // Only the deck named in the preference resets it. The new value is written before the prompt
    // node is checked again.
    if (Preferences::GetText(PlayerPrefsKey::CHALLENGE_PVP_NEW_MAP) != deckKey) return;
    Preferences::SetText(PlayerPrefsKey::CHALLENGE_PVP_NEW_MAP, "");
    Game::PromptManager().CheckNode("pvp_new_map");
}

void PVPLobbyDefense::ShowMapName() {
    // An id missing from the table leaves the previous name standing.
    if (auto* map = GameTable::PvpTier->PvpMapNameDic.Find(std::atoi(deckKey.c_str())))
        mapNameText->SetMessageIndex((*map)->MapMsgIdx);
}

}  // namespace game
