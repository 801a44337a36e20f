#include "localserver/chat_server.h"

#include <gtest/gtest.h>

namespace localserver {
namespace {

TEST(ChatServerTest, WritesTheSenderAndChecksRights) {
    ChatServer server;
    server.SetPlayerLookup([](const std::string&) {
        return Json::Read(R"({"userId": "me", "stats": {"name": "Nari", "level": 30}, "social": {"chatStatus": 1},
                              "clan": {"uid": "c1", "permission": 4}, "worldwar": {"campId": 2, "rank": {"rank": 3}}})");
    });
    auto chat = server.Serve({});
    std::vector<Json> received;
    Emit client = [&](const std::string& event, const std::string& json) {
        if (event == "newMessage") received.push_back(Json::Read(json));
    };
    auto send = [&](const char* event, const char* channel, const char* id, int type = 0) {
        Json message{{"channel", channel}, {"id", id}, {"type", type}, {"user", {{"userid", "forged"}}}, {"time", "1"}};
        chat.received(client, event, "[" + message.Text() + "]");
    };
    struct {
        const char *channel, *id;
        int type;
        bool isDelivered;
    } cases[] = {{"world", "", 0, true},      {"clan", "c1", 0, true},    {"clan", "c2", 0, false},
                 {"clan", "c1", 1, false},    {"system", "", 0, false},   {"private", "other", 0, false},
                 {"camp", "7:a:1", 0, false}, {"camp", "7:a:2", 0, true}, {"camp", "7:a:2", 2, false},
                 {"guild", "", 0, true},      {"guild", "", 3, false}};
    for (auto& c : cases) {
        received.clear();
        send("setChannel", c.channel, c.id);
        send("sendMessage", c.channel, c.id, c.type);
        ASSERT_EQ(received.size(), c.isDelivered ? 1u : 0u) << c.channel << c.id << c.type;
        if (!c.isDelivered) continue;
        EXPECT_EQ(received[0]["user"]["userid"].String(), "me");
        EXPECT_NE(received[0]["time"].String(), "1");
    }
}

}  // namespace
}  // namespace localserver
