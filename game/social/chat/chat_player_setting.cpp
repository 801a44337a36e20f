/*
 * Fills the popup for one player and binds its buttons to that player each time it opens.
 * Inviting, blocking and unblocking go to the server first; on success they update the local lists
 * and call Open again, directly or from the news box. Texts, handlers and button states are thus
 * always derived from the lists and not adjusted one by one.
 */
#include "game/social/chat/chat_player_setting.h"

#include "game/social/chat/ui_chat.h"
#include "game/ui/common/news_box.h"

namespace game {

REGISTER(ChatPlayerSetting)

void ChatPlayerSetting::Open(const UserInfo& info) {
    GetObject().SetActive(true);
    playerInfo->Set(info);
    introText->SetText(social::IntroText(info));
    playerIdText->SetText(EscapeMarkup(info.uiid));
    clanText->SetText(social::ClanText(info));

    auto& lists = social::Lists();
    // The handlers copy info, because the caller's reference need not last until a click.
    SetClickHandler(chatBtn, {this, [=, this] { uiChat->OnOpenPrivateChat(info, {this, &ChatPlayerSetting::Close}); }});
    // Open runs repeatedly on the same button, so without Clear each += would send one more
    // request per click. A friend's button is left without a handler.
    inviteBtn->OnClick.Clear();
    if (!social::FindUser(lists.friendList, info.userid)) inviteBtn->OnClick += {this, [=, this] { Invite(info); }};
    if (social::FindUser(lists.blackList, info.userid)) SetClickHandler(blockBtn, {this, [=, this] { Unblock(info); }});
    else SetClickHandler(blockBtn, {this, [=, this] { Block(info); }});
    UpdateButtons(info);
}

void ChatPlayerSetting::UpdateButtons(const UserInfo& info) {
    using enum ERelationShip;
    auto& lists = social::Lists();
    auto shown = Friend;  // while the friends feature is locked, only chatting is offered
    if (PlayerSocial::isUnlock()) {
        if (social::FindUser(lists.friendList, info.userid)) relationShip = Friend;
        else relationShip = social::FindUser(lists.blackList, info.userid) ? Black : None;
        shown = relationShip;
    }
    // Someone already in applyList is no stranger, so neither a second request nor blocking is
    // offered.
    bool isStranger = shown == None && !social::FindUser(lists.applyList, info.userid);
    SetButton(*chatBtn, shown != Black && uiChat->GetAllowChat(info.userid));
    SetButton(*inviteBtn, isStranger);
    SetButton(*blockBtn, isStranger || shown == Black);
    blockText->SetMessageIndex(shown == Black ? "2165" : "2164");  // unblock, block
}

void ChatPlayerSetting::Invite(const UserInfo& info) {
    auto onSent = [=, this] {
        // Must precede Open, which reads applyList to disable the invite button.
        social::Lists().UpdateApplyList(true, MakeShared<UserInfo>(info));
        ShowNews("2144", {this, [=, this] { Open(info); }});  // the request was sent
    };
    social::ChangeRelationship(*this, "applyFriend", info, {this, onSent});
}

void ChatPlayerSetting::Block(const UserInfo& info) {
    // "Your block list is full"
    if (social::IsFull(social::Lists().blackList, "BLACKED_COUNT")) Game::ShowMessageBox("2199", {});
    else StartRoutine(this, "StartRequestBlack", IfRunning::Refuse, StopWhen::Destroyed, StartRequestBlack(info));
}

Routine ChatPlayerSetting::StartRequestBlack(UserInfo info) {
    auto request = social::RelationshipRequest("beBlack", info);
    auto response = co_await ServerAPI::RequestRelationship.SendAsync(request);
    // A missing or failed response leaves the lists and the popup as they were.
    if (!response || !response->Succeeded()) co_return;
    social::Lists().UpdateBlackList(true, MakeShared<UserInfo>(info));
    Open(info);
    uiChat->DeleteBlackRecord(info.userid);
}

void ChatPlayerSetting::Unblock(const UserInfo& info) {
    // Runs only after the player has confirmed and the relationship change has gone through; it is
    // passed along inside confirmed.
    Action<> onUnblocked(this, [=, this] {
        social::Lists().UpdateBlackList(false, MakeShared<UserInfo>(info));
        Open(info);
    });
    Action<> confirmed(this, [=, this] { social::ChangeRelationship(*this, "unBlack", info, onUnblocked); });
    Game::ShowMessageBox("2660", confirmed, Action<>([] {}));  // "Unblock this player?"
}

}  // namespace game
