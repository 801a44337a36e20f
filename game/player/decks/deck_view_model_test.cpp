/*
 * Drives the deck panel against a local server, from the actions in EventData to the commands sent
 * and the deck shown. The fixture logs in a player with three heroes and three saved decks,
 * records the deck and equipment commands in sent, and counts deck updates in shown. Tests trigger
 * an action, wait for shown to rise and then compare the heroes and the commands.
 */
#include "game/player/decks/deck_view_model.h"

#include "game/battle/records/battle_field_data.h"
#include "game/player/decks/deck_model.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/stats/card_view_data.h"
#include "game/server/records/message_mode.h"
#include "game/tables/battle/quest_table.h"
#include "game/test_game.h"
#include "game/ui/heroes/equipment/hero_bag.h"
#include "game/ui/heroes/formation/ui_card_deck_editor.h"

namespace game {
namespace {

using Names = std::vector<std::string>;

class DeckPanel : public GameTest {
protected:
    static constexpr int saveDeck = int(MessageMode::U_CHG_DECK_CARD), equip = int(MessageMode::U_CHG_EQUIPMENT);

    DeckPanel() {
        // Deck 102 is listed before 101 to show that the keys get sorted. Deck 101 holds two of
        // the three heroes, which leaves one for the auto deck to add.
        Player(R"({"stats": {"level": 10}, "record": {"questMap": {"10111": [true]}},
            "items": {"itemList": [{"uid": "sword", "itemId": 22011, "amount": 1}]},
            "cards": {"cardList": [{"uid": "a", "cardId": 1101, "slaves": "d"}, {"uid": "b", "cardId": 1201, "slaves": "d"},
                {"uid": "c", "cardId": 1501, "slaves": "d"}],
                "deckMap": {"102": {"id": "102"}, "301": {"id": "301"},
                    "101": {"id": "101", "cardMap": {"heroes": ["a", "b"]}}}}})");
        // The two tile counts differ, so a power computed for the wrong side would be noticed.
        field->playerOffenceTileNumbers = {1, 2, 3};
        field->playerDefenceTileNumbers = {4};
        Login();
        for (int mode : {saveDeck, equip})
            server.OnCommand(mode, [=, this](const std::string&) {
                // Recorded before the answer is chosen, so refused commands count as sent too.
                sent.push_back(mode);
                return localserver::CommandResponse{.returnCode = refusal ? refusal : 200};
            });
    }
    Shared<DeckModel> Model(EQuestType type, EDeckType deck = {}) {
        auto quest = MakeShared<QuestData>();
        quest->QuestType = type;
        // Below the player's level 10, so that the level restriction makes a difference.
        quest->Level = 5;
        return MakeShared<DeckModel>(quest, field, deck);
    }
    // Opens the panel of a story quest and subscribes to it.
    void Open(EQuestType type = EQuestType::AreaMapStage) {
        panel = std::make_unique<DeckViewModel>(Model(type));
        // Subscribing comes before Init, as the panel requires; the count is then reset so that
        // tests see only later updates.
        panel->CurrentDeckData.OnValueChanged += {this, [this] { ++shown; }};
        panel->Init();
        shown = 0;
    }
    Names Heroes() { return panel->CurrentDeckData.Value()->HeroDic(); }
    const DeckEventData& Do() { return panel->EventData.Value(); }

