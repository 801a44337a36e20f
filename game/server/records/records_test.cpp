/*
 * Tests how commands are written to JSON and how replies are read from it. A sample command covers
 * parameter order and type errors, and a plain reply covers the texts of return codes. The
 * remaining tests feed JSON to the real reply types, either through ReadsBack, which compares what
 * is written again, or field by field where keys and members differ or a missing value matters.
 */
#include "framework/net/auth_user.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/contests/pvp_leaderboard_data.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/people/user_info.h"
#include "game/player/records/player_stats.h"
#include "game/player/records/progress/career_quest_records.h"
#include "game/server/records/banner_data.h"
#include "game/server/records/cdn_time_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/records/rank_data.h"
#include "game/server/records/word_ban_list.h"
#include "game/server/requests/u_base.h"
#include "game/server/responses/account_responses.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/responses/clan_responses.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/responses/lord_responses.h"
#include "game/server/responses/partner_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/responses/quest_responses.h"
#include "game/server/responses/social_responses.h"
#include "game/server/responses/soldier_responses.h"
#include "game/server/responses/temple_responses.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/responses/world_war_responses.h"

#include <gtest/gtest.h>

namespace game {
namespace {

// A command made for this test. The number in each PARAM becomes the parameter's key in the JSON,
// and the name becomes both its setter and its getter.
struct USample : UBase {
    USample() : UBase(MessageMode::U_UPGRADE_HERO) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, count, int)
    PARAM(2, PositionsMap, OrderedMap<int, int>)
    PARAM(3, Kind, EReturnCodeCommon)
};

TEST(CommandRecordsTest, ParametersKeepTheOrderInWhichTheyWereSet) {
    USample command;
    command.count(7);
    command.Kind(EReturnCodeCommon::RETURN_SUCCESS);
    command.CardUid("a\"7");
    // Setting a parameter again replaces its value but keeps its place, so "1" stays first below.
    command.count(8);
    // The keys follow the order of the first calls, not their numbers. The enum is written as its
    // number, the quote is escaped, and the unset parameter 2 is left out.
    EXPECT_EQ(Request(command).ToString(), R"({"mode":910601,"params":{"1":8,"3":200,"0":"a\"7"}})");
    EXPECT_EQ(command.CardUid(), "a\"7");
    EXPECT_EQ(command.Kind(), EReturnCodeCommon::RETURN_SUCCESS);
    // Reading a parameter that was never set throws instead of giving a default.
    EXPECT_THROW(command.PositionsMap(), std::out_of_range);
    // SetParams goes by key and does not check the type, so the mismatch shows when count() reads
    // the text as an int.
    command.SetParams("1", std::string("text"));
    EXPECT_THROW(command.count(), DataError);
}

TEST(CommandRecordsTest, DistinguishesCommonAndCustomCodes) {
    struct {
        int code;
        // 200 and 1006 are common codes and 1401 is a custom one. 4711 has no name, so its number
        // is used as the text.
        const char* text;
    } cases[] = {{200, "RETURN_SUCCESS"}, {1006, "WRONG_PARAMETER_NUM"}, {1401, "NOT_ENOUGH_ITEM_ERROR"}, {4711, "4711"}};
    for (auto& c : cases) {
        DBase reply(MessageMode::D_UPGRADE_HERO);
        reply.SetReturnInfo(c.code, "why");
        EXPECT_EQ(reply.ErrorMsg(), "Mode:920601,ReturnCode:" + std::string(c.text) + ",ReturnMsg:why");
        // In these cases the codes below 1100 are the common ones, and just those may equal a
        // ReturnCode made from the common enum.
        EXPECT_EQ(reply.ReturnCode() == ReturnCode(EReturnCodeCommon(c.code)), c.code < 1100);
    }
}

// Checks that the JSON survives a round trip through the record.
template <class T> void ReadsBack(const std::string& json) {
    T reply;
    FromJson(json, reply);
    auto written = ToJson(reply);
    // The outer braces are cut off and the rest is searched for as text, so fields that the sample
    // omits, such as those of DBase, do no harm. The sample must therefore be compact and list
    // neighbouring fields in the order of FIELDS.
    EXPECT_NE(written.find(json.substr(1, json.size() - 2)), written.npos) << json << "\n" << written;
}

