#include "game/player/records/progress/player_unlock.h"

#include "game/player/records/progress/player_records.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/test_game.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

class PlayerUnlockTest : public GameTest {
protected:
    PlayerUnlockTest() {
        Game::EventManager().AddEventHandler(
            EUIEvent::UpdatePlayerUnlock,
            {this, [this](const EventArguments& values) { opened = *values.Get<std::vector<std::string>>(0); }},
            CacheMethod::Permanent);
    }
    std::vector<std::string> opened;
};

TEST_F(PlayerUnlockTest, GatesOpenWithTheQuestsThatWereWon) {
    log.ExpectError("stays under maintenance");
    GameTable::FillTable("Quest", R"([{"id": 500, "type": 5, "quest_id": 101}, {"id": 601, "type": 6},
        {"id": 602, "type": 6, "quest_id": 102}])");
    GameTable::FillTable("Parameter", R"([{"id": "CARD_UNLOCK", "value": 0}, {"id": "GACHA_UNLOCK", "value": 101},
        {"id": "PATROL_UNLOCK", "value": -1}])");
    Player(R"({"record": {"questMap": {"101": [false, false, false], "102": [true, false, false]}}})");
    PlayerUnlock gates;
    auto status = [&](std::string_view key) { return gates.Item(key) ? std::string(NameOf(gates.Item(key)->Status)) : "none"; };
    for (auto [key, expected] : {std::pair("CARD", "Unlock"),
                                 {"GACHA", "Lock"},
                                 {"PATROL", "Maintain"},
                                 {"PVP", "Lock"},
                                 {"TEMPLE", "Maintain"},
                                 {"CHA_MONEY_0", "Unlock"},
                                 {"CHA_MONEY_1", "Unlock"},
                                 {"CHA_MONEY_2", "none"}})
        EXPECT_EQ(status(key), expected) << key;
    EXPECT_TRUE(log.Has("TEMPLE"));

    Preferences::Delete("CHALLENGE_PVP_UNLOCK");
    Game::PlayerData()->records->questMap[101] = {true, false, false};
    gates.CheckUnlock();
    EXPECT_EQ(opened, (std::vector<std::string>{"GACHA", "PVP"}));
    EXPECT_EQ(Preferences::GetInt("CHALLENGE_PVP_UNLOCK"), 1);
    Game::PlayerData()->records->questMap.clear();
    gates.CheckUnlock();
    EXPECT_TRUE(opened.empty());
    EXPECT_EQ(status("GACHA"), "Unlock") << "an open gate stays open";
}

TEST_F(PlayerUnlockTest, LockedFeatureNamesTheRequiredQuest) {
    Player(R"({"record": {}})");
    PlayerUnlock().Item("GACHA")->ShowUnlockMsg();
    auto said = Game::GetMessage("2210", GameTable::MainStoryData(101)->NameMsg(), GameTable::QuestData(10111)->NameMsg());
    EXPECT_EQ(TopBox(), said);
}

}  // namespace
}  // namespace game
