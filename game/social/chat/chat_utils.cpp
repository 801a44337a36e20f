/*
 * Builds, groups, sorts and displays chat messages for the rest of the chat code. Compose stamps
 * an outgoing message with the player, the time and the id its channel needs, and PartnerOf reads
 * that id back to group private messages into conversations. Text on its way to a label goes
 * through DisplayText, which escapes what players wrote but keeps the emojis that LoadEmojiSprites
 * supplies.
 */
#include "game/social/chat/chat_utils.h"

#include "runtime/draw/text_layout.h"

namespace game::chat {

bool IsOwn(const ChatData& data) { return data.user.userid == Game::PlayerData()->userId; }

// The id of a private message is its recipient, so the partner is the sender when that is the
// player. The reference points into data and lives no longer than it.
const std::string& PartnerOf(const ChatData& data) { return data.id == Game::PlayerData()->userId ? data.user.userid : data.id; }

std::string OwnClanId() {
    auto& clan = Game::PlayerData()->clan;
    return clan ? *clan->uid : "";
}

// Times are compared as text, so they need equally many digits: "999" would sort after "1000".
void SortByTime(ChatManager::Messages& messages) { std::ranges::stable_sort(messages, {}, &ChatData::time); }

std::int64_t UnixTime(const ChatData& data) {
    constexpr long long latest = 32'503'680'000;  // the year 3000; the text comes from the network
    // Unreadable text gives 0, and a number too large for long long ends up at latest.
    return std::clamp(std::strtoll(data.time.c_str(), nullptr, 10), 0LL, latest);
}

Conversations PrivateConversations() {
    auto messages = Stored(EChatChannel::Private);
    SortByTime(messages);
    Conversations conversations;
    for (auto& message : messages) conversations[PartnerOf(message)].push_back(message);
    return conversations;
}

std::optional<ChatData> Compose(EChatChannel channel, MessageType type, std::string text, const std::string& partnerId) {
    ChatData data{.channel = std::string(ChatData::GetChannelKey(channel)),
                  .type = type,
                  .user = UserInfo(*Game::PlayerData()),
                  .message = std::move(text),
                  .time = ToText(DateTimeUtils::UtcNowTimestampSync())};
    if (channel == EChatChannel::Clan) data.id = OwnClanId();
    if (channel == EChatChannel::Private) data.id = partnerId;
    if (channel == EChatChannel::Camp) {
        data.id = ServerAPI::GetCampChannelId();
        if (data.id.empty()) return {};
    }
    return data;
}

std::string EscapeKeepingEmojis(std::string_view text) {
    std::string shown;
    for (auto tag = text.find('<'); tag != text.npos; tag = text.find('<')) {
        shown += text.substr(0, tag);
        text.remove_prefix(tag);
        std::size_t length = 0;
        // The longest match wins, in case one emoji's text begins another's. Without a match only
        // the '<' is escaped and skipped, so each round moves on.
        for (auto& [id, emoji] : GameTable::Emoji->DataMap)
            if (text.starts_with(emoji->Message)) length = std::max(length, emoji->Message.size());
        shown += length > 0 ? std::string(text.substr(0, length)) : EscapeMarkup("<");
        text.remove_prefix(std::max<std::size_t>(length, 1));
    }
    return shown += text;
}

std::string DisplayText(const ChatData& data) {
    auto text = ChatManager::GetLocalMessage(data);
    return data.channelType() == EChatChannel::System || IsReport(data) ? text : EscapeKeepingEmojis(text);
}

// The table lists the emojis in the order of their sprite numbers. The lower numbers are the stars of each quality.
void LoadEmojiSprites() {
    constexpr std::size_t firstEmoji = 10;
    // Ten empty places move the table's first emoji to sprite 10.
    std::vector<Shared<Sprite>> sprites(firstEmoji);
    for (auto& [id, emoji] : GameTable::Emoji->DataMap) sprites.push_back(Game::GetEmojiSprite(emoji->IconName));
    SetTextSprites(std::move(sprites));
}

}  // namespace game::chat
