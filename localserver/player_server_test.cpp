#include "localserver/player_server.h"

#include <filesystem>
#include <map>

#include "localserver/quests.h"
#include "localserver/test_rules.h"
#include "runtime/base/log.h"
#include "runtime/files/disk_sync.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

class PlayerServerTest : public RulesTest {
protected:
    // Starts and wins the quest. Returns null if it cannot be started.
    Json Play(int quest, const std::string& more = R"("SpendTime": 10)") {
        auto id = R"({"QuestId": )" + std::to_string(quest);
        if (CodeOf(Cmd::QuestStart, id + "}") != Code::Success) return {};
        return Send(Cmd::QuestResult, id + R"(, "Status": 1, )" + more + "}");
    }
};

TEST_F(PlayerServerTest, NoCommandOrQuestTypeHasTwoRules) {
    EXPECT_EQ(Rule::Duplicates(), std::vector<int>());
    EXPECT_EQ(QuestKind::Duplicates(), std::vector<int>());
}

TEST_F(PlayerServerTest, RefusesACommandWithoutARule) {
    rt::LogWatch log;
    EXPECT_EQ(CodeOf(Cmd::Cheat), Code::DataNotFound);
    EXPECT_TRUE(log.Has("no rule for command 910100"));
}

TEST_F(PlayerServerTest, ARefusalChangesNothing) {
    account = "returning";
    auto before = Player().Text();
    EXPECT_EQ(CodeOf(Cmd::LevelUpHero, R"("h11", 30)"), Code::NotEnoughItems) << "the first levels are affordable";
    EXPECT_EQ(Player().Text(), before);
}

TEST_F(PlayerServerTest, ShopLimitsResetAtSixInTheMorning) {
    auto money = Amount(items::money);
    EXPECT_EQ(Send(Cmd::BuyItem, "1, 1, 5")["DiffItems"].Text(), R"({"105":500})");
    EXPECT_EQ(Amount(items::money), money - 5 * Row("Shop", 1)["price_01"].Int());
    now += 13 * hour - 1;
    EXPECT_EQ(CodeOf(Cmd::BuyItem, "1, 1, 1"), Code::LimitError);
    now += 1;
    EXPECT_EQ(CodeOf(Cmd::BuyItem, "1, 1, 1"), Code::Success);
}

TEST_F(PlayerServerTest, DaysAndEventsGoOnAfterTheClockIsSetBack) {
    now += 400 * day;
    Send(Cmd::GetUserData);
    EXPECT_EQ(CodeOf(Cmd::GetDailyReward), Code::Success);
    Send(Cmd::BuyProductWithCoins, "3, 1");  // a subscription
    now -= 400 * day;
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::Success);
    EXPECT_LE(Send(Cmd::GetUserData)["worldBoss"]["worldbossList"].All().at(0)["startTime"].Int(), now);
    Send(Cmd::BuyItem, "1, 1, 5");
    EXPECT_EQ(CodeOf(Cmd::BuyItem, "1, 1, 1"), Code::LimitError);
    now += day;
    EXPECT_EQ(CodeOf(Cmd::BuyItem, "1, 1, 1"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::GetDailyReward), Code::Success);
}

// An empty clock battery, another time zone, or a date that was set by mistake.
TEST_F(PlayerServerTest, PurchasesAndRewardsSurviveAWrongClock) {
    now = DayStart(now) + hour;
    Edit().Grant(items::diamond, 5000);
    Send(Cmd::BuyProductWithCoins, "3, 1");  // a subscription
    Win(10111);
    for (int boss : {4201, 4501}) {
        auto quest = R"({"QuestId": )" + std::to_string(boss);
        Send(Cmd::QuestStart, quest + "}");
        Send(Cmd::QuestResult, quest + R"(, "UnitDmgList": [{"total": 400000}]})");
    }
    Send(Cmd::GetUserData);
    Player()["record"]["eventPassMap"]["501"]["buyPass"] = true;
    Send(Cmd::ReceivePt, "5001");
    Send(Cmd::FastReceiveLordReward, "5, 501");  // the clock may end the pass, which pays what is left
    auto mail = Player()["mailbox"]["mailMap"].Entries().begin()->first;
    // Compared one by one, so that a failure names its record.
    auto owned = [&] {
        const Json player = Send(Cmd::GetUserData);
        return std::map<std::string, std::string>{
            {"pass", player["record"]["eventPassMap"]["501"].Text()},
            {"subscription", player["purchase"]["contractMap"]["3"].All().at(0)["endTime"].Text()},  // its gifts may be mailed
            {"mail", player["mailbox"]["mailMap"][mail].Text()},
            {"missions", player["record"]["dailyGiftMap"].Text() + player["record"]["weeklyGiftMap"].Text()},
            {"world boss", player["worldBoss"]["worldbossList"].All().at(0)["totalDamage"].Text()},
            {"clan boss", player["clan"]["boss"]["totalDamage"].Text() + " of " + player["clan"]["info"]["totalDmg"].Text()}};
    };
    auto before = owned();
    for (auto error : {-2 * hour, -400 * day, -now, 40 * day, 400 * day}) {
        now += error;
        owned();
        if (error > 0) Send(Cmd::UpdateMail, "3");  // receives all mails, but they have expired
        now -= error;
        EXPECT_EQ(owned(), before) << error;
    }
}

