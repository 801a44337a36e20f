// All of the game's servers on one loopback port: login, encrypted commands, REST lookups, files and chat. Used for offline
// play and by tests, which script its responses.
#pragma once
#include "localserver/chat_server.h"

namespace localserver {

// The response to a command; `params` is the response record as JSON.
struct CommandResponse {
    std::string params = "{}";
    int returnCode = 200;
    std::string message = {};
    std::function<bool()> when = {};  // the response is held back until this returns true
    Reply::Fault fault = Reply::None;
};

class GameServer {
    struct State;
    const std::unique_ptr<State> state;  // declared first: the server's threads use it until they are joined

public:
    using Command = std::function<CommandResponse(const std::string& params)>;

    explicit GameServer(int port = 0);
    ~GameServer();
    // Redirects every connection setting to this server. Call it before the network manager reads them.
    void TakeOver();

    // The response to command 910601 has mode 920601. A command without a handler returns code 1003.
    void OnCommand(int mode, Command handler);
    // Intercepts the next command of this number; repeated calls queue up. `respond` runs the regular handler.
    using Interceptor = std::function<CommandResponse(const std::function<CommandResponse()>& respond)>;
    static constexpr int anyCommand = 0;
    void OnNextCommand(int mode, Interceptor interceptor);
    // The fallback for commands without a handler of their own.
    void OnAnyCommand(std::function<CommandResponse(int mode, const std::string& params)> handler);
    CommandResponse CallFallback(int mode, const std::string& params);  // calls the fallback, for handlers that wrap it
    // The data of a lookup under "auth/api/", "cdn/api/" or "game/".
    void OnLookup(const std::string& path, const std::string& data);
    void OnLookup(const std::string& path, CommandResponse reply);
    void OnLookup(const std::string& path, std::function<CommandResponse()> handler);
    // Returns the account fields of a login response; a status other than 200 refuses the login. The account id is empty for
    // a first login and set for a refresh. By default every login succeeds.
    using Account = std::function<Json(const Request& request, const std::string& accountId)>;
    void OnLogin(Account account);
    std::string AccountOf(const Request& request);        // the owner of the request's refresh token, or empty
    std::string AccountOfChat(const std::string& query);  // the owner of a chat connection, or empty
    std::string CurrentAccount();                         // the sender of the command being handled
    // The session key size in bits for later logins; 0 disables encryption.
    void SetKeyLength(unsigned bits);

    ChatServer chat;
    LocalServer web;  // for other paths and for fault injection

private:
    Reply Login(bool refresh, const Request& request);
    Reply HandleCommand(const Request& request);
};

}  // namespace localserver
