/*
 * Runs the login managers and sign-in adapters against scripted web and platform services. The
 * tests set the stored third-party id directly or through a scripted sign-in, then check what is
 * sent, what the callback receives and which id remains. Requests finish only while frames are
 * stepped, so each test waits with Until or steps frames before it checks results.
 */
#include "game/platform/accounts/login_manager.h"

#include "game/platform/accounts/third_party_login.h"
#include "game/platform/platform_settings.h"
#include "game/test_game.h"
#include "runtime/device/scripted_services.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

class AccountsTest : public GameTest {
protected:
    AccountsTest() {
        // Wiping the preferences first also removes a binding marker left by another test;
        // otherwise Init would restore that test's backup.
        Preferences::DeleteAll();
        Game::UpdateAuthData({});
        Game::LoginManager().Init();
    }
    static std::string OutsideId() { return Preferences::GetText(VaskThirdPartyLogin::THIRD_PARTY_ID); }
    static void SetOutsideId(const std::string& id) { Preferences::SetText(VaskThirdPartyLogin::THIRD_PARTY_ID, id); }
    ScriptedSignIn& Google() { return static_cast<ScriptedSignIn&>(*PlatformServices().google); }
    std::string Upgrade(int code) {
        // The same answer is queued for both modify paths, so the helper does not depend on which
        // one the request takes.
        server.web.Next("/auth/api/account/modify", {.body = Format(R"({{"returnCode":{0},"returnData":{{}}}})", code)});
        server.web.Next("/auth/account/modify", {.body = Format(R"({{"returnCode":{0},"returnData":{{}}}})", code)});
        std::string received;
        Game::LoginManager().UpgradeAccount({this, [&](const std::string& result) { received = result; }});
        // UpgradeAccount reports "Success", "Repeat" or "Fail", so a text that is no longer empty
        // means that the answer has arrived.
        Until([&] { return !received.empty(); });
        return received;
    }
};

TEST_F(AccountsTest, SendsDeviceAndThirdPartyIds) {
    // The cases cover no id, a plain id, an id with a second separator, where only the part
    // between the two counts, and a provider that has no field.
    struct {
        const char *id, *google, *apple;
    } cases[] = {{"", "", ""}, {"Google^abc", "abc", ""}, {"Apple^a^b", "", "a"}, {"Line^xyz", "", ""}};
    std::string device;
    for (auto& [id, google, apple] : cases) {
        SetOutsideId(id);
        bool received = false;
        Game::LoginManager().CheckAccount({this, [&](const AuthUserCheck&) { received = true; }});
        Until([&] { return received; });
        auto& sent = Game::LoginManager().BindInfo();
        EXPECT_EQ(sent.google_id, google);
        EXPECT_EQ(sent.apple_id, apple);
        EXPECT_EQ(sent.device_id.size(), 32u);
        // The device id is compared with that of the previous round, so it must stay the same
        // while the third-party id changes.
        EXPECT_TRUE(device.empty() || device == sent.device_id);
        device = sent.device_id;
    }
    EXPECT_FALSE(log.Has(device)) << "a guest logs in with the device id alone";
}

TEST_F(AccountsTest, SignInRequiresOurNonce) {
    std::string received;
    auto signIn = [&] {
        VaskThirdPartyLogin::Instance().SignInGoogle({this, [&](const std::string& provider) { received += provider; }});
        StepFrames(0.1);
    };
    // An answer with a foreign nonce is turned into a failure even though the user id is there, so
    // neither the callback nor the preferences see it.
    Google().answer.nonce = "another nonce";
    signIn();
    Google().answer.nonce.clear();
    Google().answer.outcome = SignInResponse::Cancelled;
    signIn();
    // Joining both texts checks in one step that no callback ran and that no id was stored.
    EXPECT_EQ(received + OutsideId(), "");
    Google().answer.outcome = SignInResponse::Done;
    signIn();
    EXPECT_EQ(received, "Google");
    EXPECT_EQ(OutsideId(), "Google^google.player");
}

TEST_F(AccountsTest, AFailedOrInterruptedBindingKeepsTheAccount) {
    SetOutsideId("Apple^old");
    // The order matters: both refusals restore "Apple^old", which the next round then starts from,
    // while the success comes last because it replaces the id.
    for (auto [code, result, id] :
         {std::tuple{1105, "Repeat", "Apple^old"}, {400, "Fail", "Apple^old"}, {200, "Success", "Google^new"}}) {
        Game::LoginManager().BeginUpgrade();
        SetOutsideId("Google^new");
        EXPECT_EQ(Upgrade(code), result);
        EXPECT_EQ(OutsideId(), id);
    }
    SetOutsideId("Apple^old");
    Game::LoginManager().BeginUpgrade();
    SetOutsideId("Google^late");  // its window has been closed
    // The second call first restores "Apple^old" and only then makes its backup. Without that,
    // "Google^late" would become the id to return to.
    Game::LoginManager().BeginUpgrade();
    EXPECT_EQ(OutsideId(), "Apple^old");
    SetOutsideId("Google^new");
    Game::LoginManager().Init();  // as after a start of the program
    EXPECT_EQ(OutsideId(), "Apple^old");
    SetOutsideId("Google^later");
    // The previous Init has removed the marker, so this one finds no open binding and keeps the
    // current id.
    Game::LoginManager().Init();
    EXPECT_EQ(OutsideId(), "Google^later");
}

TEST_F(AccountsTest, QuickLoginAndCredentialCheck) {
    VaskAppleLogin apple;
    std::string received;
    apple.SignInWithAppleQuickLogin({this, [&](const std::string& id, const std::string&) { received += id + " "; }});
    StepFrame();
    // The check has no callback of its own. It uses the one given to the quick login, hence the
    // second entry in the received text.
    apple.CheckingCredentialStatus("valid");
    StepFrame();
    PlatformServices().apple->Disconnect();
    apple.CheckingCredentialStatus("unknown");
    StepFrame();
    EXPECT_EQ(received, "Apple^apple.player Apple^valid ");
    log.ExpectError("User ID was not found");
    EXPECT_FALSE(log.Has("apple.player"));
}

TEST_F(AccountsTest, TheGuestManagerSendsOnlyTheDeviceId) {
    SetOutsideId("Google^abc");
    // The preferences hold a Google id, but the guest manager does not read it, so google_id must
    // stay empty.
    auto guest = PlatformSettings{.login = PlatformSettings::Login::Guest}.CreateLoginManager();
    bool isLoggedIn = false;
    guest->Init();
    guest->LoginAccount({this, [&](bool success) { isLoggedIn = success; }});
    Until([&] { return isLoggedIn; });
    EXPECT_EQ(guest->BindInfo().device_id.size(), 32u);
    EXPECT_EQ(guest->BindInfo().google_id, "");
    Game::LoginManager().LogoutAccount({});
    EXPECT_EQ(OutsideId(), "");
}

}  // namespace
}  // namespace game
