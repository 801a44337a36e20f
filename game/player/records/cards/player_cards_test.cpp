/*
 * Checks cards, items and decks together, because a change in one shows up in the others: weapons
 * alter card power, cards raise prompts, and decks add up the power of their heroes. Most tests
 * load a player from JSON or take the sample player, send changes as a response would, and compare
 * lookups, flags or reported events. Power is tested against small tables with hand-computed
 * results.
 */
#include "game/platform/analytics/test_milestones.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/shell/prompt_cache.h"
#include "game/test_game.h"
#include "runtime/base/type.h"

namespace game {
namespace {

class PlayerCards : public GameTest {
protected:
    // Reads a list of records from JSON, in the form in which the update methods take them.
    template <class T> static std::vector<Shared<T>> Changed(std::string_view json) {
        std::vector<Shared<T>> all;
        FromJson(json, all);
        return all;
    }
    static PlayerCardInventory& Cards() { return *Game::PlayerData()->cards; }
    static PlayerItemInventory& Items() { return *Game::PlayerData()->items; }
    static void ChangeCards(std::string_view json) { Cards().UpdateCards(Changed<PlayerCardData>(json)); }
    static void ChangeItems(std::string_view json) { Items().UpdateItems(Changed<PlayerItemData>(json)); }
    // Joins the uids in list order, so one comparison checks both the contents and the sorting.
    template <class List> static std::string Uids(const List& all) {
        std::string uids;
        for (auto& one : all) uids += (uids.empty() ? "" : " ") + one->uid;
        return uids;
    }
};

TEST_F(PlayerCards, PowerCountsBondsPlusWeaponAndAcademy) {
    // The last case looks up a quality that has no row, which is logged as an error and must yield
    // power 0.
    log.ExpectError("::CharacterTable::");
    GameTable::FillTable("BattleUnit",
                         R"([{"id": 1, "unit_id": 1, "color": 4, "star": 1}, {"id": 2, "unit_id": 1, "color": 3, "star": 1},
        {"id": 3, "unit_id": 1, "color": 5, "star": 5}, {"id": 4, "unit_id": 1, "color": 2}])");
    GameTable::FillTable("Item", R"([{"id": 22, "type": 22, "color": 4, "star": 5}])");
    // The rows serve two lookups. The id gives the level factor, 1 for level 1 and 10 for level 2,
    // while color and star give the card and weapon rates.
    GameTable::FillTable("Character",
                         R"([{"id": 1, "lv_multiple": 1, "color_control": 4, "star_control": 1, "character_color": 2.5},
        {"id": 2, "lv_multiple": 10, "color_control": 3, "star_control": 1, "character_color": 3.5},
        {"id": 3, "color_control": 5, "star_control": 5, "character_color": 10, "weapon_color": 4}])");
    // Card 1 has rate 2.5 and card 2 has 3.5; they give 3 and 4, where rounding to even would turn
    // 2.5 into 2. The sword case is (10 + 4 * 1.05) * 10 = 142 and the club case (10 + 4) * 10 =
    // 140. The academy levels 4 and 6 add 0.03 * 10 = 0.3, so the result is 10.3 * 10 = 103.
    struct {
        const char* card;
        const char* academy;
        int level, power;
    } cases[] = {
        {R"("cardId": 1)", "", 1, 3},  // halves away from zero
        {R"("cardId": 2)", "", 1, 4},
        {R"("cardId": 1, "link": {"link_1": true})", "", 1, 3},  // purple heroes have no bonds
        {R"("cardId": 3, "plus": 5, "link": {"link_1": true, "link_4": true})", "", 2, 145},
        {R"("cardId": 3, "equipments": ["sword"])", "", 2, 142},
        {R"("cardId": 3, "equipments": ["club"])", "", 2, 140},  // without talents
        {R"("cardId": 3, "equipments": ["lost"])", "", 2, 100},
        {R"("cardId": 3)", R"("1": 4, "2": 6)", 2, 103},
        {R"("cardId": 4)", "", 1, 0},  // no table row for this quality
    };
    for (auto& [card, academy, level, power] : cases) {
        // Every case loads a new player with both weapons, and only the card's equipments decide
        // which one counts. The uid "lost" matches no item and adds nothing.
        Player(std::string(R"({"items": {"itemList": [{"uid": "sword", "itemId": 22, "talentList": [{"groupLv": 10}]},
            {"uid": "club", "itemId": 22}]}, "cards": {"cardList": [{)") +
               card + R"(}]}, "skillTreeMap": {)" + academy + R"(}, "stats": {"level": )" + std::to_string(level) + "}}");
        auto& owned = *Cards().cardList.at(0);
        owned.CalculateCombatPower();
        EXPECT_EQ(owned.CombatPower, power) << card;
    }
}

TEST_F(PlayerCards, UnknownRowsDoNotBlockLogin) {
    log.ExpectError("without a table row");
    Player(R"({"cards": {"cardList": [{"uid": "b", "cardId": 1401}, {"uid": "x", "cardId": 7}, {"uid": "a", "cardId": 1101}, null,
        {"uid": "b", "cardId": 1301}], "deckMap": {"101": null, "102": {"id": "?"}}},
        "items": {"itemList": [{"uid": "y", "itemId": 7}, {"uid": "s", "itemId": 1001}]}})");
    // Card x and the null entry are dropped. Of the two cards named b the later one remains, and
    // its id 1301 sorts behind 1101.
    EXPECT_EQ(Uids(Cards().cardList), "a b");
    EXPECT_EQ(Cards().Find("b")->cardId, 1301);
    EXPECT_EQ(Uids(Items().itemList), "s");
    EXPECT_FALSE(Cards().Find("x") || Items().Find("y"));
    EXPECT_TRUE(Cards().deckMap.At("101")->IsEmpty());  // each type of deck has a first one
    // The id "?" contains no deck number, so the type falls back to the default value.
    EXPECT_EQ(Cards().deckMap.At("102")->type(), EDeckType());
}

