// The chat window's popup for another player: the profile, a private chat, a friend request and blocking.
#pragma once
#include "game/social/chat_player_info.h"
#include "game/social/forward.h"
#include "game/social/social_utils.h"

namespace game {

// The buttons do not follow the social lists by themselves: after a change to a relationship, call
// Open again.
class ChatPlayerSetting : public Component {
    COMPONENT(ChatPlayerSetting, Component)
    FIELDS(closeBtn, uiChat, playerInfo, introText, playerIdText, clanText, blockText, chatBtn, inviteBtn, blockBtn)

public:
    void Open(const UserInfo& info);
    void Close() { GetObject().SetActive(false); }

protected:
    // Bound once here, unlike the other buttons, because closing does not depend on the player
    // shown.
    void Awake() override { closeBtn->OnClick += {this, &ChatPlayerSetting::Close}; }

private:
    static void SetButton(NorvaneButton& button, bool interactable) { social::SetUsable(button, interactable); }
    void UpdateButtons(const UserInfo& info);
    void Invite(const UserInfo& info);
    void Block(const UserInfo& info);
    // Takes info by value, since the coroutine continues after its caller has returned and a
    // reference could dangle.
    Routine StartRequestBlack(UserInfo info);
    void Unblock(const UserInfo& info);

    Ref<NorvaneButton> closeBtn, chatBtn, inviteBtn, blockBtn;
    Ref<UIChat> uiChat;
    Ref<ChatPlayerInfo> playerInfo;
    Ref<NorvaneText> introText, playerIdText, clanText, blockText;
    // Written by UpdateButtons only while the friends feature is unlocked; otherwise it keeps its
    // last value.
    ERelationShip relationShip{};

public:
    // Unused interface (docs/architecture.md)
    void OnClose(const EventArguments&) { Close(); }
};

}  // namespace game
