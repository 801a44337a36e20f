/*
 * Judges servers by status, traffic and the account's characters, and ranks them. AddCharacters
 * has to run first, since hiding, fullness and ranking all look up the server ids it collects.
 */
#include "game/shell/entry/server_choice.h"

#include "framework/net/auth_user.h"
#include "game/server/records/server_data.h"
#include "game/shell/entry/server_suggestion.h"

#include <algorithm>
#include <tuple>

namespace game {

void ServerChoice::AddCharacters(const std::vector<RoleData>& characters) {
    for (auto& character : characters) withCharacter.insert(character.serverId);
}

bool ServerChoice::HasCharacterOn(const ServerData& server) const { return withCharacter.contains(server.server_id); }

bool ServerChoice::IsHidden(const ServerData& server) const { return server.status == 2 && !HasCharacterOn(server); }

bool ServerChoice::IsFull(const ServerData& server) const {
    return server.host.empty() || (server.traffic >= Full && !HasCharacterOn(server));
}

ServerChoice::Servers ServerChoice::Sorted(Servers servers, std::string_view leader) const {
    auto suggested = DummyServerSuggestion().GetSuggestions();
    auto merits = [&](const ServerData& s) {
        bool isSuggested = std::ranges::find(suggested, s.server_id) != suggested.end();
        // Compared from left to right, larger first. Traffic is negated so that 0.2 comes before
        // 0.6, and the id decides the remaining ties, so the order does not depend on the input.
        return std::tuple(s.server_id == leader, HasCharacterOn(s), isSuggested, s.recommend, -s.traffic,
                          std::string_view(s.server_id));
    };
    std::ranges::stable_sort(servers, [&](auto& a, auto& b) { return merits(*a) > merits(*b); });
    return servers;
}

}  // namespace game