TEST_F(PlayerCards, UpdatesKeepAllIndexesConsistent) {
    SamplePlayer();
    // One response covers three paths through Merge: a card that changes its id and weapon, one
    // that is removed by a negative amount, and a new one whose amount of 0 does not remove it.
    ChangeCards(
        R"([{"uid": "h11", "cardId": 1105, "amount": 1, "equipments": ["w2"]}, {"uid": "a31", "cardId": 3102, "amount": -1},
        {"uid": "new", "cardId": 1401, "amount": 0}])");
    // The new card and h14 both have id 1401, and the later arrival stands behind. The lookup by
    // id below therefore still returns h14.
    EXPECT_EQ(Uids(Cards().cardList), "h11 h12 h13 h14 new h15 h16 h17 a32 a33 a34 a35 a36 a37 a38");
    EXPECT_EQ(Cards().GetCardDataByGroup(11)->cardId, 1105);
    EXPECT_EQ(Cards().GetCardData(1401)->uid, "h14");
    // A changed id must no longer be found under the old one. The group of a31 has no card left,
    // which must give null and not a stale entry.
    EXPECT_FALSE(Cards().GetCardData(1104) || Cards().Find("a31") || Cards().GetCardDataByGroup(31));
    // Without a card of that id the level is 1.
    EXPECT_EQ(Cards().GetCardLevel(1104), 1);
    EXPECT_EQ(Cards().GetCardLevel(1206), 26);

    // Both wearers of the weapon gain power.
    int before[] = {Cards().Find("h11")->CombatPower, Cards().Find("h12")->CombatPower};
    // Only the weapon is sent, not the cards, so their power can rise only if the item update
    // reaches the wearers. Group level 90 makes the weapon factor 1 + 0.005 * 90 = 1.45.
    ChangeItems(R"([{"uid": "w2", "itemId": 22041, "amount": 1, "talentList": [{"groupLv": 90}]}])");
    EXPECT_GT(Cards().Find("h11")->CombatPower, before[0]);
    EXPECT_GT(Cards().Find("h12")->CombatPower, before[1]);
    EXPECT_EQ(Items().Find("w2")->Talent()->groupId, 1);  // from the table
}

