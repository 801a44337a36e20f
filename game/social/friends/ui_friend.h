// The friends screen, with tabs for the friend list, adding friends, received requests and blocked players.
#pragma once
#include "game/social/forward.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

// Rebuilt from auditList when its tab is opened, on social updates while it is enabled, and after
// a request is answered.
class FriendRequest : public Component {
    COMPONENT(FriendRequest, Component)
    FIELDS(scroll, friendRequestModule)

public:
    // Static, so the prompt can be checked without an instance of the panel.
    static bool CheckNewFriendRequest(PromptNode& node);
    void Init();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<ScrollView> scroll;
    Ref<FriendRequestInfo> friendRequestModule;
    // Filled in OnEnable and cleared in OnDisable, so a hidden panel does not rebuild its rows.
    Subscriptions subscriptions;
};

// Has no subscriptions of its own: it is rebuilt when its tab is opened and after a player is
// unblocked.
class BlackList : public Component {
    COMPONENT(BlackList, Component)
    FIELDS(scroll, blackModule, empty)

public:
    void Init();

private:
    Ref<ScrollView> scroll;
    Ref<BlackListInfo> blackModule;
    // Active only while no player is blocked.
    Ref<Object> empty;
};

class UIFriend : public UICanvasBase {
    COMPONENT(UIFriend, UICanvasBase)
    FIELDS(friendIcon, friendSprites, friendNumText, toggleGroup, friendListToggle, friendAddToggle, friendRequestToggle,
           blackListToggle, tipBtn, defenseBtn, friendList, friendAdd, friendRequest, blackList, friendInfo)

public:
    // The layout in friend_list_bench.cpp spells this name out, so change both together.
    static constexpr const char* AssetName = "ui_friend";

    void Open(Action<> closed = {}) override;
    void Close() override;
    Action<> GetCommand(const std::string& command) override;  // every command opens the screen
    void OpenPrivateChat(const UserInfo& info);

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    // Call once per tab, since each call adds another handler to the toggle.
    void AddTab(NorvaneToggle& tab, Component& panel, Action<> init);
    void SetFriendRequestToggle();
    // The blocked players' count belongs to their tab; the other tabs show the number of friends.
    void UpdateFriendNumText() { ShowCount(blackListToggle->IsOn()); }
    void ShowCount(bool ofBlocked);
    void OpenChat(std::optional<UserInfo> partner);

    Ref<Image> friendIcon;
    // Both sprites are required, because the lookup uses at().
    std::vector<SpritePtr> friendSprites;  // friends, blocked players
    Ref<NorvaneText> friendNumText;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<NorvaneToggle> friendListToggle, friendAddToggle, friendRequestToggle, blackListToggle;
    Ref<NorvaneButton> tipBtn, defenseBtn;
    Ref<FriendList> friendList;
    Ref<FriendAdd> friendAdd;
    Ref<FriendRequest> friendRequest;
    Ref<BlackList> blackList;
    Ref<FriendInfo> friendInfo;
    Subscriptions subscriptions;

public:
    // Unused interface (docs/architecture.md)
    void OpenChatUI() { OpenChat(std::nullopt); }
};

}  // namespace game
