// The chat connection: joins the player's channels and forwards socket events to the event bus.
#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/net/network_manager.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/news_ticker_data.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/people/player_social.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/chat/chat_manager.h"
#include "game/server/records/general_data.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {
namespace {

// The server's reply to joining or leaving a channel. The field name is the JSON key.
struct SetChannelAckData {
    std::string setChannel;
    FIELDS(setChannel)
};
REGISTER(SetChannelAckData)

// True while the chat is running. Earlier joins are unnecessary: all channels are joined on connect.
PerSession<bool> chatting;

// Does nothing unless the chat is running. The id stays absent for channels such as "world" that
// exist only once, and names the user, camp or clan for the others.
void Join(const char* channel, Maybe<std::string> id = {}) {
    if (!*chatting) return;
    Action<const SetChannelAckData&> joined = [](const SetChannelAckData& ack) {
        LogInfo("ServerApi join channel: " + ack.setChannel);
    };
    Engine::NetworkManager()->SendSocketEventWithCallback("setChannel", joined, ChannelInfo{channel, std::move(id)});
}

std::string ClanId() {
    auto& clan = Game::PlayerData()->clan;
    return clan ? *clan->uid : "";
}

// Joins what the server lists for the player, in the order of that list. Without social data no
// channel is joined. A key without a case here, such as "guild", is skipped.
void JoinChannels() {
    auto& player = *Game::PlayerData();
    if (!player.social) return;
    for (auto& key : player.social->channelList) switch (ChatData::GetChannel(key)) {
            case EChatChannel::System: Join(ChatDataKey::SYSTEM_KEY); break;
            case EChatChannel::World: Join(ChatDataKey::WORLD_KEY); break;
            case EChatChannel::Private: Join(ChatDataKey::PRIVATE_KEY, player.userId); break;
            case EChatChannel::Camp: ServerAPI::JoinCampChannel(); break;
            case EChatChannel::Clan:
                // A player without a clan may still have "clan" in the list; there is no id to
                // join with then.
                if (!ClanId().empty()) ServerAPI::JoinClanChannel(ClanId());
                break;
            default: break;
        }
}

void OnConnected() {
    LogInfo("ServerApi OnSocketConnected");
    Game::EventManager().SendEvent(SocketEvent::OnConnect);
    // Must come before the joins: it empties the public channels and lets the manager accept
    // messages. History that arrived earlier would be ignored or cleared again.
    ChatManager::instance().OnJoinChannel();
    JoinChannels();
}

// The server may not know yet that the player has left a camp or a clan.
bool IsForPlayer(const ChatData& message) {
    switch (message.channelType()) {
        // GetCampChannelId gives an empty string if the player has no camp or no war has started.
        // Without the first check, a message with an empty id would match that.
        case EChatChannel::Camp: return !message.id.empty() && message.id == ServerAPI::GetCampChannelId();
        case EChatChannel::Clan: return message.id == ClanId();
        default: return true;
    }
}

void OnNewMessage(const ChatData& message) {
    LogInfo("ServerApi OnSocketNewMessage\n" + message.ToString());
    if (!IsForPlayer(message)) return;
    auto& events = Game::EventManager();
    // Such a message goes out twice, to the news ticker here and to the chat below.
    if (message.channelType() == EChatChannel::System && message.type > 0)
        events.SendEvent(SocketEvent::OnGetNewsTicker, NewsTickerData(message));
    events.SendEvent(SocketEvent::OnNewChatMessage, message);
}

void OnChannelInfo(const ChannelInfo& info) {
    LogInfo(Format("ServerApi OnSocketChannelInfo number:{0}", info.number));
    Game::EventManager().SendEvent(SocketEvent::OnChannelInfo, info);
}

void OnChatHistory(const ChannelChat& history) { Game::EventManager().SendEvent(SocketEvent::OnGetChatMessage, history); }

void Forward(INetworkManager& network, const char* from, SocketEvent to, const char* logLine) {
    // Captures by value, since the callback runs long after this function has returned. The log
    // line is copied as a pointer only, so pass a string literal.
    auto forward = [=] {
        LogInfo(logLine);
        Game::EventManager().SendEvent(to);
    };
    network.SubscribeSocketEvent(from, {network.AsEntity(), forward});
}

}  // namespace

