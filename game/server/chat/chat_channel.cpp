/*
 * Both searches use the equality of ChatData, which compares whole messages, because a message
 * carries no unique id.
 */
#include "game/server/chat/chat_channel.h"

#include <algorithm>

namespace game {

bool ChatChannel::Contains(const ChatData& message) const { return std::ranges::find(messages, message) != messages.end(); }

void ChatChannel::RemoveMessages(const List& removed) {
    std::erase_if(messages, [&](auto& message) { return std::ranges::find(removed, message) != removed.end(); });
}

}  // namespace game
