/*
 * Fills the rows for suggested players, received requests and blocked players, and sends the
 * command behind each button. A row's Set goes through Show, which stores the user and the refresh
 * callback that the click handlers use later. When a command succeeds, the handler first updates
 * the social lists and then calls the callback, because the callback may rebuild the rows from
 * those lists.
 */
#include "game/social/friends/friend_rows.h"

namespace game {

REGISTER(FriendRowBase)
REGISTER(FriendAddInfo)
REGISTER(FriendRequestInfo)
REGISTER(BlackListInfo)

void EnableCaptionedButton(NorvaneButton& button, bool on) {
    button.SetInteractable(on);
    // A disabled button's label drops to about 59% opacity (150 / 255).
    UIUtils::SetAlpha(button.labelText->Label(), on ? 1 : 150 / 255.f);
}

void FriendRowBase::Show(const UserInfo& user, Action<> changed) {
    // Shared ownership lets a pending response and the social lists keep this copy after the row
    // has gone.
    info = MakeShared<UserInfo>(user);
    onRefresh = std::move(changed);
    symbol->UpdateSymbolData(user.symbols);
    // Player names are free text, so markup in them is escaped and shown literally.
    nameText->SetText(EscapeMarkup(user.username));
    levelText->SetText(Game::GetMessage("2652", user.lv));
    onlineTimeText->SetText(user.onlineMsg());
    if (introText) introText->SetText(social::IntroText(user));
}

void FriendAddInfo::Set(const UserInfo& user, bool isRequested, Action<> onRequestFriend) {
    Show(user, std::move(onRequestFriend));
    SetRequestStatus(!isRequested);
    // A player already asked gets no handler, and the button stays disabled.
    if (!isRequested) SetClickHandler(requestBtn, {this, &FriendAddInfo::OnRequestBtnClicked});
}

void FriendAddInfo::SetRequestStatus(bool interactable) {
    requestBtn->labelText->SetMessageIndex(interactable ? "2661" : "2723");  // add, requested
    EnableCaptionedButton(*requestBtn, interactable);
}

void FriendAddInfo::OnRequestBtnClicked() {
    // The button changes to its requested state here, on success, so after a failed command the
    // player can press it again.
    auto onSent = [this] {
        social::Lists().UpdateApplyList(true, info);
        SetRequestStatus(false);
        onRefresh();
    };
    social::ChangeRelationship(*this, "applyFriend", *info, {this, onSent});
}

void FriendRequestInfo::Set(const UserInfo& user, Action<> refresh) {
    Show(user, std::move(refresh));
    SetClickHandler(acceptBtn, {this, &FriendRequestInfo::OnAcceptBtnClicked});
    SetClickHandler(removeBtn, {this, &FriendRequestInfo::OnRemoveBtnClicked});
    prompt->Set(Game::GetFriendRequestNode(user.userid));
}

void FriendRequestInfo::OnAcceptBtnClicked() {
    // A full list is caught before anything is sent, so the request stays in the list and can be
    // accepted later.
    if (social::IsFull(social::Lists().friendList, "FRIEND_COUNT")) {
        Game::ShowMessageBox("2668", {});  // "Your friend list is full"
        return;
    }
    Decide(true);
}

// An update of the social data replaces the rows while the command is pending, so the response goes to their list.
void FriendRequestInfo::Decide(bool accepts) {
    // Captures copies instead of this, because the row may be destroyed before the response
    // arrives.
    auto onDecided = [accepts, user = info, refresh = onRefresh] {
        if (accepts) social::Lists().UpdateFriendList(true, user);
        social::Lists().RemoveAuditList(user);
        refresh();
    };
    // Looked up before sending, while the row is still inside its scroll view.
    auto& list = *GetObject().GetInParents<ScrollView>();
    social::ChangeRelationship(list, accepts ? "beFriend" : "rejectFriend", *info, {&list, onDecided});
}

void BlackListInfo::Set(const UserInfo& user, Action<> refresh) {
    Show(user, std::move(refresh));
    // Built outside the click handler, which copies it, so the command is sent only once the
    // player confirms.
    Action<> confirmed(this, &BlackListInfo::OnRemoveBtnClicked);
    // "Unblock this player?"
    SetClickHandler(removeBtn, {this, [confirmed] { Game::ShowMessageBox("2660", confirmed, Action<>([] {})); }});
}

void BlackListInfo::OnRemoveBtnClicked() {
    auto onUnblocked = [this] {
        social::Lists().UpdateBlackList(false, info);
        onRefresh();
    };
    social::ChangeRelationship(*this, "unBlack", *info, {this, onUnblocked});
}

}  // namespace game
