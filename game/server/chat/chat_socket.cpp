// The chat's connection: what is said there goes to the event bus, and the player's channels are joined.
#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/net/network_manager.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/chat/chat_data.h"
#include "game/server/records/general_data.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {
namespace {

struct SetChannelAckData {
    std::string setChannel;
    FIELDS(setChannel)
};
REGISTER(SetChannelAckData)

// Between the start of the chat and its end. Before, nobody has to join anything: that happens when it connects.
PerSession<bool> chatting;

void Join(const char* channel, const std::string& id) {
    if (!*chatting) return;
    Action<const SetChannelAckData&> joined = [](const SetChannelAckData& ack) {
        LogInfo("ServerApi join channel: " + ack.setChannel);
    };
    Engine::NetworkManager()->SendSocketEventWithCallback("setChannel", joined, ChannelInfo{channel, id});
}

}  // namespace

void ServerAPI::JoinClanChannel(const std::string& clanId) { Join(ChatDataKey::CLAN_KEY, clanId); }

void ServerAPI::LeaveClanChannel(const std::string& clanId) {
    if (!*chatting) return;
    Action<const SetChannelAckData&> left = [](const SetChannelAckData& ack) {
        Game::EventManager().SendEvent(EUIEvent::LeaveChannel, std::string(ChatDataKey::CLAN_KEY));
        LogInfo("ServerApi remove channel: " + ack.setChannel);
    };
    Engine::NetworkManager()->SendSocketEventWithCallback("rmChannel", left, ChannelInfo{ChatDataKey::CLAN_KEY, clanId});
}

std::string ServerAPI::GetCampChannelId() {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    for (auto& war : Game::ServerGeneralData()->warList)
        if (war->start_time <= now) return Format("{0}:{1}:{2}", war->id, server_area, Game::PlayerData()->worldwar->campId);
    return "";
}

void ServerAPI::JoinCampChannel() {
    if (auto id = GetCampChannelId(); !id.empty()) Join(ChatDataKey::CAMP_KEY, id);
}

}  // namespace game
