// The packets of Socket.IO 5 over Engine.IO 4, in the root namespace, for both ends.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace rt {

struct SocketPacket {
    enum Kind { Hello, Bye, Ping, Pong, Connect, Disconnect, Event, Answer, Refusal, Unknown };

    Kind kind = Unknown;
    int id = -1;  // of an event that wants an answer, and of that answer; -1: none
    std::string event = {};
    std::vector<std::string> arguments = {};  // JSON
};

SocketPacket ReadSocketPacket(std::string_view text);  // throws if it is damaged
std::string WriteSocketPacket(const SocketPacket& packet);

}  // namespace rt
