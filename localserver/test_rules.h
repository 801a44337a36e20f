// A fixture for rule tests: sends commands straight to a PlayerServer, without a client or a network.
#pragma once
#include <gtest/gtest.h>

#include "localserver/player_server.h"
#include "localserver/rules.h"

namespace localserver {

class RulesTest : public testing::Test {
protected:
    // The parameters are JSON values separated by commas. Returns the response, and stores its return code in `code`.
    // Like the client, it first requests the player's data if a new day has begun.
    Json Send(Cmd command, const std::string& parameters = "") {
        if (auto before = std::exchange(today, DayNumber(now)); before != today) Send(Cmd::GetUserData);
        Json byPosition = Json::Map();
        const Json values = Json::Read("[" + parameters + "]");
        for (int position = 0; auto& value : values.All()) byPosition[std::to_string(position++)] = value;
        auto response = server.Handle(account, int(command), byPosition.Text(), now);
        code = Code(response.returnCode);
        return Json::Read(response.params);
    }
    Code CodeOf(Cmd command, const std::string& parameters = "") {
        Send(command, parameters);
        return code;
    }
    Json Win(const Json& questId) { return Send(Cmd::QuestResult, Json{{"QuestId", questId}, {"Status", 1}}.Text()); }
    Json& Player() { return server.Player(account, now); }  // the save itself: edit it to arrange a test
    std::int64_t Amount(int itemId) { return Edit().Amount(itemId); }
    Transaction Edit() { return {Player(), {}, now, random}; }  // Edit().Grant(items::diamond, 500)

    PlayerServer server;
    std::string account = "veteran";   // or "returning" for the sample player; any other id is a newcomer
    std::int64_t now = 1'800'000'000;  // a Friday, 17:00 server time
    Code code = Code::Success;

private:
    std::mt19937_64 random;
    std::int64_t today = DayNumber(now);
};

}  // namespace localserver