    Shared<BattleFieldData> field = MakeShared<BattleFieldData>();
    std::unique_ptr<DeckViewModel> panel;
    int shown = 0;
    int refusal = 0;
    std::vector<int> sent;  // commands that have reached the server
};

TEST_F(DeckPanel, OffersTheDecksOfTheQuest) {
    EXPECT_EQ(Model(EQuestType::AreaMapStage)->GetDeckKeys(), (Names{"101", "102"}));
    EXPECT_EQ(Model(EQuestType::Temple)->GetDeckKeys(), Names{"301"});
    EXPECT_EQ(Model(EQuestType::Relic)->GetDeckType(), EDeckType::WorldWar_Attack);

    EXPECT_EQ(Model(EQuestType::AreaMapStage)->GetFixedLevel(), 10);
    // An explicit deck type wins over the quest's: the level comes from the parameter table,
    // neither 10 from the player nor 5 from the quest.
    EXPECT_EQ(Model(EQuestType::PVP, EDeckType::PVP_DEFENSE)->GetFixedLevel(), 30);
    // Turns the level restriction on, so the level becomes the lower of 10 and 5.
    GameTable::FillTable("Parameter", R"([{"id": "PLAYER_CARD_LEVEL_RESTRICT", "value": 1}])");
    EXPECT_EQ(Model(EQuestType::AreaMapStage)->GetFixedLevel(), 5);
}

TEST_F(DeckPanel, ShowsWhatTheServerHasSaved) {
    Open();
    EXPECT_EQ(panel->AvailableUnits.Value(), 3);
    // Three offense tiles and player level 10 go into the expected power.
    EXPECT_EQ(panel->DeckPower.Value(), Game::PlayerData()->cards->deckMap.At("101")->GetDeckPower(3, 10, true));
    Do().SwitchCard("a", "b");
    Until([&] { return shown == 1; });
    EXPECT_EQ(Heroes(), (Names{"b", "a"}));

    // From here on the server refuses each deck or equipment command with this code.
    refusal = 1208;
    // Puts c in the place of b in the working copy only. After the refusal the refresh brings back
    // the saved order of b and a.
    Do().SwitchCard("c", "b");
    Until([&] { return !TopBox().empty(); });
    Confirm();
    Until([&] { return shown == 2; });
    EXPECT_EQ(Heroes(), (Names{"b", "a"}));
    EXPECT_EQ(sent.size(), 2u);
    // The swap fails in the model because the target is not in the deck, so no third command is
    // sent.
    Do().SwitchCard("a", "unknown");
    EXPECT_EQ(sent.size(), 2u);
}

// Two of the three heroes can wear the sword; the server decides who gets it.
TEST_F(DeckPanel, FillsTheDeck) {
    Open();
    Do().AutoDeck();
    Do().AutoDeck();  // one at a time
    Until([&] { return shown > 0; });
    // One more frame gives a surplus refresh from the second call the chance to show up.
    StepFrames(1);
    EXPECT_EQ(shown, 1);
    EXPECT_EQ(Heroes(), (Names{"b", "c", "a"}));
    // Both equipment commands are sent before the deck is saved, because the fill waits for each
    // answer in turn.
    EXPECT_EQ(sent, (std::vector{equip, equip, saveDeck}));
}

TEST_F(DeckPanel, AutoFillIsDroppedAfterSwitchingDecks) {
    Open();
    Do().AutoDeck();
    panel->SwitchCardDeck(1);
    // Fetching deck 102 replaces the working copy while the fill is still waiting for its first
    // answer.
    panel->RefreshCurrentCardDeck();
    // The first update is the refresh above, the second comes from the fill, which still reports
    // its end.
    Until([&] { return shown == 2; });
    EXPECT_EQ(Heroes(), Names());
    // No deck command follows, so the cards chosen for deck 101 do not end up in deck 102.
    EXPECT_EQ(sent, (std::vector{equip, equip}));
}

TEST_F(DeckPanel, CanAutoFillAgainAfterALostResponse) {
    log.ExpectError("StatusCode:500");
    Open();
    // The next request fails before it reaches the command handler, which is why sent stays empty.
    server.web.Next("/game/", {.status = 500});
    Do().AutoDeck();
    StepFrames(1);
    EXPECT_TRUE(sent.empty()) << "no further command is sent";
    // The failed fill has ended without its callback, so a new one is not refused.
    Do().AutoDeck();
    Until([&] { return shown == 1; });
}

TEST_F(DeckPanel, OpensTheScreensForItsCards) {
    Open();
    Do().OpenDeckEditor();
    Until([&] { return Top<UICardDeckEditor>() != nullptr; });
    EXPECT_EQ(Top<UICardDeckEditor>()->CurDeckIndex(), "101");
    // Index 1 is deck 102, which the panel shows only after the editor is closed.
    Top<UICardDeckEditor>()->onSwitchDeck(1);
    Top<UICardDeckEditor>()->Close();
    Until([&] { return shown == 1; });
    EXPECT_EQ(panel->CurrentDeckData.Value()->id, "102");

    Do().OnOpenBag("c");
    Until([&] { return Top<HeroBag>() != nullptr; });
    EXPECT_EQ(Top<HeroBag>()->heroData->Uid, "c");
    Top<HeroBag>()->Close();
    Until([&] { return shown == 2; });

    Do().ShowUnlockMessage(3);
    EXPECT_EQ(TopBox(), Game::GetMessage("2210", Game::GetMessage("chapter_101"), Game::GetMessage("quest_10113")));
}

TEST_F(DeckPanel, IsEmptyWithoutASavedDeck) {
    // Leaves the tower quest without a deck, so the panel gets the empty placeholder and the model
    // has no working copy.
    Game::PlayerData()->cards->deckMap.Erase("1301");
    Open(EQuestType::Tower);
    EXPECT_TRUE(panel->CurrentDeckData.Value()->IsEmpty());
    EXPECT_EQ(panel->DeckPower.Value(), 0);
    Do().AutoDeck();
    Do().OpenDeckEditor();
    Do().SwitchCard("a", "b");
    // None of the three actions may have an effect, not even one frame later.
    StepFrames(1);
    EXPECT_EQ(shown, 0);
    EXPECT_TRUE(sent.empty());
}

}  // namespace
}  // namespace game
