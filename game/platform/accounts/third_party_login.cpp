/*
 * Routes each sign-in to the adapter of its provider and keeps the id that comes back, both in the
 * instance and in the preferences. Awake prepares the adapters, and Finish logs them out, clears
 * the stored id and destroys the instance.
 */
#include "game/platform/accounts/third_party_login.h"

#include "runtime/base/type.h"
#include "runtime/files/preferences.h"

namespace game {

REGISTER(VaskThirdPartyLogin)

void VaskThirdPartyLogin::Awake() {
    TSingleton::Awake();
    facebookLogin.Init();
    appleLogin.Init();
    googlePlayLogin.Init();
    googleLogin.Init();
}

void VaskThirdPartyLogin::Finish() {
    // Calling instance() would create the object, so a missing one is left alone.
    if (!CheckExist()) return;
    LogInfo("[NORVANE_THIRDPARTYSDK] VaskThirdPartyLogin Finish.");
    auto& hub = instance();
    hub.LogOutAll();
    hub.GetObject().Destroy();
}

void VaskThirdPartyLogin::Login(IVaskLogin& adapter, Callback action) {
    onCallBack = std::move(action);
    adapter.Login({this, &VaskThirdPartyLogin::OnThirldPartyLoginResult});
}

void VaskThirdPartyLogin::OnThirldPartyLoginResult(const std::string& thirdPartyUserID, const std::string& platform) {
    ThirdPartyUserID = thirdPartyUserID;
    // The id is stored before the callback runs, so code started there can already read it.
    Preferences::SetText(THIRD_PARTY_ID, thirdPartyUserID);
    onCallBack(platform);
}

void VaskThirdPartyLogin::LogOutAll() {
    facebookLogin.LogOut();
    googlePlayLogin.LogOut();
    appleLogin.LogOut();
    googleLogin.LogOut();
    Preferences::SetText(THIRD_PARTY_ID, "");
}

std::string VaskThirdPartyLogin::ProviderOf(const std::string& thirdPartyId) {
    // Without a separator find returns npos, so the whole text counts as the provider.
    return thirdPartyId.substr(0, thirdPartyId.find('^'));
}

std::string VaskThirdPartyLogin::UserOf(const std::string& thirdPartyId) {
    auto begin = thirdPartyId.find('^');
    if (begin == thirdPartyId.npos) return {};
    auto rest = thirdPartyId.substr(begin + 1);
    // A further separator ends the user part: "Apple^a^b" gives "a".
    return rest.substr(0, rest.find('^'));
}

}  // namespace game
