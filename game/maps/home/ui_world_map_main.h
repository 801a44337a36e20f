// The home screen: the showcased hero, the menus, and the side panel that opens the windows of other features. It also runs
// the queue of windows that greets the player.
#pragma once
#include "game/maps/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/progression/forward.h"
#include "game/ui/screen.h"

namespace game {

ENUM(EWorldMapAction, LoginReward, FirstPackage, FirstBuy, Announcement)

class UIWorldMapMain : public UICanvasBase {
    COMPONENT(UIWorldMapMain, UICanvasBase)
    FIELDS(cgLobby, main, menu2, bannerSlide, noviceQuestGuide, dailyQuestGuide, lordButton, limitProductButton, leftButtonPanel,
           leftPanelToggle, mailButton, pvpReportButton, noviceQuestButton, loginRewardButton, cycleRewardButton, friendButton,
           chatButton, albumButton, questionnaireButton, expandPanelLeftPrompt, TEMP_tutorialButton, TEMP_arpgButton)

public:
    static constexpr const char* AssetName = "ui_world_map_main";
    static constexpr const char* WORLD_BGM = "bgm_020_bedivere";
    static inline std::string FallbackQuestionnaireUrl;  // set by the operator; if empty, nothing opens

    void Open(Action<> closed = {}) override;
    // Stays locked until the window of each action has been shown and closed.
    void Open(std::vector<EWorldMapAction> actions, Action<> closed);
    void Close() override;
    Action<> GetCommand(const std::string& command) override;
    void GetBackButtonClick() override;

    // The screen is not drawn behind the window that is open now.
    void EnableCanvas();
    void DisableCanvas();

protected:
    void Awake() override;

private:
    void OpenThen(Action<> closed, Action<> opened);
    void RefreshBanners();
    void RefreshMail();
    void InitShowcase();

    Routine StartActions(std::vector<EWorldMapAction> actions);
    // Returns whether a window opens; it then calls `closed`.
    bool ExecuteAction(EWorldMapAction action, Action<> closed);
    bool OfferFirstBuy(Action<> closed);

    // Locks this screen, and fetches the window for `open`.
    template <class Window, class F> void OpenWindow(F open);
    template <class Window> void OpenWindow();
    void OnLeftPanelToggle(NorvaneToggle& toggle);
    void OpenChat(std::optional<EChatChannel> channel);
    void OnOpenChatUI(const EventArguments& arguments);
    void OpenFriends();
    void OpenAlbum();
    void OpenQuestionnaire();

    Ref<UICGLobby> cgLobby;
    Ref<Object> main;
    Ref<UIMenu2> menu2;
    Ref<BannerSlide> bannerSlide;
    Ref<NoviceQuestGuide> noviceQuestGuide;
    Ref<DailyQuestGuide> dailyQuestGuide;
    Ref<RectTransform> leftButtonPanel;
    Ref<NorvaneToggle> leftPanelToggle;
    Ref<NorvaneButton> lordButton, limitProductButton, mailButton, pvpReportButton, noviceQuestButton, loginRewardButton,
        cycleRewardButton, friendButton, chatButton, albumButton, questionnaireButton, TEMP_tutorialButton, TEMP_arpgButton;
    Ref<NorvanePrompt> expandPanelLeftPrompt;
    bool questionSwitch = false;
    std::string questionURL;

public:
    // Unused interface (docs/architecture.md)
    void TempEnterBattleTutorialStage() { Game::EnterFirstTutorialQuest(); }
    void TempEnterBattleARPGStage() { Game::EnterARPGQuest(); }
};

}  // namespace game
