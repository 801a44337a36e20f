// What the chat server and its clients tell each other.
#pragma once
#include "framework/net/key_value_pair_json.h"
#include "game/events.h"
#include "game/player/records/people/user_info.h"
#include "runtime/base/values.h"

namespace game {

// Flags: the player chooses for each whether its messages pop up. Reports are those of the camp; they have no channel of
// their own.
ENUM(EChatChannel, None = 1, System = 2, World = 4, Camp = 8, Guild = 16, Private = 32, Clan = 64, Report = 128)

// What the server calls them.
struct ChatDataKey {
    static constexpr const char *SYSTEM_KEY = "system", *WORLD_KEY = "world", *CAMP_KEY = "camp", *GUILD_KEY = "guild",
                                *PRIVATE_KEY = "private", *CLAN_KEY = "clan";
};

ENUM(SocketEvent, OnConnect, OnConnectError, OnSuccess, OnGetChatMessage, OnNewChatMessage, OnGetNewsTicker, OnChannelInfo)

// A purchase, attached to a message.
struct BillData {
    KeyValuePairJson<int, int> add, minus;  // amounts by item
    FIELDS(add, minus)
};

struct ChatData {
    std::string channel;
    int type = 0;    // 1: pinned, 2: a camp's report, 3: the bulletin board; above 0 the system's messages run across the screen
    std::string id;  // whom it is for: a user, a camp's channel or a clan
    UserInfo user;   // who says it
    std::string message;
    Shared<BillData> message2;
    std::string time;                                 // in seconds of Unix time
    Maybe<OrderedMap<std::string, std::string>> ext;  // the text by language
    Maybe<std::string> cmd;
    FIELDS(channel, type, id, user, message, message2, time, ext, cmd)

    EChatChannel channelType() const { return GetChannel(channel); }
    static EChatChannel GetChannel(std::string_view key);  // None if it is unknown
    static std::string_view GetChannelKey(EChatChannel channel);
    std::string ToString() const;  // for the log: what was said in private is left out
    friend bool operator==(const ChatData& a, const ChatData& b);
};

struct ChannelInfo {
    std::string channel;
    Maybe<std::string> id;  // as in a message; none where there is only one such channel
    int number = 0;         // as the chat window shows it
    FIELDS(channel, id, number)
};

// What was said before.
struct ChannelChat {
    std::string channel;
    std::vector<ChatData> msgList;
    FIELDS(channel, msgList)
};

}  // namespace game
