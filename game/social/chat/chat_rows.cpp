/*
 * Fills the chat window's rows from messages and user data. In the text rows, ShowText sets the
 * text and marks the layout, which then asks GetLayoutSize for a height that follows the text. Set
 * can run again on a row with other data, so click handlers are replaced, not added. The pinned
 * row also moves the top of the list, and an emoji writes into the input field.
 */
#include "game/social/chat/chat_rows.h"

#include "game/social/chat/chat_player_setting.h"

namespace game {

REGISTER(ChatTextRow)
REGISTER(ChatMessage)
REGISTER(ChatSystemMessage)
REGISTER(ChatPinnedMessage)
REGISTER(ChatPrivateRecord)
REGISTER(ChatEmoji)

namespace {

void OpenProfileOnClick(const Ref<NorvaneButton>& button, const Ref<ChatPlayerSetting>& popup, const UserInfo& user) {
    // Both references are optional in a message row. The handler copies user, which may not
    // outlive this call.
    if (button && popup) SetClickHandler(button, {popup.get(), [=] { popup->Open(user); }});
}

}  // namespace

LayoutSize ChatTextRow::GetLayoutSize(Axis axis) {
    if (axis == Axis::Horizontal) return {.min = 0, .preferred = 0};
    // A ChatMessage with 40 of text reports a minimum of 117 and a preferred height of 40 + 70 =
    // 110.
    return {.min = MinHeight(), .preferred = contentRt ? TextHeight() + Padding() : 0};
}

void ChatTextRow::ShowText(std::string_view text) {
    contentText->SetText(text);
    MarkLayout(*this);
}

void ChatMessage::Set(const ChatData& chatData) {
    constexpr float maxTextWidth = 934, bubblePadding = 61;
    auto& user = chatData.user;
    if (playerInfo) playerInfo->Set(user);
    OpenProfileOnClick(playerSettingBtn, playerSetting, user);
    ShowText(chat::EscapeKeepingEmojis(chatData.message));
    auto time = DateTimeUtils::UnixToDataTimeLocal(chat::UnixTime(chatData));
    timeText->SetText(Format("{0:00}:{1:00}", time.Hour(), time.Minute()));

    // Measured after ShowText, as the width depends on the new text. A width of 300.2 gives 301
    // and a bubble of 362; 1200 is capped at 934, with a bubble of 995.
    float width = std::min(std::ceil(contentText->Label().PreferredWidth()), maxTextWidth);
    contentRt->SetSize(Axis::Horizontal, width);
    bgRt->SetSize(Axis::Horizontal, width + bubblePadding);
    if (!useMedal) return;
    campIconObj->SetActive(user.worldwar.campId >= 1);
    if (user.worldwar.campId >= 1) campIcon->SetSprite(Game::GetWorldWarCampSprite(user.worldwar.campId));
    rankTypeObj->SetActive(false);
    ShowArenaMedal(user, *pvpBadgeObj, *pvpBadge);
}

void ChatSystemMessage::Set(const ChatData& chatData) {
    timeText->SetText(DateTimeUtils::ToLocalTimeString(chat::UnixTime(chatData)));
    ShowText(chat::DisplayText(chatData));
    // A reused row may still carry the report sprite, so a system message clears the override.
    if (chatData.channelType() == EChatChannel::Camp) bg->SetOverrideSprite(reportSprite);
    if (chatData.channelType() == EChatChannel::System) bg->SetOverrideSprite(nullptr);
}

void ChatPinnedMessage::Set(EChatChannel channel, ScrollView& scroll) {
    constexpr float listOffset = 24, gap = 6;
    bool isSystem = channel == EChatChannel::System;
    auto& list = RectTransform::Of(scroll);
    auto& naturalTop = isSystem ? scrollTopOffset1 : scrollTopOffset2;
    // Measured once, before the list is first moved. Measuring again would start from the lowered
    // top and push the list further down with each call.
    if (!naturalTop) naturalTop = list.OffsetMax().y;

    const ChatData* newest = nullptr;
    // The system channel accepts any message, the others only pinned ones. Because of >=, the
    // later stored of two messages with equal times wins.
    for (auto& message : chat::Stored(channel))
        if ((isSystem || message.type == chat::pinned) && (!newest || message.time >= newest->time)) newest = &message;
    GetObject().SetActive(newest != nullptr);
    float height = 0;
    if (newest) {
        ShowText(chat::DisplayText(*newest));
        UpdateLayout();  // the height depends on the width of a tab that may just have been shown
        height = TextHeight() + listOffset;
        RectTransform::Of(*this).SetSize(Axis::Vertical, height - gap);
    }
    // With 40 of text, height is 64: the row gets 58 and the list starts 64 below its natural top.
    // Without a message, height is 0 and the list returns to that top.
    list.SetOffsets(list.OffsetMin(), {list.OffsetMax().x, *naturalTop - height});
}

void ChatPrivateRecord::Set(const std::string& userId, Action<> onClick, Action<> onDelete) {
    auto user = ChatManager::instance().GetUserInfo(userId);
    playerInfo->Set(user);
    SetClickHandler(btn, {this, [onClick] { onClick(); }});
    SetClickHandler(deleteBtn, {this, [onDelete] { onDelete(); }});
    OpenProfileOnClick(playerSettingBtn, playerSetting, user);
    prompt->Set(Game::GetChatPrivateRecordNode(user.userid));

    const ChatData* last = nullptr;
    // A message belongs to this conversation if either its author or its id matches the player.
    for (auto& message : chat::Stored(EChatChannel::Private))
        if ((message.user.userid == userId || message.id == userId) && (!last || message.time >= last->time)) last = &message;
    lastMessageText->SetText(last ? chat::EscapeKeepingEmojis(last->message) : "");
}

void ChatEmoji::Set(const EmojiData& emojiData) {
    SetClickHandler(btn, {this, [this, emoji = emojiData.Message] { Insert(emoji); }});
    icon->SetSprite(Game::GetEmojiSprite(emojiData.IconName));
}

void ChatEmoji::Insert(const std::string& emoji) {
    auto text = inputField->Text();
    int position = inputField->StringPosition();
    // The caret counts UTF-16 units but text is indexed in bytes: after a single "é", position 1
    // is byte offset 2 in UTF-8.
    text.insert(Utf16Offset(text, position), emoji);
    inputField->SetTextWithoutNotify(text);
    inputField->Select();
    inputField->SetStringPosition(position + Utf16Length(emoji));
    // The text was set without notifying, so listeners are called by hand, once text and caret are
    // both final.
    inputField->onValueChanged(*inputField, text);
}

}  // namespace game
