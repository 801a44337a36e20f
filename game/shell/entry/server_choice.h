// Which game servers are open to a player, and in which order they are offered.
#pragma once
#include <set>
#include "game/common.h"

namespace Norvane {
struct RoleData;
}

namespace game {

struct ServerData;

class ServerChoice {
public:
    using Servers = std::vector<Shared<ServerData>>;

    // Where the account has a character it always gets in.
    void AddCharacters(const std::vector<Norvane::RoleData>& characters);
    bool HasCharacterOn(const ServerData& server) const;
    bool IsHidden(const ServerData& server) const;
    bool IsFull(const ServerData& server) const;

    // The best one first; one may lead them all.
    Servers Sorted(Servers servers, std::string_view leader = {}) const;

    static constexpr float Busy = 0.5f, Full = 0.9f;  // of a server's traffic

private:
    std::set<std::string> withCharacter;
};

}  // namespace game
