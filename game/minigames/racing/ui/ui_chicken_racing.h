// The lobby of the chicken race: the player picks a class, bets on a chicken, may have one excluded, and starts the race. A bet
// is stored only on the device until the start pays for it.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIChickenRacing : public UICanvasBase {
    COMPONENT(UIChickenRacing, UICanvasBase)
    FIELDS(closeBtn, infoBtn, classToggleGroup, classToggle_1, classToggle_2, classFinish_1, classFinish_2, chickens, betWindow,
           bottomObj, excludeBtn, excludeNotUsedObj, excludeUsedObj, excludeItemIcon, grayScaleMat, excludeItemText,
           betHintEffect, betHintText, startBtn, leftDeco, rightDeco)

public:
    static constexpr const char* AssetName = "ui_chicken_racing";
    static constexpr int QUEST_ID = 620;

    void Init();
    void SetRaceClass(int newClass);
    void ShowBetWindow(const RaceChickenData& chickenData);
    void Close() override;
    Action<> GetCommand(const std::string& command) override;  // "open_chicken_racing" reopens the class last raced

protected:
    void Awake() override;

private:
    void Refresh();
    void RefreshBet();
    void RefreshBottomBar(const ChickenRacingData& race);
    void UpdateExcludeItemCount();
    void OnBetChicken(int bet, int amount);
    void OnExcludeClicked();
    void RequestExclude();
    void OnStartClicked();
    void RequestStart();

    Ref<NorvaneButton> closeBtn, infoBtn, excludeBtn, startBtn;
    Ref<NorvaneToggleGroup> classToggleGroup;
    Ref<NorvaneToggle> classToggle_1, classToggle_2;
    Ref<Object> classFinish_1, classFinish_2, bottomObj, excludeNotUsedObj, excludeUsedObj;
    std::vector<Ref<RaceChickenInfo>> chickens;
    Ref<ChickenBetWindow> betWindow;
    Ref<Image> excludeItemIcon;
    MaterialPtr grayScaleMat;
    Ref<NorvaneText> excludeItemText, betHintText;
    Ref<ParticleSystem> betHintEffect;
    Ref<RectTransform> leftDeco, rightDeco;

    int raceClass = 1;
};

}  // namespace game
