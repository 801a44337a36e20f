// The players' saves, one per account. It applies the rules in localserver/commands, and starts new days and weeks.
#pragma once
#include <map>
#include <random>

#include "localserver/forward.h"
#include "localserver/game_server.h"
#include "localserver/json.h"
#include "runtime/base/shared.h"

namespace localserver {

struct ServerOptions {
    std::string folder = {};  // for the saves; empty keeps them in memory
    std::uint64_t seed = 7;
    std::string account = {};            // if set, every device logs in to this built-in account
    std::string localPlayer = "sample";  // the template of the account "local", which tests log in to
};

class PlayerServer {
public:
    explicit PlayerServer(ServerOptions options = {}) : options(std::move(options)), random(this->options.seed) {}

    // A command without a rule is refused and logs an error.
    CommandResponse Handle(const std::string& accountId, int command, const std::string& params, std::int64_t now);
    Json& Player(const std::string& accountId, std::int64_t now);  // loads or creates the save

    std::function<void(const Transaction&)> afterCommand;  // called for each command whose changes were saved

private:
    Json Create(const std::string& accountId, std::int64_t now);
    void AdvanceCalendar(Json& player, std::int64_t now);
    std::string PathOf(const std::string& accountId) const;

    ServerOptions options;
    std::mt19937_64 random;
    std::map<std::string, Json> players;
};

// Installs a PlayerServer for all commands that have no OnCommand handler. It follows server_clock.h.
rt::Shared<PlayerServer> ServePlayer(GameServer& server, ServerOptions options = {});

}  // namespace localserver
