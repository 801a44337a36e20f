// Script steps that let the fixed rivals take part in the chat.
#include "app/driver.h"
#include "app/steps/server/server_steps.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_data.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "localserver/game_server.h"
#include "localserver/server_clock.h"
#include "localserver/world.h"

namespace app {
namespace {

// chat RIVAL_ID CHANNEL TEXT
void SayAsRival(Driver&, std::string_view line) {
    // TakeWord shortens the line each time. After the id and the channel, what is left is the
    // message, which may contain spaces.
    auto* rival = localserver::World()["rivals"].Find("id", std::string(TakeWord(line)));
    if (!rival) throw DriverError("no such rival");
    std::string channel(TakeWord(line));
    auto& player = *game::Game::PlayerData();
    std::string room;
    // The room depends on the channel: the player's own id for private, the player's clan, the
    // current camp channel, or the rival's campId for guild. The clan branch needs a player who
    // has a clan.
    if (channel == "private") room = player.userId;
    else if (channel == "clan") room = *player.clan->uid;
    else if (channel == "camp") room = game::ServerAPI::GetCampChannelId();
    else if (channel == "guild") room = (*rival)["campId"].String();
    // Read once, so the user info and the message carry the same time.
    auto now = localserver::ServerSeconds();
    ScriptedServer().chat.Post({{"channel", channel},
                                {"id", room},
                                {"user", localserver::UserInfoOf(*rival, now)},
                                {"message", std::string(line)},
                                {"time", std::to_string(now)}});
}

[[maybe_unused]] const bool socialStepsAdded = Driver::AddStep("chat", SayAsRival);

}  // namespace
}  // namespace app
