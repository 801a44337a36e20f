#include "game/player/records/player_star_crumb.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/lord_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"

namespace game {
namespace {

// Each career quest and reward uses its type as its id; the pass is group 7.
class MissionCommandsTest : public CommandsTest {
protected:
    MissionCommandsTest() {
        std::string rows;
        for (int kind = 1; kind <= 14; ++kind)
            rows += Format(R"({0}{{"id": {1}, "type": {1}, "group_id": 7}})", rows.empty() ? "" : ",", kind);
        GameTable::FillTable("CareerQuest", "[" + rows + "]");
        GameTable::FillTable("PointReward", "[" + rows + "]");
        Game::EventManager().AddEventHandler(
            EUIEvent::UpdateCareerQuest,
            {this, [this](const EventArguments& values) { events += values.Get<ECareerQuestType>(0) != nullptr; }},
            CacheMethod::Permanent);
        Reset();
    }
    void Reset() {
        Player(R"({"record": {"eventPassMap": {"7": {}}, "badgeMap": {"1": {}}}, "worldwar": {}, "clan": {"info": {}},
            "items": {}, "cards": {}, "mailbox": {}, "starCrumb": {"crumbMap": {"6": {"101_01_a1": 0}}}})");
        events = 0;
    }
    static PlayerRecords& Records() { return *Game::PlayerData()->records; }
    // One sign each for points, rewards, paid rewards and progress: '+' if any were stored.
    static std::string Of(const NoviceQuestData& line) {
        return Signs({!line.ptList.empty(), !line.rewardList.empty(), false, !line.recordMap.empty()});
    }
    static std::string Signs(std::initializer_list<bool> stored) {
        std::string signs;
        for (bool one : stored) signs += one ? '+' : '-';
        return signs;
    }
    static std::string Stored(ECareerQuestType kind) {
        auto& pass = Records().eventPassMap.At(7);
        auto& levels = Records().levelQuestMap;
        switch (kind) {
            case ECareerQuestType::LevelPass: return Signs({false, !levels.rewardList.empty(), !levels.passList.empty(), false});
            case ECareerQuestType::EventPass:
                return Signs({!pass.ptList.empty(), !pass.rewardList.empty(), !pass.passList.empty(), !pass.recordMap.empty()});
            case ECareerQuestType::HardQuest:
            case ECareerQuestType::PeakQuest: return Of(Records().GetNoviceQuest(kind));
            default: {
                auto* line = Game::GetMission(kind);
                return line ? Of(*line) : "";
            }
        }
    }

    int events = 0;
};

TEST_F(MissionCommandsTest, EachMissionTypeUpdatesItsOwnLists) {
    using enum ECareerQuestType;
    struct {
        ECareerQuestType kind;
        const char *points, *rewards;  // stored after claiming points, and after claiming rewards
    } cases[] = {{LevelPass, "----", "-++-"},         {NoviceQuest, "----", "-+-+"},       {HardQuest, "----", "-+-+"},
                 {DailyMission, "+--+", "-+--"},      {WeeklyMission, "+--+", "-+--"},     {EventPass, "+--+", "-++-"},
                 {DailyGuildMission, "+---", "-+--"}, {WeeklyClanMission, "+---", "-+--"}, {PvPRankTier, "", ""}};
    for (auto& c : cases) {
        Reset();
        UReceivePt points;
        points.CareerId(int(c.kind));
        Ask(ServerAPI::RequestReceivePt, points, {R"({"ptList": [1], "recordMap": {"1": 1}})"});
        EXPECT_EQ(Stored(c.kind), c.points) << NameOf(c.kind);
        Reset();
        UReceiveLordReward reward;
        reward.PointId(int(c.kind));
        reward.Flag(false);
        Ask(ServerAPI::RequestReceiveLordReward, reward, {R"({"rewardList": [1], "passList": [1], "recordMap": {"1": 1}})"});
        EXPECT_EQ(Stored(c.kind), c.rewards) << NameOf(c.kind);
        EXPECT_EQ(events, 1);
    }
}

TEST_F(MissionCommandsTest, GuideRewardLeavesMissionsUnchanged) {
    UReceiveLordReward reward;
    reward.Flag(true);
    EXPECT_TRUE(
        Ask(ServerAPI::RequestReceiveLordReward, reward,
            {R"({"rewardList": [1], "diffCardCollection": {"5": 2}, "careerRecordMap": {"daily": {"1": 1}}})"}));
    EXPECT_EQ(Records().addCardMap.At(5), 2);
    EXPECT_TRUE(Records().dailyGiftMap.recordMap.empty());
    EXPECT_EQ(events, 0);
    EXPECT_TRUE(Ask(ServerAPI::RequestReceiveLordReward, reward, {.returnCode = 1802}));
    EXPECT_EQ(box, Game::GetMessage("mission_unfinished"));
}

TEST_F(MissionCommandsTest, StarsAndCrumbs) {
    for (int type : {1, 2, 3}) {
        UCalStarReward stars;
        stars.Type(type);
        Ask(ServerAPI::RequestCalStarReward, stars, {Format(R"({{"diffRewardId": [{0}, {0}]}})", type)});
    }
    EXPECT_EQ(Records().starRewardList, std::vector{1});
    EXPECT_EQ(Records().towerRewardList, std::vector{3});
    EXPECT_TRUE(Ask(ServerAPI::RequestGetCrumbReward, {}, {R"({"crumbData": {"6": {"101_01_a1": 1}, "9": {"x": 1}}})"}));
    EXPECT_EQ(Game::PlayerData()->starCrumb->crumbMap, (PlayerStarCrumb::CrumbMap{{6, {{"101_01_a1", 1}}}}));
}

}  // namespace
}  // namespace game
