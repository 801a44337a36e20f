/*
 * Manages the private tab, which shows either the list of conversations or an open one.
 * OpenChannel regroups the stored messages into privateChatDic and calls SetPrivateRecords, which
 * makes a row for each partner and notes it in recordDic. An empty privateId stands for the list;
 * OpenPrivate and ClosePrivate change it before they redraw. Deleting has to reach the stored
 * messages as well as both maps, or the next regrouping would bring the conversation back.
 */
#include "game/social/chat/chat_player_setting.h"
#include "game/social/chat/chat_rows.h"
#include "game/social/chat/ui_chat.h"

namespace game {

PROMPT_CHECKS(UIChat, CheckChatPrivateRecord)

namespace {

float ConversationLimit() { return Game::GetParameterTableValue("34"); }

}  // namespace

bool UIChat::CheckChatPrivateRecord(PromptNode& node) {
    return !ChatManager::GetRecordStatus(PromptNodeExtension::GetSubID(node));
}

// Unread conversations come first, then the most recent ones.
void UIChat::SetPrivateRecords() {
    privateRecordPool.ReturnAll();
    recordDic.clear();
    std::vector<std::string> partners;
    for (auto& [userId, messages] : privateChatDic) partners.push_back(userId);
    std::ranges::stable_sort(partners, {}, [this](auto& userId) { return privateChatDic[userId].back().time; });
    // Each row goes to the top, so adding the oldest first leaves the newest there. The second
    // loop lifts the unread ones in the same order. With A at time 10 unread, and B at 20 and C at
    // 30 read, the list becomes C B A and then A C B.
    for (auto& userId : partners) AddPrivateRecord(userId);
    for (auto& userId : partners)
        if (!ChatManager::GetRecordStatus(userId)) recordDic[userId]->GetObject().SetAsFirst();
    UpdatePrivateTitle();
}

void UIChat::RememberPartner(const std::string& userId) {
    auto& messages = privateChatDic[userId];
    // Searches backwards for the newest message that the partner wrote, as its sender data is the
    // latest. A friend's data comes from the friend list instead. If the partner is no friend and
    // has never written, nothing is stored.
    auto received = std::find_if_not(messages.rbegin(), messages.rend(), chat::IsOwn);
    if (auto user = social::FindUser(social::Lists().friendList, userId)) ChatManager::instance().AddUserInfo(*user);
    else if (received != messages.rend()) ChatManager::instance().AddUserInfo(received->user);
}

void UIChat::AddPrivateRecord(const std::string& userId) {
    auto& row = privateRecordPool.Get();
    row.GetObject().SetActive(true);
    // SetPrivateRecord finds the row through recordDic, so it is entered first.
    recordDic[userId] = &row;
    RememberPartner(userId);
    SetPrivateRecord(userId);
}

void UIChat::SetPrivateRecord(const std::string& userId) {
    auto& row = *recordDic[userId];
    row.GetObject().SetAsFirst();
    // The callbacks hold their own copy of userId, because they run after this call has ended.
    row.Set(userId, {this, [=, this] { OpenPrivate(userId); }}, {this, [=, this] { DeleteRecord(userId); }});
}

void UIChat::OnPrivateMessage(const ChatData& data) {
    auto& partner = chat::PartnerOf(data);
    privateChatDic[partner].push_back(data);
    // In an open conversation AddNewMessage has already handled the row; the list is rebuilt when
    // the conversation is closed.
    if (!privateId.empty()) return;
    if (recordDic.Find(partner)) SetPrivateRecord(partner);
    else AddPrivateRecord(partner);
    UpdatePrivateTitle();
}

void UIChat::UpdatePrivateTitle() {
    privateTitle->SetText(Format("{0}({1}/{2})", Game::GetMessage("2158"), int(recordDic.size()), ConversationLimit()));
}

void UIChat::OnOpenPrivateChat(const UserInfo& info, Action<> onShowChatUI) {
    auto conversations = chat::PrivateConversations();
    // At the limit, a partner with an existing conversation can still be opened.
    if (float(conversations.size()) >= ConversationLimit() && !conversations.Find(info.userid)) {
        Game::ShowMessageBox("2168", {});  // too many conversations
        return;
    }
    // Opening the window may first finish an earlier close, which clears privateId, so the partner
    // is set afterwards. The user info is stored before OpenPrivate because UpdateHeader reads it.
    onShowChatUI();
    ChatManager::instance().AddUserInfo(info);
    OpenPrivate(info.userid);
}

void UIChat::OpenPrivate(const std::string& userId) {
    privateId = userId;
    // On another tab, the switch itself leads to OpenChannel through the tab's handler.
    if (channel == EChatChannel::Private) OpenChannel();
    else toggleGroup->NotifyToggles(chat::IndexOf(EChatChannel::Private));
}

void UIChat::ClosePrivate() {
    privateId.clear();
    OpenChannel();
}

void UIChat::OpenPartnerProfile() {
    auto partner = ChatManager::instance().GetUserInfo(privateId);
    if (ChatManager::CheckUserInfo(partner)) playerSetting->Open(partner);
}

void UIChat::DeleteRecord(const std::string& userId) {
    Action<> confirmed(this, [=, this] {
        RemoveConversation(userId);
        UpdatePrivateTitle();
    });
    Game::ShowMessageBox("2166", confirmed, Action<>([] {}));  // "Delete this conversation?"
}

void UIChat::DeleteBlackRecord(const std::string& userId) {
    privateChatDic = chat::PrivateConversations();  // the private tab may not have been shown yet
    RemoveConversation(userId);
    // OpenChannel then shows the list instead of a conversation that no longer exists.
    if (privateId == userId) privateId.clear();
    if (channel == EChatChannel::Private) OpenChannel();
}

void UIChat::RemoveConversation(const std::string& userId) {
    auto* messages = privateChatDic.Find(userId);
    if (!messages) return;
    // messages points into privateChatDic, so this has to come before Erase.
    ChatManager::instance().RemovePrivateMessages(*messages);
    privateChatDic.Erase(userId);
    if (auto* row = recordDic.Find(userId)) privateRecordPool.Return(*row);
    recordDic.Erase(userId);
    ChatManager::RemoveRecordStatusDic(userId);
}

void UIChat::DeleteAllRecord() {
    ChatManager::instance().ClearPrivateMessages();
    privateChatDic.clear();
    recordDic.clear();
    privateRecordPool.ReturnAll();
    ChatManager::ClearRecordStatusDic();
    // The title counts the entries of recordDic, so it is updated after the clearing.
    UpdatePrivateTitle();
}

}  // namespace game