// The order matters. Init creates the channels that messages are stored in, and the subscriptions
// are in place before the connection starts, so no early event is missed.
void ServerAPI::StartChatSystem() {
    ChatManager::instance().Init();
    auto& network = *Engine::NetworkManager();
    network.InitializeSocket();
    network.SubscribeSocketEvent("connect", &OnConnected);
    Forward(network, "connect_error", SocketEvent::OnConnectError, "ServerApi OnConnectError");
    Forward(network, "success", SocketEvent::OnSuccess, "ServerApi OnSocketSuccess");
    network.SubscribeSocketEvent("chatMute", [] {
        LogInfo("ServerApi OnSocketChatMute");
        Game::ShowMessageBox(MessageBoxTable("2762"));  // "You cannot write messages now"
    });
    network.SubscribeSocketEvent<ChannelChat>("getMsg", &OnChatHistory);
    network.SubscribeSocketEvent<ChatData>("newMessage", &OnNewMessage);
    network.SubscribeSocketEvent<ChannelInfo>("channelInfo", &OnChannelInfo);
    // Has to be set before the connection starts, because OnConnected joins the channels through
    // Join, which checks it.
    chatting = true;
    network.StartSocketConnection();
}

// Drops the messages held in memory, so call SaveChatCache first if they are to be kept. The
// manager is not created just to be emptied.
void ServerAPI::EndChatSystem() {
    chatting = false;
    Engine::NetworkManager()->EndSocketConnection();
    if (ChatManager::CheckExist()) ChatManager::instance().OnEndChatSystem();
}

void ServerAPI::SendChatMessage(const ChatData& message) { Engine::NetworkManager()->SendSocketEvent("sendMessage", message); }

void ServerAPI::JoinClanChannel(const std::string& clanId) { Join(ChatDataKey::CLAN_KEY, clanId); }

// The clan messages stay visible until the server confirms. Only then does the LeaveChannel event
// make ChatManager clear them.
void ServerAPI::LeaveClanChannel(const std::string& clanId) {
    if (!*chatting) return;
    Action<const SetChannelAckData&> left = [](const SetChannelAckData& ack) {
        Game::EventManager().SendEvent(EUIEvent::LeaveChannel, std::string(ChatDataKey::CLAN_KEY));
        LogInfo("ServerApi remove channel: " + ack.setChannel);
    };
    Engine::NetworkManager()->SendSocketEventWithCallback("rmChannel", left, ChannelInfo{ChatDataKey::CLAN_KEY, clanId});
}

// Builds "war:area:camp": war 7 in area "e1" with camp 2 gives "7:e1:2". The war is the first in
// the list whose start time has been reached, so the result depends on the order of the list.
// Empty if the camp is 0 or no war has started. IsForPlayer compares incoming camp messages with
// this id, so it must match the form that the server uses.
std::string ServerAPI::GetCampChannelId() {
    auto& player = Game::PlayerData()->worldwar;
    int campId = player ? player->campId : 0;
    auto now = DateTimeUtils::UtcNowTimestampSync();
    auto& wars = Game::ServerGeneralData()->warList;
    auto war = std::ranges::find_if(wars, [&](auto& w) { return w->start_time <= now; });
    return campId && war != wars.end() ? Format("{0}:{1}:{2}", (*war)->id, server_area, campId) : "";
}

void ServerAPI::JoinCampChannel() {
    if (auto id = GetCampChannelId(); !id.empty()) Join(ChatDataKey::CAMP_KEY, id);
}

}  // namespace game
