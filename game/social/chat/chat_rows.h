// The rows of the chat window: messages, system lines, the pinned message, conversations and emojis.
#pragma once
#include "game/social/chat/chat_utils.h"
#include "game/social/chat_player_info.h"
#include "game/social/forward.h"

namespace game {

// A row whose height follows its text.
class ChatTextRow : public Component, public LayoutPart {
    COMPONENT(ChatTextRow, Component)
    FIELDS(contentText, contentRt)

public:
    LayoutSize GetLayoutSize(Axis axis) override;

protected:
    void ShowText(std::string_view text);
    float TextHeight() const { return contentText->Label().PreferredHeight(); }
    virtual float MinHeight() const { return 0; }
    virtual float Padding() const { return 68; }

    Ref<NorvaneText> contentText;
    Ref<RectTransform> contentRt;
};

class ChatMessage : public ChatTextRow {
    COMPONENT(ChatMessage, ChatTextRow)
    FIELDS(bgRt, timeText, useMedal, campIconObj, campIcon, rankTypeObj, pvpBadgeObj, pvpBadge, playerInfo, playerSetting,
           playerSettingBtn)

public:
    void Set(const ChatData& chatData);

private:
    float MinHeight() const override { return 117; }
    float Padding() const override { return 70; }

    Ref<RectTransform> bgRt;
    Ref<NorvaneText> timeText;
    bool useMedal = false;
    Ref<Object> campIconObj, rankTypeObj, pvpBadgeObj;
    Ref<Image> campIcon;
    Ref<PVPBadgeIcon> pvpBadge;
    // These three are optional.
    Ref<ChatPlayerInfo> playerInfo;
    Ref<ChatPlayerSetting> playerSetting;
    Ref<NorvaneButton> playerSettingBtn;
};

// A system message or a camp report.
class ChatSystemMessage : public ChatTextRow {
    COMPONENT(ChatSystemMessage, ChatTextRow)
    FIELDS(timeText, bg, reportSprite)

public:
    void Set(const ChatData& chatData);

private:
    float MinHeight() const override { return 112.5f; }

    Ref<NorvaneText> timeText;
    Ref<Image> bg;
    SpritePtr reportSprite;
};

// Shows a channel's newest pinned message, and lowers the top of its list to make room.
class ChatPinnedMessage : public ChatTextRow {
    COMPONENT(ChatPinnedMessage, ChatTextRow)
    FIELDS()

public:
    void Set(EChatChannel channel, ScrollView& scroll);

private:
    float MinHeight() const override { return 97.5f; }

    std::optional<float> scrollTopOffset1, scrollTopOffset2;  // the list's natural top: for the system channel, and the others
};

class ChatPrivateRecord : public Component {
    COMPONENT(ChatPrivateRecord, Component)
    FIELDS(btn, deleteBtn, playerInfo, prompt, playerSetting, playerSettingBtn, lastMessageText)

public:
    void Set(const std::string& userId, Action<> onClick, Action<> onDelete);

private:
    Ref<NorvaneButton> btn, deleteBtn, playerSettingBtn;
    Ref<ChatPlayerInfo> playerInfo;
    Ref<NorvanePrompt> prompt;
    Ref<ChatPlayerSetting> playerSetting;
    Ref<NorvaneText> lastMessageText;
};

class ChatEmoji : public Component {
    COMPONENT(ChatEmoji, Component)
    FIELDS(btn, icon, inputField)

public:
    void Set(const EmojiData& emojiData);

private:
    void Insert(const std::string& emoji);

    Ref<NorvaneButton> btn;
    Ref<Image> icon;
    Ref<InputField> inputField;
};

}  // namespace game
