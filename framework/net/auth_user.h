// Request and response records of the login server.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>
#include "framework/net/session_key.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"

namespace Norvane {

// Store platforms as numbered by the login server. Purchases use EIAPPlatform instead.
ENUM(Platform, SANDBOX = -1, APPLESTORE = 1, GOOGLEPLAY = 2, MYCARD = 3)

// Login credentials. Every field is secret and must not be logged.
struct AuthUserBindInfo {
    FIELDS(device_id, email, password, fb_id, google_id, apple_id, twitter_id, thirdparty_id, platform)
    AuthUserBindInfo() = default;
    AuthUserBindInfo(std::string device_id, std::string thirdparty_id)
        : device_id(std::move(device_id)), thirdparty_id(std::move(thirdparty_id)), platform(int(Platform::GOOGLEPLAY)) {}
    bool IsUserBinded() const;  // i.e. bound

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

// Response to the account check.
struct AuthUserCheck {
    FIELDS(status, message, hasAccount, hasCharacter, characterList)
    int status = 0;
    std::string message;
    bool hasAccount = false, hasCharacter = false;
    std::vector<RoleData> characterList;
};

// Response to a login or token refresh; kept as the current session.
struct AuthUserInfo {
    FIELDS(status, accountId, message, access_token, refresh_token, token_type, expires_in, server_time, keylen, y, x, p, bind,
           seen_rule)

    int status = 0;
    std::string accountId, message, access_token, refresh_token, token_type;
    std::int64_t expires_in = 0, server_time = 0;  // seconds of Unix time
    unsigned keylen = 0;                           // 0: commands go out unencrypted
    std::optional<SessionKey> key;                 // derived locally, never transmitted
    std::string y, x, p;
    AuthUserBindInfo bind;
    bool seen_rule = false;

    // Unused interface (docs/architecture.md)
    const std::optional<SessionKey>& GetKey() const { return key; }
};

}  // namespace Norvane
