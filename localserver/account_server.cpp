#include "localserver/account_server.h"

#include <algorithm>
#include <array>

#include "localserver/protocol.h"
#include "localserver/save_file.h"
#include "localserver/served.h"
#include "runtime/crypto/random_bytes.h"

namespace localserver {
namespace {

constexpr std::array externalIds{"fb_id", "google_id", "apple_id", "twitter_id"};
constexpr int success = int(Code::Success), createCharacter = int(Cmd::CreateUser);

}  // namespace

AccountServer::AccountServer(std::string file, std::string fixedAccount)
    : file(std::move(file)), fixedAccount(std::move(fixedAccount)) {
    accounts = LoadSave(this->file, [](const Json& save) { return !save.All().empty(); });
    std::erase_if(accounts.All(), [](const Json& one) { return !one.Has("accountId"); });
    const Json builtIn = ReadServed("accounts", 0);
    for (auto& account : builtIn.All())
        if (!accounts.Find("accountId", account["accountId"])) accounts.Add(account);
    if (!this->fixedAccount.empty() && !builtIn.Find("accountId", this->fixedAccount))
        throw std::runtime_error("There is no player " + this->fixedAccount + "; try veteran or newcomer");
}

void AccountServer::Save() const { StoreSave(file, accounts); }

Json* AccountServer::Find(std::string_view key, const std::string& value) {
    return value.empty() ? nullptr : accounts.Find(key, value);
}

// An external id takes precedence over the device id.
Json* AccountServer::Find(const Request& request) {
    if (!fixedAccount.empty()) return Find("accountId", fixedAccount);
    for (auto id : externalIds)
        if (auto value = request.Form(id); !value.empty()) return Find(id, value);
    return Find("device_id", request.Form("device_id"));
}

Json AccountServer::Check(const Request& request) {
    const Json* account = Find(request);
    Json characters = account ? (*account)["characterList"] : Json();
    if (!characters) characters = Json::List();
    return {{"status", success},
            {"hasAccount", account != nullptr},
            {"hasCharacter", !characters.All().empty()},
            {"characterList", characters}};
}

Json AccountServer::LogIn(const Request& request, const std::string& accountId) {
    Json* account = accountId.empty() ? Find(request) : Find("accountId", accountId);
    if (!account) {
        Json made = {{"accountId", rt::RandomId()}};
        bool isExternal = false;
        for (auto id : externalIds) isExternal |= (made[id] = request.Form(id)).String() != "";
        if (!isExternal) made["device_id"] = request.Form("device_id");
        accounts.Add(made);
        account = &accounts.All().back();
        Save();
    }
    const Json& known = *account;
    if (known.Has("status")) return {{"status", known["status"]}};
    current = known["accountId"].String();
    Json response = {{"status", success}, {"accountId", current}, {"seen_rule", known["seen_rule"].IsTrue()}};
    for (auto id : externalIds) response["bind"][id] = known[id].String();
    return response;
}

CommandResponse AccountServer::Modify(const Request& request, const std::string& accountId) {
    Json* account = Find("accountId", accountId);
    if (!account) return {.returnCode = int(Code::TokenExpired)};
    auto what = request.Form("commandLine");
    if (what == "seen_rule") (*account)["seen_rule"] = true;
    if (what == "bind") {
        if (auto* owner = Find(request); owner && owner != account) return {.returnCode = int(Code::RepeatBind)};
        for (auto id : externalIds)
            if (auto value = request.Form(id); !value.empty()) (*account)[id] = value;
    }
    Json response = {{"bind", LogIn(request, accountId)["bind"]}};
    if (what == "delete") accounts.All().erase(accounts.All().begin() + (account - accounts.All().data()));
    Save();
    return {response.Text()};
}

CommandResponse AccountServer::Create(const std::string& params, const GameServer::Command& make) {
    const Json request = Json::Read(params);
    auto name = request["1"].String();
    if (name.empty()) return {.returnCode = int(Code::NameIsEmpty)};
    for (auto word : {"운영자", "admin"})
        if (name.find(word) != name.npos) return {.returnCode = int(Code::ForbiddenWordDetected)};
    for (auto& account : accounts.All())
        for (auto& character : account["characterList"].All())
            if (account["accountId"] != current && character["info"]["name"].String() == name)
                return {.returnCode = int(Code::UserExistError)};
    auto made = make(params);
    if (made.returnCode != success) return made;
    const Json response = Json::Read(made.params);
    if (auto* account = Find("accountId", current)) {
        // Without the response the client sends the request again, perhaps with another name.
        (*account)["characterList"].RemoveWhere("serverId", request["0"]);
        (*account)["characterList"].Add({{"serverId", request["0"]}, {"userId", response["UserId"]}, {"info", {{"name", name}}}});
        Save();
    }
    return made;
}

void ServeAccounts(GameServer& server, const std::string& file, const std::string& fixedAccount) {
    auto accounts = rt::MakeShared<AccountServer>(file, fixedAccount);
    server.web.Route("/auth/check", [=](const Request& request) { return Reply{accounts->Check(request).Text()}; });
    server.OnLogin([=](auto& request, auto& accountId) { return accounts->LogIn(request, accountId); });
    server.web.Route("/auth/account/modify", [=, &server](const Request& request) {
        auto reply = accounts->Modify(request, server.AccountOf(request));
        return Reply{"{\"returnCode\":" + std::to_string(reply.returnCode) + ",\"returnData\":" + reply.params + "}"};
    });
    server.OnCommand(createCharacter, [=, &server](const std::string& params) {
        return accounts->Create(params, [&](auto& request) { return server.CallFallback(createCharacter, request); });
    });
}

}  // namespace localserver