TEST_F(PlayerCards, UpgradesRaiseRedDots) {
    SamplePlayer();
    Game::UpdatePlayerData(Game::PlayerData());
    // The cases build on each other: h11 first becomes 1105 and then 1106, and only the second
    // step crosses a ring. A new uid in a group that is already owned still raises the symbol
    // flag, as h11b shows, but its grade is too low for a ring.
    struct {
        const char* card;
        bool talents, symbol;
    } cases[] = {
        {R"("uid": "h11", "cardId": 1105, "amount": 1)", false, false},  // its first ring was already unlocked
        {R"("uid": "h11", "cardId": 1106, "amount": 1)", true, false},
        {R"("uid": "h11b", "cardId": 1101, "amount": 1)", false, true},
        {R"("uid": "s31b", "cardId": 3101, "amount": 1)", false, false},  // soldiers have no emblem
        {R"("uid": "h13b", "cardId": 1310, "amount": 1)", true, true},
    };
    for (auto& [card, talents, symbol] : cases) {
        auto& seen = *Game::PromptCache();
        // Updates only set these flags, so they are cleared to show the effect of a single case.
        seen.NewTalent.clear();
        seen.NewSymbolIcon = false;
        ChangeCards("[{" + std::string(card) + "}]");
        EXPECT_EQ(!seen.NewTalent.empty(), talents) << card;
        EXPECT_EQ(seen.NewSymbolIcon, symbol) << card;
    }

    auto dots = [](auto type, auto id) { return Game::Prompt::GetPromptControl(type).GetNode(id) != nullptr; };
    using enum Game::Prompt::PromptType;
    EXPECT_TRUE(dots(heroCardBond, "h13b"));
    // Removes both cards with ids of group 13. Their own nodes must go, while the summon node,
    // which is kept by group and not by uid, must exist afterwards.
    ChangeCards(R"([{"uid": "h13b", "cardId": 1310, "amount": -1}, {"uid": "h13", "cardId": 1302, "amount": -1}])");
    EXPECT_FALSE(dots(heroCardBond, "h13b") || dots(heroCardEquip, "h13"));
    EXPECT_TRUE(dots(heroCardSummon, 13));
}

TEST_F(PlayerCards, EmptyStacksAreRemovedButCurrenciesStay) {
    SamplePlayer();
    auto amount = [](int id) { return Items().GetItemAmount(id); };
    // Read before the change, so the checks below do not depend on the numbers in the sample.
    auto money = amount(101), paidDiamonds = amount(103), stack = amount(1002);
    // Four kinds of change: an ordinary stack that reaches 0, a currency that reaches 0, a second
    // stack of an owned item, and a second stack of a currency.
    ChangeItems(R"([{"uid": "s1001", "itemId": 1001, "amount": 0}, {"uid": "102", "itemId": 102, "amount": 0},
        {"uid": "s1002b", "itemId": 1002, "amount": 5}, {"uid": "other", "itemId": 101, "amount": 9}])");
    EXPECT_FALSE(Items().Find("s1001"));
    EXPECT_TRUE(Items().Find("102"));
    EXPECT_EQ(amount(1001), 0);
    EXPECT_EQ(amount(102), 0);
    // An ordinary item may have several stacks, and their amounts are added.
    EXPECT_EQ(amount(1002), stack + 5);
    EXPECT_EQ(amount(101), money) << "a currency has one stack";
    // With item 102 at 0, only the amount of item 103 is left in the total.
    EXPECT_EQ(Items().DiamondAll(), paidDiamonds);
    EXPECT_EQ(Uids(Items().GetAllWeaponInventory()), "w21 w7 w5 w2 w24 w22 w4 w23 w3 w1");
    EXPECT_FALSE(Items().IsWeaponInventoryFull());
}