TEST_F(PlayerServerTest, WhatIsDoneWhileTheClockIsWrongCounts) {
    auto wins = [&] { return Send(Cmd::GetUserData)["record"]["dailyGiftMap"]["recordMap"]["3001"].Int(); };
    Player();
    now += day;
    EXPECT_EQ(wins(), 0);
    for (std::int64_t before = 0; auto error : {-day, 40 * day}) {
        now += error;
        wins();
        Win(10111);
        auto mail = Edit().SendMail("", "", {{"101", 1}}).Entries().begin()->first;
        now -= error;
        EXPECT_EQ(wins(), ++before) << error;
        EXPECT_EQ(CodeOf(Cmd::UpdateMail, "1, \"" + mail + "\""), Code::Success) << error;
        EXPECT_LE(Player()["worldBoss"]["worldbossList"].All().at(0)["startTime"].Int(), now);
    }
}

TEST_F(PlayerServerTest, ExpiredMailLeavesTheList) {
    auto mail = Edit().SendMail("", "", {{"101", 1}}).Entries().begin()->first;
    Player()["mailbox"]["mailMap"][mail]["deadlineTime"] = now + week;
    constexpr int deleted = 2;
    auto status = [&] { return Send(Cmd::UpdateMail, "0")["MailMap"][mail]["status"].Int(); };
    now += week;
    EXPECT_NE(status(), deleted);
    now += 1;
    EXPECT_EQ(status(), deleted);
    EXPECT_FALSE(Send(Cmd::GetUserData)["mailbox"]["mailMap"].Has(mail));
}

TEST_F(PlayerServerTest, WeeklyMissionsResetOnMonday) {
    auto progress = [&] {
        const Json player = Send(Cmd::GetUserData);
        int64_t total = 0;
        for (auto& [id, count] : player["record"]["weeklyGiftMap"]["recordMap"].Entries()) total += count.Int();
        return total;
    };
    for (auto error : {10 * day, -10 * day}) {  // the clock was ahead once
        now += error;
        progress();
    }
    Play(10111);
    now += 2 * day;
    EXPECT_GT(progress(), 0);
    now += day;
    EXPECT_EQ(progress(), 0);
}

TEST_F(PlayerServerTest, EndedEventsBeginAgain) {
    Player();
    now += 60 * day;
    const Json player = Send(Cmd::GetUserData);
    for (auto& end : {player["worldBoss"]["worldbossList"].All().at(0)["endTime"], player["clan"]["boss"]["endTime"],
                      player["island"]["deadlineTime"], player["temple"]["deadlineTime"]})
        EXPECT_GT(end.Int(), now);
}

TEST_F(PlayerServerTest, WhatAnEarlierVersionDidNotRecordIsAdded) {
    Player()["worldBoss"]["worldbossList"].RemoveWhere("groupId", 203);
    auto& record = Player()["record"];
    record["addItemMap"] = Json::Map();
    record["noviceQuestMap"]["recordMap"]["2105"] = 0;
    now += day;
    const Json player = Send(Cmd::GetUserData);
    EXPECT_TRUE(player["worldBoss"]["worldbossList"].Find("groupId", 203));
    EXPECT_TRUE(player["record"]["addItemMap"].Has("24051")) << "a weapon that was upgraded";
    EXPECT_EQ(player["record"]["noviceQuestMap"]["recordMap"]["2105"].Int(), 6) << "stars";
}

