// The chat window. It slides in from the left and shows one tab for each channel; ChatManager stores the messages.
// ui_chat.cpp has the tabs and message lists, ui_chat_private.cpp the conversations, and ui_chat_send.cpp the input.
#pragma once
#include "game/social/chat/chat_utils.h"
#include "game/social/forward.h"
#include "game/ui/common/subscriptions.h"

namespace game {

// The controls of one channel. Those that a channel lacks are hidden.
class ChatChannelPage : public Component {
    COMPONENT(ChatChannelPage, Component)
    FIELDS(scroll, titleText, nameText, numberText, banner, pinned)

public:
    Ref<ScrollView> scroll;
    Ref<NorvaneText> titleText, nameText, numberText;
    Ref<Image> banner;
    Ref<ChatPinnedMessage> pinned;
};

class UIChat : public UICanvasBase {
    COMPONENT(UIChat, UICanvasBase)
    FIELDS(panel, toggleGroup, lockMarks, pages, settingBtn, bg1, bg2, playerSetting, setting, systemMsgSample, normalMsgSample,
           normalMsgSelfSample, emojiSample, privateRecordSample, inputField, inputObj, sendBtn, emojiBtn, emojiPanel,
           emojiCloseBtn, emojiScroll, guildBulletinBoard, clanSymbol, privatePlayerInfo, closePrivateBtn, privatePlayerBtn,
           recordPanel, recordScroll, privateTitle)
    METHODS(DeleteAllRecord)

public:
    static constexpr const char* AssetName = "ui_chat";
    static bool CheckChatPrivateRecord(PromptNode& node);

    void SetOpenChannel(EChatChannel to) { channel = to; }
    void SetOpenChannel(int tabIndex) { channel = chat::ChannelAt(tabIndex); }
    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;

    bool GetAllowChat(const std::string& userId) const { return channel != EChatChannel::Private || privateId != userId; }
    // onShowChatUI is not called if the limit of conversations refuses a new partner.
    void OnOpenPrivateChat(const UserInfo& info, Action<> onShowChatUI);
    void DeleteBlackRecord(const std::string& userId);
    void DeleteAllRecord();

    EChatChannel channel = EChatChannel::World;  // the tab shown, or to show at the next opening
    std::string privateId;                       // the open conversation's partner; empty for the list

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void InitTabs();
    void UpdateTabLocks();
    void OpenChannel();
    void UpdateHeader();
    void SetBg(int type);
    static SpritePtr GetChatBanner(EWorldWar_Camp camp);
    ChatChannelPage& PageOf(EChatChannel of) const { return *pages.at(std::size_t(chat::IndexOf(of))); }
    ScrollView& GetMessageScroll(EChatChannel of) const { return *PageOf(of).scroll; }

    void UpdateChannelMessage();
    void UpdateStrips(EChatChannel source);
    void InitChannelMessage();
    bool AddRow(const ChatData& data, bool isOld);  // false if the current tab does not show the message
    void AddSystemMessage(const ChatData& data, bool isOld);
    void AddMessage(const ChatData& data, bool isOld);
    void PlaceRow(Component& row, bool isOld);
    void AddNewMessage(const ChatData& data);
    void AddOldMessage();
    void OnScrolled();
    bool IsAtBottom() const { return GetMessageScroll(channel).NormalizedPosition(Axis::Vertical) <= 0.01f; }
    void ScrollToBottom();
    void OnAddNewChatMessage(const EventArguments& arguments);
    void OnChannelInfo(const EventArguments& arguments);
    void OnLeaveChannel(const EventArguments& arguments);

    void SetPrivateRecords();
    void RememberPartner(const std::string& userId);
    void AddPrivateRecord(const std::string& userId);
    void SetPrivateRecord(const std::string& userId);
    void OnPrivateMessage(const ChatData& data);
    void UpdatePrivateTitle();
    void OpenPrivate(const std::string& userId);
    void ClosePrivate();
    void OpenPartnerProfile();
    void DeleteRecord(const std::string& userId);
    void RemoveConversation(const std::string& userId);

    void InitInput();
    void InitEmoji();
    void OpenEmojiPanel();
    void CloseEmojiPanel() { emojiPanel->SetActive(false); }
    void OnDeselect() { sendBtn->SetInteractable(true); }
    void OnEndEdit(const std::string& text) { message = text; }
    void OnValueChanged(const std::string& text);
    bool CheckCanSend();  // shows the reason for a refusal
    void OnSendMsg();
    void SetupCdTimer();
    void ShowCooldown(UIMessageBox& box);

    Ref<RectTransform> panel;
    Ref<NorvaneToggleGroup> toggleGroup;  // this and the next two are indexed by chat::IndexOf
    std::vector<Ref<Object>> lockMarks;
    std::vector<Ref<ChatChannelPage>> pages;
    Ref<NorvaneButton> settingBtn, sendBtn, emojiBtn, emojiCloseBtn, closePrivateBtn, privatePlayerBtn;
    Ref<Image> bg1, bg2;
    Ref<ChatPlayerSetting> playerSetting;
    Ref<ChatSetting> setting;
    Ref<ChatSystemMessage> systemMsgSample;
    Ref<ChatMessage> normalMsgSample, normalMsgSelfSample;
    Ref<ChatEmoji> emojiSample;
    Ref<ChatPrivateRecord> privateRecordSample;
    Ref<InputField> inputField;
    Ref<Object> inputObj, emojiPanel, recordPanel;
    Ref<ScrollView> emojiScroll, recordScroll;
    Ref<ChatBulletinBoard> guildBulletinBoard;
    Ref<ClanSymbolModule> clanSymbol;
    Ref<ChatPlayerInfo> privatePlayerInfo;
    Ref<NorvaneText> privateTitle;

    std::string message, inputTextOld;  // the text when editing last ended, and the last one within the width limit
    chat::Conversations privateChatDic;
    OrderedMap<std::string, Ref<ChatPrivateRecord>> recordDic;  // in the order in which the rows were added
    int cdTime = 0, msgInitLimit = 10, msgShowMax = 20;
    Subscriptions subscriptions;         // while the window is shown
    Subscriptions channelSubscriptions;  // also while it is closed
    Shared<RealTimer> cdTimer;
    Ref<UIMessageBox> uiMsgBox;  // the cooldown notice, while it is open
    PlaceablePool<ChatSystemMessage> systemMsgPool;
    PlaceablePool<ChatMessage> normalMsgPool, normalMsgSelfPool;
    PlaceablePool<ChatPrivateRecord> privateRecordPool;
    ChatManager::Messages chatDataList;  // the current tab's history, oldest first
    std::size_t oldestShown = 0;         // an index into chatDataList
    int rowCount = 0;
    bool slidingOut = false;
};

}  // namespace game
