// The ticker that shows the latest chat lines outside the chat window. Its layout part is chat_ticker.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

class ChatPopMessage : public Component {
    COMPONENT(ChatPopMessage, Component)
    FIELDS(chatMessage)

public:
    void Set(const ChatData& data);
    void ShortenToFit();  // once it is laid out

private:
    Ref<NorvaneText> chatMessage;
};

// A tap sends EUIEvent::OpenChatUI with the channel of the newest line; the hosting screen opens the window.
class ChatPopMessageWindow : public Component {
    COMPONENT(ChatPopMessageWindow, Component)
    FIELDS(scroll, chatPopMessage, openChatBtn, speed)

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { subscriptions.Clear(); }

private:
    void OnAddNewChatMessage(const EventArguments& arguments);
    void OnUpdateChatHistoryMessage();
    void SetHistoryShowMessage(std::span<const ChatData> messages);
    Routine AddNewMessage(ChatData data);
    void AddMessage(const ChatData& data);
    Routine ShortenLines();
    void Clear();
    void OpenChat();

    Ref<ScrollView> scroll;
    Ref<ChatPopMessage> chatPopMessage;
    Ref<NorvaneButton> openChatBtn;
    float speed = 0.5f;  // seconds per slide
    Subscriptions subscriptions;
    std::optional<EChatChannel> currentChannel;
    std::deque<Ref<ChatPopMessage>> msgObjList;  // oldest first
};

}  // namespace game
