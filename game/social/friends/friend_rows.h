// The rows of suggested players, received requests and blocked players.
#pragma once
#include "game/social/chat_player_info.h"

namespace game {

class FriendRowBase : public Component {
    COMPONENT(FriendRowBase, Component)
    FIELDS(symbol, nameText, levelText, onlineTimeText, introText)

protected:
    void Show(const UserInfo& user, Action<> changed);

    Shared<UserInfo> info;
    Action<> onRefresh;  // called after a successful command

private:
    Ref<UILegionSymbol> symbol;
    Ref<NorvaneText> nameText, levelText, onlineTimeText, introText;  // introText is optional
};

class FriendAddInfo : public FriendRowBase {
    COMPONENT(FriendAddInfo, FriendRowBase)
    FIELDS(requestBtn)

public:
    void Set(const UserInfo& user, bool isRequested, Action<> onRequestFriend);
    const Ref<NorvaneButton>& RequestButton() const { return requestBtn; }

private:
    void SetRequestStatus(bool interactable);
    void OnRequestBtnClicked();

    Ref<NorvaneButton> requestBtn;
};

class FriendRequestInfo : public FriendRowBase {
    COMPONENT(FriendRequestInfo, FriendRowBase)
    FIELDS(acceptBtn, removeBtn, prompt)

public:
    void Set(const UserInfo& user, Action<> refresh);

private:
    void OnAcceptBtnClicked();
    void OnRemoveBtnClicked() { Decide(false); }
    void Decide(bool accepts);

    Ref<NorvaneButton> acceptBtn, removeBtn;
    Ref<NorvanePrompt> prompt;
};

class BlackListInfo : public FriendRowBase {
    COMPONENT(BlackListInfo, FriendRowBase)
    FIELDS(removeBtn)

public:
    void Set(const UserInfo& user, Action<> refresh);

private:
    void OnRemoveBtnClicked();

    Ref<NorvaneButton> removeBtn;
};

// Switches the button on or off, and dims its label to match.
void EnableCaptionedButton(NorvaneButton& button, bool on);

}  // namespace game
