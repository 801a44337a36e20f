// A chat server with a world room and one room per camp, clan and player. Rooms keep a history; a private message is
// queued until its recipient joins.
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
    void IdentifyBy(std::function<Json(const std::string& query)> playerOf);

    void Post(const Json& message);  // unchecked, for the fixed world
    // Sends a system message. A type above 0 shows it in the news ticker.
    void Say(const std::string& message, int type = 0);
    void Mute(const std::string& userId, bool muted = true);

private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace localserver
