/*
 * Keeps the chat history in memory, decides which incoming messages are stored, and tracks which
 * private conversations are unread. Init builds the channels, OnJoinChannel prepares them for a
 * new connection, and from then on the event handlers pass messages to AddMessage, which asks
 * Accepts before storing. The presence of entries in channelDic marks the chat as running: without
 * them messages are dropped and nothing is saved. SaveChatCache therefore has to run before
 * OnEndChatSystem, which empties everything.
 */
#include "game/server/chat/chat_manager.h"

#include <algorithm>
#include <set>

#include "framework/net/io_utils.h"
#include "game/player/records/people/player_social.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/shell/prompt_cache.h"
#include "game/shell/user_file.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"
#include "runtime/files/saved_file.h"

namespace game {

REGISTER(ChatManager)

namespace {

constexpr const char *popSettings = PlayerPrefsKey::CHAT_SETTING, *partnersFile = "privatePlayers.sav";
// The sum 2 + 4 + 8 + 16 + 32 + 64. It leaves out None (1) and Report (128), and also serves as
// the mask that selects the channels to create.
constexpr int popAll = 126;  // every channel that has a key

std::string PrivateFile() { return UserFile("privateChatLog_", Game::PlayerData()->userId); }

template <class T> void Load(const std::string& file, T& to) {
    LoadSaved(IOUtils::GetFullPath(file), [&](std::string_view text) {
        // Parses into a fresh value, so text that ends in an exception leaves the target as it
        // was.
        T read;
        ReadJson(text, file, *TypeOf<T>(), &read, nullptr, Nulls::Dropped);
        to = std::move(read);
    });
}

template <class T> void Save(const std::string& file, const T& from) { StoreSaved(IOUtils::GetFullPath(file), ToJson(from)); }

bool IsOwn(std::string_view userId) { return userId == Game::PlayerData()->userId; }

// The other side of a private message: the sender if it is addressed to the player, else the
// recipient. For the player "me", a message from "a" to "me" and one from "me" to "a" both give
// "a".
const std::string& PartnerOf(const ChatData& message) { return IsOwn(message.id) ? message.user.userid : message.id; }

bool Contains(const std::vector<Shared<UserInfo>>& users, std::string_view id) {
    return std::ranges::any_of(users, [&](auto& user) { return user->userid == id; });
}

// Null for a player without a prompt cache, such as the one in the demo battle.
OrderedMap<std::string, bool>* ReadStatus() {
    auto& cache = Game::PromptCache();
    if (cache && !cache->recordStatusDic) cache->recordStatusDic.Emplace();
    return cache ? &*cache->recordStatusDic : nullptr;
}

}  // namespace

void ChatManager::Init() {
    isJoinChannel = false;
    // Zero counts as not loaded yet. OnEndChatSystem resets the value to zero, so the next start
    // reads the preference again.
    if (!popMessageSettings) popMessageSettings = Preferences::GetInt(popSettings, popAll);
    // A copy, because channelDic is cleared below. If the chat is already running, the
    // conversations in memory are kept and the files are not read, as they may be older.
    Messages conversations = (*this)[EChatChannel::Private];
    if (channelDic.empty()) {
        Load(PrivateFile(), conversations);
        Load(partnersFile, userDic);
    }
    // Rebuilds the read status from the stored messages, which drops partners who no longer have
    // any. Only conversations in which the partner has written count. The old status is looked up
    // in the loop, so it must not be replaced until the loop is done; a partner without an entry
    // becomes unread.
    OrderedMap<std::string, bool> status;
    for (auto& message : conversations)
        if (!IsOwn(message.user.userid)) status[PartnerOf(message)] = GetRecordStatus(PartnerOf(message));
    Game::ClearChatNode();
    for (auto& [partner, read] : status) Game::AddChatPrivateRecordNode(partner);
    if (auto* all = ReadStatus()) *all = std::move(status);

    channelDic.clear();
    channelInfoDic.clear();
    // Creates an empty entry for each channel with a key. AddMessage discards messages whose
    // channel has no entry here.
    for (auto& [name, channel] : EnumerationOf<EChatChannel>().Entries())
        if (popAll & channel) channelDic[EChatChannel(channel)];
    channelDic[EChatChannel::Private] = ChatChannel(std::move(conversations));
}

void ChatManager::OnJoinChannel() {
    isJoinChannel = true;
    // Runs on each connect. The public channels are refilled from the history that the server
    // sends, while private messages stay, since they are also kept locally.
    for (auto& [key, channel] : channelDic)
        if (key != EChatChannel::Private) channel.ClearMessages();
    auto& events = Game::EventManager();
    events.AddEventHandler(SocketEvent::OnGetChatMessage, {this, &ChatManager::OnGetChatMessage}, CacheMethod::Permanent);
    events.AddEventHandler(SocketEvent::OnNewChatMessage, {this, &ChatManager::OnNewChatMessage}, CacheMethod::Permanent);
    events.AddEventHandler(SocketEvent::OnChannelInfo, {this, &ChatManager::OnChannelInfo}, CacheMethod::Permanent);
    events.AddEventHandler(EUIEvent::LeaveChannel, {this, &ChatManager::OnLeaveChannel}, CacheMethod::Permanent);
}

void ChatManager::OnEndChatSystem() {
    channelDic.clear();
    channelInfoDic.clear();
    userDic.clear();
    popMessageSettings = 0;
    isJoinChannel = false;
}

void ChatManager::SaveChatCache() const {
    // Without this check, a save after OnEndChatSystem would overwrite the saved conversations
    // with empty ones.
    if (channelDic.empty()) return;
    Preferences::SetInt(popSettings, popMessageSettings);
    Save(PrivateFile(), (*this)[EChatChannel::Private]);
    Save(partnersFile, userDic);
}

const ChatManager::Messages& ChatManager::operator[](EChatChannel key) const {
    static const Messages empty;
    auto* channel = channelDic.Find(key);
    return channel ? channel->Messages() : empty;
}

// The black list applies to all channels. The remaining rules concern private messages from
// others: with the setting chat == 1 the sender must be a friend, and the number of conversations
// is limited.
bool ChatManager::Accepts(const ChatData& message) const {
    auto& sender = message.user.userid;
    auto& social = Game::PlayerData()->social;
    if (social && Contains(social->blackList, sender)) return false;
    if (message.channelType() != EChatChannel::Private || IsOwn(sender)) return true;
    if (social && social->chat == 1 && !Contains(social->friendList, sender)) return false;
    // Counts distinct partners, including those to whom only the player has written. With a limit
    // of 3 and three partners, 3 < 3 fails and a new sender is refused, while the three existing
    // partners can go on writing.
    std::set<std::string_view> partners;
    for (auto& one : (*this)[EChatChannel::Private]) partners.insert(PartnerOf(one));
    return partners.contains(sender) || float(partners.size()) < Game::GetParameterTableValue("34");
}

// Set isNew for live messages, which are announced one by one. For history, pass false: messages
// already stored are skipped, and OnGetChatMessage sends a single event after the whole batch.
void ChatManager::AddMessage(const Messages& messages, bool isNew) {
    for (auto& message : messages) {
        auto* channel = channelDic.Find(message.channelType());
        if (!channel || !Accepts(message)) continue;
        if (!isNew && channel->Contains(message)) continue;  // private messages survive a reconnect
        // Comes after the checks above, so a refused or repeated message neither adds a partner
        // nor marks a conversation unread.
        if (message.channelType() == EChatChannel::Private && CheckUserInfo(message.user)) {
            AddUserInfo(message.user);
            AddOrRecordNewStatus(message.user.userid);
        }
        channel->AddMessage(message);
        if (isNew) Game::EventManager().SendEvent(EUIEvent::OnAddNewChatMessage, message);
    }
}

void ChatManager::RemovePrivateMessages(const Messages& messages) {
    if (auto* conversations = channelDic.Find(EChatChannel::Private)) conversations->RemoveMessages(messages);
}

void ChatManager::ClearPrivateMessages() {
    if (auto* conversations = channelDic.Find(EChatChannel::Private)) conversations->ClearMessages();
}

ChannelInfo ChatManager::GetChannelInfo(EChatChannel channel) const {
    auto* info = channelInfoDic.Find(channel);
    return info ? *info : ChannelInfo();
}

ChatData ChatManager::GetBulletinBoard(EChatChannel channel) const {
    const ChatData* latest = nullptr;
    // Times are compared as text. With equal times the later arrival wins, because of the <=.
    for (auto& message : (*this)[channel])
        if (message.type == 3 && (!latest || latest->time <= message.time)) latest = &message;
    return latest ? *latest : ChatData();
}

std::string ChatManager::GetLocalMessage(const ChatData& message) {
    auto* text = message.ext ? message.ext->Find(Game::PlayerData()->lang) : nullptr;
    return text ? *text : message.message;
}

bool ChatManager::CheckUserInfo(const UserInfo& user) { return !IsOwn(user.userid); }

void ChatManager::AddUserInfo(const UserInfo& user) {
    if (CheckUserInfo(user)) userDic[user.userid] = user;
}

UserInfo ChatManager::GetUserInfo(const std::string& userId) const {
    auto* user = IsOwn(userId) ? nullptr : userDic.Find(userId);
    return user ? *user : UserInfo(*Game::PlayerData());
}

bool ChatManager::GetRecordStatus(std::string_view userId) {
    auto* all = ReadStatus();
    auto* read = all ? all->Find(userId) : nullptr;
    return read && *read;
}

void ChatManager::RecordReadStatus(const std::string& userId) {
    if (auto* all = ReadStatus()) (*all)[userId] = true;
    Game::AddOrUpdateChatNode(userId);
}

void ChatManager::AddOrRecordNewStatus(const std::string& userId) {
    if (IsOwn(userId)) return;
    if (auto* all = ReadStatus()) (*all)[userId] = false;
    Game::AddOrUpdateChatNode(userId);
}

void ChatManager::RemoveRecordStatusDic(const std::string& userId) {
    if (auto* all = ReadStatus()) all->Erase(userId);
    Game::RemoveChatNode(userId);
}

void ChatManager::ClearRecordStatusDic() {
    if (auto* all = ReadStatus()) all->clear();
    Game::ClearChatNode();
}

void ChatManager::OnGetChatMessage(const EventArguments& arguments) {
    auto* history = arguments.Get<ChannelChat>(0);
    // History that arrives before OnJoinChannel or after OnEndChatSystem is ignored.
    if (!history || !isJoinChannel) return;
    AddMessage(history->msgList, false);
    Game::EventManager().SendEvent(EUIEvent::OnUpdateChatHistoryMessage);
}

void ChatManager::OnNewChatMessage(const EventArguments& arguments) {
    auto* message = arguments.Get<ChatData>(0);
    if (message && isJoinChannel) AddMessage({*message}, true);
}

void ChatManager::OnChannelInfo(const EventArguments& arguments) {
    auto* info = arguments.Get<ChannelInfo>(0);
    if (!info) return;
    if (info->channel == ChatDataKey::CAMP_KEY) channelInfoDic[EChatChannel::Camp] = *info;
    if (info->channel == ChatDataKey::GUILD_KEY) channelInfoDic[EChatChannel::Guild] = *info;
}

void ChatManager::OnLeaveChannel(const EventArguments& arguments) {
    auto* key = arguments.Get<std::string>(0);
    if (!key) return;
    auto* channel = channelDic.Find(ChatData::GetChannel(*key));
    // An unknown key maps to None, which has no entry in channelDic, so nothing is cleared.
    // Private conversations are kept whatever the event says.
    if (channel && *key != ChatDataKey::PRIVATE_KEY) channel->ClearMessages();
}

}  // namespace game
