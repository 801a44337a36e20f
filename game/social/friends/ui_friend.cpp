/*
 * Runs the friends screen: one toggle per tab, each showing its panel and having it fill itself
 * again from the shared social lists. The request and block panels rebuild all their rows in Init,
 * and pass Init to the rows as the callback for a successful command. While the screen is enabled,
 * events about the lists keep the request toggle and the counter up to date. Open resets the tabs
 * before it selects the first one.
 */
#include "game/social/friends/ui_friend.h"

#include "game/competitive/arena/ui_pvp_friend.h"
#include "game/social/chat/ui_chat.h"
#include "game/social/friends/friend_add.h"
#include "game/social/friends/friend_list.h"
#include "game/ui/common/tips/ui_tip.h"

namespace game {

REGISTER(FriendRequest)
REGISTER(BlackList)
REGISTER_SCREEN(UIFriend, UIFriend::AssetName)
PROMPT_CHECKS(FriendRequest, CheckNewFriendRequest)

bool FriendRequest::CheckNewFriendRequest(PromptNode& node) {
    auto& player = Game::PlayerData();
    // The order of the tests matters: player and social must be known to exist before social is
    // asked about the node.
    return player && player->social && Game::PromptCache() &&
           player->social->isNewFriendRequest(PromptNodeExtension::GetSubID(node)) && PlayerSocial::isUnlock();
}

void FriendRequest::OnEnable() {
    // New social data rebuilds the rows, even while a row's command is pending.
    subscriptions.Add(EPlayerDataEvent::UpdateSocial, {this, &FriendRequest::Init});
    social::Lists().SetAllFriendRequestRead();
}

void FriendRequest::OnDisable() {
    subscriptions.Clear();
    // The player data may already be gone when the panel is disabled.
    if (Game::PlayerData()) Game::UpdateAllFriendRequestNode();
}

void FriendRequest::Init() {
    // Old rows go first, or each refresh would add the whole list again.
    ClearEntries(*scroll->content);
    for (auto& user : social::Lists().auditList)
        AddEntry(friendRequestModule, *scroll->content).Set(*user, {this, &FriendRequest::Init});
    ScrollToTop(*scroll);
}

void BlackList::Init() {
    ClearEntries(*scroll->content);
    for (auto& user : social::Lists().blackList) AddEntry(blackModule, *scroll->content).Set(*user, {this, &BlackList::Init});
    empty->SetActive(social::Lists().blackList.empty());
    ScrollToTop(*scroll);
}

void UIFriend::Awake() {
    UICanvasBase::Awake();
    AddTab(*friendListToggle, *friendList, {this, [this] { friendList->Init({this, &UIFriend::OpenPrivateChat}); }});
    AddTab(*friendAddToggle, *friendAdd, {friendAdd.get(), &FriendAdd::Init});
    AddTab(*friendRequestToggle, *friendRequest, {friendRequest.get(), &FriendRequest::Init});
    AddTab(*blackListToggle, *blackList, {blackList.get(), &BlackList::Init});
    tipBtn->OnClick += [] { UITip::OpenMessage("2721", "2722"); };  // "Friends"
    defenseBtn->OnClick += [] { OpenScreen<UIPVPFriend>(); };
}

void UIFriend::AddTab(NorvaneToggle& tab, Component& panel, Action<> init) {
    // Copies init, because the parameter is gone by the time the toggle changes. The panel is held
    // by reference and must live as long as the tab.
    auto onChanged = [this, &panel, init](NorvaneToggle& toggle) {
        // Runs for the tab being left as well, which only hides its panel. For the new tab,
        // activation comes before init, so the panel is active when it is filled.
        panel.GetObject().SetActive(toggle.IsOn());
        if (!toggle.IsOn()) return;
        // The comparison serves as the index: false picks sprite 0 for three of the tabs, true
        // picks sprite 1 for the blocked players.
        friendIcon->SetSprite(friendSprites.at(&toggle == blackListToggle.get()));
        ShowCount(&toggle == blackListToggle.get());
        init();
    };
    tab.OnValueChanged += {this, onChanged};
}

void UIFriend::OnEnable() {
    UICanvasBase::OnEnable();
    subscriptions.Add(EPlayerDataEvent::UpdateSocial, {this, &UIFriend::SetFriendRequestToggle});
    subscriptions.Add(EUIEvent::UpdateAuditList, {this, &UIFriend::SetFriendRequestToggle});
    subscriptions.Add(EUIEvent::UpdateFriendList, {this, &UIFriend::UpdateFriendNumText});
    subscriptions.Add(EUIEvent::UpdateBlackList, {this, &UIFriend::UpdateFriendNumText});
}

void UIFriend::OnDisable() {
    UICanvasBase::OnDisable();
    subscriptions.Clear();
}

void UIFriend::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    // The silent reset runs no tab handler, so the panels of the other tabs are hidden by hand
    // below.
    for (auto& toggle : toggleGroup->Toggles()) toggle->SetIsOnSilently(false);
    friendInfo->Close();  // the back key may have closed the screen under it
    SetShown(blackList, false);
    SetShown(friendAdd, false);
    SetShown(friendRequest, false);
    SetFriendRequestToggle();
    toggleGroup->NotifyToggles(0);
}

void UIFriend::Close() {
    UICanvasBase::Close();
    Game::SetupRefreshSocialTimer(false);
}

Action<> UIFriend::GetCommand(const std::string&) { return UICanvasBase::GetCommand("open"); }

void UIFriend::SetFriendRequestToggle() {
    bool hasRequests = !social::Lists().auditList.empty();
    float alpha = hasRequests ? 1 : 100 / 255.f;
    // Not the silent variant, so that the tab handler hides the panel once the last request is
    // gone. Otherwise an empty tab would stay open behind a disabled toggle.
    if (!hasRequests) friendRequestToggle->SetIsOn(false);
    friendRequestToggle->SetInteractable(hasRequests);
    UIUtils::SetAlpha(friendRequestToggle->TargetImage(), alpha);
    UIUtils::SetAlpha(friendRequestToggle->labelText->Label(), alpha);
    UpdateFriendNumText();
}

void UIFriend::ShowCount(bool ofBlocked) {
    auto& users = ofBlocked ? social::Lists().blackList : social::Lists().friendList;
    float limit = Game::GetParameterTableValue(ofBlocked ? "BLACKED_COUNT" : "FRIEND_COUNT");
    friendNumText->SetText(Format("{0}/{1}", int(users.size()), limit));
}

void UIFriend::OpenPrivateChat(const UserInfo& info) { OpenChat(info); }

void UIFriend::OpenChat(std::optional<UserInfo> partner) {
    // Holds its own copy of the partner, so it does not depend on the caller's user. The chat is
    // opened before the private conversation is selected.
    auto open = [partner](UIChat& chat) {
        chat.Open();
        if (partner) chat.OnOpenPrivateChat(*partner, {});
    };
    // The lock is taken before WithScreen is called, and is undone here only if that returns
    // false.
    Lock();
    if (!WithScreen<UIChat>(open)) Unlock();
}

}  // namespace game
