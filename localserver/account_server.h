// The login server's accounts and their characters. An account is identified by its device id or by a bound external id;
// an unknown login creates a new one. The initial accounts, including a suspended one, are defined in
// content/served/accounts.json.
#pragma once
#include "localserver/game_server.h"
#include "localserver/json.h"

namespace localserver {

class AccountServer {
public:
    // Accounts are saved to `file` unless it is empty. With a `fixedAccount`, every device logs in to that one.
    explicit AccountServer(std::string file = "", std::string fixedAccount = "");

    Json Check(const Request& request);
    // The account fields of a login response; a status other than 200 refuses the login. A refresh passes the account id.
    Json LogIn(const Request& request, const std::string& accountId);
    CommandResponse Modify(const Request& request, const std::string& accountId);
    // Validates the name, then calls `make` to create the character of the account that logged in last.
    CommandResponse Create(const std::string& params, const GameServer::Command& make);

private:
    Json* Find(std::string_view key, const std::string& value);
    Json* Find(const Request& request);
    void Save() const;

    std::string file, fixedAccount, current;
    Json accounts;
};

// Installs the handlers for all account requests.
void ServeAccounts(GameServer& server, const std::string& file = "", const std::string& fixedAccount = "");

}  // namespace localserver
