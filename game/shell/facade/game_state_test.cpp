/*
 * Runs the whole player update against sample data and checks what it leaves behind: events, card
 * power, timers, caches and prompt nodes. Other tests cover saving prompts across sessions and
 * reading data that holds nulls or unknown ids. Most of them go through Install, which parses a
 * player as a server reply would be parsed.
 */
#include "game/shell/facade/game_state.h"
#include "framework/core/event_manager.h"
#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/time/timers.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/progress/player_record_cache.h"
#include "game/shell/prompt_cache.h"
#include "game/test_game.h"

namespace game {
namespace {

class GameStateTest : public GameTest {
protected:
    // Each call builds a new player object, so calling it twice in one session behaves like a
    // token refresh.
    static void Install() {
        auto player = MakeShared<game::PlayerData>();
        FromJson(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()), *player);
        player->OnParsed();
        Game::UpdatePlayerData(player);
    }
    // Returns the ids that have no node, so a failed check lists all of them at once. An empty
    // string means that every node exists.
    static std::string Nodes(std::initializer_list<const char*> ids) {
        std::string missing;
        for (auto id : ids)
            if (!Game::PromptManager().HasNode(id)) missing += std::string(" ") + id;
        return missing;
    }
};

TEST_F(GameStateTest, UpdatePlayerDataUpdatesDerivedState) {
    std::string events;
    auto listen = [&](auto event) {
        // The event is captured by value because the parameter is gone by the time the handler
        // runs. The string is captured by reference and collects the names in the order of
        // sending.
        Game::EventManager().AddEventHandler(event, {this, [&, event] { events += std::string(NameOf(event)) + " "; }},
                                             CacheMethod::Permanent);
    };
    for (auto event : {EUIEvent::UpdateCareerQuest, EUIEvent::UpdatePlayerData}) listen(event);
    for (auto event : {EPlayerDataEvent::UpdateCard, EPlayerDataEvent::UpdateItem, EPlayerDataEvent::UpdateSocial}) listen(event);
    Install();
    // This pins the order of the events, not just their presence. UpdateDailyQuest is missing
    // because nothing here listens to it. The check has to come before the second Install, which
    // appends to the same string.
    EXPECT_EQ(events, "UpdateCareerQuest UpdatePlayerData UpdateCard UpdateItem UpdateSocial ");
    EXPECT_GT(Game::PlayerData()->cards->Find("h11")->CombatPower, 0);
    EXPECT_TRUE(Game::EnergyTimer() && Game::WorldWarDefenceTimer() && Game::TempleManaTimer() && Game::PatrolFullTimer(1));

    // These are copies of the pointers, so the comparisons after the second Install show that the
    // caches are still the same objects and were not rebuilt with equal content.
    auto cache = Game::PromptCache();
    auto records = Game::PlayerRecordCache();
    EXPECT_EQ(cache->oldFriendList->size(), Game::PlayerData()->social->friendList.size()) << "at first no friend is new";
    EXPECT_TRUE(cache->oldFriendRequestList->empty()) << "but every request is";
    Install();
    EXPECT_EQ(Game::PromptCache(), cache);
    EXPECT_EQ(Game::PlayerRecordCache(), records);
    EXPECT_EQ(Nodes({"heroCardUpgrade&h11", "heroCardSummon&11", "heroCardSummon&18", "patrolLayout&1", "mail&m1",
                     "mainstory&101", "miniGame&109", "friendListInfo&u3001", "friendRequestInfo&u3006"}),
              "");
    // The message is evaluated only when the check fails, and then the log holds at least one
    // line, so back() is valid.
    EXPECT_EQ(log.Count(LogLevel::Error), 0) << log.lines.back().text;
}

TEST_F(GameStateTest, PromptCacheIsSavedPerUser) {
    Install();
    Game::PromptCache()->NewPvpReport = true;
    Game::SaveCacheData();
    // Ending the session drops the cache in memory, so the flag can only come back from the file,
    // which the second Install reads for the same sample user.
    Game::ClearData();
    Install();
    EXPECT_TRUE(Game::PromptCache()->NewPvpReport);
}

TEST_F(GameStateTest, TheServerCacheDropsNulls) {
    // Of the two mallData entries only the one with id 3 may remain, and warList, which holds just
    // a null, must end up empty.
    WriteFile(DataFolder() + "/" + ServerGeneralData::CACHE_FILE, R"({"mallData": [null, {"id": 3}], "warList": [null]})");
    Game::InitServerData();
    EXPECT_EQ(Game::ServerGeneralData()->mallData.size(), 1);
    EXPECT_TRUE(Game::ServerGeneralData()->warList.empty());
}

// Ids and levels without a table row must not lock the player out.
TEST_F(GameStateTest, UnknownIdsAreLeftOut) {
    log.ExpectError("without a table row");
    auto player = MakeShared<game::PlayerData>();
    FromJson(R"({"cards": {"cardList": [{"uid": "a", "cardId": 99}, {"uid": "b", "cardId": 1101}]},
        "items": {"itemList": [{"uid": "x", "itemId": 77}]}, "buildings": {"buildingList": [{"buildingId": 3}]},
        "record": {"questMap": {"7": [true, true, true]}}, "stats": {"level": 999},
        "patrols": {"patrolList": [null, {"index": 99, "patrolTime": 5}]}, "social": {},
        "temple": {"mana": {"itemId": 77, "amount": 1, "fullTime": 9999999999}}, "mailbox": {"mailMap": {"e": null}}})",
             *player);
    player->OnParsed();
    Game::UpdatePlayerData(player);
    // Only one of the two cards is left, as card 99 has no table row. The other odd entries, such
    // as level 999 and the null patrol, only have to pass through parsing and the update without
    // an exception.
    EXPECT_EQ(Game::PlayerData()->cards->cardList.size(), 1);
}

}  // namespace
}  // namespace game
