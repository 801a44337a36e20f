/*
 * Supplies requests with the token, headers and command encryption of the current login session.
 * Encrypt and Decrypt take their key from EncryptionKey, so without a session or with a keylen of
 * 0 the codec gets no key. The session is shared static state, registered at the end for a reset
 * with the run.
 */
#include "framework/net/network_manager_helper.h"

#include "framework/net/command_codec.h"
#include "runtime/base/static_reset.h"

namespace Norvane {
namespace {

bool IsObject(std::string_view text) {
    auto first = text.find_first_not_of(" \t\r\n");
    return first != text.npos && text[first] == '{';
}

}  // namespace

std::string NetworkManagerHelper::GetToken(bool isRefresh) {
    if (!AuthInfo) return {};
    return isRefresh ? AuthInfo->refresh_token : AuthInfo->access_token;
}

rt::HttpFields NetworkManagerHelper::GetHeader(bool isRefresh) {
    if (!AuthInfo) return {};
    return {{"Accept", isRefresh ? "application/json" : "*/*"}, {"Authorization", "bearer " + GetToken(isRefresh)}};
}

std::optional<SessionKey> NetworkManagerHelper::EncryptionKey() {
    return AuthInfo && AuthInfo->keylen != 0 ? AuthInfo->key : std::nullopt;
}

std::string NetworkManagerHelper::Encrypt(std::string_view text) {
    auto key = EncryptionKey();
    return EncodeCommand(text, key ? &*key : nullptr);
}

std::string NetworkManagerHelper::Decrypt(std::string_view text, const std::optional<SessionKey>& requestKey) {
    auto current = EncryptionKey();
    auto decode = [&](const std::optional<SessionKey>& key) { return DecodeOutput(text, key ? &*key : nullptr); };
    // With equal keys there is nothing else to try, so a decoding error goes straight to the
    // caller.
    if (current == requestKey) return decode(current);
    try {
        // A wrong key may yield garbage without throwing, so the text counts only if it starts
        // like a JSON object.
        if (auto decoded = decode(current); IsObject(decoded)) return decoded;
    } catch (const std::exception&) {}
    return decode(requestKey);
}

static const rt::StaticReset resetAuthInfo(rt::Lifetime::Run, [] { NetworkManagerHelper::AuthInfo.reset(); });

}  // namespace Norvane
