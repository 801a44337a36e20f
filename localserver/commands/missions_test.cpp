#include "localserver/test_rules.h"

namespace localserver {
namespace {

class MissionRulesTest : public RulesTest {
protected:
    // Sends a command, and notes the missions that it advances.
    void Do(Cmd command, const std::string& parameters) {
        auto response = Send(command, parameters);
        EXPECT_TRUE(code == Code::Success || code == Code::HeroUpgradeFail) << int(command) << " " << parameters;
        NoteProgress(response["careerRecordMap"]);
    }
    void NoteProgress(const Json& records) {
        for (auto& [key, value] : records.Entries()) {
            if (value.IsMap()) NoteProgress(value);
            else if (value.Int() > 0) advanced.insert(key);
        }
    }
    void ForgetProgress(Json& record) {
        for (auto& [key, value] : record.Entries()) {
            if (key == "recordMap") value = Json::Map();
            else if (value.IsMap()) ForgetProgress(value);
        }
    }
    void Fight(const Json& questId) { Do(Cmd::QuestResult, Json{{"QuestId", questId}, {"Status", 1}}.Text()); }

    std::set<std::string> advanced;
};

TEST_F(MissionRulesTest, EveryMissionCanBeDone) {
    ForgetProgress(Player());
    Send(Cmd::GetUserData);
    for (int item : {int(items::money), int(items::energy), 4012, 6029}) Edit().Grant(item, 1'000'000);

    for (auto& [id, mission] : Rows("CareerQuest")) {
        auto& quest = Row("Quest", mission["param_1"]);
        if (!quest) continue;  // the parameter is a level or a tier
        auto& cleared = Player()["record"]["questMap"];
        if (quest.Has("quest_id")) cleared[quest["quest_id"].String()] = Json::List(3, true);
        cleared.Erase(mission["param_1"].String());
        Fight(mission["param_1"]);
    }
    Fight(910111);  // of the festival
    Fight(4501);    // the clan boss
    Fight(4601);    // the world war
    for (int attempt = 0; attempt < 50 && !advanced.contains("2104"); ++attempt) Do(Cmd::UpgradeHero, R"("h12")");
    Do(Cmd::SummonHero, R"("s6029")");
    Do(Cmd::ChgEquipment, R"("h24", ["w124"], "")");
    Do(Cmd::UpgradeWeapon, R"("w124", ["w200"])");
    Do(Cmd::Gift, R"("oneSend", ["u3002"])");
    Do(Cmd::PatrolDone, "[1]");
    Do(Cmd::BuyItem, "21, 1, 1");
    Do(Cmd::ClanDonate, R"("CLAN_DONATE_1")");

    Player()["pvp"]["rankData"]["rankStar"] = 20;
    Send(Cmd::MatchList, "1");
    Do(Cmd::QuestResult,
       Json{{"QuestId", 500}, {"Status", 1}, {"PvpMatchId", Player()["pvp"]["matchList"].All().at(0)["id"]}}.Text());

    constexpr int levelPass = 1;  // its missions are reached with the player's level, without a counter
    for (auto& [id, mission] : Rows("CareerQuest"))
        EXPECT_TRUE(mission["type"].Int() == levelPass || advanced.contains(id)) << id;
}

TEST_F(MissionRulesTest, AFightThatEndsOnTheNextDayCountsForIt) {
    auto wins = [&] { return Send(Cmd::GetUserData)["record"]["dailyGiftMap"]["recordMap"]["3001"].Int(); };
    now = NextDay(now);
    wins();
    now = NextDay(now) + hour;
    server.Handle(account, int(Cmd::QuestResult), R"({"0": {"QuestId": 10111, "Status": 1}})", now);  // before the day's data
    EXPECT_EQ(wins(), 1);
    now += day;
    EXPECT_EQ(wins(), 0);
}

TEST_F(MissionRulesTest, AFriendRequestIsAcceptedAfterAWhile) {
    account = "newcomer";
    Send(Cmd::Relationship, R"("applyFriend", "u4001")");
    EXPECT_EQ(Send(Cmd::GetSocial, R"("get")")["friendList"].All().size(), 0u);
    now += 10 * minute;
    auto social = Send(Cmd::GetSocial, R"("get")");
    EXPECT_EQ(social["friendList"].All().size(), 1u);
    EXPECT_EQ(social["applyList"].All().size(), 0u);
    EXPECT_GT(Send(Cmd::Gift, R"("allSendAndGet", ["u4001"])")["friendPoint"].Int(), 0);
}

}  // namespace
}  // namespace localserver