TEST(CommandRecordsTest, LookupsAreReadUnderTheirKeys) {
    // The banner time does not fit in 32 bits. Server "2" comes before "1" to show that the map
    // keeps the order received.
    ReadsBack<DCheckTime>(
        R"({"map":{"word_ban":-9999,"banner":5000000000,"mall":-9999,"leaderboard":{"2":7,"1":8},"generalData":-9999,"forceUpdate":true}})");
    // Again the keys are out of order on purpose and must come back that way.
    ReadsBack<DWordBanList>(R"({"wordList":{"1":["b"],"0":["a"]}})");
    ReadsBack<DNewbieList>(
        R"({"gacha":[],"extra":[{"rewardType":1,"rewardId":2,"rewardQty":3,"order":4,"prob":5,"video":"v","show":true}]})");
    DBannerList banners;
    // The keys "banner" and "modify_time" differ from the members Banners and modifyTime.
    FromJson(R"({"banner":[{"id":1,"modify_time":9,"body":[{"type":"img","content":"a"}]}]})", banners);
    EXPECT_EQ(banners.Banners.at(0)->modifyTime, 9);
    EXPECT_EQ(banners.Banners.at(0)->body.at(0).content, "a");
    DMallList mall;
    // Enums arrive as numbers: position 7 is First. The condition -1 must really be read, because
    // the member's default is 0, which is Quest.
    FromJson(
        R"({"mallList":[{"id":1,"onSale":true,"position":7,"saleConditionType":-1,"bagReward":{"101":5}}],"gachaList":[{"id":2}]})",
        mall);
    EXPECT_TRUE(mall.mallList.at(0)->onSale);
    EXPECT_EQ(mall.mallList.at(0)->position, EMallPosition::First);
    EXPECT_EQ(mall.mallList.at(0)->saleConditionType, ESaleConditionType::None);
    EXPECT_EQ(mall.gachaList.at(0)->id, 2);
    DLeaderboardMap ranks;
    // The challenge boards are keyed by quest type, so the text "15" has to become
    // EQuestType::Tower. The score needs 64 bits.
    FromJson(R"({"corps":[{"userId":"u"}],"challenge":{"15":[{"score":5000000000}]},"worldwar":{"2":[{"leader":1}]}})", ranks);
    EXPECT_EQ(ranks.corpsLeaderboard.at(0).userId, "u");
    EXPECT_EQ(ranks.challengeLeaderboard.At(EQuestType::Tower).at(0).score, 5000000000);
    EXPECT_EQ(ranks.worldwarLeaderboard.At(2).at(0).leader, 1);
    DGeneralData general;
    FromJson(R"({"pass":[{"groupId":1}],"collab":[{"type":3}],"warList":[{"weekdayDic":{"6":{"startAt":"12:00"}}}]})", general);
    // These lists are optional, hence the arrow before at().
    EXPECT_EQ(general.passInfoList->at(0)->groupId, 1);
    EXPECT_EQ(general.collabInfoList->at(0)->type, ECollabType::WorldBoss);
    EXPECT_EQ(general.warList->at(0)->weekdayDic.At(6).startAt, "12:00");
}

