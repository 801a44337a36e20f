// A chat with rooms: the whole world, a camp, a clan, and one for each player. Rooms remember what was said; a private message
// waits until its player is there.
#pragma once
#include "localserver/local_server.h"

namespace localserver {

class ChatServer {
public:
    ChatServer();
    ~ChatServer();
    Chat Serve(std::function<bool(const std::string& query)> admit);

    // The system says it. Above 0 it is news that run across the screen.
    void Say(const std::string& message, int type = 0);
    void Mute(const std::string& userId, bool muted = true);

private:
    struct State;
    std::unique_ptr<State> state;
};

}  // namespace localserver
