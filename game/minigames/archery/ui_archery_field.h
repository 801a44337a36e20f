// The archery lobby. It shows the day's two games with their stages and rewards, and starts the first one that is unplayed.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIArcheryField : public UICanvasBase {
    COMPONENT(UIArcheryField, UICanvasBase)
    FIELDS(closeBtn, infoBtn, startBtn, stageToggleGroup, stageToggle_1, stageToggle_2, classFinish_1, classFinish_2, headImage,
           dialogNameText, dialogContentText, diamondAmountText, infoArr)
    METHODS(OnClickCloseBtn)

public:
    static constexpr const char* AssetName = "ui_archery_field";

    void Init(int assignShowGame);  // -1 shows the next game to play
    // Besides "close", a game index reopens the lobby on that game and shows its reward.
    Action<> GetCommand(const std::string& command) override;
    void Set(int gameIndex);
    static int GetRewardAmount(int gameIndex);  // diamonds, or -1 if no arrow was shot
    void StartGame();
    void ArcheryFieldInfo();  // shows the rules
    void OnClickCloseBtn();

protected:
    void Awake() override;

private:
    static constexpr int uncompleteDialogId = 1008, allCompleteDialogId = 1009;

    void SelectTab(int gameIndex);
    void Reopen(int gameIndex);
    static void EnterField(int gameIndex);

    Ref<NorvaneButton> closeBtn, infoBtn, startBtn;
    Ref<NorvaneToggleGroup> stageToggleGroup;
    Ref<NorvaneToggle> stageToggle_1, stageToggle_2;
    Ref<Object> classFinish_1, classFinish_2;
    Ref<Image> headImage;
    Ref<NorvaneText> dialogNameText, dialogContentText, diamondAmountText;
    std::vector<Ref<game::ArcheryFieldInfo>> infoArr;

    int curGameIndex = 0;  // the game that the start button starts; -1 once all are played
};

}  // namespace game
