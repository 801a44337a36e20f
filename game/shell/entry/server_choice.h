// Which game servers are open to a player, and in which order they are offered.
#pragma once
#include <set>
#include "game/common.h"

namespace game {

class ServerChoice {
public:
    using Servers = std::vector<Shared<ServerData>>;

    // A server on which the account has a character is never hidden, and is full only if it has no address.
    void AddCharacters(const std::vector<Norvane::RoleData>& characters);
    bool HasCharacterOn(const ServerData& server) const;
    bool IsHidden(const ServerData& server) const;
    bool IsFull(const ServerData& server) const;

    // Best first; the leader, if given, comes before all others.
    Servers Sorted(Servers servers, std::string_view leader = {}) const;

    static constexpr float Busy = 0.5f, Full = 0.9f;  // traffic thresholds

private:
    std::set<std::string> withCharacter;
};

}  // namespace game
