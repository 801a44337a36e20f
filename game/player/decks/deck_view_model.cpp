/*
 * Publishes the panel's state as bindable properties and its actions as callbacks in EventData.
 * Actions change the model's working copy or open another screen, and then lead back to
 * RefreshCurrentCardDeck, which fetches the deck at CurrentDeckIndex again and republishes it with
 * its power and unit count.
 */
#include "game/player/decks/deck_view_model.h"

#include "framework/ui/ui_manager.h"
#include "game/player/decks/deck_model.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/player/stats/card_view_data.h"
#include "game/shell/game.h"
#include "game/tables/enum_convert.h"
#include "game/ui/heroes/equipment/hero_bag.h"
#include "game/ui/heroes/equipment/ui_hero_wingman.h"
#include "game/ui/heroes/formation/ui_card_deck_editor.h"
#include "runtime/base/number.h"

namespace game {

void DeckViewModel::Init() {
    // The callbacks are matched to the fields of DeckEventData by position. Some fields have the
    // same type, so swapping OpenHeroWingman and OnOpenBag, for example, would still compile.
    EventData.SetValue({{this, &DeckViewModel::SwitchCard},
                        {this, &DeckViewModel::OpenDeckEditor},
                        {this, &DeckViewModel::OpenHeroWingman},
                        {this, &DeckViewModel::OnOpenBag},
                        {this, &DeckViewModel::ShowUnlockMessage},
                        {this, &DeckViewModel::AutoDeck}});
    BattleFieldTableData.SetValue(model->GetBattleFieldData());
    // The keys are read once here, so a deck that is added later is not selectable until the next
    // Init.
    deckKeys = model->GetDeckKeys();
    // Must precede the first refresh, so that subscribers are told of each refresh even if the
    // deck is equal to the last one.
    CurrentDeckData.IsForceUpdate = true;
    RefreshCurrentCardDeck();
}

void DeckViewModel::RefreshCurrentCardDeck() {
    // Set the deck first: the minimap evaluates empty slots against the previous unit count.
    auto [deck, power] = model->GetDeckData(DeckKey());
    CurrentDeckData.SetValue(deck);
    DeckPower.SetValue(power);
    AvailableUnits.SetValue(Game::GetDeckAvailableHeroCount(model->GetDeckType()));
}

std::string DeckViewModel::DeckKey() const {
    // A negative index becomes a huge unsigned number, so the one comparison below rejects it too.
    auto index = std::size_t(CurrentDeckIndex);
    return index < deckKeys.size() ? deckKeys[index] : "";
}

// The refresh follows a refused save as well and so undoes the swap on screen. A swap that the
// model rejects sends nothing.
void DeckViewModel::SwitchCard(const std::string& draggingUid, const std::string& targetUid) {
    if (model->TrySwitchDeckCard(draggingUid, targetUid))
        model->SaveCardFormations({this, &DeckViewModel::RefreshCurrentCardDeck});
}

void DeckViewModel::AutoDeck() { model->AutoDeck({this, &DeckViewModel::RefreshCurrentCardDeck}); }

// The editor receives only the deck's key, so the working copy has to be saved before it opens.
// Without a working copy no callback comes and the editor stays closed.
void DeckViewModel::OpenDeckEditor() {
    auto onResponse = [this](bool isSaved) {
        if (isSaved) ShowDeckEditor();
    };
    model->SaveCardFormations({this, onResponse});
}

void DeckViewModel::ShowDeckEditor() {
    auto show = [this](UICardDeckEditor& editor) {
        editor.Init(DeckKey(), model->GetFixedLevel(), model->GetBannedType());
        // Switching decks in the editor only moves the index; the panel shows the new deck when
        // the editor closes and the refresh runs.
        editor.onSwitchDeck = {this, &DeckViewModel::SwitchCardDeck};
        editor.Open({this, &DeckViewModel::RefreshCurrentCardDeck});
    };
    auto type = model->GetDeckType();
    bool isBoss = EDeckTypeExtension::IsWorldBoss(type) || EDeckTypeExtension::IsClanBoss(type);
    Game::UIManager().GetUICanvas<UICardDeckEditor>(isBoss ? UICardDeckEditor::AssetNameWorldBoss : UICardDeckEditor::AssetName,
                                                    {this, show});
}

template <class Screen> void DeckViewModel::OpenHeroScreen(const std::string& cardUid) {
    // The uid is captured by value because the callback may run after the caller's string is gone.
    // The card is looked up only then, and if it no longer exists the screen is not opened.
    auto show = [=, this](Screen& screen) {
        auto card = Game::PlayerData()->cards->Find(cardUid);
        if (!card) return;
        screen.heroData = MakeShared<HeroData>(*card);
        screen.Open({this, &DeckViewModel::RefreshCurrentCardDeck});
    };
    Game::UIManager().GetUICanvas<Screen>(Screen::AssetName, {this, show});
}

void DeckViewModel::OpenHeroWingman(const std::string& cardUid) { OpenHeroScreen<UIHeroWingman>(cardUid); }
void DeckViewModel::OnOpenBag(const std::string& cardUid) { OpenHeroScreen<HeroBag>(cardUid); }

void DeckViewModel::ShowUnlockMessage(int index) {
    // The parameters are numbered one lower than the slots: slot 3 reads DECK_FIELD_OPEN_2. A
    // value of 0 shows no message.
    int id = ToInt(Game::GetParameterTableValue(Format("DECK_FIELD_OPEN_{0}", index - 1)));
    if (id) PlayerUnlock::UnlockQuest(id, {}).ShowUnlockMsg();
}

}  // namespace game
