/*
 * Tests the chat against a local test server and, for the filters, by calling ChatManager
 * directly. The fixture sets up a player "me" with camp, clan and social data, which the
 * individual tests then change or replace. The connected test follows messages from a second
 * client through the socket and the event bus into the channels, across a reconnect and a
 * simulated restart. The others only call Init, which is enough for AddMessage to store messages.
 */
#include <thread>

#include "game/player/records/people/player_social.h"
#include "game/player/records/server_general_data.h"
#include "game/server/chat/chat_manager.h"
#include "game/server/records/general_data.h"
#include "game/server/server_api.h"
#include "game/shell/user_file.h"
#include "game/test_game.h"
#include "runtime/net/socket_io.h"

namespace game {
namespace {

// The list includes "guild", for which the client sends no join, and puts "clan" behind the other
// channels that it does join.
constexpr const char* player =
    R"({"userId": "me", "lang": "kr", "stats": {"name": "아리아"}, "cards": {}, "record": {}, "pvp": {},
    "worldwar": {"campId": 2}, "clan": {"uid": "c1"},
    "social": {"channelList": ["system", "world", "private", "camp", "clan", "guild"], "blackList": [{"userid": "pest"}]}})";

class ChatTest : public GameTest {
protected:
    ChatTest() {
        Player(player);
        // Only the id is set. With the server area and the player's camp this gives the camp
        // channel "7:e1:2".
        Game::ServerGeneralData()->warList = {MakeShared<WorldWarInfo>(WorldWarInfo{.id = 7})};
        ServerAPI::server_area = "e1";
    }

