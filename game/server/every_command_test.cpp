// Runs every command through each failure mode, and checks that it ends correctly, that the player can continue, and that
// the player's data stays intact.
#include "framework/core/event_manager.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "localserver/json.h"
#include "localserver/served.h"
#include "runtime/object/object.h"

#include <set>

namespace game {
namespace {

using localserver::CommandResponse, localserver::Json, localserver::Reply;

// Parameters that response handlers read from the request; other commands are sent without any.
const std::map<int, std::string> parameters{{910303, R"({"0": "editName"})"},
                                            {910501, R"({"1": 3})"},
                                            {910603, R"({"1": ["w9"]})"},
                                            {910705, R"({"0": 1})"},
                                            {910800, R"({"0": {"QuestId": 10111}})"},
                                            {910801, R"({"0": {"QuestId": 10111}})"},
                                            {910805, R"({"0": 6})"},
                                            {911002, R"({"0": 1101})"},
                                            {911003, R"({"1": 1})"},
                                            {911004, R"({"0": 1101, "1": false})"},
                                            {911006, R"({"0": 1})"},
                                            {911007, R"({"0": 5, "1": 1})"},
                                            {911101, R"({"0": "beFriend"})"},
                                            {911203, R"({"0": 0, "1": "nobody's"})"},
                                            {911206, R"({"0": 0, "1": "nobody"})"},
                                            {911207, R"({"0": "nobody"})"},
                                            {911208, R"({"0": "u3001"})"},
                                            {911209, R"({"0": "u3003"})"},
                                            {911210, R"({"0": "editNothing", "1": ""})"},
                                            {919202, R"({"0": 1})"}};

// Null in every list and map that a response may contain, plus one valid item.
constexpr const char* nulls =
    R"({"items": [null, {"uid": "104", "itemId": 104, "amount": 7}], "minus": [null], "DiffItemData": [null], "showList": [null],
    "cards": [null], "DiffCardData": [null], "decks": {"101": null}, "diffDeckMap": {"101": null},
    "DiffDeckData": {"101": null}, "MailMap": {"m1": null}, "DiffMailData": {"m1": null}, "diffMailData": {"m1": null},
    "DiffQuestData": {"10111": null}, "DiffMainstoryData": {"101": null}, "mainstoryMap": {"101": null}, "map": {"1": null},
    "DiffBuildingData": [null], "DiffPatrolList": [null], "EventList": [null], "contractMap": {"1": null}, "unlockList": [null],
    "matchList": [null], "defensesList": [null], "top1": [null], "top2": [null], "friendList": [null], "blackList": [null],
    "applyList": [null], "auditList": [null], "suggestList": [null], "clanInfo": {"memberList": [null], "auditList": [null]}})";

// Adds a null entry to every list and map of records.
Json WithNulls(const Json& valid) {
    Json damaged = valid;
    for (auto& [key, value] : valid.Entries()) damaged[key] = WithNulls(value);
    if (!valid.Entries().empty()) damaged["0"] = {};
    if (valid.All().empty() || valid.All()[0].Entries().empty()) return damaged;
    damaged = Json::List();
    for (auto& entry : valid.All()) damaged.Add(WithNulls(entry));
    damaged.Add({});
    return damaged;
}

class EveryCommandTest : public CommandsTest {
protected:
    struct End {
        std::string box;
        bool restarts = false, calledBack = false;
    };

    EveryCommandTest() {
        auto listen = [](ENetworkEvent event, auto show) {  // as at startup
            Game::EventManager().AddEventHandler(event, show, CacheMethod::Permanent);
        };
        listen(ENetworkEvent::HttpError, &Game::ShowHttpErrorMessage);
        listen(ENetworkEvent::DataParseError, &Game::ShowDataParseErrorMessage);
        Game::UpdateAuthData(*NetworkManagerHelper::AuthInfo);
        auto sample = Json::Read(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()));
        Ask(ServerAPI::RequestGetUserData, {}, {WithNulls(sample).Text()});
        server.OnCommand(int(MessageMode::U_GET_USER_DATA), {});
        EXPECT_GT(AnyCommand::All().size(), 80);
    }
    void Respond(const CommandResponse& reply) {
        server.OnAnyCommand([=](int, const std::string&) { return reply; });
    }
    // Sends a command and waits for its end. A message box that would restart the game is only closed.
    End Send(const AnyCommand& command, bool screenStays = true) {
        End end;
        auto screen = std::make_unique<Entity>();
        auto open = MakeShared<bool>();
        CommandParams sent;
        if (auto found = parameters.find(command.Mode()); found != parameters.end()) FromJson(found->second, sent);
        command.Send(sent, {screen.get(), [&end, open](DBase&) { end.calledBack = true; }});
        if (!screenStays) screen.reset();
        std::weak_ptr<bool> waits = std::exchange(open, nullptr);
        Until([&] { return waits.expired() || !TopBox().empty(); });
        end.box = TopBox();
        if (end.box.empty()) return end;
        auto& box = dynamic_cast<UIMessageBox&>(*Engine::UIManager()->GetLastUICanvas());
        end.restarts = box.Arguments().OnConfirmButtonClicked == Action<>(&Game::ReStart);
        if (end.restarts) box.InitArguments({});
        Confirm();
        return end;
    }
    static bool IsHeld() { return UIRoot::Instance()->Connecting().GetObject().ActiveSelf(); }
    static std::string Present() { return ToJson(*Game::PlayerData()); }
};

