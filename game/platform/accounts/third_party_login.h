// Signs in with a third-party account. On success the id is stored in the preferences as "Google^1234".
#pragma once
#include "framework/core/singleton.h"
#include "game/platform/accounts/sign_in_adapters.h"

namespace game {

class VaskThirdPartyLogin : public TSingleton<VaskThirdPartyLogin> {
    COMPONENT(VaskThirdPartyLogin, TSingleton<VaskThirdPartyLogin>)
    FIELDS()

public:
    static constexpr const char* THIRD_PARTY_ID = "ThirdPartyID";  // preference key

    static VaskThirdPartyLogin& Instance() { return instance(); }
    static VaskThirdPartyLogin& Create() { return instance(); }
    static void Finish();  // logs out and destroys the instance

    // Called with the provider's name, on success only. A later call replaces the callback.
    using Callback = Action<const std::string&>;
    void SignInWithAppleAccountLogin(Callback action) { Login(appleLogin, std::move(action)); }
    void SignInGoogle(Callback action) { Login(googleLogin, std::move(action)); }
    // Not supported: the callback never runs.
    void OnFBLoginBtnClick(Callback action) { Login(facebookLogin, std::move(action)); }
    void LogOutAll();

    // The two parts of an id; empty for an empty id.
    static std::string ProviderOf(const std::string& thirdPartyId);
    static std::string UserOf(const std::string& thirdPartyId);

    std::string ThirdPartyUserID;  // the latest result

protected:
    void Awake() override;

private:
    void Login(IVaskLogin& adapter, Callback action);
    void OnThirldPartyLoginResult(const std::string& thirdPartyUserID, const std::string& platform);  // i.e. third

    VaskAppleLogin appleLogin;
    VaskGoogleLogin googleLogin;
    VaskDummyLogin facebookLogin, googlePlayLogin;
    Callback onCallBack;

public:
    // Unused interface (docs/architecture.md)

    // Not supported: the callback never runs.
    void SignInGooglePlayGames(Callback action) { Login(googlePlayLogin, std::move(action)); }
};

}  // namespace game
