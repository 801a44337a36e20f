// The friend list tab: sorting, daily gifts, profiles and friendly battles.
#pragma once
#include "game/social/chat_player_info.h"
#include "game/ui/common/subscriptions.h"

namespace game {

// The numeric values matter, since the click handlers take the filter as an int and the controls
// stand in this order. A value moved here must be moved among the controls too.
ENUM(EFriendInfoFilter, Level, OnlineTime, Rating, MainStory, PVP, Camp)

// Sorts by the column, then by combat power, then by level.
Users SortFriends(Users friends, EFriendInfoFilter column, bool descending);

// The sort order and its controls, which are in the order of EFriendInfoFilter.
struct FriendListManager {
    Ref<NorvaneToggleGroup> filterToggleGroup;
    std::vector<Ref<NorvaneButton>> filterBtns;
    std::vector<Ref<Image>> sortSigns;
    std::vector<SpritePtr> signSprites;  // ascending, descending
    FIELDS(filterToggleGroup, filterBtns, sortSigns, signSprites)

    void Init(Component& owner, Action<> refresh);
    // The int is a position in EFriendInfoFilter, so 0 stands for Level and 5 for Camp.
    void OnClickFilterToggle(int filter);
    void OnClickFilterButton(int filter);

    // With these two defaults the lowest loginTime comes first: in friends_test.cpp the times 100,
    // 200 and 300 are listed in that order.
    EFriendInfoFilter Filter = EFriendInfoFilter::OnlineTime;
    bool IsDescending = true;
    Action<> onRefresh;
};

// A friend's profile popup.
class FriendInfo : public Component {
    COMPONENT(FriendInfo, Component)
    FIELDS(closeBtn, playerInfo, onlineTimeText, introText, playerIdText, ratingText, clanText, mainstoryText, pvpRankNumberText,
           unFriendBtn)

public:
    void Open(const UserInfo& user);
    // Only hides the popup and leaves info as it is. UIFriend::Open relies on this to start
    // without a profile on top.
    void Close() { GetObject().SetActive(false); }
    void UnFriend();

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeBtn, unFriendBtn;
    Ref<ChatPlayerInfo> playerInfo;
    Ref<NorvaneText> onlineTimeText, introText, playerIdText, ratingText, clanText, mainstoryText, pvpRankNumberText;
    // A copy of the user, because UnFriend is given none.
    UserInfo info;
};

class FriendListInfo : public Component {
    COMPONENT(FriendListInfo, Component)
    FIELDS(friendInfoBtn, friendInfo, symbol, nameText, combatPowerText, privateChatBtn, pvpBtn, sendGiftBtn, receiveGiftBtn,
           prompt, onlineObj, levelText, onlineTimeText, mainstoryObj, mainstoryIdText, mainstoryText, pvpObj, pvpTier,
           pvpRankNumberText, campObj, hasCampObj, noCampObj, rankType, campBtn)

public:
    // onPrivate receives the user as an argument, so one callback can serve many rows.
    void Set(const UserInfo& user, EFriendInfoFilter filter, Action<const UserInfo&> onPrivate);

protected:
    void Awake() override;

private:
    void ShowInfoByType(EFriendInfoFilter filter);
    void ShowCamp();
    void OnFriendInfoBtnClicked() { friendInfo->Open(info); }
    void OnPVPBtnClicked();
    void OnSendGift();
    void OnReceiveGift();

    Ref<NorvaneButton> friendInfoBtn, privateChatBtn, pvpBtn, sendGiftBtn, receiveGiftBtn, campBtn;
    Ref<FriendInfo> friendInfo;
    Ref<UILegionSymbol> symbol;
    Ref<NorvaneText> nameText, combatPowerText, levelText, onlineTimeText, mainstoryIdText, mainstoryText, pvpRankNumberText;
    Ref<NorvanePrompt> prompt;
    Ref<Object> onlineObj, mainstoryObj, pvpObj, campObj, hasCampObj, noCampObj, rankType;
    Ref<PVPTierIcon> pvpTier;
    // Held by value: OnFriendInfoBtnClicked hands this copy to the popup, so a later change to the
    // user in the social lists does not reach it by itself.
    UserInfo info;
    Action<const UserInfo&> onPrivateBtnClicked;
};

class FriendList : public Component {
    COMPONENT(FriendList, Component)
    FIELDS(manager, scroll, friendModule, giftAllBtn, empty)

public:
    static bool CheckNewFriendList(PromptNode& node);

    // UIFriend runs this each time the tab is switched on, so it has to stand repeated calls on
    // the same object. The benchmark also passes an empty callback.
    void Init(Action<const UserInfo&> onPrivate);
    // SortFriends takes its list by value, so the stored friendList keeps its own order. Each call
    // sorts again; keep the result rather than calling this in a loop.
    Users GetShowList() const { return SortFriends(social::Lists().friendList, manager.Filter, manager.IsDescending); }

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void RefreshFriendList();
    void OnRefresh();
    void OnGiftAll();

    FriendListManager manager;
    Ref<ScrollView> scroll;
    Ref<FriendListInfo> friendModule;
    Ref<NorvaneButton> giftAllBtn;
    Ref<Object> empty;
    Action<const UserInfo&> onPrivateBtnClicked;
    PlaceablePool<FriendListInfo> friendPool;
    Subscriptions subscriptions;
};

}  // namespace game
