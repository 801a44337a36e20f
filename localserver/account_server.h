// The login server's memory: who has an account, and a character on which game server. An account is told by the device, or by
// the outside account that it is bound to; whoever logs in without one gets a new one. It begins with those in
// content/served/accounts.json, a suspended one among them.
#pragma once
#include "localserver/game_server.h"
#include "localserver/json.h"

namespace localserver {

class AccountServer {
public:
    // What happens is kept in that file, if one is named.
    explicit AccountServer(std::string file = "");

    Json Check(const Request& request);
    // What a login says besides its session; a status other than 200 refuses it. A refresh names the account.
    Json LogIn(const Request& request, const std::string& accountId);
    CommandReply Modify(const Request& request, const std::string& accountId);
    // The character of whoever logged in last; the game server makes it if the name can be.
    CommandReply Create(const std::string& params, const GameServer::Command& make);

private:
    Json* Find(std::string_view key, const std::string& value);
    Json* Find(const Request& request);
    void Keep() const;

    std::string file, current;
    Json accounts;
};

// From then on it answers all that concerns accounts.
void ServeAccounts(GameServer& server, const std::string& file = "");

}  // namespace localserver
