// Signs in with a third-party account. On success the id is stored in the preferences as "Google^1234".
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/fields.h"

namespace game {

// The game's client ids. Without one, sign-in is refused: the token could have been issued for another application.
struct LoginConfigSettings {
    std::string googleWebClientId, appleServiceId;
    FIELDS(googleWebClientId, appleServiceId)
};

class VaskThirdPartyLogin {
public:
    static constexpr const char* THIRD_PARTY_ID = "ThirdPartyID";  // preference key

    // Called with the provider's name, on success only. A later call replaces the callback.
    using Callback = Action<const std::string&>;
    static void SignInWithAppleAccountLogin(Callback action);
    static void SignInGoogle(Callback action);
    // These two are not supported: the callback never runs.
    static void OnFBLoginBtnClick(Callback action);
    static void SignInGooglePlayGames(Callback action);

    static void LogOutAll();

    // The two parts of an id; empty for an empty id.
    static std::string ProviderOf(const std::string& thirdPartyId);
    static std::string UserOf(const std::string& thirdPartyId);
    static std::string GenerateRandomString(int length);  // cryptographically random
};

}  // namespace game
