// Battle service between the rules and the battle screen. It also applies speed and pause to the clock.
// Every operation is safe without a screen, which is how a simulated battle runs.
#pragma once
#include "game/battle/battle_service.h"
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class BattleUIManager : public BattleService<BattleUIManager> {
    COMPONENT(BattleUIManager, BattleService<BattleUIManager>)
    FIELDS()

public:
    static constexpr std::string_view Name = "IBattleUIManager";
    using Cards = std::vector<Shared<PlayerCardData>>;

    // Loads the screen for the quest type. The screen calls onOpened later, when it has opened.
    void Init(Cards battleCards, Action<> onCompleted, Action<> onOpened);
    void OnBattleEnd(Shared<BattleResultData> resultData, bool isForceTutorial);  // opens the result screen
    const Ref<UIBattleMainBase>& UIBattleMain() const { return screen; }
    const Cards& CurBattleCard() const { return battleCards; }

    // The player's pause and an ultimate's cut scene stop time independently; it runs when neither does.
    void SpeedUp(float scale);
    void RequestFreezeTime(float delay);
    void ResumeSpeed();
    void SetCutScenePause(bool paused);
    void ResetTime();  // normal speed, without any pause

    void AppendStatusBoard(BattleUnitBase& unit);
    void AssignHeroSkillButton(HeroBattleUnit& unit);
    void UpdateBuffInfo(BattleUnitBase& unit);
    void ShowSearchTargetLine(int invokerId, Vector3 from, Vector3 to, bool isFromPlayer);
    void StartCutSceneUI(const BattleUnitData& unitData, int skillId, Action<> skipAction);
    void OpenSkipSkill();
    void CloseSkipSkill();
    VJHandler* Joystick() const;  // null outside action mode

private:
    Routine FreezeAfter(float delay);
    void ApplyPause();

    Ref<UIBattleMainBase> screen;
    Cards battleCards;
    bool isPausedByPlayer = false, isPausedByCutScene = false;

public:
    // Unused interface (docs/architecture.md)
    UIBattleOutputPopup* GetOutputPopup();  // null without a screen
};

}  // namespace game
