// The messages of one chat channel, in order of arrival.
#pragma once
#include "game/server/chat/chat_data.h"

namespace game {

class ChatChannel {
public:
    using List = std::vector<ChatData>;

    ChatChannel() : ChatChannel(List()) {}
    explicit ChatChannel(List stored) : messages(std::move(stored)) { messages.reserve(128); }

    void AddMessage(const ChatData& message) { messages.push_back(message); }
    void RemoveMessages(const List& removed);
    void ClearMessages() { messages.clear(); }
    bool Contains(const ChatData& message) const;
    const List& Messages() const { return messages; }

private:
    List messages;
};

}  // namespace game
