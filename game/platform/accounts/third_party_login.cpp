#include "game/platform/accounts/third_party_login.h"

#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/device/services.h"
#include "runtime/files/preferences.h"

namespace game {

REGISTER(LoginConfigSettings)

namespace {

constexpr auto tag = "[NORVANE_THIRDPARTYSDK] ";

struct Caller : Entity {
    VaskThirdPartyLogin::Callback onCallBack;
};
Caller& Hub() {
    static Caller caller;
    return caller;
}
const StaticReset resetSignIn(Lifetime::Run, [] { Hub().onCallBack = {}; });

LoginConfigSettings Settings() {
    auto record = GetBuiltIn<Record<LoginConfigSettings>>("DefaultRes/Settings/LoginConfigSettings");
    return record ? record->value : LoginConfigSettings();
}

void Start(SignIn& service, const char* provider, const std::string& client, VaskThirdPartyLogin::Callback action) {
    Hub().onCallBack = std::move(action);
    if (client.empty()) return LogError(std::string(tag) + provider + ": the settings do not name the game");
    auto nonce = ToHex(Sha256(VaskThirdPartyLogin::GenerateRandomString(32)));
    LogInfo(std::string(tag) + "Try SignIn " + provider);
    auto onResponse = [=](const SignInResponse& answer) {
        // The id is a credential, so the token must have been issued for this very request.
        bool ours = answer.nonce == nonce && answer.client == client;
        if (answer.outcome != SignInResponse::Done || !ours || answer.userId.empty())
            return LogError(std::string(tag) + provider + " AccountLogin failed. " + (ours ? answer.error : "not our question"));
        LogInfo(std::string(tag) + provider + " AccountLogin succeed.");
        Preferences::SetText(VaskThirdPartyLogin::THIRD_PARTY_ID, std::string(provider) + "^" + answer.userId);
        Hub().onCallBack(provider);
    };
    service.Start(nonce, client, {&Hub(), onResponse});
}

void Refuse(const char* provider, VaskThirdPartyLogin::Callback action) {
    Hub().onCallBack = std::move(action);
    LogInfo(std::string("Dummy Login: ") + provider);
}

}  // namespace

void VaskThirdPartyLogin::SignInWithAppleAccountLogin(Callback action) {
    Start(*OutsideServices().apple, "Apple", Settings().appleServiceId, std::move(action));
}
void VaskThirdPartyLogin::SignInGoogle(Callback action) {
    Start(*OutsideServices().google, "Google", Settings().googleWebClientId, std::move(action));
}
void VaskThirdPartyLogin::OnFBLoginBtnClick(Callback action) { Refuse("Facebook", std::move(action)); }
void VaskThirdPartyLogin::SignInGooglePlayGames(Callback action) { Refuse("GooglePlay", std::move(action)); }

void VaskThirdPartyLogin::LogOutAll() {
    OutsideServices().apple->SignOut();
    OutsideServices().google->SignOut();
    Preferences::SetText(THIRD_PARTY_ID, "");
}

std::string VaskThirdPartyLogin::ProviderOf(const std::string& thirdPartyId) {
    return thirdPartyId.substr(0, thirdPartyId.find('^'));
}

std::string VaskThirdPartyLogin::UserOf(const std::string& thirdPartyId) {
    auto begin = thirdPartyId.find('^');
    if (begin == thirdPartyId.npos) return {};
    auto rest = thirdPartyId.substr(begin + 1);
    return rest.substr(0, rest.find('^'));
}

std::string VaskThirdPartyLogin::GenerateRandomString(int length) {
    if (length < 1) throw std::invalid_argument("Expected nonce to have positive length");
    constexpr std::string_view alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
    static_assert(alphabet.size() == 64);
    std::string text;
    for (unsigned char byte : RandomBytes(std::size_t(length))) text += alphabet[byte & 63];
    return text;
}

}  // namespace game
