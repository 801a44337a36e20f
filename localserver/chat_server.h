// A chat server with a world room and one room per camp, guild, clan and player. Rooms keep a history; a private message is
// queued until its recipient joins. The client never asks to join a guild: joining a camp also enters its first guild.
#pragma once
#include "localserver/json.h"
#include "localserver/local_server.h"

namespace localserver {

class ChatServer {
public:
    ChatServer();
    ~ChatServer();
    Chat Serve(std::function<bool(const std::string& query)> admit);

    // Returns the save of the player behind a connection. Once it is set, the server writes each message's sender and time
    // itself, and checks the player's rights; until then it relays what it receives.
    void SetPlayerLookup(std::function<Json(const std::string& query)> playerOf);

    // The members of a room who have no connection, and their messages, which precede the room's own history.
    struct SimulatedMembers {
        std::int64_t headcount = 0;
        Json::List history = {};
    };
    void SetSimulatedMembers(std::function<SimulatedMembers(const std::string& channel, const Json& player)> simulatedMembersIn);

    void Post(const Json& message);  // unchecked, for the fixed world; the id of a guild message is its camp
    void Report(std::int64_t campId, const std::string& message);
    void ShowInGuild(const Json& player, const Json& message);  // by the player, and not remembered here
    // Sends a system message. A type above 0 shows it in the news ticker.
    void Say(const std::string& message, int type = 0);
    void Mute(const std::string& userId, bool muted = true);

private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace localserver