    // The default recipient is empty, as for public channels. For a private message pass "me", or
    // the player counts as the sender's partner.
    static ChatData Message(const char* channel, const std::string& text, const char* from = "friend", const char* to = "") {
        ChatData message;
        message.channel = channel;
        message.id = to;
        message.message = text;
        message.user.userid = from;
        return message;
    }
    // The texts in order of arrival, each followed by a space, so one comparison checks content,
    // order and the absence of duplicates.
    static std::string Said(EChatChannel channel) {
        std::string all;
        for (auto& message : ChatManager::instance()[channel]) all += message.message + " ";
        return all;
    }
    // Chat messages arrive asynchronously; frames do not wait for them.
    template <class F> static void Await(F done) {
        // Gives up after 20,000 frames, which take at least 20 seconds, so that a missing message
        // fails the test instead of hanging it.
        for (int i = 0; i < 20'000 && !done(); ++i) {
            StepFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(done());
    }
    // The clan channel is joined last.
    void AwaitChannels() {
        Await([&] { return log.Has("ServerApi join channel: clan"); });
        // Otherwise the next call, after a reconnect, would find the old line and return at once.
        log.lines.clear();
    }
};

TEST_F(ChatTest, DeliversMessagesAndSurvivesReconnect) {
    Login();
    server.chat.Say("welcome");
    ServerAPI::StartChatSystem();
    AwaitChannels();
    EXPECT_EQ(Said(EChatChannel::System), "welcome ");

    // A second client, which plays the other players. It sends the messages with whatever sender
    // they name.
    SocketIo other(server.web.Address() + "socket.io/");
    other.SetQuery("token", NetworkManagerHelper::GetToken(false));
    auto says = [&](const ChatData& message) { other.Emit("sendMessage", {ToJson(message)}); };
    std::string heard;
    other.On("newMessage", {this, [&](std::string_view json) { heard += json; }});
    other.Emit("setChannel", {R"({"channel":"world"})"});
    says(Message("world", "hello"));
    says(Message("private", "psst", "friend", "me"));
    says(Message("camp", "forward", "friend", "7:e1:2"));
    // Addressed to camp 3 while the player is in camp 2, so it must not show up below.
    says(Message("camp", "retreat", "friend", "7:e1:3"));
    says(Message("clan", "donate", "friend", "c1"));
    other.Open();
    // The clan message is sent last, so once it is here the earlier ones have been handled as
    // well.
    Await([&] { return !Said(EChatChannel::Clan).empty(); });
    EXPECT_EQ(Said(EChatChannel::World), "hello ");
    EXPECT_EQ(Said(EChatChannel::Private), "psst ");
    EXPECT_EQ(Said(EChatChannel::Camp), "forward ");
    EXPECT_EQ(ChatManager::instance().GetChannelInfo(EChatChannel::Camp).number, 1);
    EXPECT_FALSE(log.Has("psst")) << "private messages stay out of the log";
    ServerAPI::SendChatMessage(Message("world", "hi", "me"));
    Await([&] { return heard.find("hi") != heard.npos; });

    server.web.DropChats();
    AwaitChannels();
    // The public channel was emptied on the reconnect and filled from the server's history. The
    // private message is still there, and only once.
    EXPECT_EQ(Said(EChatChannel::World), "hello hi ");
    EXPECT_EQ(Said(EChatChannel::Private), "psst ");

    ServerAPI::LeaveClanChannel("c1");
    Await([&] { return Said(EChatChannel::Clan).empty(); });
    server.chat.Mute("me");
    ServerAPI::SendChatMessage(Message("world", "let me", "me"));
    Await([] { return TopBox() == Game::GetMessage("2762"); });

    // Simulate a restart of the game.
    Game::SaveCacheData();
    ServerAPI::EndChatSystem();
    Game::SaveCacheData();
    EXPECT_EQ(Said(EChatChannel::Private), "");
    ServerAPI::StartChatSystem();
    AwaitChannels();
    EXPECT_EQ(Said(EChatChannel::World), "hello hi ");
    EXPECT_EQ(Said(EChatChannel::Private), "psst ");
}

TEST_F(ChatTest, FiltersIncomingMessages) {
    auto& chat = ChatManager::instance();
    chat.Init();
    chat.AddMessage({Message("private", "early", "a", "me")}, true);
    EXPECT_EQ(Said(EChatChannel::Private), "early ");
    // Each case adds one message and compares the growth of its channel, 1 or 0, with the flag.
    // The unknown channel maps to None, whose list stays empty.
    struct {
        const char* what;
        int friendsOnly;
        ChatData message;
        bool stored;
    } cases[] = {{"a blocked player", 0, Message("world", "x", "pest"), false},
                 {"an unknown channel", 0, Message("moon", "x"), false},
                 {"a stranger, for friends only", 1, Message("private", "x", "b", "me"), false},
                 {"a friend", 1, Message("private", "x", "friend", "me"), true},
                 {"the player", 1, Message("private", "x", "me", "a"), true},
                 {"a stranger in public", 1, Message("world", "x", "b"), true}};
    Game::PlayerData()->social->friendList = {MakeShared<UserInfo>(Message("", "", "friend").user)};
    for (auto& c : cases) {
        Game::PlayerData()->social->chat = c.friendsOnly;
        auto count = [&] { return chat[c.message.channelType()].size(); };
        auto before = count();
        chat.AddMessage({c.message}, true);
        EXPECT_EQ(count() - before, c.stored) << c.what;
    }
    Game::PlayerData()->social->chat = 0;
    // "a" and "friend" are partners already, so s29 would be the 32nd. The limit has to stop the
    // additions before that, yet admit s1.
    for (int i = 0; i < 30; ++i) chat.AddMessage({Message("private", "x", ("s" + std::to_string(i)).c_str(), "me")}, true);
    chat.AddMessage({Message("private", "x", "s1", "me")}, true);
    EXPECT_EQ(chat.GetUserInfo("s1").userid, "s1");
    // A refused message does not register its sender, so the lookup yields the player's own
    // profile.
    EXPECT_EQ(chat.GetUserInfo("s29").username, "아리아") << "unknown users fall back to the player";
}

TEST_F(ChatTest, WorksWithoutSocialOrWarData) {
    // Replaces the fixture's player by one without social, war and clan data, which must neither
    // block messages nor yield a camp channel.
    Player(R"({"userId": "me", "stats": {"name": "아리아"}, "cards": {}, "record": {}})");
    auto& chat = ChatManager::instance();
    chat.Init();
    chat.AddMessage({Message("private", "hello", "friend", "me")}, true);
    EXPECT_EQ(Said(EChatChannel::Private), "hello ");
    EXPECT_EQ(chat.GetUserInfo("me").username, "아리아");
    EXPECT_EQ(ServerAPI::GetCampChannelId(), "");
}

TEST_F(ChatTest, RenamesUnreadableHistoryFile) {
    log.ExpectError("privateChatLog_me.sav");
    auto file = DataFolder() + "/privateChatLog_me.sav";
    // JSON that breaks off in the middle. Init has to go on with an empty history, and the content
    // must survive under the new name.
    WriteFile(file, R"([{"message":)");
    ChatManager::instance().Init();
    EXPECT_EQ(Said(EChatChannel::Private), "");
    EXPECT_EQ(ReadFile(file + ".damaged"), R"([{"message":)");
    // Dots and slashes in a user id are escaped, so an id such as "../me" cannot lead out of the
    // folder. Letters, digits, "-" and "_" stay as they are.
    EXPECT_EQ(UserFile("a_", "../me.A-7_"), "a_%2e%2e%2fme%2eA-7_.sav");
}

}  // namespace
}  // namespace game
