#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/rank_data.h"
#include "game/server/requests/deck_requests.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/responses/deck_responses.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/responses/soldier_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"

namespace game {
namespace {

class HeroCommandsTest : public CommandsTest {
protected:
    HeroCommandsTest() { SamplePlayer(); }
    static PlayerCardInventory& Cards() { return *Game::PlayerData()->cards; }
};

TEST_F(HeroCommandsTest, AFailedStarUpStillCosts) {
    const char* response =
        R"({"cardData": {"uid": "h11", "cardId": 1105, "upgradeCount": 3}, "corpsScore": 77, "Bubble": {"HERO": 2},
        "DiffItemData": [null, {"uid": "s1001", "itemId": 1001, "amount": 7}],
        "decks": {"101": {"id": "101"}, "199": {"id": "199"}}})";
    for (auto [code, score, cards] : {std::tuple(1507, 0, 4), {200, 77, 0}}) {
        EXPECT_TRUE(Ask(ServerAPI::RequestUpgradeHero, {}, {response, code})) << code;
        EXPECT_EQ(box, "");
        EXPECT_EQ(Cards().Find("h11")->upgradeCount, 3);
        EXPECT_EQ(Game::PlayerData()->items->GetItemAmount(1001), 7);
        EXPECT_EQ(Cards().corpsScore, score);
        EXPECT_EQ(Cards().deckMap.At("101")->HeroDic().size(), cards);
        EXPECT_EQ(UIGetRewardBubble::HasReward("HERO"), code == 200);
    }
    EXPECT_FALSE(Cards().deckMap.Contains("199"));
}

TEST_F(HeroCommandsTest, ThePowerRankFollowsThePower) {
    auto& board = Game::ServerGeneralData()->corpsLeaderboardData;
    FromJson(R"([{"rank": 1, "userId": "a", "score": 90}, {"rank": 2, "userId": "b", "score": 50}])", board);
    UpdateOwnRow(board, 10);
    Ask(ServerAPI::RequestUpgradeHero, {}, {R"({"corpsScore": 77})"});
    EXPECT_EQ(board.at(1).userId, Game::PlayerData()->userId);
    EXPECT_EQ(board.at(1).score, 77);
    EXPECT_EQ(board.at(2).rank, 3);
}

TEST_F(HeroCommandsTest, SkinChangeRaisesCostumeEvent) {
    std::vector<int> received;
    Game::EventManager().AddEventHandler(
        EPlayerDataEvent::UpdateHeroCostume,
        {this,
         [&](const EventArguments& values) { received = {*values.Get<int>(0), *values.Get<int>(1), Cards().Find("h12")->skin}; }},
        CacheMethod::Permanent);
    Ask(ServerAPI::RequestUseSkin, {}, {R"({"cardData": {"uid": "h12", "cardId": 1206, "skin": 1201}})"});
    EXPECT_EQ(received, (std::vector{12, 1201, 1201}));
}

TEST_F(HeroCommandsTest, ADeckIsRenamed) {
    UChgDeckName command;
    for (auto* id : {"102", "199"}) {
        command.DeckMapId(id);
        EXPECT_TRUE(Ask(ServerAPI::RequestChgDeckName, command, {R"({"deckMapData": {"id": "102", "name": "gate"}})"})) << id;
    }
    EXPECT_EQ(Cards().deckMap.At("102")->name, "gate");
}

TEST_F(HeroCommandsTest, HandlesRefusalCodes) {
    ExpectRefusal(ServerAPI::RequestChgDeckCard, 1208, "", true);
    ExpectRefusal(ServerAPI::RequestResetHero, 1401, "326", true);
    ExpectRefusal(ServerAPI::RequestResetTalent, 1406, "1512", true);
    ExpectRefusal(ServerAPI::RequestSummonHero, 1401, "326", true);
    ExpectRefusal(ServerAPI::RequestSummonHero, 1602, "1514", true);
    ExpectRefusal(ServerAPI::RequestOutputFast, 1306, "1028", true);
    ExpectRefusal(ServerAPI::RequestOutputFast, 1303, "", true);
    ExpectRefusal(ServerAPI::RequestGetSoldiers, 1305, "1027", true);
}

}  // namespace
}  // namespace game