TEST_F(PlayerCards, OnlyWhatIsSpentIsReported) {
    Player(R"({"items": {"itemList": [{"uid": "102", "itemId": 102, "amount": 500}, {"uid": "103", "itemId": 103, "amount": 50},
        {"uid": "108", "itemId": 108, "amount": 30}, {"uid": "t", "itemId": 950, "amount": 3}]}})");
    Milestones milestones;
    auto before = Items().itemList;
    ChangeItems(R"([{"uid": "102", "itemId": 102, "amount": 300}, {"uid": "103", "itemId": 103, "amount": 20},
        {"uid": "108", "itemId": 108, "amount": 25}, {"uid": "t", "itemId": 950, "amount": 1}])");
    // Each event carries the difference: 500 - 300, 50 - 20, 30 - 25 and 3 - 1. The exchange also
    // empties the text, so the next check sees only new events.
    EXPECT_EQ(std::exchange(milestones.events, ""),
              "SpendFreeDiamond 200; SpendPaidDiamond 30; SpendEnergy 5; SpendThirdPartyItem 950 2; ");
    // Sending the former list lowers no amount, so nothing may be reported as spent.
    Items().UpdateItems(before);
    EXPECT_EQ(milestones.events, "");
}

TEST_F(PlayerCards, ReportsQualitiesThatThePlayerLacks) {
    GameTable::FillTable("BattleUnit", R"([{"id": 11, "group_id": 1, "color": 3, "star": 1}])");
    Player(R"({"cards": {"cardList": [{"uid": "a", "cardId": 11}]}})");
    Milestones milestones;
    // Even an empty update sends the event. Qualities without a card appear as 0 instead of being
    // left out.
    Cards().UpdateCards({});
    EXPECT_EQ(milestones.events, "HaveQualityHeros 1 0 0; ");
}

TEST_F(PlayerCards, CorpsScoreReportsAnIncrease) {
    Player(R"({"cards": {"corpsScore": 5, "deckMap": {"101": {"id": "101"}}}})");
    int score;
    // The steps share one score that starts at 5. Updates with 0 are ignored and keep the last
    // answer, so the rise to 7 is still reported after one. A repeated 7 is an update without an
    // increase, and 6 is a decrease.
    for (auto [to, now, rose] : {std::tuple(0, 5, false), {7, 7, true}, {0, 7, true}, {7, 7, false}, {6, 6, false}}) {
        Cards().UpdateCorpsScore(to);
        EXPECT_EQ(Cards().GetCorpsScore(score), rose) << to;
        EXPECT_EQ(score, now);
    }
    // Deck 101 is known and is replaced. The entry 102 is unknown and null, and must not create a
    // deck.
    Cards().UpdateDecks({{"101", MakeShared<PlayerDeckData>(PlayerDeckData{.name = "new"})}, {"102", nullptr}});
    EXPECT_EQ(Cards().deckMap.At("101")->name, "new");
    EXPECT_FALSE(Cards().deckMap.Contains("102"));
}

