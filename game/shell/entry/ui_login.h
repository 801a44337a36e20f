// The title screen. It finds out who the player is, chooses a game server, logs in and loads the player's data; then the caller
// goes on. Who has no character yet fights a first battle, and names one when the start-up scene comes back from it.
#pragma once
#include "framework/net/auth_user.h"
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace rt {
class Label;
}

namespace game {

class ServerChoice;
struct ServerData;
class ServerListLayout;

class UILogin : public UICanvasBase {
    COMPONENT(UILogin, UICanvasBase)
    FIELDS(textVersion, textCopyright, textServer, layoutInfo, layoutStartGame, image_l, image_r, layoutServerList,
           loginRecordContain, crownRecordContain, starRecordContain, crownRecordPreb, starRecordPreb, divideLing, e80281)
    METHODS(OnClickBtnStartGame, OnClickBtnSwitchServer, OnClickBtnClearCache, OnClickBtnAnnouncement, OnClickBtnLogout)

public:
    static constexpr const char *AssetName = "ui_login", *BGM_NAME = "bmg_vask_op_JP";

    // Also opens it.
    void Setup(Action<> onFinish);
    // Back from the first battle: this screen stays closed, and the login from before still counts. On this road nobody else
    // hears of requests without an answer.
    void DirectNewStart(Action<> onFinish);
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
    void EnterServer(const ServerData& server);
    ServerChoice Choice() const;
    // The last one used, else the best; none if that is full.
    Shared<ServerData> ServerToEnter() const;

    // From the press on start to the end. Where a request gets no answer a box of the shell's says so, and restarts the game.
    void StartLogin();
    void GiveUpStart();
    void OnLoggedIn(bool isSuccess);
    Routine StartGame();
    Routine StartCheckContract();
    Routine StartFirstBattle();
    Routine NewStart();
    Routine Load(std::string userId);
    void ListenForErrors();
    void OnNoAnswer();

    Ref<Label> textVersion, textCopyright, textServer;
    Ref<Object> layoutInfo, loginRecordContain, crownRecordContain, starRecordContain, crownRecordPreb, starRecordPreb, e80281;
    Ref<CanvasGroup> layoutStartGame;
    Ref<RectTransform> image_l, image_r, divideLing;
    Ref<ServerListLayout> layoutServerList;

    Action<> onFinish;
    AuthUserCheck authUserCheck;
    std::vector<Ref<Object>> records;
    bool isLoginInit = false;
    bool isWaitMsg = false;      // a login is under way
    std::optional<bool> answer;  // to the last question, the player's or a server's
    bool unheard = false;        // a request was lost, and nobody has told the player
};

}  // namespace game
