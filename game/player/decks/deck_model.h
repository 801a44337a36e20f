// Model of the deck panels: lists the saved decks available for a quest and holds a working copy of the selected one,
// which can be edited, auto-filled and saved.
#pragma once
#include "framework/ui/ui_view_model_base.h"
#include "game/common.h"
#include "game/player/decks/auto_deck.h"
#include "runtime/frame/routine.h"

namespace game {

class DeckModel : public UIModelBase {
public:
    // Without a type, the deck type is derived from the quest.
    DeckModel(Shared<const QuestData> questData, Shared<const BattleFieldData> battleFieldData, EDeckType type = {});

    const Shared<const BattleFieldData>& GetBattleFieldData() const { return battleFieldData; }
    EDeckType GetDeckType() const { return deckType; }
    EWeapon GetBannedType() const { return bannedType; }  // 0 if all weapons are allowed
    int GetFixedLevel() const { return fixedLevel; }      // the level used to compute the deck's power

    std::vector<std::string> GetDeckKeys() const;  // ids of the available saved decks
    // Makes a new working copy of a saved deck and returns it with its power. An unknown key gives an empty deck and no copy.
    std::pair<Shared<PlayerDeckData>, int> GetDeckData(std::string_view deckKey);

    bool TrySwitchDeckCard(const std::string& draggingUid, const std::string& targetUid);
    // A call made while another is running is ignored, including its callback.
    void AutoDeck(Action<> onFinish);
    // Reports whether the deck is saved on the server. Does nothing without a working copy.
    void SaveCardFormations(Action<bool> onFinish);

private:
    Routine Fill(Shared<PlayerDeckData> deck, Action<> onFinish);

    Shared<const QuestData> questData;
    Shared<const BattleFieldData> battleFieldData;
    EDeckType deckType;
    std::unique_ptr<const IAutoDeck> autoDeck;
    EWeapon bannedType;
    int activeUnits;  // number of cards that enter the battle
    int fixedLevel;
    Shared<PlayerDeckData> tempDeckData;  // the working copy
};

}  // namespace game
