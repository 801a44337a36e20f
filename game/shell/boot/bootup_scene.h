// The first scene: runs start-up, shows the login screen, then enters the world map. A restart begins here again, and a new
// player returns here after the first battle.
#pragma once
#include "framework/core/scene/scene_manager.h"
#include "framework/net/return_code.h"
#include "game/common.h"
#include "runtime/frame/routine.h"

namespace game {

class BootupScene : public NorvaneSceneBase {
    COMPONENT(BootupScene, NorvaneSceneBase)
    FIELDS(uiLogo, uiMaintenance, uiMessageBox, bootupChooseVoice, connectingHint)

public:
    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }

protected:
    void Awake() override;

private:
    void BeginStartUp();
    Routine StartBootup();
    Routine BackFromTutorialStage();

    // Version and server checks. Each retries until start-up may continue.
    Routine StartStoreVersion();
    Routine StartGetServerInfo();
    Routine StartClientVersion();
    Routine StartAddressableSystem();

    // Content loading; see preloading.cpp.
    Routine StartLoadingUI();
    Routine PreloadGameAssets();
    Routine WaitForDownloadCheck(std::vector<std::string> labels);
    Routine WaitForBundleDownload(std::vector<std::string> labels);
    Routine ShowLoading(const char* name, Routine part);
    Action<float> Progress();

    // Data shared by all players, fetched if the cached copy has expired.
    Routine StartGetCdnTimeData();
    Routine StartGetBannerData();
    Routine StartGetForbiddenWords();
    Routine StartGetMallData();
    Routine StartGetGeneralData();

    Routine StartWaitLoginUI(bool isBackFromTutorial);
    Routine StartWaitIAPManager();
    Routine StartPlayOpening();
    void EnterWorldMapScene();

    // Error handling; see start_up_boxes.cpp.
    void ListenForErrors();
    void IgnoreErrors();
    void ShowHttpError(const EventArguments& error);
    void ShowDataParseError();
    void ShowAddressableFailed();
    void ShowTableVersionNotFound();
    Routine StartShowNetworkMsgBox(Norvane::ReturnCode returnCode);
    Routine ShowVersionMismatch(std::string storeUrl);
    Routine WaitForMaintenance(std::string notice);
    void SetServerMaintenance(const std::string& notice);
    Routine AskToDownload(std::int64_t bytes);
    void StopWith(const MessageBoxDefaultResString& box);
    void TryAgain();
    UIMessageBox& Box();
    void HideHint();

    Ref<VideoPlayer> uiLogo;
    Ref<UIMaintenance> uiMaintenance;
    Ref<UIMessageBox> uiMessageBox;
    Ref<BootupChooseVoice> bootupChooseVoice;
    Ref<Object> connectingHint;  // visible until another screen shows progress

    Ref<UILoading> uiLoading;
    bool isProcessGreen = true;               // false once an error box has stopped start-up
    bool isAddressableRemotePathSet = false;  // once set, a retry needs a full restart

public:
    // Unused interface (docs/architecture.md)
    Routine StartBootupVoice();  // lets a new player choose a voice pack; for editions that have several
};

}  // namespace game
