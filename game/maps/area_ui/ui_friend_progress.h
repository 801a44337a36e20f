// The marker for the friends who are at one station or tower floor, and the window that lists them.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

using Friends = decltype(PlayerSocial::friendList);

class FriendProgressButton : public Component {
    COMPONENT(FriendProgressButton, Component)
    FIELDS(btn, symbol, friendCountText)

public:
    void Set(const Friends& users);  // not empty; shows the symbol of the first
    void SetButton(Action<> action);

private:
    Ref<NorvaneButton> btn;
    Ref<UILegionSymbol> symbol;
    Ref<NorvaneText> friendCountText;
};

class FriendProgressEntry : public Component {
    COMPONENT(FriendProgressEntry, Component)
    FIELDS(symbol, nameText, levelText, loginText)

public:
    void Set(const UserInfo& user);

private:
    Ref<UILegionSymbol> symbol;
    Ref<NorvaneText> nameText, levelText, loginText;
};

class UIFriendProgress : public UICanvasBase {
    COMPONENT(UIFriendProgress, UICanvasBase)
    FIELDS(closeBtn, scroll, entrySample)

public:
    static constexpr const char* AssetName = "ui_friend_progress";

    static void OpenWith(Friends users);
    void Open(Action<> closed = {}) override;  // the scene keeps rendering behind it
    void Set(const Friends& users);

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeBtn;
    Ref<ScrollView> scroll;
    Ref<FriendProgressEntry> entrySample;
};

}  // namespace game
