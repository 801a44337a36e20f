// The login that the whole program shares. It stays until the next one replaces it.
#pragma once
#include <memory>
#include "framework/net/auth_user.h"
#include "runtime/net/http.h"

namespace Norvane {

class NetworkManagerHelper {
public:
    static inline Shared<const AuthUserInfo> AuthInfo;  // none before the first

    static std::string GetToken(bool isRefresh);
    static rt::HttpFields GetHeader(bool isRefresh);   // empty without a login
    static std::optional<SessionKey> EncryptionKey();  // none while commands go unencrypted
    static bool IsEncrypt() { return EncryptionKey().has_value(); }
    static std::string Encrypt(std::string_view text);
};

}  // namespace Norvane
