// One adapter for each third-party sign-in provider. A failed or cancelled sign-in is only logged.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/device/services.h"

namespace game {

ENUM(EBuildMode, DEBUG, RELEASE)

// The game's client ids. Without one, sign-in is refused: the token could have been issued for another application.
struct LoginConfigSettings {
    std::string googleWebClientId, appleServiceId;
    // For the port's build scripts; the game does not read these.
    EBuildMode BuildMode{};
    std::string GoogleService_ClientID_Debug, GoogleService_ClientID_Release;
    FIELDS(googleWebClientId, appleServiceId, BuildMode, GoogleService_ClientID_Debug, GoogleService_ClientID_Release)

    static LoginConfigSettings Load();
};

class IVaskLogin : public Entity {
public:
    using Callback = Action<const std::string&, const std::string&>;  // "Google^1234", "Google"

    virtual void Init() = 0;
    virtual void Login(Callback action) = 0;
    virtual void LogOut() = 0;
};

class VaskAppleLogin final : public IVaskLogin {
public:
    void Init() override;
    void Login(Callback action) override;
    void LogOut() override;

    void SignInWithAppleQuickLogin(Callback action);      // without a dialog, for a player who has signed in before
    void CheckingCredentialStatus(std::string userId);    // calls the last callback if the credential is still valid
    static std::string GenerateRandomString(int length);  // cryptographically random

private:
    void OnLogin(const SignInResponse& response);
    void OnQuickLogin(const SignInResponse& response);
    void OnRevoked();
    void Succeed(const std::string& userId);

    Callback onCallBack;
    bool isInitialized = false;
};

class VaskGoogleLogin final : public IVaskLogin {
public:
    void Init() override { clientId = LoginConfigSettings::Load().googleWebClientId; }
    void Login(Callback action) override;
    void LogOut() override;

private:
    void Start(SignInMode mode, const char* logLine);
    void OnAuthenticationFinished(const SignInResponse& response);

    std::string clientId;
    Callback onCallBack;
    bool hasLogined = false;

public:
    // Unused interface (docs/architecture.md)

    // The two sign-ins call the callback of the last Login.
    void OnSignInSilently();
    void OnGamesSignIn();
    void OnDisconnect();
};

// For providers that this edition does not offer: it never calls back.
class VaskDummyLogin final : public IVaskLogin {
public:
    void Init() override;
    void Login(Callback action) override;
    void LogOut() override;
};

}  // namespace game
