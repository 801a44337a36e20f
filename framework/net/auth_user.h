// What passes between the client and the login server.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>
#include "framework/net/session_key.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"

namespace Norvane {

// Store platforms as the login server numbers them. Purchases number theirs differently.
ENUM(Platform, SANDBOX = -1, APPLESTORE = 1, GOOGLEPLAY = 2, MYCARD = 3)

// Who somebody is. All of it is as good as a password: no log shows it.
struct AuthUserBindInfo {
    FIELDS(device_id, email, password, fb_id, google_id, apple_id, twitter_id, thirdparty_id, platform)
    AuthUserBindInfo() = default;
    AuthUserBindInfo(std::string device_id, std::string thirdparty_id)
        : device_id(std::move(device_id)), thirdparty_id(std::move(thirdparty_id)), platform(int(Platform::GOOGLEPLAY)) {}
    bool IsUserBinded() const;

    std::string device_id, email, password, fb_id, google_id, apple_id, twitter_id, thirdparty_id;
    int platform = int(Platform::SANDBOX);
};

struct RoleBase {
    FIELDS(name, lang)
    std::string name, lang;
};
// One character of the account.
struct RoleData {
    FIELDS(serverId, userId, ui_id, info, seen_rule)
    std::string serverId, userId, ui_id;
    RoleBase info;
    bool seen_rule = false;  // has accepted the rules
};

// The answer to "is there an account?".
struct AuthUserCheck {
    FIELDS(status, message, hasAccount, hasCharacter, characterList)
    int status = 0;
    std::string message;
    bool hasAccount = false, hasCharacter = false;
    std::vector<RoleData> characterList;
};

// The answer to a login or a refresh, and from then on the login itself.
struct AuthUserInfo {
    FIELDS(status, accountId, message, access_token, refresh_token, token_type, expires_in, server_time, keylen, y, x, p, bind,
           seen_rule)
    const std::optional<SessionKey>& GetKey() const { return key; }

    int status = 0;
    std::string accountId, message, access_token, refresh_token, token_type;
    std::int64_t expires_in = 0, server_time = 0;  // seconds of Unix time
    unsigned keylen = 0;                           // 0: commands go out unencrypted
    std::optional<SessionKey> key;                 // never part of the reply
    std::string y, x, p;
    AuthUserBindInfo bind;
    bool seen_rule = false;
};

}  // namespace Norvane
