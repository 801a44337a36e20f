// The chat window's settings, and a channel's bulletin board with its editor.
#pragma once
#include "game/social/chat/chat_utils.h"

namespace game {

// Chooses the channels that the ticker shows, and whether only friends may send private messages.
class ChatSetting : public Component {
    COMPONENT(ChatSetting, Component)
    FIELDS(closeBtn, toggles, campLock, guildLock, clanLock, friendOnlyToggle)

public:
    bool IsOpen() const { return GetObject().ActiveSelf(); }
    void Open();
    void Close();

protected:
    void Awake() override;

private:
    void SetCampToggle(bool locked) { SetLocked(EChatChannel::Camp, *campLock, locked); }
    void SetGuildToggle(bool locked) { SetLocked(EChatChannel::Guild, *guildLock, locked); }
    void SetClanToggle(bool locked) { SetLocked(EChatChannel::Clan, *clanLock, locked); }
    void SetLocked(EChatChannel channel, Object& mark, bool locked);
    void OnToggleValueChanged(NorvaneToggle& toggle);
    void UpdateChatSetting();

    Ref<NorvaneButton> closeBtn;
    std::vector<Ref<NorvaneToggle>> toggles;  // see chat::ChannelAt
    Ref<Object> campLock, guildLock, clanLock;
    Ref<NorvaneToggle> friendOnlyToggle;
};

class ChatEditBulletinBoardWindow : public Component {
    COMPONENT(ChatEditBulletinBoardWindow, Component)
    FIELDS(editInputField, editConfirmBtn, editCancelBtn, editCancelEmptyBtn)

public:
    void Set(EChatChannel to) { channel = to; }
    void OpenEditWindow();
    void CloseEditWindow() { GetObject().SetActive(false); }
    void OnModifyBulletinBoard(const std::string& message);

protected:
    void Awake() override;

private:
    void OnClickEditConfirmBtn() { OnModifyBulletinBoard(editInputField->Text()); }

    Ref<InputField> editInputField;
    Ref<NorvaneButton> editConfirmBtn, editCancelBtn, editCancelEmptyBtn;
    EChatChannel channel = EChatChannel::None;
};

// The notice of a guild's or camp's leader. It changes when the server echoes the new message.
class ChatBulletinBoard : public Component {
    COMPONENT(ChatBulletinBoard, Component)
    FIELDS(messageContain, nameText, contentText, editBtn, clearBtn, editWindow)

public:
    void Set(EChatChannel channel);
    void CloseEditWindow() { editWindow->CloseEditWindow(); }

protected:
    void Awake() override;

private:
    void OnClickEditBtn() { editWindow->OpenEditWindow(); }
    void OnClickClearBtn() { editWindow->OnModifyBulletinBoard(""); }

    Ref<Object> messageContain;
    Ref<NorvaneText> nameText, contentText;
    Ref<NorvaneButton> editBtn, clearBtn;
    Ref<ChatEditBulletinBoardWindow> editWindow;
};

}  // namespace game
