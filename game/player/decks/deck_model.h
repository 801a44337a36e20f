// Behind every panel in which the player arranges a deck for a quest: which saved decks may be chosen, and a working copy of the
// chosen one, which can be changed, filled by itself, and saved.
#pragma once
#include "framework/ui/ui_view_model_base.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/tables/enums/units.h"
#include "runtime/frame/routine.h"

namespace game {

struct BattleFieldData;
struct QuestData;

class DeckModel : public UIModelBase {
public:
    // Without a type the quest tells which decks are offered.
    DeckModel(Shared<const QuestData> questData, Shared<const BattleFieldData> battleFieldData,
              EDeckType type = {});

    const Shared<const BattleFieldData>& GetBattleFieldData() const { return battleFieldData; }
    EDeckType GetDeckType() const { return deckType; }
    EWeapon GetBannedType() const { return bannedType; }  // 0 if all weapons may be used
    int GetFixedLevel() const { return fixedLevel; }      // at which the deck's power is reckoned

    std::vector<std::string> GetDeckKeys() const;  // of the saved decks that are offered
    // A fresh working copy of a saved deck, and its power. Without such a deck there is no copy, and an empty deck is shown.
    std::pair<Shared<PlayerDeckData>, int> GetDeckData(std::string_view deckKey);

    bool TrySwitchDeckCard(const std::string& draggingUid, const std::string& targetUid);
    // One at a time: while one runs another one is dropped, callback and all.
    void AutoDeck(Action<> onFinish);
    // Tells whether the server has the deck as it is. Without a working copy nothing happens.
    void SaveCardFormations(Action<bool> onFinish);

private:
    Routine Fill(Shared<PlayerDeckData> deck, Action<> onFinish);

    Shared<const QuestData> questData;
    Shared<const BattleFieldData> battleFieldData;
    EDeckType deckType;
    PlayerDeckData::CardMap (*autoDeck)(const QuestData& quest, const PlayerDeckData& deck);
    EWeapon bannedType;
    int activeUnits;  // how many of the deck's cards take part
    int fixedLevel;
    Shared<PlayerDeckData> tempDeckData;  // the working copy
};

}  // namespace game
