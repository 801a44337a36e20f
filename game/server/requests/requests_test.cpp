/*
 * Checks the JSON text that requests turn into: a mode number, then parameters keyed by their
 * place as text. Each test fills a request through its setters, serializes it with Sent and
 * compares the result in full or in parts. The expected strings fix the field order, the nulls and
 * the numbers of modes and enums, so a change to any of these shows up here.
 */
#include "game/server/requests/account_requests.h"
#include "game/server/requests/clan_requests.h"
#include "game/server/requests/deck_requests.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/requests/purchase_requests.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/social_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/requests/world_war_requests.h"
#include "game/tables/game_table.h"

#include <gtest/gtest.h>

namespace game {
namespace {

// Wraps the command in a Request first, since that wrapper adds the mode and params around the
// values.
std::string Sent(const IRequest& command) { return Request(command).ToString(); }

// The stored lockMap has no soldiers, yet the message shows an empty list for them, because the
// whole LockMap is written. PositionsMap is never set, so there is no key "3".
TEST(RequestsTest, ADeckIsSentAsItIsStored) {
    PlayerDeckData deck;
    FromJson(R"({"id":"101","cardMap":{"heroes":["a","","b"],"soldiers":[]},"lockMap":{"heroes":[true,false]}})", deck);
    UChgDeckCard command;
    command.DeckMapId(deck.id);
    command.CardMap(deck.cardMap);
    command.LockMap(deck.lockMap);
    EXPECT_EQ(Sent(command), R"({"mode":910401,"params":{"0":"101","1":{"heroes":["a","","b"],"soldiers":[]},)"
                             R"("2":{"heroes":[true,false],"soldiers":[]}}})");
}

// Zero counts as set: Type(0) is sent, while MailId is missing until it is given. The same command
// can be serialized again after a change.
TEST(RequestsTest, OmitsUnsetParameters) {
    UUpdateMail command;
    command.Type(0);
    EXPECT_EQ(Sent(command), R"({"mode":910304,"params":{"0":0}})");
    command.MailId("m7");
    EXPECT_EQ(Sent(command), R"({"mode":910304,"params":{"0":0,"1":"m7"}})");
}

// Within a record nothing is omitted, in contrast to unset parameters: the fields left alone here
// appear as 0, false or null.
TEST(RequestsTest, AQuestStartsWithTheWholeRecord) {
    UQuestStart command({.QuestId = 610, .BetNumber = 2, .BetType = EBetType::Draw});
    EXPECT_EQ(Sent(command), R"({"mode":910800,"params":{"0":{"PvpType":0,"QuestId":610,"CardList":null,"TimeId":0,)"
                             R"("WarTileId":0,"WarEnemyType":0,"BetNumber":2,"BetType":3,"BetUid":0,"BetAmount":0,)"
                             R"("Review":false}}})");
    // The type comes from the table, not from the request, so the row for 610 must exist before
    // the lookup; its type 5 reads as PVP.
    GameTable::FillTable("Quest", R"([{"id": 610, "type": 5}])");
    EXPECT_EQ(command.GetQuestType(), EQuestType::PVP);
    // A request without a record throws instead of returning some default type.
    EXPECT_THROW(UQuestStart().GetQuestType(), std::out_of_range);
}

// TileStarTotal is set nowhere in this test; its 21 comes from the fields derived while the
// request is constructed.
TEST(RequestsTest, ResultIncludesDerivedFields) {
    BattleResultData result;
    result.QuestId = 610;
    result.Status = 1;
    result.sweep = 3;
    result.TileStarBase = 10;
    result.TileStarKill = 0.5f;
    result.TileStarBuff = 0.25f;
    result.EnemyUnitMap = std::vector<MonsterData>{{7, 0.5f}};
    // The map is optional, so Emplace creates it before an entry is added; EnemyDeadMap, left
    // alone, is sent as null.
    result.BuildingHpPercentMap.Emplace()["castle"] = 0.5f;
    UQuestResult command(result);
    std::string sent = Sent(command);
    // Looks for fragments rather than the full text, so other fields may be added to the record
    // without breaking this test.
    for (auto* part :
         {R"({"mode":910801,"params":{"0":{"QuestId":610,)", R"("CardList":null)", R"("SummonHeroList":[])",
          R"("UnitDmgList":null)", R"("EnemyDeadMap":null)", R"("EnemyUnitMap":[{"battleUnit":7,"battleHp":0.5}])",
          R"("BuildingHpPercentMap":{"castle":0.5})", R"("chest":0)", R"("PvpMatchId":"")", R"("PvpResources":101)",
          R"("TileStarTotal":21)", R"("BetResult":3)", R"("BowResult":null)", R"("PlayerWin":true)", R"("HasReward":true)"})
        EXPECT_NE(sent.find(part), std::string::npos) << part << " in " << sent;
    // This field must stay out of the message.
    EXPECT_EQ(sent.find("ResultStars"), std::string::npos);
    // Reads the record back from the request's parameters, which shows that sweep survives being
    // stored.
    EXPECT_EQ(command.QuestResult().sweep, 3);
}

// id and idList share place 1, so the later call replaces the earlier: 5 gives way to the list 7,
// 8 under the same key.
TEST(RequestsTest, ABadgeRewardNamesOneIdOrSeveral) {
    UReceiveBadgeReward command;
    command.type(int(EBadgeType::upgradeStoryReward));
    command.id(5);
    EXPECT_EQ(Sent(command), R"({"mode":911006,"params":{"0":11,"1":5}})");
    command.idList({7, 8});
    EXPECT_EQ(Sent(command), R"({"mode":911006,"params":{"0":11,"1":[7,8]}})");
}

// JSON keys must be text, so patrol index 2 becomes "2", while the enum GALAXYSTORE stays a plain
// 8.
TEST(RequestsTest, SerializesMapKeysAsTextAndEnumsAsNumbers) {
    UStartPatrol patrol;
    patrol.PatrolMap({{2, {"a", "b"}}});
    EXPECT_EQ(Sent(patrol), R"({"mode":910907,"params":{"0":{"2":["a","b"]}}})");
    UGalaxyIAPBuy purchase;
    purchase.Platform(EIAPPlatform::GALAXYSTORE);
    EXPECT_EQ(Sent(purchase), R"({"mode":919401,"params":{"0":8}})");
}

}  // namespace
}  // namespace game