TEST_F(PlayerServerTest, ANewcomerAdvancesThroughTheStory) {
    account = "newcomer";
    EXPECT_EQ(Player()["record"]["initList"].Text(), "[]");
    EXPECT_FALSE(Play(10112)) << "the first quest is not cleared";
    auto energy = Amount(items::energy), diamonds = Amount(items::diamond);

    auto slow = Play(10111, R"("SpendTime": 120)");
    EXPECT_EQ(slow["QuestStar"].Text(), "[false,true,false]");
    EXPECT_EQ(slow["DiffBuildingData"].All().size(), 1u);
    EXPECT_EQ(Amount(items::energy), energy - 4 + 20) << "the first clear raises the level";
    EXPECT_EQ(Amount(items::diamond), diamonds + slow["Bubble"]["BEAT_AREA_MONSTER"].Int());

    auto fast = Play(10111, R"("SpendTime": 119, "HeroDeadList": [1101], "EnemyDeadMap": {"3101": 2})");
    EXPECT_EQ(fast["QuestStar"].Text(), "[true,false,true]");
    EXPECT_EQ(fast["DiffQuestData"]["10111"].Text(), "[true,true,true]");
    EXPECT_EQ(fast["DiffItemDetail"]["bonus"].Text(), R"({"102":30})") << "each star pays once";
    EXPECT_EQ(Player()["stats"]["level"].Int(), 2);
    EXPECT_EQ(Amount(items::energy), energy - 8 + 20);

    Play(10112);
    Play(10113);
    EXPECT_EQ((*Player()["cards"]["cardList"].Find("uid", "h11"))["slaves"].String(), "a31") << "new soldiers find a leader";
    auto hero = Play(10114);
    EXPECT_EQ(hero["DiffRewardUIData"]["card_id"].Int(), 1201);
    EXPECT_EQ(hero["DiffDeckData"]["101"]["cardMap"]["heroes"].Text(), R"(["h15","h11","h12",""])") << "a free place is taken";
    EXPECT_FALSE(Play(10114).Has("DiffRewardUIData"));
}

TEST_F(PlayerServerTest, SweepsPayForEachRunUpToTheDailyLimit) {
    auto energy = Amount(items::energy);
    auto swept = Send(Cmd::QuestResult, R"({"QuestId": 10111, "Status": 1, "sweep": 9})");
    EXPECT_EQ(swept["DiffItemDetail"]["item"]["101"].Int(), 9 * 330) << "a subscription adds a tenth";
    EXPECT_EQ(Amount(items::energy), energy - 9 * Row("Quest", 10111)["ap"].Int());
    EXPECT_EQ(CodeOf(Cmd::QuestResult, R"({"QuestId": 10111, "Status": 1, "sweep": 2})"), Code::QuestCountLimit);
    auto boss = Send(Cmd::QuestResult, R"({"QuestId": 10114, "Status": 1, "sweep": 2, "chest": 1})");
    EXPECT_EQ(boss["DiffItemDetail"]["item"]["102"].Int(), 2 * 20) << "each run opens the chest";
}

TEST_F(PlayerServerTest, WeightedPicksFollowTheirOdds) {
    auto t = Edit();
    const Json odds = Json::Read(R"([{"rare": true, "prob": 1.5}, {"prob": 98.5}])");
    int rare = 0;
    for (int i = 0; i < 20'000; ++i) rare += t.PickWeighted(odds, "prob").Has("rare");
    EXPECT_NEAR(rare, 300, 60);
}

TEST_F(PlayerServerTest, TheGuaranteedSummonIsAHero) {
    Player()["purchase"]["gachaGuarMap"]["1"] = Lookup("mall")["gachaList"].All().at(0)["guarCount"].Int() - 1;
    auto summoned = Send(Cmd::BuyGacha, "1, 1");
    EXPECT_TRUE(summoned["rewardUi"].All().at(0).Has("card_id"));
    EXPECT_EQ(summoned["gachaGuarMap"]["1"].Int(), 0);
}

TEST_F(PlayerServerTest, AWeaponHasOneWearer) {
    Edit().Item("w2")["bind"] = "";
    Send(Cmd::ChgEquipment, R"("h11", ["w2"], "")");
    auto t = Edit();
    EXPECT_EQ(t.Card("h11")["equipments"].Text(), R"(["w2"])");
    EXPECT_EQ(t.Card("h12")["equipments"].Text(), "[]");
    EXPECT_EQ(t.Item("w1")["use"].String(), "");
}

TEST_F(PlayerServerTest, KeepsOneSavePerAccount) {
    namespace fs = std::filesystem;
    auto restart = [&] { server = PlayerServer({.folder = rt::DataFolder() + "/saves"}); };
    auto tutorials = [&] { return Send(Cmd::GetUserData)["record"]["initList"].Text(); };
    auto file = rt::DataFolder() + "/saves/players/a.json";
    rt::DeleteTree(rt::DataFolder() + "/saves");
    restart();
    account = "a";
    Send(Cmd::ModifyUser, R"("editInit", "[6, 7, 6]")");
    EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    restart();
    EXPECT_EQ(tutorials(), "[6,7]");
    account = "b";
    EXPECT_EQ(tutorials(), "[]");

    account = "a";
    rt::FlushFiles();
    rt::LogWatch log;
    rt::WriteFile(file, "{}");  // readable, but without the player's records
    restart();
    EXPECT_EQ(tutorials(), "[6,7]");
    EXPECT_TRUE(log.Has(file));
}

}  // namespace
}  // namespace localserver
