// The result of a battle: outcome, stars, reports and rewards, shown one after the other. Its button leads back to the scene
// from which the battle was entered. Call Init, then Open.
#pragma once
#include "game/battle/ui/result/boss_reports.h"
#include "game/battle/ui/result/result_modules.h"
#include "game/battle/ui/result/result_windows.h"
#include "game/battle/ui/result/reward_panels.h"

namespace game {

// Sorts a quest by its type through the inline predicates, and keeps separate panels for boss,
// world war, normal and challenge quests side by side as members. The result and the quest data
// are held for the life of the screen, because the routines that play the victory or defeat run on
// after the call that started them.
class UIBattleResult : public UICanvasBase {
    COMPONENT(UIBattleResult, UICanvasBase)
    FIELDS(closeButton, bgModule, leftBannerModule, starModules, decoModule, chaseModule, battleResultChase, unlockQuestWindow,
           bossResultInfo, worldWarInfo, bossBanner, worldwarBossBanner, bossReport, worldWarReport, normalQuestReward,
           normalQuestRewardRT, challengeQuestReward, lostReport, suggestionImgs, suggestionBanners, chaseButton, subsBuffIcon,
           subsBuffIconRT)
    METHODS(OnClickButtonChase)

public:
    static constexpr const char* AssetName = "ui_battle_result";

    // The benchmark calls ComputeDerivedFields on its hand-built result before passing it in,
    // which is the order to follow for such a result.
    void Init(Shared<BattleResultData> result, bool forceTutorial);
    void GetBackButtonClick() override;
    void LeaveBattleResult();
    void OnClickButtonChase();
    void SendBattleResultChase(int count);

protected:
    void AfterOpen() override;

private:
    // Reads questData without a null check, so questData must be set before this or a predicate
    // built on it is called.
    EQuestType QuestType() const { return questData->QuestType; }
    // A quest has one type, so at most one of IsStarBoss, IsWarBattle and IsChallenge is true:
    // Relic satisfies this one, Money satisfies IsChallenge, and Tower satisfies none of the
    // three.
    bool IsStarBoss() const { return QuestType() == EQuestType::VipBoss || QuestType() == EQuestType::Relic; }
    // Both world war types count here. Code that must tell the PVP one apart has to compare
    // QuestType() itself.
    bool IsWarBattle() const { return QuestType() == EQuestType::WorldWar || QuestType() == EQuestType::WorldWarPVP; }
    bool IsScoredByDamage() const;
    bool IsChallenge() const { return QuestType() == EQuestType::Money || QuestType() == EQuestType::EXP; }

    void SetFrame();
    void SetStarModule(int threeStarId, BattleResultStarModule::EModuleMode mode);
    void CloseStarModule();
    void SetBossPanels();
    void SetSoldierLossReport();
    void SetQuestReward();
    void SetChase();

    Routine VictoryPerformSequence();
    Routine DefeatPerformSequence();
    Routine StartChasePerform();
    Routine PerformRewards();
    Routine ShowDeferredNotice();
    void ShowBossPanels();
    void ShowRewardExtras();
    bool HasUpgradeBubble() const;
    // An empty optional is a different answer from an empty string, so test it before reading the
    // value.
    std::optional<std::string> TryGetRewardDialogueIndex() const;
    // The response comes in by mutable reference, so a caller should not rely on its contents
    // being unchanged afterwards.
    void ProcessBattleResultResponse(DQuestResult& response);
    SceneArguments ReturnArguments() const;  // null if the previous scene needs no new ones

    Ref<NorvaneButton> closeButton, chaseButton;
    Ref<BattleResultBgModule> bgModule;
    Ref<BattleResultLeftBannerModule> leftBannerModule;
    std::vector<Ref<BattleResultStarModule>> starModules;
    Ref<BattleResultDecoModule> decoModule;
    Ref<BattleResultChaseModule> chaseModule;
    Ref<BattleResultChase> battleResultChase;
    Ref<BattleResultUnlockQuestWindow> unlockQuestWindow;
    Ref<BattleResultBossInfo> bossResultInfo;
    Ref<BattleResultWorldWarInfo> worldWarInfo;
    Ref<BattleResultBossBanner> bossBanner;
    Ref<BattleResultWorldWarBossBanner> worldwarBossBanner;
    Ref<BattleResultBossReport> bossReport;
    Ref<BattleResultWorldWarReport> worldWarReport;
    Ref<NormalQuestReward> normalQuestReward;
    Ref<ChallengeQuestReward> challengeQuestReward;
    Ref<BattleReport> lostReport;
    std::vector<Ref<CanvasGroup>> suggestionImgs;
    Ref<Object> suggestionBanners, subsBuffIcon;
    Ref<RectTransform> normalQuestRewardRT, subsBuffIconRT;

    // Ownership is shared with whoever called Init. The benchmark passes one result object to all
    // the screens it opens, so a change made through this pointer would carry over to the next
    // screen.
    Shared<BattleResultData> resultData;
    // Null until it is assigned, and const, so the quest cannot be altered through it.
    Shared<const QuestData> questData;
    bool isForceTutorial = false, hasActiveBuff = false, waitingNotice = false;
};

}  // namespace game
