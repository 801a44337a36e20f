// The overlay of the race scene: the player's chicken with its live rank, the timer, the start and finish banners, and the
// result.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIChickenRacingMain : public UICanvasBase {
    COMPONENT(UIChickenRacingMain, UICanvasBase)
    FIELDS(timeObj, timeText, betChickenObj, chickenIcon, chickenNameText, rankTexts, raceStatusCanvasGroup, raceStatusText,
           blueBgEffect, uiResult)

public:
    static constexpr const char* AssetName = "ui_chicken_racing_main";
    INNER_ENUM(ERaceStatus, Start, Finish)

    void Open(Action<> closed = {}) override;                           // the scene keeps rendering
    void OnBegin(const ChickenRacingData& data, Action<> OnCompleted);  // calls back after the start banner
    void OnRaceStart();
    void OnRaceFinish(float finishTime);
    void ShowResultUI(Shared<ChickenRacingData> resultData);
    void GetBackButtonClick() override;

protected:
    void Awake() override;

private:
    void UpdateBetChickenRank(int rank);
    void PlayRaceStatusEffect(ERaceStatus status, Action<> OnCompleted = {});
    Routine RunTimer();
    void UpdateTimeText(double t);

    Ref<Object> timeObj, betChickenObj;
    Ref<NorvaneText> timeText, chickenNameText, raceStatusText;
    Ref<Image> chickenIcon;
    std::vector<Ref<Object>> rankTexts;  // from rank 1
    Ref<CanvasGroup> raceStatusCanvasGroup;
    Ref<ParticleSystem> blueBgEffect;
    Ref<ChickenRacingResult> uiResult;

    double time = 0;  // seconds of game time
    bool isRaceFinish = false;
};

ATTRIBUTES(UIChickenRacingMain::ERaceStatus, StringAttribute, {Start, "1780"}, {Finish, "1782"})

}  // namespace game
