// The title screen. It identifies the account, selects a game server, logs in, loads the player's data and calls back. A player
// without a character fights the first battle, and names the character when the start-up scene returns.
#pragma once
#include "framework/net/auth_user.h"
#include "framework/ui/sub_canvas_base.h"
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

// The component for sub-panels in an edition's title screen layout.
// Unused interface (docs/architecture.md)
class UILoginSubCanvas : public SubCanvasBase {
    COMPONENT(UILoginSubCanvas, SubCanvasBase)
    FIELDS()
};

class UILogin : public UICanvasBase {
    COMPONENT(UILogin, UICanvasBase)
    FIELDS(textVersion, textCopyright, textServer, layoutInfo, layoutStartGame, image_l, image_r, layoutServerList,
           loginRecordContain, crownRecordContain, starRecordContain, crownRecordPreb, starRecordPreb, divideLing, e80281)
    METHODS(OnClickBtnStartGame, OnClickBtnSwitchServer, OnClickBtnClearCache, OnClickBtnAnnouncement, OnClickBtnLogout)

public:
    static constexpr const char *AssetName = "ui_login", *BGM_NAME = "bmg_vask_op_JP";

    // Also opens it.
    void Setup(Action<> onFinish);
    // Used after the first battle: the screen stays closed and the earlier login is still valid. On this path no other handler
    // reports network errors.
    void DirectNewStart(Action<> onFinish);
    // Lets the player draw their first heroes. The new-player flow does not use it: characters start with no drawn cards.
    Routine StartFirstGacha(Action<const std::vector<int>&> onChosen);
    void GetBackButtonClick() override;

private:
    void OnClickBtnStartGame();
    void OnClickBtnSwitchServer();
    void OnClickBtnClearCache();
    void OnClickBtnAnnouncement();
    void OnClickBtnLogout();

    void ShowVersion();
    void ShowLoginRecord();

    void CheckAccount();
    void AskHowToSignIn();
    void OnSignedIn(const std::string& how);

    void ShowServerChoice();
    void StartAtOnce();
    void OnServerChosen(const std::string& serverId);
    bool IsSelectedServerValid(const std::string& serverId) const;  // listed, and not full
    void EnterServer(const ServerData& server);
    ServerChoice Choice() const;
    // The last server used, otherwise the best one; null if that is full.
    Shared<ServerData> ServerToEnter() const;

    // The login flow. If a request gets no response, the shell shows an error box and restarts the game.
    void StartLogin();
    void GiveUpStart(double fadeTime);
    void OnLoggedIn(bool isSuccess);
    Routine StartGame();
    Routine StartCheckContract();
    Routine StartFirstBattle();
    Routine StartCreateUserData(std::vector<int> listBattleUnitId);
    Routine NewStart();
    Routine Load(std::string userId);
    void InvokeOnFinish();
    void ListenForErrors();
    void OnRequestFailed();

    Ref<Label> textVersion, textCopyright, textServer;
    Ref<Object> layoutInfo, loginRecordContain, crownRecordContain, starRecordContain, crownRecordPreb, starRecordPreb,
        e80281;  // i.e. prefab
    Ref<CanvasGroup> layoutStartGame;
    Ref<RectTransform> image_l, image_r, divideLing;
    Ref<ServerListLayout> layoutServerList;

    Action<> onFinish;
    AuthUserCheck authUserCheck;
    std::vector<Ref<Object>> records;
    bool isLoginInit = false;
    bool isWaitMsg = false;           // a login is in progress
    std::optional<bool> stepResult;   // result of the pending dialog or request
    bool hasUnreportedError = false;  // a request failed and no error box was shown
};

}  // namespace game
