// The messages of the chat protocol.
#pragma once
#include "framework/net/key_value_pair_json.h"
#include "game/events.h"
#include "game/player/records/people/user_info.h"
#include "runtime/base/values.h"

namespace game {

// Flags, because the player enables pop-ups per channel. Reports belong to the camp and have no channel of their own.
ENUM(EChatChannel, None = 1, System = 2, World = 4, Camp = 8, Guild = 16, Private = 32, Clan = 64, Report = 128)

// The channel names used by the server.
struct ChatDataKey {
    static constexpr const char *SYSTEM_KEY = "system", *WORLD_KEY = "world", *CAMP_KEY = "camp", *GUILD_KEY = "guild",
                                *PRIVATE_KEY = "private", *CLAN_KEY = "clan";
};

ENUM(SocketEvent, OnConnect, OnConnectError, OnSuccess, OnGetChatMessage, OnNewChatMessage, OnGetNewsTicker, OnChannelInfo)

// A purchase, attached to a message.
struct BillData {
    KeyValuePairJson<int, int> add, minus;  // amounts by item id
    FIELDS(add, minus)

    std::string ToString() const;
};

struct ChatData {
    std::string channel;
    int type = 0;    // 1: pinned, 2: camp report, 3: bulletin board; system messages above 0 go to the news ticker
    std::string id;  // the recipient: a user, a camp channel or a clan
    UserInfo user;   // the sender
    std::string message;
    Shared<BillData> message2;
    std::string time;                                 // in seconds of Unix time
    Maybe<OrderedMap<std::string, std::string>> ext;  // the text by language
    Maybe<std::string> cmd;
    FIELDS(channel, type, id, user, message, message2, time, ext, cmd)

    EChatChannel channelType() const { return GetChannel(channel); }
    static EChatChannel GetChannel(std::string_view key);  // None for an unknown key
    static std::string_view GetChannelKey(EChatChannel channel);
    std::string ToString() const;  // for the log; omits the text of private messages
    friend bool operator==(const ChatData& a, const ChatData& b);
};

struct ChannelInfo {
    std::string channel;
    Maybe<std::string> id;  // as in ChatData; absent for channels that exist only once
    int number = 0;         // shown in the chat window
    FIELDS(channel, id, number)
};

// A channel's history.
struct ChannelChat {
    std::string channel;
    std::vector<ChatData> msgList;
    FIELDS(channel, msgList)
};

}  // namespace game
