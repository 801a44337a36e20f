#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/chicken_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"

namespace game {
namespace {

class PlayerCommandsTest : public CommandsTest {
protected:
    PlayerCommandsTest() {
        Player(R"({"items": {}, "record": {}, "purchase": {}, "patrols": {}, "chickenRacing": {"chickenRacingList": [{}, {}]},
            "mailbox": {"mailMap": {"unlock_1": {}}}})");
    }
};

TEST_F(PlayerCommandsTest, RefusedTextsAreExplained) {
    UModifyUser command;
    command.Command("editName");
    auto response = Ask(ServerAPI::RequestModifyUser, command, {R"({"min": 2, "max": 8, "initList": [4]})", 1109});
    EXPECT_EQ(response->max, 8);
    EXPECT_EQ(box, Game::GetMessage("3670", 2, 8));
    EXPECT_TRUE(Game::PlayerData()->records->initList.empty());
    command.Command("editIntro");
    ExpectEnd(ServerAPI::RequestModifyUser, command, {"{}", 1109}, Game::GetMessage("text_length"), true);
    for (auto [code, message] : {std::pair(1003, "2194"), {1020, "2194"}, {1014, "2195"}})
        ExpectRefusal(ServerAPI::RequestActivateNumber, code, message, true);
    Ask(ServerAPI::RequestModifyUser, command, {R"({"initList": [4]})"});
    EXPECT_EQ(Game::PlayerData()->records->initList, std::vector{4});
}

TEST_F(PlayerCommandsTest, PurchaseMailTriggersPurchaseCheck) {
    int requests = 0;
    server.OnCommand(int(MessageMode::U_CHECK_IAP), [&](auto&) {
        ++requests;
        return localserver::CommandResponse();
    });
    for (auto [mails, expected] :
         {std::pair(R"({"MailMap": {"unlock_1": {}, "m1": {}}})", 0),
          {R"({"MailMap": {"card_1": {}}, "DiffMailData": {"card_1": {}}})", 0},
          {R"({"MailMap": {"card_2": {}, "card_3": {}}})", 1}}) {
        Ask(ServerAPI::RequestUpdateMail, {}, {mails});
        StepFrames(0.5);
        EXPECT_EQ(requests, expected) << mails;
    }
    EXPECT_EQ(Game::PlayerData()->mailbox->mailMap.size(), 5);
}

TEST_F(PlayerCommandsTest, PatrolResultMergesListAndBubble) {
    Ask(ServerAPI::RequestPatrolDone, {},
        {R"({"DiffPatrolList": [{"index": 1}], "Bubble": {"PATROL": 5}, "careerRecordMap": {"daily": {"3004": 1}}})"});
    EXPECT_EQ(Game::PlayerData()->records->dailyGiftMap.recordMap.At(3004), 1);
    EXPECT_EQ(Game::PlayerData()->patrols->patrolList.size(), 1);
    EXPECT_TRUE(UIGetRewardBubble::HasReward("PATROL"));
}

TEST_F(PlayerCommandsTest, ChickenExclusionUpdatesTheRequestedRace) {
    UChickenExclude command;
    command.BetNumber(2);
    Ask(ServerAPI::RequestChickenExclude, command, {R"({"ChickenRacingData": {"exclude": [3]}})"});
    EXPECT_EQ(Game::PlayerData()->chickenRacing->GetChickenRacingData(2)->exclude, std::vector{3});
}

}  // namespace
}  // namespace game
