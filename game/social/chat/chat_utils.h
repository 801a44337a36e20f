// Composing, grouping and displaying chat messages.
#pragma once
#include <bit>
#include "game/social/social_utils.h"

namespace game::chat {

// Values of ChatData::type.
enum MessageType { ordinary, pinned, campReport, bulletinBoard };

// Tabs and settings are in the order of the channel bits, starting with System.
inline EChatChannel ChannelAt(int index) { return EChatChannel(1 << (index + 1)); }
inline int IndexOf(EChatChannel channel) { return std::max(std::countr_zero(unsigned(channel)) - 1, 0); }
inline const ChatManager::Messages& Stored(EChatChannel channel) { return ChatManager::instance()[channel]; }
inline bool IsReport(const ChatData& data) { return data.channelType() == EChatChannel::Camp && data.type == campReport; }

bool IsOwn(const ChatData& data);
const std::string& PartnerOf(const ChatData& data);  // of a private message
std::string OwnClanId();                             // empty without a clan
void SortByTime(ChatManager::Messages& messages);
std::int64_t UnixTime(const ChatData& data);

using Conversations = OrderedMap<std::string, ChatManager::Messages>;  // by partner, oldest message first
Conversations PrivateConversations();

// A message from the player. Empty for the camp channel if no war has started.
std::optional<ChatData> Compose(EChatChannel channel, MessageType type, std::string text, const std::string& partnerId = {});

// Escapes all markup except the emojis of the table.
std::string EscapeKeepingEmojis(std::string_view text);
// The message in the player's language. Only what the server wrote keeps its markup.
std::string DisplayText(const ChatData& data);
void LoadEmojiSprites();  // makes labels show the emojis

}  // namespace game::chat
