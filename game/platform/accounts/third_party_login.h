// Signs the player in with an outside account. What succeeds is remembered as the account's outside id: "Google^1234".
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/fields.h"

namespace game {

// As the services know the game. Without a name nobody signs in there: the answer could be meant for any other.
struct LoginConfigSettings {
    std::string googleWebClientId, appleServiceId;
    FIELDS(googleWebClientId, appleServiceId)
};

class VaskThirdPartyLogin {
public:
    static constexpr const char* THIRD_PARTY_ID = "ThirdPartyID";  // under which this device remembers it

    // The provider's name comes with success alone; of a failure nobody is told. The last caller counts.
    using Callback = Action<const std::string&>;
    static void SignInWithAppleAccountLogin(Callback action);
    static void SignInGoogle(Callback action);
    // These two are not offered: nobody is ever told anything.
    static void OnFBLoginBtnClick(Callback action);
    static void SignInGooglePlayGames(Callback action);

    static void LogOutAll();

    // The two parts of such an id; none of an empty one.
    static std::string ProviderOf(const std::string& thirdPartyId);
    static std::string UserOf(const std::string& thirdPartyId);
    static std::string GenerateRandomString(int length);  // that nobody can guess
};

}  // namespace game
