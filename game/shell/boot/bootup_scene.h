// The first scene: from the first frame to the login screen, and from there into the world. A restart of the game begins here
// again, and a new player comes back to it from the first battle.
#pragma once
#include "framework/core/scene/scene_manager.h"
#include "framework/net/return_code.h"
#include "game/common.h"
#include "runtime/frame/routine.h"

namespace rt {
class VideoPlayer;
}

namespace Norvane {
class EventArguments;
}

namespace game {

struct MessageBoxDefaultResString;
class BootupChooseVoice;
class UILoading;
class UIMaintenance;
class UIMessageBox;

class BootupScene : public NorvaneSceneBase {
    COMPONENT(BootupScene, NorvaneSceneBase)
    FIELDS(uiLogo, uiMaintenance, uiMessageBox, bootupChooseVoice, connectingHint)

public:
    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }

    Routine StartBootupVoice();  // lets a new player choose a voice pack; for editions that have several

protected:
    void Awake() override;

private:
    void BeginStartUp();
    Routine StartBootup();
    Routine BackFromTutorialStage();

    // What the servers say of this program, of themselves, and of the version in use. Each asks until it may go on.
    Routine StartStoreVersion();
    Routine StartGetServerInfo();
    Routine StartClientVersion();
    Routine StartAddressableSystem();

    // The content. See preloading.cpp.
    Routine StartLoadingUI();
    Routine PreloadGameAssets();
    Routine WaitForDownloadCheck(std::vector<std::string> labels);
    Routine WaitForBundleDownload(std::vector<std::string> labels);
    Routine ShowLoading(const char* name, Routine part);
    Action<float> Progress();

    // What is the same for all players, where the server has newer.
    Routine StartGetCdnTimeData();
    Routine StartGetBannerData();
    Routine StartGetForbiddenWords();
    Routine StartGetMallData();
    Routine StartGetGeneralData();

    Routine StartWaitLoginUI(bool isBackFromTutorial);
    Routine StartWaitIAPManager();
    Routine StartPlayOpening();
    void EnterWorldMapScene();

    // What can go wrong. See start_up_boxes.cpp.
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
    Ref<Object> connectingHint;  // until something else tells what goes on

    Ref<UILoading> uiLoading;
    bool isProcessGreen = true;               // or a box has ended the start-up, and its button leads on
    bool isAddressableRemotePathSet = false;  // from then on only a restart of the whole game helps
};

}  // namespace game
