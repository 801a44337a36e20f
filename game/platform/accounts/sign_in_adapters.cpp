/*
 * Starts sign-ins at the Apple and Google services and turns a verified answer into an id such as
 * "Google^1234" for the stored callback. Every real sign-in goes through StartSignIn, which
 * creates a nonce, checks the answer against it and passes the result to a handler of the adapter.
 * Each adapter keeps one callback, so a new Login replaces the one before. The dummy adapter only
 * logs.
 */
#include "game/platform/accounts/sign_in_adapters.h"

#include "game/platform/accounts/masked.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"

namespace game {

REGISTER(LoginConfigSettings)

namespace {

std::string Tagged(const std::string& text) { return "[NORVANE_THIRDPARTYSDK] " + text; }
SignIn& AppleService() { return *PlatformServices().apple; }
SignIn& GoogleService() { return *PlatformServices().google; }

// The user id is a credential, so a success counts only if it was issued for this very request.
template <class Adapter> void StartSignIn(SignIn& service, SignInMode mode, const std::string& client, Adapter* adapter,
                                          void (Adapter::*onResponse)(const SignInResponse&)) {
    // The answer is checked against the client id, so without one the request is not even sent.
    // The caller gets no callback, only the log line.
    if (client.empty()) {
        LogError(Tagged("LoginConfigSettings has no client id"));
        return;
    }
    // 32 random characters are hashed with SHA-256, which gives a nonce of 64 hex digits. The
    // lambda below keeps a copy, so each request is compared with its own nonce.
    auto nonce = ToHex(Sha256(VaskAppleLogin::GenerateRandomString(32)));
    auto verify = [=](SignInResponse response) {
        bool isOurs = response.nonce == nonce && response.client == client && !response.userId.empty();
        // Only a claimed success is overruled. A cancelled or failed answer passes unchanged, so
        // the handler can still log its own reason.
        if (response.outcome == SignInResponse::Done && !isOurs)
            response = {.outcome = SignInResponse::Failed, .error = "InvalidResponse"};
        (adapter->*onResponse)(response);
    };
    service.Start(mode, nonce, client, {adapter, verify});
}

}  // namespace

LoginConfigSettings LoginConfigSettings::Load() {
    return BuiltInOrDefault<LoginConfigSettings>("DefaultRes/Settings/LoginConfigSettings");
}

void VaskAppleLogin::Init() {
    // The exchange returns the old flag, so the first call is silent and a second one logs the
    // error unless LogOut came in between.
    if (std::exchange(isInitialized, true)) LogError(Tagged("APPLE_AUTH_MANAGER_NATIVE_IMPLEMENTATION_AVAILABLE Failed!!"));
}

void VaskAppleLogin::Login(Callback action) {
    onCallBack = std::move(action);
    LogInfo(Tagged("Try SignInWithAppleAccount"));
    StartSignIn(AppleService(), SignInMode::Interactive, LoginConfigSettings::Load().appleServiceId, this,
                &VaskAppleLogin::OnLogin);
}

void VaskAppleLogin::OnLogin(const SignInResponse& response) {
    if (response.outcome != SignInResponse::Done) {
        auto error = response.outcome == SignInResponse::Cancelled ? "Canceled" : response.error;
        LogInfo(Tagged("Apple AccountLogin failed. Error:" + error));
        return;
    }
    LogInfo(Tagged("Apple AccountLogin succeed. User ID:" + Masked(response.userId)));
    Succeed(response.userId);
}

void VaskAppleLogin::SignInWithAppleQuickLogin(Callback action) {
    onCallBack = std::move(action);
    LogInfo(Tagged("Try SignInWithAppleQuickLogin"));
    // Removing the handler before adding it keeps a single subscription when quick login is tried
    // repeatedly; otherwise one revocation would be logged several times.
    AppleService().onRevoked -= {this, &VaskAppleLogin::OnRevoked};
    AppleService().onRevoked += {this, &VaskAppleLogin::OnRevoked};
    StartSignIn(AppleService(), SignInMode::Silent, LoginConfigSettings::Load().appleServiceId, this,
                &VaskAppleLogin::OnQuickLogin);
}

void VaskAppleLogin::OnQuickLogin(const SignInResponse& response) {
    if (response.outcome != SignInResponse::Done) {
        LogInfo(Tagged("Quick login failed. The user has never used Sign in With Apple on your app. Go to login screen."));
        return;
    }
    LogInfo(Tagged("Apple Quick login succeed. User ID:" + Masked(response.userId)));
    Succeed(response.userId);
}

void VaskAppleLogin::OnRevoked() {
    LogWarning(Tagged(
        "Quick login failed. Sign in with Apple Credentials were revoked. Discard credentials/user id and go to login screen."));
}

// Expects the bare user id without "Apple^", because Succeed adds the prefix. The result goes to
// the callback stored by the last Login or SignInWithAppleQuickLogin, so one of them has to come
// first.
void VaskAppleLogin::CheckingCredentialStatus(std::string userId) {
    auto onResponse = [=, this](CredentialState state) {
        switch (state) {
            case CredentialState::Authorized:
                LogInfo(Tagged("Quick login succeed. User ID:" + Masked(userId)));
                Succeed(userId);
                return;
            case CredentialState::Revoked:
                LogError(Tagged("Quick login failed. User ID was revoked. Go to login screen."));
                return;
            case CredentialState::NotFound:
                LogError(Tagged("Quick login failed. User ID was not found. Go to login screen."));
                return;
            case CredentialState::Transferred: return;
            case CredentialState::QueryFailed:
                LogError(Tagged("Quick login failed. CheckingCredentialStatus Something went wrong."));
                return;
        }
    };
    AppleService().GetCredentialState(userId, {this, onResponse});
}

// Common end of the interactive login, the quick login and the credential check. The revocation
// handler is removed before the callback runs, as its message speaks of a failed quick login. User
// "1234" is reported as "Apple^1234".
void VaskAppleLogin::Succeed(const std::string& userId) {
    AppleService().onRevoked -= {this, &VaskAppleLogin::OnRevoked};
    onCallBack("Apple^" + userId, "Apple");
}

void VaskAppleLogin::LogOut() {
    // Lowering the flag lets the next Init pass without an error.
    isInitialized = false;
    onCallBack = {};
    AppleService().SignOut();
}

std::string VaskAppleLogin::GenerateRandomString(int length) {
    // This check also protects the conversion to size_t below, where a negative length would
    // become a huge one.
    if (length < 1) throw std::invalid_argument("Expected nonce to have positive length");
    constexpr std::string_view alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
    static_assert(alphabet.size() == 64);
    std::string text;
    // The mask keeps the lowest six bits, so the index stays within 0 to 63; byte 200 gives 8. As
    // 256 is a multiple of 64, four byte values lead to each character and none is favoured. An
    // alphabet of another size would break this, hence the assertion above.
    for (unsigned char byte : RandomBytes(std::size_t(length))) text += alphabet[byte & 63];
    return text;
}

void VaskGoogleLogin::Login(Callback action) {
    onCallBack = std::move(action);
    Start(SignInMode::Interactive, "[VaskGoogleLogin] Calling SignIn");
}

void VaskGoogleLogin::OnSignInSilently() { Start(SignInMode::Silent, "[VaskGoogleLogin] Calling SignIn Silently"); }
void VaskGoogleLogin::OnGamesSignIn() { Start(SignInMode::Games, "[VaskGoogleLogin] Calling Games SignIn"); }

// All three Google modes start here. The client id is loaded by Init, so before that it is empty
// and StartSignIn refuses the request.
void VaskGoogleLogin::Start(SignInMode mode, const char* logLine) {
    LogInfo(logLine);
    StartSignIn(GoogleService(), mode, clientId, this, &VaskGoogleLogin::OnAuthenticationFinished);
}

void VaskGoogleLogin::OnAuthenticationFinished(const SignInResponse& response) {
    if (response.outcome == SignInResponse::Cancelled) {
        LogInfo("[VaskGoogleLogin] Canceled");
        return;
    }
    if (response.outcome == SignInResponse::Failed) {
        LogInfo(response.error.empty() ? "[VaskGoogleLogin]Got Unexpected Exception?!?"
                                       : "[VaskGoogleLogin]Got Error: " + response.error);
        return;
    }
    LogInfo(
        Format("[VaskGoogleLogin] Google Signin Authenticated. Hello, {0} ({1})", response.userName, Masked(response.userId)));
    // The flag is set before the callback, so a LogOut called from inside the callback already
    // reaches the service.
    hasLogined = true;
    onCallBack("Google^" + response.userId, "Google");
}

void VaskGoogleLogin::OnDisconnect() {
    LogInfo("[VaskGoogleLogin] Calling Disconnect");
    GoogleService().Disconnect();
}

void VaskGoogleLogin::LogOut() {
    // The flag is read and cleared in one step, so a second LogOut in a row ends here without
    // another request to the service.
    if (!std::exchange(hasLogined, false)) {
        LogInfo("[VaskGoogleLogin] 未登入過不進行LogOut");  // not logged in
        return;
    }
    LogInfo("[VaskGoogleLogin] LogOut");
    GoogleService().SignOut();
}

void VaskDummyLogin::Init() { LogInfo("Dummy init"); }
void VaskDummyLogin::Login(Callback) { LogInfo("Dummy Login"); }
void VaskDummyLogin::LogOut() { LogInfo("Dummy LogOut"); }

}  // namespace game
