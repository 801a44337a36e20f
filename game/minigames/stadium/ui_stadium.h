// The stadium: the player bets on a match between two computer camps, watches the battle, and returns here for the reward.
// The soldiers' and the monsters' arena each have two matches, called classes. Camp 2 is on the left and camp 1 on the right.
#pragma once
#include "game/competitive/forward.h"
#include "game/minigames/forward.h"
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

class UIStadium : public UICanvasBase {
    COMPONENT(UIStadium, UICanvasBase)
    FIELDS(closeBtn, infoBtn, classBtn_1, classBtn_2, setLeftWinBtn, setRightWinBtn, setDrawBtn, startStadiumBtn, resultEffectBtn,
           closeBtnText, detectTitleText, detectWinText, detectLoseText, winRewardText, loseRewardText, classFinish_1,
           classFinish_2, classBtnHeightLight_1, classBtnHeightLight_2, miniMap, stadiumTypes, winRewardIcon, loseRewardIcon,
           setLeftWinDisable, setRightWinDisable, setDrawDisable, leftWinEffect, rightWinEffect, DrawEffect, leftWinEffectText,
           rightWinEffectText, DrawEffectText)

public:
    static constexpr const char* AssetName = "ui_stadium";

    void Init(EMiniGame mode);  // Soldier or Monster
    void SetStadiumClass(int num);
    void SetStadiumClass(bool isLast);  // steps to the previous or the next class
    // "open_stadium" reopens the screen on the match that was just watched.
    Action<> GetCommand(const std::string& command) override;
    void ShowBetEffect(int classNum, EMiniGame mode);

    EMiniGame MiniGameMode{};

protected:
    void Awake() override;

private:
    const MonsterArenaData& Match() const { return *curStaduimDataList.at(std::size_t(stadiumClass - 1)); }
    void SetClassData();
    void Refresh();
    void ShowCamp(std::size_t firstSlot, const std::vector<int>& units, bool hasLost);
    void ShowRewards();
    void ShowResult();
    void ChooseBet(EBetType bet);
    void OpenInfo();
    void AskToStart();
    void StartStadium();
    void OnStartResponse(const DQuestStart& response, const BattleStartData& startData);
    void GetBetReward();  // shows the reward that the server has already paid

    Ref<NorvaneButton> closeBtn, infoBtn, classBtn_1, classBtn_2, setLeftWinBtn, setRightWinBtn, setDrawBtn, startStadiumBtn,
        resultEffectBtn;
    Ref<NorvaneText> closeBtnText, detectTitleText, detectWinText, detectLoseText, winRewardText, loseRewardText;
    Ref<Object> classFinish_1, classFinish_2, classBtnHeightLight_1, classBtnHeightLight_2;
    Ref<PVPDefenseMiniMap> miniMap;
    std::vector<Ref<StadiumType>> stadiumTypes;  // six of camp 2, then six of camp 1
    Ref<ItemIcon> winRewardIcon, loseRewardIcon;
    Ref<Object> setLeftWinDisable, setRightWinDisable, setDrawDisable;  // mark the chosen bet
    Ref<Object> leftWinEffect, rightWinEffect, DrawEffect, leftWinEffectText, rightWinEffectText, DrawEffectText;

    int stadiumClass = 1;
    Shared<const QuestData> quest;
    Shared<SceneData> scene;
    EBetType winCase{};                                        // the bet chosen on the screen
    std::vector<Shared<MonsterArenaData>> curStaduimDataList;  // i.e. stadium
};

}  // namespace game
