// The sign-in window: guest or third-party account. The same window later binds a third-party account to the current one.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

// Call Set before opening: it chooses the panel and stores the callback. The result leaves through
// Report, either from OnLogin or from Close, and the stored callback is used up by the first of
// them.
class UIThirdPartyLogin : public UICanvasBase {
    COMPONENT(UIThirdPartyLogin, UICanvasBase)
    FIELDS(loginContain, bindContain, manageContain, appleLoginBtn, fbLoginBtn, googleLoginBtn, twitterLoginBtn, lineLoginBtn,
           appleBindBtn, fbBindBtn, googleBindBtn, twitterBindBtn, lineBindBtn, appleBindSprite, fbBindSprite, googleBindSprite,
           twitterBindSprite, lineBindSprite, logoutBtn, loginSizeFitter, bindSizeFitter, manageSizeFitter)
    METHODS(OnClickBtnSigninApple, OnClickBtnSigninGoogle, OnClickBtnSigninFacebook, OnClickBtnSigninTwitter,
            OnClickBtnSigninLine, OnClickBtnSigninGuest, OnClickBtnSigninAppleUpgrade, OnClickBtnSigninGoogleUpgrade,
            OnClickBtnSigninFacebookUpgrade)

public:
    INNER_ENUM(WindowType, Login, Bind, Manage)
    static constexpr const char *AssetName = "ui_thirdpartyLogin", *Guest = "Guest";

    // The callback runs once, with "Guest" or the provider's name; for a binding window, with "Success",
    // "Repeat", "Fail" or "UserCloseWindow".
    void Set(WindowType windowType, Action<const std::string&> callback);
    // Reports upgradeResult before closing. After a login the callback is already spent, so the
    // caller keeps the provider's name.
    void Close() override;
    // Ignored in Login mode, handled by the base class otherwise.
    void GetBackButtonClick() override;
    ScreenLayer Layer() const override { return ScreenLayer::Message; }  // nothing works without an account

private:
    void OnClickBtnSigninApple();
    void OnClickBtnSigninGoogle();
    void OnClickBtnSigninFacebook();
    void OnClickBtnSigninTwitter();
    void OnClickBtnSigninLine();
    void OnClickBtnSigninGuest();
    // These end in OnUpgrade, not OnLogin, so a provider's answer does not close the window.
    void OnClickBtnSigninAppleUpgrade();
    void OnClickBtnSigninGoogleUpgrade();
    void OnClickBtnSigninFacebookUpgrade();

    // Expects a signed-in account, since it reads the linked ids.
    void ShowBound();
    void OnLogin(const std::string& result);
    void OnUpgrade();
    // Only "Success" leads to closing, once its box is confirmed.
    void OnUpgraded(const std::string& result);
    void Report(const std::string& result);

    Ref<Object> loginContain, bindContain, manageContain;
    Ref<NorvaneButton> appleLoginBtn, fbLoginBtn, googleLoginBtn, twitterLoginBtn, lineLoginBtn;
    // A layout may leave a button out, so test the reference before use.
    Ref<NorvaneButton> appleBindBtn, fbBindBtn, googleBindBtn, twitterBindBtn, lineBindBtn;
    // Shown for providers that are already linked; these may be missing as well.
    Ref<Object> appleBindSprite, fbBindSprite, googleBindSprite, twitterBindSprite, lineBindSprite;
    Ref<NorvaneButton> logoutBtn;
    Ref<ContentSizeFitter> loginSizeFitter, bindSizeFitter, manageSizeFitter;

    // Remembered for the back key.
    WindowType curWindowType = WindowType::Login;
    Action<const std::string&> onCallBack;
    // This initial value is what the caller receives if no upgrade has finished before the window
    // closes.
    std::string upgradeResult = "UserCloseWindow";
};

}  // namespace game
