// The process-wide login session. It is kept until the next login replaces it.
#pragma once
#include <memory>
#include "framework/forward.h"
#include "framework/net/auth_user.h"
#include "runtime/net/http.h"

namespace Norvane {

class NetworkManagerHelper {
public:
    static inline Shared<const AuthUserInfo> AuthInfo;  // null before the first login

    static std::string GetToken(bool isRefresh);
    static rt::HttpFields GetHeader(bool isRefresh);   // empty without a login
    static std::optional<SessionKey> EncryptionKey();  // empty while commands are unencrypted
    static bool IsEncrypt() { return EncryptionKey().has_value(); }
    static std::string Encrypt(std::string_view text);
    // A response that crosses a token refresh is still encrypted with the key of its request.
    static std::string Decrypt(std::string_view text, const std::optional<SessionKey>& requestKey);
};

}  // namespace Norvane