TEST(CommandRecordsTest, ResponsesAreReadUnderTheirKeys) {
    // Empty strings are written out, not skipped.
    ReadsBack<DUpdateAccount>(
        R"({"bind":{"device_id":"","email":"","password":"","fb_id":"f","google_id":"","apple_id":"","twitter_id":"","thirdparty_id":"","platform":2}})");
    // Differences can be negative, as for an item that was spent.
    ReadsBack<DReceivePt>(R"({"type":5,"ptList":[],"recordMap":{"7":1},"items":[],"diffItems":{"101":-3}})");
    ReadsBack<DReceiveBadgeReward>(R"({"rewardList":[1,2],"recordMap":{},"score":{"6":10},"items":[],"diffItems":{}})");
    ReadsBack<DExchangeSkin>(R"({"DiffSkinList":[3],"DiffItemData":[],"CollectList":{"3":1}})");
    ReadsBack<DBuyGacha>(R"({"rewardUi":[{"type":6,"item_id":1,"card_id":2,"card_uid":"c","quantity":3}],"items":[]})");

    // This map is keyed by a name, not by a number.
    ReadsBack<DBuyCount>(R"({"items":[],"questMap":{"PVP":2}})");
    // A null object is read as null and written as null again.
    ReadsBack<DTempleCharge>(R"({"mana":null,"buffColor":5,"bufferList":[1],"items":[],"purchaseMap":{}})");
    ReadsBack<DGetWarDetail>(R"({"bossMap":{"900":{"OwnCampId":1,"CampMap":{"1":{"score":7,"users":[]}}}},"timeNum":3})");

    ReadsBack<DGetPvp>(
        R"({"rankData":null,"defenseData":null,"defensesList":[],"purchaseCount":1,"mainstoryMap":{},"top1":[],"DiffItemData":[],"DiffItemDetail":{"101":4}})");
    // A null inside a map keeps its key: tile 3 must not vanish.
    ReadsBack<DTileStar>(
        R"({"DiffItemData":[],"TodayStar":5000000000,"CampStar":1,"DiffTileData":{"3":null},"StarMap":{"1":2}})");
    ReadsBack<DGetSocial>(R"({"friendList":[],"applyList":[],"sendGiftMap":{},"receiveGiftMap":{"u":true}})");
    ReadsBack<DSearch>(R"({"search":null,"deckMap":{"5":null}})");
    ReadsBack<DClanDonate>(
        R"({"items":[],"minus":[],"diffItems":{},"dailyClan":{"donateCount":1,"donateValue":2,"donateTime":3},"userExp":5000000000,"clanExp":4})");

    ReadsBack<DQuestStart>(R"({"DiffItemData":[],"DiffCardData":[],"DiffQuestCount":{"type":6,"group":1,"value":{"601":2}}})");
    ReadsBack<DUpdateSkillTree>(R"({"DiffItemData":[],"DiffSkillTreeData":{"3":2},"corpsScore":9})");
    // All seven nodes have to appear, since the written text contains those that are 0 too.
    ReadsBack<DIslandReward>(
        R"({"map":{"1":{"node_1":7,"node_2":0,"node_3":0,"node_4":0,"node_5":0,"node_6":0,"node_7":1}},"diffMailData":{}})");
    // The inner map of 18 is empty and must still be written.
    ReadsBack<DGetCrumbReward>(R"({"crumbData":{"6":{"1001_2":1},"18":{}}})");
    ReadsBack<DCheckIAP>(
        R"({"mallMap":{"7":1},"mallLimitMap":{"7_d":1},"contractMap":{"7":[]},"mailMap":{},"unlockList":[{"groupId":5,"buyPass":true}]})");

    ReadsBack<DCreateUser>(R"({"UserId":"u","min":2,"max":8})");
    ReadsBack<DQihooLogin>(R"({"userID":"u","username":"n","qid":"q"})");
    ReadsBack<DMainstoryEvents>(R"({"MainstoryEvents":[{"mainstoryTime":5000000000,"mainstoryMap":{"1":2}}]})");
    // Here campStar is one number, while in DGetTile below it is a map by camp.
    ReadsBack<DGetCamp>(
        R"({"campStar":5000000000,"memberList":[{"userId":"u","userName":"n","guildId":1,"userStar":5000000000}],"tileNormal":2,"tileResource":3})");
    ReadsBack<DGetTile>(
        R"({"campStar":{"2":5000000000},"campId":2,"matchData":null,"memberList":[{"userId":"u","userName":"n","campId":2,"userStar":7}]})");
    // Despite its name, unlockMap holds a single object, whereas DCheckIAP sends a list of them.
    ReadsBack<DBuyProductWithGold>(
        R"({"unlockMap":{"groupId":5,"buyPass":true},"DiffMailData":{},"cashSum":1,"cashCharge":2,"cashPurchase":3,"diffItems":{"101":5},"mallId":7})");

    DGetSoldiers soldiers;  // a key's first letter may be lowercase
    FromJson(R"({"cardData":{"uid":"c"},"diffSoldiers":5})", soldiers);
    EXPECT_EQ(soldiers.CardData->uid, "c");
    EXPECT_EQ(soldiers.DiffSoldiers, 5);

    DJoinClan joined;
    // The lowercase keys "status", "clanId" and "clan" fill members that begin with a capital.
    FromJson(R"({"status":1,"clanId":"c","clan":{"uid":"c"}})", joined);
    EXPECT_EQ(joined.Status, 1);
    EXPECT_EQ(joined.ClanId, "c");
    EXPECT_EQ(*joined.Clan->uid, "c");

    DBattleDemo demo;
    // The user comes as a nested record, in which "create_at" fills createTimestamp.
    FromJson(R"({"user":{"userId":"u","create_at":5000000000,"stats":{"level":3},"Bubble":{"ic_1":5}}})", demo);
    EXPECT_EQ(demo.user->userId, "u");
    EXPECT_EQ(demo.user->createTimestamp, 5000000000);
    EXPECT_EQ(demo.user->stats->level, 3);
    // A part of the user that the JSON lacks stays null, so code that reads it has to check first.
    EXPECT_FALSE(demo.user->cards);
    EXPECT_EQ(demo.user->Bubble.At("ic_1"), 5);

    DQuestResult result;
    // The keys of starCrumb are given as 18 and then 6, to test their order below.
    FromJson(R"({"QuestStar":[true,false,true],"DiffQuestData":{"101":[true,true,false]},"DiffItemDetail":{"drop":{"5":6}},
                 "EventList":[],"templeTimeMap":{"4":5000000000},"starCrumb":{"18":{"a":1},"6":{}},
                 "diffMailData":{"m":{"messageId":"m"}},"DiffRewardUIData":{"type":1,"card_id":7}})",
             result);
    // The stars are optional, so they are dereferenced before the comparison.
    EXPECT_EQ(*result.QuestStar, (QuestStars{true, false, true}));
    EXPECT_EQ(result.DiffQuestData.At(101), (QuestStars{true, true, false}));
    EXPECT_EQ(result.DiffItemDetail.At("drop").At(5), 6);
    EXPECT_TRUE(result.EventList);  // present but empty: no events are pending
    // This key is missing from the JSON, so the map stays unset, unlike the empty EventList above.
    EXPECT_FALSE(result.templeStarMap);
    EXPECT_EQ(result.templeTimeMap->At(4), 5000000000);
    // This map sorts its keys as numbers: 6 comes before 18, although 18 was sent first.
    EXPECT_EQ(result.starCrumb->begin()->first, 6);
    EXPECT_EQ(result.DiffMailData.At("m")->messageId, "m");
    EXPECT_EQ(result.DiffRewardUIData->card_id, 7);

    DUpdateMail mail;
    // The key "firstPackage" fills the member Package.
    FromJson(R"({"MailMap":{"m":{"messageId":"m"}},"DiffMailData":{},"firstPackage":{"endTime":5000000000}})", mail);
    EXPECT_EQ(mail.MailMap->At("m")->messageId, "m");
    // An empty object still counts as present.
    EXPECT_TRUE(mail.DiffMailData);
    EXPECT_EQ(mail.Package->endTime, 5000000000);

    DIapProductSupply supply;
    // "items" and "DiffItems" are both sent, to show which of them reaches which member.
    FromJson(R"({"items":[{"uid":"i","amount":5}],"DiffItems":[{"uid":"x"}],"unlockMap":{"groupId":5,"buyPass":true},
                 "firstPackage":{"reward":{"1":0}},"DiffMailData":{"m":{"messageId":"m"}}})",
             supply);
    EXPECT_EQ(supply.Items.at(0)->amount, 5);
    // The entry sent under "DiffItems" must not end up in this member.
    EXPECT_TRUE(supply.DiffItems.empty());
    EXPECT_TRUE(supply.UnlockMap->buyPass);
    // An amount of 0 is kept as an entry, so At finds it.
    EXPECT_EQ(supply.Package->reward.At(1), 0);
    EXPECT_EQ(supply.DiffMailData.At("m")->messageId, "m");

    DLevelUpTalent talent;
    FromJson(R"({"cardData":{"uid":"c"},"minus":[{"uid":"i","amount":2}],"decks":{"101":{"id":"101"}},"corpsScore":9,
                 "careerRecordMap":{"daily":{"1":2}},"Bubble":{"ic_1":5}})",
             talent);
    // The mode comes from the reply's constructor, as the JSON does not contain one.
    EXPECT_EQ(talent.Mode(), 920611);
    EXPECT_EQ(talent.CardData->uid, "c");
    EXPECT_EQ(talent.Minus.at(0)->amount, 2);
    // Decks are keyed by text, even where the key looks like a number.
    EXPECT_EQ(talent.Decks.At("101")->id, "101");
    EXPECT_EQ(talent.corpsScore, 9);
    EXPECT_EQ(talent.careerRecordMap->daily->At(1), 2);
    // Bubble belongs to DBase, so this shows that the inherited fields are read along with the
    // reply's own.
    EXPECT_EQ(talent.Bubble.At("ic_1"), 5);

    DBuyGacha summoned;  // a present map replaces the old one
    FromJson(R"({"gachaFreeMap":{}})", summoned);
    EXPECT_TRUE(summoned.gachaFreeMap);
    // Maps that were not sent stay unset, so they can be told apart from an empty replacement.
    EXPECT_FALSE(summoned.gachaGuarMap);
    EXPECT_FALSE(summoned.careerRecordMap);
}

}  // namespace
}  // namespace game
