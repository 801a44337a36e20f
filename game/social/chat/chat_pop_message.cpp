/*
 * Shows the latest chat lines in a scroll view that holds at most three. Enabling the ticker, or a
 * change to the history, the settings or the channels, rebuilds it from the two newest stored
 * messages. A single new message is appended by a queued routine that slides the list up. Both
 * paths end in AddMessage, which creates or reuses a line, schedules the shortening of long lines
 * and records the channel that a tap opens.
 */
#include "game/social/chat/chat_pop_message.h"

#include "game/social/chat/chat_utils.h"

namespace game {

REGISTER(ChatPopMessage)
REGISTER(ChatPopMessageWindow)

namespace {

std::string TickerLabel(const ChatData& data) {
    // Tested before the channel, so a report gets its own label whichever channel carries it.
    if (chat::IsReport(data)) return "[" + Game::GetMessage("2598") + "]";
    switch (data.channelType()) {
        case EChatChannel::System: return Game::GetMessage("2590");
        case EChatChannel::World: return Game::GetMessage("2591");
        case EChatChannel::Camp: return Game::GetMessage("2592");
        case EChatChannel::Guild:
        case EChatChannel::Clan: return Game::GetMessage("2593");
        case EChatChannel::Private: return Game::GetMessage("2594");  // "[Whisper]"
        default: return Game::GetMessage("");
    }
}

std::string ColorTag(ETextColor color) {
    return "<color=" + EnumUtils::Attribute<TextColorAttribute>(color)->GetHexString() + ">";
}

// Shared by new messages and rebuilt history, so both apply the same filter.
bool ShowsInTicker(const ChatData& data) {
    return data.type != chat::bulletinBoard && ChatManager::instance().GetPopMsgSetting(data.channelType());
}

}  // namespace

void ChatPopMessage::Set(const ChatData& data) {
    static const auto colorWhite = ColorTag(ETextColor::White), colorYellow = ColorTag(ETextColor::Yellow);
    bool isSystem = data.channelType() == EChatChannel::System || data.user.username == "system";
    auto sender = isSystem ? "" : EscapeMarkup(data.user.username);
    chatMessage->SetText(colorWhite + TickerLabel(data) + colorYellow + sender + colorWhite + ":  " + chat::DisplayText(data));
}

void ChatPopMessage::ShortenToFit() {
    auto& label = chatMessage->Label();
    float room = label.GetRectTransform().Size().x;
    // A width of zero means that the label has not been laid out yet, so there is nothing to
    // measure against.
    if (room <= 0 || label.PreferredWidth() <= room) return;
    auto& shown = label.Shown();
    // Leaves room for two ellipses and then adds one: with 400 of room and an ellipsis 12 wide,
    // the text is cut at 376. The cut must be an offset into Text(), which still contains the
    // color tags.
    auto end = shown.Offset(shown.CharacterAt({room - 2 * label.Measure("…").x, 0}));
    chatMessage->SetText(label.Text().substr(0, end) + "…");
}

void ChatPopMessageWindow::Awake() {
    chat::LoadEmojiSprites();
    openChatBtn->OnClick += {this, &ChatPopMessageWindow::OpenChat};
}

void ChatPopMessageWindow::OnEnable() {
    subscriptions.Add(EUIEvent::OnAddNewChatMessage, {this, &ChatPopMessageWindow::OnAddNewChatMessage});
    for (auto event : {EUIEvent::OnUpdateChatHistoryMessage, EUIEvent::OnUpdateChatPopMessageSetting, EUIEvent::LeaveChannel})
        subscriptions.Add(event, {this, &ChatPopMessageWindow::OnUpdateChatHistoryMessage});
    // Messages that arrived while the ticker was disabled had no subscriber, so the lines are
    // rebuilt from the store.
    OnUpdateChatHistoryMessage();
}

void ChatPopMessageWindow::OnAddNewChatMessage(const EventArguments& arguments) {
    auto* data = arguments.Get<ChatData>(0);
    if (data && ShowsInTicker(*data))
        StartRoutine(this, "AddNewMessage", IfRunning::Queue, StopWhen::Destroyed, AddNewMessage(*data));
}

void ChatPopMessageWindow::OnUpdateChatHistoryMessage() {
    using enum EChatChannel;
    ChatManager::Messages messages;
    for (auto channel : {System, World, Camp, Guild, Private, Clan})
        std::ranges::copy_if(chat::Stored(channel), std::back_inserter(messages), ShowsInTicker);
    chat::SortByTime(messages);
    // After sorting, the newest messages are at the end. The min is needed because last must not
    // ask for more elements than there are.
    SetHistoryShowMessage(std::span(messages).last(std::min<std::size_t>(messages.size(), 2)));
}

void ChatPopMessageWindow::SetHistoryShowMessage(std::span<const ChatData> messages) {
    Clear();
    for (auto& message : messages) AddMessage(message);
    RebuildLayoutNow(*scroll->content);
    scroll->SetNormalizedPosition(Axis::Vertical, 0);
}

// Takes a copy, because a queued run may start long after the event's arguments are gone. Queueing
// also keeps slides from overlapping, as each computes its target from the current position.
Routine ChatPopMessageWindow::AddNewMessage(ChatData data) {
    constexpr float lineHeight = 36;
    AddMessage(data);
    RebuildLayoutNow(*scroll->content);
    // Position 0 is the end of the list, where the new line is already in view.
    if (scroll->NormalizedPosition(Axis::Vertical) <= 0) co_return;
    co_await MoveAnchoredY(scroll->content, scroll->content->AnchoredPosition().y + lineHeight, speed).SetEase(Ease::OutSine);
}

void ChatPopMessageWindow::AddMessage(const ChatData& data) {
    constexpr std::size_t maxLines = 3;
    if (msgObjList.size() < maxLines) {
        msgObjList.push_back(&AddEntry(chatPopMessage, *scroll->content));
    } else {
        // With lines A, B and C, a new message takes over A's object and the order becomes B, C,
        // A. SetAsLast repeats that order on screen, and the jump to the top gives AddNewMessage a
        // distance to slide.
        msgObjList.push_back(msgObjList.front());
        msgObjList.pop_front();
        msgObjList.back()->GetObject().SetAsLast();
        scroll->SetNormalizedPosition(Axis::Vertical, 1);
    }
    msgObjList.back()->Set(data);
    // Replace restarts the wait for each line, so several lines added in one frame are shortened
    // in a single pass.
    StartRoutine(this, "ShortenLines", IfRunning::Replace, StopWhen::Destroyed, ShortenLines());
    currentChannel = chat::IsReport(data) ? EChatChannel::Report : data.channelType();
}

// The ticker itself has no size before its first frame.
Routine ChatPopMessageWindow::ShortenLines() {
    co_await NextFrame();
    for (auto& line : msgObjList) line->ShortenToFit();
}

void ChatPopMessageWindow::Clear() {
    // Also drops queued messages, which would otherwise be appended after the rebuilt history.
    StopRoutines(this);
    KillTweens(scroll->content);
    ClearEntries(*scroll->content);
    msgObjList.clear();
}

void ChatPopMessageWindow::OpenChat() {
    // Empty until the first line has been added, so a tap on an empty ticker does nothing.
    if (!currentChannel) return;
    LogInfo(Format("開啟最新消息的頻道: {0}", *currentChannel));  // opens the latest message's channel
    Game::EventManager().SendEvent(EUIEvent::OpenChatUI, *currentChannel);
}

}  // namespace game
