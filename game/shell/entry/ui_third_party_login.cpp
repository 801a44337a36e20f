/*
 * Runs the sign-in window and the account binding window on one layout, where Set picks the panel
 * and stores the caller's callback. In the login panel a provider's answer, or the guest button,
 * goes to OnLogin, which reports it and closes the window. In the binding panel the provider's
 * answer leads through OnUpgrade to the login manager, whose verdict is kept in upgradeResult
 * until the window closes. Both paths end in Report, which gives the callback away on first use.
 * Set must therefore run before each opening.
 */
#include "game/shell/entry/ui_third_party_login.h"

#include "framework/net/auth_user.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/ui_manager.h"
#include "game/platform/accounts/binding_offer.h"
#include "game/platform/accounts/third_party_login.h"
#include "game/platform/analytics/event_log.h"
#include "game/shell/game.h"
#include "game/ui/common/message_box_arguments.h"
#include "game/ui/common/news_box.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/layout/layout_element.h"

namespace game {

REGISTER(UIThirdPartyLogin)

namespace {

// Layouts may omit some of the buttons.
void Offer(const Ref<NorvaneButton>& button, bool on) {
    if (button) button->GetObject().SetActive(on);
}

// Called before the provider is contacted, so it counts taps and not successful sign-ins.
void Count(const char* provider) { Game::EventLogProcessor().SendEvent(EventLogPoint::ClickThirdPartyLogin, provider); }

}  // namespace

void UIThirdPartyLogin::Set(WindowType windowType, Action<const std::string&> callback) {
    curWindowType = windowType;
    onCallBack = std::move(callback);
    // The login and the binding button of a provider share one availability check, so a provider
    // is offered in both panels or in neither.
    for (auto& button : {appleLoginBtn, appleBindBtn}) Offer(button, Game::IsAppleSignInValid());
    for (auto& button : {googleLoginBtn, googleBindBtn}) Offer(button, Game::IsGoogleSignInValid());
    for (auto& button : {fbLoginBtn, fbBindBtn}) Offer(button, Game::IsFacebookSignInValid());
    loginContain->SetActive(windowType == WindowType::Login);
    bindContain->SetActive(windowType == WindowType::Bind);
    manageContain->SetActive(windowType == WindowType::Manage);
    // Marked after the panels are switched, so that the sizes are worked out for the buttons and
    // panel now visible.
    for (auto& fitter : {loginSizeFitter, bindSizeFitter, manageSizeFitter})
        if (fitter) MarkLayout(*fitter);
    // Only the binding panel reads the account record; in Login mode this method does not touch
    // it.
    if (windowType == WindowType::Bind) ShowBound();
}

// A stored id means the provider is already linked. With an Apple id and an empty Facebook id, the
// Apple button is disabled and its mark shown, while the Facebook button can still be tapped.
void UIThirdPartyLogin::ShowBound() {
    auto& bound = Game::AuthUserInfo()->bind;
    // The rows hold references to the account and to this window's members, so the table must not
    // outlive this call.
    struct {
        const std::string& id;
        const Ref<NorvaneButton>& button;
        const Ref<Object>& mark;
    } const providers[] = {{bound.apple_id, appleBindBtn, appleBindSprite},
                           {bound.fb_id, fbBindBtn, fbBindSprite},
                           {bound.google_id, googleBindBtn, googleBindSprite},
                           {bound.twitter_id, twitterBindBtn, twitterBindSprite},
                           {bound.twitter_id, lineBindBtn, lineBindSprite}};  // no id of its own
    for (auto& provider : providers) {
        if (provider.button) provider.button->SetInteractable(provider.id.empty());
        if (provider.mark) provider.mark->SetActive(!provider.id.empty());
    }
}

void UIThirdPartyLogin::OnClickBtnSigninApple() {
    Count("APPLE");
    VaskThirdPartyLogin::Instance().SignInWithAppleAccountLogin({this, &UIThirdPartyLogin::OnLogin});
}
void UIThirdPartyLogin::OnClickBtnSigninGoogle() {
    Count("GOOGLE");
    VaskThirdPartyLogin::Instance().SignInGoogle({this, &UIThirdPartyLogin::OnLogin});
}
void UIThirdPartyLogin::OnClickBtnSigninFacebook() {
    Count("FACEBOOK");
    VaskThirdPartyLogin::Instance().OnFBLoginBtnClick({this, &UIThirdPartyLogin::OnLogin});
}
void UIThirdPartyLogin::OnClickBtnSigninTwitter() { Count("TWITTER"); }
void UIThirdPartyLogin::OnClickBtnSigninLine() { Count("LINE"); }

// A guest needs no provider, so the fixed name takes the place of a provider's answer.
void UIThirdPartyLogin::OnClickBtnSigninGuest() {
    Game::EventLogProcessor().SendEvent(EventLogPoint::ClickGuestLogin);
    OnLogin(Guest);
}

// Report has to come before Close. Close reports as well, and if it went first the caller would
// receive "UserCloseWindow" instead of the provider.
void UIThirdPartyLogin::OnLogin(const std::string& result) {
    Lock();
    Report(result);
    Close();
}

// The three upgrade handlers differ from the login ones in where the answer goes: OnUpgrade keeps
// the window open until the login manager has decided.
void UIThirdPartyLogin::OnClickBtnSigninAppleUpgrade() {
    Game::LoginManager().BeginUpgrade();
    VaskThirdPartyLogin::Instance().SignInWithAppleAccountLogin({this, &UIThirdPartyLogin::OnUpgrade});
}
void UIThirdPartyLogin::OnClickBtnSigninGoogleUpgrade() {
    Game::LoginManager().BeginUpgrade();
    VaskThirdPartyLogin::Instance().SignInGoogle({this, &UIThirdPartyLogin::OnUpgrade});
}
void UIThirdPartyLogin::OnClickBtnSigninFacebookUpgrade() {
    Game::LoginManager().BeginUpgrade();
    VaskThirdPartyLogin::Instance().OnFBLoginBtnClick({this, &UIThirdPartyLogin::OnUpgrade});
}

void UIThirdPartyLogin::OnUpgrade() { Game::LoginManager().UpgradeAccount({this, &UIThirdPartyLogin::OnUpgraded}); }

// The result is stored before any box opens, because Close reports it later. After a failure the
// window stays open for another try and the last result counts: "Repeat" followed by closing
// reports "Repeat", while "Repeat" followed by a successful try reports "Success".
void UIThirdPartyLogin::OnUpgraded(const std::string& result) {
    upgradeResult = result;
    if (result == "Success") ShowNews("330", {this, &UIThirdPartyLogin::Close});  // "Your account is linked"
    else Game::ShowMessageBox("325", Action<>());                                 // "This account could not be linked"
}

void UIThirdPartyLogin::Close() {
    Report(upgradeResult);
    UICanvasBase::Close();
}

// The callback is moved out before it is called, so a callback that closes the window again cannot
// run itself twice.
void UIThirdPartyLogin::Report(const std::string& result) { std::exchange(onCallBack, {})(result); }

// Without an account there is nothing to go back to.
void UIThirdPartyLogin::GetBackButtonClick() {
    if (curWindowType != WindowType::Login) UICanvasBase::GetBackButtonClick();
}

// The outcome is dropped: onClosed runs whether the account was linked or not. Set comes before
// Open, so the window appears with the right panel.
void OpenBindingWindow(Action<> onClosed) {
    auto& screens = Game::UIManager();
    auto open = [=](UIThirdPartyLogin& window) {
        window.Set(UIThirdPartyLogin::WindowType::Bind, {&window, [=] { onClosed(); }});
        window.Open();
    };
    screens.GetUICanvas<UIThirdPartyLogin>(UIThirdPartyLogin::AssetName, {screens.AsEntity(), open});
}

}  // namespace game
