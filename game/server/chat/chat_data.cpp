/*
 * Registers the chat records with the type system and translates between channel flags and the
 * server's channel names. Both directions read one table, so a channel without a row there, such
 * as Report, has no name and cannot result from a name either.
 */
#include "game/server/chat/chat_data.h"

#include "runtime/base/format.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(BillData)
REGISTER(ChatData)
REGISTER(ChannelInfo)
REGISTER(ChannelChat)

namespace {

constexpr Attached<EChatChannel, std::string_view> keys[] = {
    {EChatChannel::System, ChatDataKey::SYSTEM_KEY},   {EChatChannel::World, ChatDataKey::WORLD_KEY},
    {EChatChannel::Camp, ChatDataKey::CAMP_KEY},       {EChatChannel::Guild, ChatDataKey::GUILD_KEY},
    {EChatChannel::Private, ChatDataKey::PRIVATE_KEY}, {EChatChannel::Clan, ChatDataKey::CLAN_KEY}};

}  // namespace

std::string BillData::ToString() const { return Format("{{add: {0}, minus: {1}}}", add.ToString(), minus.ToString()); }

EChatChannel ChatData::GetChannel(std::string_view key) {
    for (auto& [channel, name] : keys)
        if (name == key) return channel;
    return EChatChannel::None;
}

std::string_view ChatData::GetChannelKey(EChatChannel channel) {
    auto* key = Find(keys, channel);
    return key ? *key : "";
}

std::string ChatData::ToString() const {
    bool secret = channelType() == EChatChannel::Private;
    return Format(
        "--------Chat Data Begin:----------\nchannel:{0}\ntype:{1}\nid:{2}\nusername:{3}\nmessage:{4}\nmessage2:{5}\n"
        "--------Chat Data End:------------",
        channel, type, id, user.username, secret ? "" : message, message2 ? message2->ToString() : "");
}

// Builds the JSON of both messages only if time and text agree, since that is the costly step. The
// JSON brings in the remaining fields, so two messages with equal text from different senders stay
// distinct.
bool operator==(const ChatData& a, const ChatData& b) {
    return a.time == b.time && a.message == b.message && ToJson(a) == ToJson(b);
}

}  // namespace game
