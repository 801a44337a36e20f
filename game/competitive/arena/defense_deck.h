// The player's defense decks on the mini map, and the lobby's defense tab.
#pragma once
#include "game/competitive/arena/arena_utils.h"
#include "game/ui/quest/forward.h"

namespace game {

// Connects a mini map to the view model of one defense deck.
class DefenseDeckBinding : public Entity {
public:
    // Replaces the previous deck, also one whose field is still loading.
    void Bind(Ref<QuestInfoMiniMap> map, int deckId, EDeckType type, Action<const PlayerDeckData&> deckChanged = {});
    void Dispose();

private:
    void OnFieldLoaded(Shared<const BattleFieldData> field);
    void OnDeckViewEventChanged(const DeckEventData& old, const DeckEventData& events);
    void OnPlayerDeckChanged(const Shared<PlayerDeckData>& old, const Shared<PlayerDeckData>& deck);
    void OnAvailableUnitsChanged(const int& old, const int& count);

    Ref<QuestInfoMiniMap> miniMap;
    std::string deckKey;
    EDeckType deckType{};
    Shared<DeckViewModel> deckVM;
    Action<const PlayerDeckData&> onDeckChanged;
};

class PVPLobbyDefense : public Component {
    COMPONENT(PVPLobbyDefense, Component)
    FIELDS(miniMap, mainCanvasGroup, mapNameText)

public:
    void Init(const std::string& key);
    void SetVisible(bool isVisible, float duration);
    void Dispose() { binding->Dispose(); }

private:
    void OnPlayerDeckChanged(const PlayerDeckData& deck);
    void ShowMapName();

    Ref<QuestInfoMiniMap> miniMap;
    Ref<CanvasGroup> mainCanvasGroup;
    Ref<NorvaneText> mapNameText;
    std::string deckKey;
    Shared<DefenseDeckBinding> binding = MakeShared<DefenseDeckBinding>();
};

}  // namespace game