TEST_F(PlayerCards, DecksAreEditedWithTheirLocks) {
    SamplePlayer();
    auto saved = Cards().deckMap.At("101");  // h11 h12 h13 h14, the first one locked
    // These two edits call methods whose own result is not the one to check, so they are wrapped
    // to return a bool like the others.
    auto lock = [](PlayerDeckData& deck) {
        deck.SetLockState(3, true);
        return true;
    };
    auto clear = [](PlayerDeckData& deck) {
        deck.ClearAll();
        return deck.IsEmpty();
    };
    // A lock belongs to the hero and not to the place: swapping h11 with h13 moves it from the
    // first to the third place. Removing or replacing h11 drops it. Refused edits return false and
    // must leave both heroes and locks as they were.
    struct {
        const char* what;
        // A plain function pointer is enough, because none of the edits captures anything.
        bool (*edit)(PlayerDeckData& deck);
        bool done;
        const char* heroes;
        const char* locks;
    } cases[] = {
        {"remove", [](auto& deck) { return deck.RemoveCard("h11"); }, true, "h12 h13 h14", "000000"},
        {"remove an absent card", [](auto& deck) { return deck.RemoveCard("h17"); }, false, "h11 h12 h13 h14", "100000"},
        {"replace", [](auto& deck) { return deck.SwitchCard("h17", "h11"); }, true, "h17 h12 h13 h14", "000000"},
        {"swap", [](auto& deck) { return deck.SwitchCard("h13", "h11"); }, true, "h13 h12 h11 h14", "001000"},
        {"replace by soldiers", [](auto& deck) { return deck.SwitchCard("a31", "h11"); }, false, "h11 h12 h13 h14", "100000"},
        {"add", [](auto& deck) { return deck.AddCard("h16"); }, true, "h11 h12 h13 h14 h16", "100000"},
        {"add soldiers", [](auto& deck) { return deck.AddCard("a31"); }, false, "h11 h12 h13 h14", "100000"},
        {"add an unknown card", [](auto& deck) { return deck.AddCard("?"); }, false, "h11 h12 h13 h14", "100000"},
        {"lock", lock, true, "h11 h12 h13 h14", "100100"},
        {"clear", clear, true, "", "000000"},
    };
    for (auto& [what, edit, done, heroes, locks] : cases) {
        // Each case edits a copy, so the saved deck stays the common starting point and can serve
        // as the reference below.
        auto deck = *saved;
        EXPECT_EQ(edit(deck), done) << what;
        std::string places, locked;
        for (auto& uid : deck.HeroDic()) places += (places.empty() ? "" : " ") + uid;
        for (bool lock : deck.lockArray) locked += lock ? '1' : '0';
        EXPECT_EQ(places, heroes) << what;
        EXPECT_EQ(locked, locks) << what;
        // The lock case keeps all heroes and still has to differ, so IsSame must compare the locks
        // as well.
        EXPECT_EQ(deck.IsSame(*saved), places == "h11 h12 h13 h14" && locked == "100000") << what;
    }
}

TEST_F(PlayerCards, DeckPowerSumsHeroesAndSoldiers) {
    SamplePlayer();
    // Fills the stored powers, which the last score of this test is compared with.
    for (auto& card : Cards().cardList) card->CalculateCombatPower();
    auto& deck = *Cards().deckMap.At("102");  // h12 with a31 and plus 2, h15, h17
    auto power = [&](const char* uid, int plus) { return Cards().Find(uid)->GetCombatPower(10, plus); };
    EXPECT_EQ(deck.type(), EDeckType::Normal);
    EXPECT_EQ(deck.GetDeckPower(1, 10, false), power("h12", 2));
    // The soldiers count with the plus of the hero they follow, here 2, and not with their own.
    EXPECT_EQ(deck.GetDeckPower(1, 10, true), power("h12", 2) + power("a31", 2));
    EXPECT_EQ(deck.GetDeckScore(10), power("h12", 2) + power("a31", 2) + power("h15", 0) + power("h17", 0));
    // A level of -1 stands for no given level: the score then adds the stored powers instead of
    // computing them for a level and the deck's plus values.
    int stored = 0;
    for (auto* uid : {"h12", "a31", "h15", "h17"}) stored += Cards().Find(uid)->CombatPower;
    EXPECT_EQ(deck.GetDeckScore(-1), stored);
    EXPECT_EQ(deck.ToString().substr(0, 6), "102, [");
}

}  // namespace
}  // namespace game
