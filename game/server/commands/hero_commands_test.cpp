#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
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

TEST_F(HeroCommandsTest, SkinChangeRaisesCostumeEvent) {
    std::vector<int> heard;
    Game::EventManager().AddEventHandler(
        EPlayerDataEvent::UpdateHeroCostume,
        {this, [&](const EventArguments& told) { heard = {*told.Get<int>(0), *told.Get<int>(1), Cards().Find("h12")->skin}; }},
        CacheMethod::Permanent);
    Ask(ServerAPI::RequestUseSkin, {}, {R"({"cardData": {"uid": "h12", "cardId": 1206, "skin": 1201}})"});
    EXPECT_EQ(heard, (std::vector{12, 1201, 1201}));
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
    struct {
        std::function<bool(const localserver::CommandResponse&)> ask;  // returns whether the caller was called back
        int code;
        const char* box;  // message id, or "" for no message box
        bool tells;
    } cases[] = {
        {[&](auto& reply) { return Ask(ServerAPI::RequestChgDeckCard, {}, reply) != nullptr; }, 1208, "", true},
        {[&](auto& reply) { return Ask(ServerAPI::RequestLevelUpHero, {}, reply) != nullptr; }, 1207, "", false},
        {[&](auto& reply) { return Ask(ServerAPI::RequestResetHero, {}, reply) != nullptr; }, 1401, "", false},
        {[&](auto& reply) { return Ask(ServerAPI::RequestResetTalent, {}, reply) != nullptr; }, 1406, "1512", true},
        {[&](auto& reply) { return Ask(ServerAPI::RequestSummonHero, {}, reply) != nullptr; }, 1401, "326", true},
        {[&](auto& reply) { return Ask(ServerAPI::RequestSummonHero, {}, reply) != nullptr; }, 1602, "1514", true},
        {[&](auto& reply) { return Ask(ServerAPI::RequestUseSkin, {}, reply) != nullptr; }, 1003, "", false},
        {[&](auto& reply) { return Ask(ServerAPI::RequestOutputFast, {}, reply) != nullptr; }, 1306, "1028", true},
        {[&](auto& reply) { return Ask(ServerAPI::RequestOutputFast, {}, reply) != nullptr; }, 1303, "", true},
        {[&](auto& reply) { return Ask(ServerAPI::RequestGetSoldiers, {}, reply) != nullptr; }, 1305, "1027", true},
    };
    for (auto& [ask, code, message, tells] : cases) {
        EXPECT_EQ(ask({.returnCode = code}), tells) << code;
        EXPECT_EQ(box, *message ? Game::GetMessage(message) : "") << code;
    }
}

}  // namespace
}  // namespace game
