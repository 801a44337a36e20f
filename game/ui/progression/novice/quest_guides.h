// Buttons on the main screens that name the next thing to do. A tap claims its reward, goes to its feature, or opens the full
// list. The layout parts are "novice_guide" and "daily_guide".
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/novice/novice_groups.h"

namespace game {

class QuestGuideBase : public Component {
    COMPONENT(QuestGuideBase, Component)
    FIELDS(diamondImage)

protected:
    // The host is disabled while a window that the guide opened is up.
    void SetHost(Action<> enableCanvasAction, Action<> disableCanvasAction);
    void ShowReceivedDiamonds(const Amounts& received, const Transform& from);

    Action<> enableCanvasCache, disableCanvasCache;

private:
    void ReceiveDiamondEffect(int diamondCount, const Transform& targetTrans);

    Ref<Image> diamondImage;
    DiamondPool diamondPool;
};

class NoviceQuestGuide : public QuestGuideBase {
    COMPONENT(NoviceQuestGuide, QuestGuideBase)
    FIELDS(noviceQuestButton, noviceQuestEffect)

public:
    void Set(Action<> enableCanvasAction, Action<> disableCanvasAction);
    void UpdateNoviceQuestHint();

protected:
    void Awake() override;

private:
    void OnDifficultyChanged();
    void OnUpdateNoviceQuestHint() { UpdateNoviceQuestHint(); }
    void OpenNoviceQuestUI(NorvaneButton& button);
    void Collect(const CareerQuestData& quest);

    NoviceQuestData& Record() const { return Game::PlayerData()->records->GetNoviceQuest(questType); }
    // Both return the first such quest in the guide's order, or null.
    CareerQuestRow FindUncollected() const;
    CareerQuestRow FindUnfinished() const;

    Ref<NorvaneButton> noviceQuestButton;
    Ref<Object> noviceQuestEffect;

    ECareerQuestType questType = ECareerQuestType::NoviceQuest;
    std::vector<NoviceGroup> noviceDic;
    bool hasUnrewardedPointReward = false;
    CareerQuestRow curUnfinishedNoviceQuest;
    Subscriptions subscriptions;
};

class DailyQuestGuide : public QuestGuideBase {
    COMPONENT(DailyQuestGuide, QuestGuideBase)
    FIELDS(dailyMissionButton, dailyMissionEffect)

public:
    static CareerQuestRow GetUnrewardedDailyMission();  // may be null

    void Set(Action<> enableCanvasAction, Action<> disableCanvasAction);
    void UpdateDailyMissionHint();

protected:
    void Awake() override;

private:
    void OnUpdateDailyMissionHint() { UpdateDailyMissionHint(); }
    void OpenDailyRewardUI(NorvaneButton& button);
    void Collect(const CareerQuestData& mission);

    Ref<NorvaneButton> dailyMissionButton;
    Ref<Object> dailyMissionEffect;
    Subscriptions subscriptions;
};

}  // namespace game