TEST_F(EveryCommandTest, LostOrUnparsableResponseRestarts) {
    log.ExpectError("Server Response Null");
    log.ExpectError("StatusCode:502");
    log.ExpectError("never closed");
    log.ExpectError("Parse Data Error");
    log.ExpectError("response.Output == null");
    auto lost = Game::GetMessage("253", -1), unreadable = Game::GetMessage("252"), expired = Game::GetMessage("api_502");
    struct {
        const char* what;
        Reply reply;
        std::string box;
    } cases[] = {{"no response", {.fault = Reply::HangUp}, lost},
                 {"an HTTP error", {.status = 502}, Game::GetMessage("253", 502)},
                 {"a lost connection", {.body = R"({"returnCode": 200})", .fault = Reply::CutBody}, lost},
                 {"a cut body", {.body = R"({"returnCode": 200, "rawOu)"}, unreadable},
                 {"undecodable output", {.body = R"({"returnCode": 200, "rawOutput": "?"})"}, expired},
                 {"no output", {.body = R"({"returnCode": 200})"}, expired}};
    auto before = Present();
    for (auto& c : cases)
        for (auto* command : AnyCommand::All()) {
            server.web.Next("/game/", c.reply);
            auto end = Send(*command);
            EXPECT_TRUE(end.box == c.box && end.restarts && !end.calledBack)
                << c.what << ", " << command->Mode() << ": " << end.box;
            EXPECT_FALSE(IsHeld()) << c.what << ", " << command->Mode();
        }
    Respond({"null"});
    for (auto* command : AnyCommand::All()) {
        auto end = Send(*command);
        EXPECT_TRUE(end.box == expired && end.restarts && !end.calledBack)
            << "empty output, " << command->Mode() << ": " << end.box;
    }
    EXPECT_EQ(Present(), before);
}

TEST_F(EveryCommandTest, RefusalShowsTheErrorCode) {
    log.ExpectError("DBase.ErrorMsg");
    auto before = Present();
    Respond({.returnCode = 9999});
    std::set<int> tellOnly{910201, 910301, 910810};
    for (auto* command : AnyCommand::All()) {
        auto end = Send(*command);
        bool shows = !tellOnly.contains(command->Mode());
        EXPECT_EQ(end.box.starts_with(Game::GetMessage("252") + "\n9999"), shows) << command->Mode() << ": " << end.box;
        EXPECT_TRUE(end.calledBack) << command->Mode();
        EXPECT_FALSE(IsHeld()) << command->Mode();
    }
    // For these codes some handlers inspect the request or the response, or merge it.
    for (int code : {1003, 1023, 1109, 1115, 1120, 1303, 1507, 1910, 1911}) {
        Respond({.returnCode = code});
        for (auto* command : AnyCommand::All()) {
            EXPECT_NE(Send(*command).box, Game::GetMessage("api_502")) << command->Mode() << ", " << code;
            EXPECT_FALSE(IsHeld()) << command->Mode() << ", " << code;
        }
    }
    EXPECT_EQ(Present(), before);
}

TEST_F(EveryCommandTest, EmptyResponseChangesNothing) {
    // These always overwrite totals, or apply values from the request.
    const std::set<int> changes{910707, 910708, 910820, 911208, 911209};
    for (std::string response : {"{}", nulls})
        for (bool screenStays : {true, false}) {
            Respond({response});
            for (auto* command : AnyCommand::All()) {
                if (command->Mode() == int(MessageMode::U_GET_USER_DATA)) continue;  // an empty player is an error
                auto before = Present();
                auto end = Send(*command, screenStays);
                EXPECT_TRUE(end.box.empty() && end.calledBack == screenStays) << command->Mode() << ": " << end.box;
                EXPECT_FALSE(IsHeld()) << command->Mode();
                if (response != nulls && !changes.contains(command->Mode())) EXPECT_EQ(Present(), before) << command->Mode();
            }
        }
    EXPECT_EQ(Present().find("[null"), std::string::npos);
    EXPECT_EQ(Game::PlayerData()->items->GetItemAmount(104), 7);
}

}  // namespace
}  // namespace game
