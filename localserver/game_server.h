// The game's servers in one, on the local server: login, encrypted commands, lookups by path, files and chat. Whoever plays
// without a network plays here, and tests tell it what to answer.
#pragma once
#include "localserver/chat_server.h"

namespace localserver {

class Json;

// The answer to a command; "params" is the reply record in JSON.
struct CommandReply {
    std::string params = "{}";
    int returnCode = 200;
    std::string message = {};
    std::function<bool()> when = {};  // nothing is sent until it agrees
};

class GameServer {
    struct State;
    const std::unique_ptr<State> state;  // first: the server's threads use it to the end

public:
    using Command = std::function<CommandReply(const std::string& params)>;

    explicit GameServer(int port = 0);
    ~GameServer();
    // All connect settings lead here from now on, by whatever names. Call it before the network manager reads them.
    void TakeOver();

    // Command 910601 is answered as 920601. What has no answer gets the return code 1003.
    void OnCommand(int mode, Command answer);
    // For all commands that have no answer of their own.
    void OnAnyCommand(std::function<CommandReply(int mode, const std::string& params)> answer);
    CommandReply AskOthers(int mode, const std::string& params);  // for one that only adds something to theirs
    // A lookup's data, below "auth/api/", "cdn/api/" or "game/".
    void OnLookup(const std::string& path, const std::string& data);
    void OnLookup(const std::string& path, CommandReply reply);
    void OnLookup(const std::string& path, std::function<CommandReply()> answer);
    // What a login says besides its session; with a status other than 200 it is refused. The account is empty for who is new
    // here, and named when a login is renewed. By default everybody is welcome.
    using Account = std::function<Json(const Request& request, const std::string& accountId)>;
    void OnLogin(Account account);
    std::string AccountOf(const Request& request);  // who carries a refresh token; else it is empty
    // Bits of the session keys that the next logins agree on; 0 switches encryption off.
    void SetKeyLength(unsigned bits);

    ChatServer chat;
    LocalServer web;  // for everything else, and for all that can go wrong

private:
    Reply Login(bool refresh, const Request& request);
    Reply Answer(const Request& request);
};

}  // namespace localserver
