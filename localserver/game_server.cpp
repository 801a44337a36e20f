#include "localserver/game_server.h"

#include <chrono>
#include <mutex>

#include "framework/net/command_codec.h"
#include "framework/net/connect_settings.h"
#include "localserver/json.h"
#include "localserver/server_clock.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/crypto/compress.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/net/url.h"

namespace localserver {
namespace {

using Norvane::SessionKey;

struct CommandText {
    FIELDS(mode, params)
    int mode = 0;
    rt::RawJson params;
};
REGISTER(CommandText)

std::string RandomDigits(std::size_t count) {
    std::string digits = rt::RandomBytes(count);
    for (char& c : digits) c = char('0' + static_cast<unsigned char>(c) % 10);
    digits[0] = '7';
    return digits;
}

std::string TokenIn(const std::string& query) {
    constexpr std::string_view key = "token=";
    auto at = query.find(key);
    return at == query.npos ? "" : rt::UnescapeUrl(query.substr(at + key.size()));
}

std::string Bearer(const Request& request) {
    std::string header = request.Header("Authorization"), start = "bearer ";
    return header.starts_with(start) ? header.substr(start.size()) : "";
}

}  // namespace

struct GameServer::State {
    // A session stays valid after a refresh, because commands may still be in flight.
    struct Session {
        std::string accountId, refreshToken;
        std::optional<SessionKey> key;
    };
    std::mutex mutex;                         // guards the members below
    std::map<std::string, Session> sessions;  // by access token
    std::map<int, Command> commands;
    std::multimap<int, Interceptor> interceptors;
    Account account = [](auto&, auto&) -> Json {
        return {{"status", 200}, {"accountId", "local"}, {"bind", Json::Map()}, {"seen_rule", true}};
    };
    std::function<CommandResponse(int, const std::string&)> fallback = [](int, const std::string&) {
        return CommandResponse{.returnCode = 1003, .message = "no handler for this command"};
    };
    std::string currentAccount;
    unsigned keyLength = 128;
};

GameServer::GameServer(int port) : state(new State), web(port) {
    web.Route("/auth/check", {.body = R"({"status":200,"hasAccount":true,"hasCharacter":false,"characterList":[]})"});
    web.Route("/auth/login", [this](const Request& request) { return Login(false, request); });
    web.Route("/auth/refresh", [this](const Request& request) { return Login(true, request); });
    web.Route("/game/", [this](const Request& request) { return HandleCommand(request); });
    auto admit = [this](const std::string& query) {
        std::lock_guard lock(state->mutex);
        return state->sessions.contains(TokenIn(query));
    };
    web.ServeChat(chat.Serve(admit));
}

GameServer::~GameServer() = default;

void GameServer::TakeOver() {
    constexpr std::pair<std::string_view, std::string_view> paths[] = {
        {"-socket", ""}, {"-assetbundle", "files/"}, {"-cdn", "cdn/api/"}, {"-restapi", "auth/api/"}, {"-log", "log/"}};
    auto redirect = [&](Norvane::ServerList& list, std::string_view otherwise) {
        for (std::size_t i = 0; i < list.serverNames.size(); ++i) {
            auto is = [&](auto& path) { return list.serverNames[i].ends_with(path.first); };
            auto path = std::ranges::find_if(paths, is);
            auto address = web.Address() + std::string(path == std::end(paths) ? otherwise : path->second);
            if (path == paths) address.pop_back();
            list.SetServerIPDontSave(int(i), address);
        }
    };
    redirect(Norvane::NetworkConnectSettings::Instance(), "game/");
    redirect(Norvane::NetworkConnectLogin::Instance(), "auth/");
}

void GameServer::OnCommand(int mode, Command handler) {
    std::lock_guard lock(state->mutex);
    state->commands[mode] = std::move(handler);
}

void GameServer::OnNextCommand(int mode, Interceptor interceptor) {
    std::lock_guard lock(state->mutex);
    state->interceptors.emplace(mode, std::move(interceptor));
}

void GameServer::OnAnyCommand(std::function<CommandResponse(int mode, const std::string& params)> handler) {
    std::lock_guard lock(state->mutex);
    state->fallback = std::move(handler);
}

CommandResponse GameServer::CallFallback(int mode, const std::string& params) {
    std::unique_lock lock(state->mutex);
    auto fallback = state->fallback;
    lock.unlock();
    return fallback(mode, params);
}

void GameServer::OnLookup(const std::string& path, std::function<CommandResponse()> handler) {
    web.Route("/" + path, [=](const Request&) {
        auto reply = handler();
        return Reply{.body = "{\"returnCode\":" + std::to_string(reply.returnCode) +
                             ",\"returnMessage\":" + rt::ToJson(reply.message) + ",\"returnData\":" + reply.params + "}",
                     .when = reply.when,
                     .fault = reply.fault};
    });
}
void GameServer::OnLookup(const std::string& path, CommandResponse reply) {
    OnLookup(path, [=] { return reply; });
}
void GameServer::OnLookup(const std::string& path, const std::string& data) { OnLookup(path, CommandResponse{data}); }

void GameServer::SetKeyLength(unsigned bits) {
    std::lock_guard lock(state->mutex);
    state->keyLength = bits;
}

void GameServer::OnLogin(Account account) {
    std::lock_guard lock(state->mutex);
    state->account = std::move(account);
}

std::string GameServer::AccountOf(const Request& request) {
    std::lock_guard lock(state->mutex);
    auto token = Bearer(request);
    for (auto& [access, session] : state->sessions)
        if (session.refreshToken == token) return session.accountId;
    return {};
}

std::string GameServer::AccountOfChat(const std::string& query) {
    std::lock_guard lock(state->mutex);
    auto session = state->sessions.find(TokenIn(query));
    return session == state->sessions.end() ? "" : session->second.accountId;
}

std::string GameServer::CurrentAccount() {
    std::lock_guard lock(state->mutex);
    return state->currentAccount;
}

Reply GameServer::Login(bool refresh, const Request& request) {
    auto accountId = refresh ? AccountOf(request) : "";
    if (refresh && accountId.empty()) return {.body = R"({"status":401})"};
    std::lock_guard lock(state->mutex);
    auto response = state->account(request, accountId);
    if (response["status"].Int() != 200) return {.body = response.Text()};
    auto y = RandomDigits(40), x = RandomDigits(40), p = RandomDigits(41), access = rt::RandomId();
    auto& session = state->sessions[access];
    session = {response["accountId"].String(), rt::RandomId(), {}};
    if (state->keyLength) session.key = Norvane::ProcKey(y, x, p, state->keyLength);
    for (auto& [key, value] : {std::pair<const char*, Json>("access_token", access),
                               {"refresh_token", session.refreshToken},
                               {"token_type", "bearer"},
                               {"server_time", ServerSeconds()},
                               {"expires_in", ServerSeconds() + 3600},
                               {"keylen", state->keyLength},
                               {"y", y},
                               {"x", x},
                               {"p", p}})
        response[key] = value;
    return {.body = response.Text()};
}

Reply GameServer::HandleCommand(const Request& request) {
    std::unique_lock lock(state->mutex);
    auto session = state->sessions.find(Bearer(request));
    if (session == state->sessions.end()) return {.body = R"({"returnCode":401,"message":"unknown session","rawOutput":""})"};
    state->currentAccount = session->second.accountId;
    auto key = session->second.key;
    auto body = request.Form("params");
    auto text = key ? Norvane::DecodeOutput(body, &*key) : rt::Decompress(rt::FromBase64(body).value(), 1 << 20).value();
    CommandText command;
    rt::FromJson(text, command, "command");
    auto known = state->commands.find(command.mode);
    auto script = known == state->commands.end() ? nullptr : known->second;
    Interceptor intercept;
    for (int mode : {command.mode, anyCommand})
        if (auto next = state->interceptors.lower_bound(mode); !intercept && next != state->interceptors.upper_bound(mode))
            intercept = std::move(state->interceptors.extract(next).mapped());
    lock.unlock();
    auto respond = [&] { return script ? script(command.params.text) : CallFallback(command.mode, command.params.text); };
    auto reply = intercept ? intercept(respond) : respond();
    auto output = "{\"Mode\":" + std::to_string(command.mode + 10000) + ",\"Params\":" + reply.params + "}";
    return {.body = "{\"returnCode\":" + std::to_string(reply.returnCode) + ",\"message\":" + rt::ToJson(reply.message) +
                    ",\"rawOutput\":" + rt::ToJson(key ? Norvane::EncodeCommand(output, &*key) : output) + "}",
            .when = reply.when,
            .fault = reply.fault};
}

}  // namespace localserver
