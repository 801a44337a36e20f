#include "game/player/decks/auto_deck.h"

#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/tables/battle/quest_table.h"
#include "game/test_game.h"

namespace game {
namespace {

using Names = std::vector<std::string>;

// Six heroes, best first, and four open slots (six in the world war).
class AutoDecks : public GameTest {
protected:
    AutoDecks() {
        Player(R"({"stats": {"level": 10}, "record": {"questMap": {"10111": [true], "10113": [true]}},
            "temple": {"banMap": {"7": 4}}, "worldwar": {}, "worldBoss": {"worldbossList": [{"groupId": 3}]},
            "cards": {"cardList": [{"uid": "knight", "cardId": 1510}, {"uid": "mage", "cardId": 1105},
                {"uid": "healer", "cardId": 1304}, {"uid": "tank", "cardId": 1203}, {"uid": "archer", "cardId": 1402},
                {"uid": "guard", "cardId": 1701}, {"uid": "pikes", "cardId": 3102}, {"uid": "riders", "cardId": 3103}]},
            "items": {}})");
        deck.id = "101";
        deck.AfterRead();
    }
    void Lock(int place, std::string uid) {
        deck.cardArray = {};
        deck.lockArray = {};
        deck.cardArray[std::size_t(place)] = std::move(uid);
        deck.lockArray[std::size_t(place)] = true;
    }
    static Names Heroes(const PlayerDeckData::CardMap& map) {
        EXPECT_EQ(map.size(), 2u);
        EXPECT_TRUE(map.At("soldiers").empty());
        return map.At("heroes");
    }

    QuestData quest;
    PlayerDeckData deck;
};

TEST_F(AutoDecks, PickTheBestHeroesForTheQuest) {
    auto heroes = [&] { return Heroes(GeneralAutoDeck().GetAutoDeck(quest, deck)); };
    EXPECT_EQ(heroes(), (Names{"tank", "healer", "knight", "mage"}));
    quest.AdvantageWeapon = EWeapon::Ranged;
    EXPECT_EQ(heroes(), (Names{"healer", "knight", "archer", "mage"}));
    quest.DisadvantageWeapon = EWeapon::Magic;
    EXPECT_EQ(heroes(), (Names{"tank", "guard", "knight", "archer"}));

    quest = {};
    quest.Index = 7;
    EXPECT_EQ(heroes(), (Names{"tank", "guard", "knight", "archer"})) << "the temple bans magic";

    quest = {};
    quest.QuestType = EQuestType::WorldBossB;
    quest.QuestGroup = 3;
    Game::PlayerData()->worldboss->WorldBossList[0]->heroMap["knight"] = DateTimeUtils::UtcNowTimestampSync() + 60;
    EXPECT_EQ(heroes(), (Names{"tank", "healer", "archer", "mage"})) << "the knight rests";
}

TEST_F(AutoDecks, LockedHeroesStay) {
    Lock(1, "guard");
    EXPECT_EQ(Heroes(GeneralAutoDeck().GetAutoDeck(quest, deck)), (Names{"healer", "guard", "knight", "mage"}));
    EXPECT_EQ(Heroes(PVPAutoDeck().GetAutoDeck(quest, deck)), (Names{"knight", "guard", "mage", "archer"}));
    Lock(5, "guard");
    EXPECT_EQ(Heroes(GeneralAutoDeck().GetAutoDeck(quest, deck)), (Names{"healer", "knight", "mage", "guard"}));
    EXPECT_EQ(Heroes(PVPAutoDeck().GetAutoDeck(quest, deck)), (Names{"knight", "tank", "mage", "archer", "guard"}));
    Lock(0, "");
    EXPECT_EQ(Heroes(GeneralAutoDeck().GetAutoDeck(quest, deck)).size(), 4u);
}

TEST_F(AutoDecks, ArenaDeckPrefersAJobPerSlot) {
    deck.id = "801";
    EXPECT_EQ(Heroes(PVPAutoDeck().GetAutoDeck(quest, deck)), (Names{"knight", "tank", "mage", "archer", "guard", "healer"}));
}

TEST_F(AutoDecks, EquipEmptySlots) {
    auto command = [](std::string_view uid) { return AutoEquipment(*Game::PlayerData()->cards->Find(uid)); };
    EXPECT_EQ(command("knight")->Equipments(), Names());
    EXPECT_EQ(command("knight")->Arm(), "riders");

    FromJson(R"({"items": {"itemList": [{"uid": "wand", "itemId": 24051, "amount": 1},
        {"uid": "worn", "itemId": 22051, "amount": 1, "use": "guard"}, {"uid": "bound", "itemId": 22051, "amount": 1, "bind": "tank"},
        {"uid": "plain", "itemId": 22011, "amount": 1}, {"uid": "later", "itemId": 22031, "amount": 1, "obtainTime": 9},
        {"uid": "sword", "itemId": 22031, "amount": 1, "obtainTime": 5}]}})",
             *Game::PlayerData());
    Game::PlayerData()->OnParsed();
    EXPECT_EQ(command("knight")->Equipments(), Names{"sword"});
    EXPECT_EQ(command("tank")->Equipments(), Names{"bound"});
    auto& tank = *Game::PlayerData()->cards->Find("tank");
    tank.equipments = {"plain"};
    EXPECT_EQ(command("tank")->Equipments(), Names{"plain"});
    tank.slaves = "pikes";
    EXPECT_FALSE(command("tank"));
}

}  // namespace
}  // namespace game
