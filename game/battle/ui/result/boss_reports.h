// The panels that the result screen adds for boss and world war battles.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class BattleResultBossInfo : public Component {
    COMPONENT(BattleResultBossInfo, Component)
    FIELDS(bg, resultText, resultDesTest)

public:
    void Set(const QuestData& quest, const BattleResultData& result);

private:
    Ref<Object> bg;
    Ref<NorvaneText> resultText, resultDesTest;
};

class BattleResultBossBanner : public Component {
    COMPONENT(BattleResultBossBanner, Component)
    FIELDS(bossBanner)

public:
    void Set(const QuestData& quest);

private:
    Ref<Image> bossBanner;
    bool isLoading = false;
};

// The reward milestones reached, and the damage dealt to a world boss or the clan boss.
class BattleResultBossReport : public Component {
    COMPONENT(BattleResultBossReport, Component)
    FIELDS(canvasGroup, milestoneIcons, effect, milestoneDamageText, thisTurnDamageValueText, milestoneCountValueText,
           totalDamageValueText)

public:
    void Set(const BattleResultData& result);
    Routine ShowPerform();

private:
    static constexpr float ICONWIDTH = 104, SPACING = 5;

    void FetchReward(int questId, const std::vector<int>& idList);
    void CaculateAnchor(int count);  // i.e. calculate
    Routine ShowMilestones();
    Routine RollNumber(Ref<NorvaneText> text, float damage);

    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<Image>> milestoneIcons;
    Ref<Object> effect;
    Ref<NorvaneText> milestoneDamageText, thisTurnDamageValueText, milestoneCountValueText, totalDamageValueText;
    std::vector<Vector2> anchors;
    std::vector<std::int64_t> rewardMilestone;
    float thisTurnDamage = 0, totalDamage = 0;
};

class BattleResultWorldWarBossBanner : public Component {
    COMPONENT(BattleResultWorldWarBossBanner, Component)
    FIELDS(bossBanner)

public:
    void SetWorldWarBoss(const QuestData& quest);

private:
    Ref<Image> bossBanner;
};

// The player's camp.
class BattleResultWorldWarInfo : public Component {
    COMPONENT(BattleResultWorldWarInfo, Component)
    FIELDS(worldWarSymbol, worldWarBoard, worldWarInfoText, feverEffect)

public:
    void Set(const BattleResultData& result);

private:
    Ref<Image> worldWarSymbol, worldWarBoard;
    Ref<NorvaneText> worldWarInfoText;
    Ref<Object> feverEffect;
};

// Counts the damage down as it is converted into score.
class BattleResultWorldWarReport : public Component {
    COMPONENT(BattleResultWorldWarReport, Component)
    FIELDS(canvasGroup, scoreText, totalDamageText, scoreConvertText)

public:
    void Set(const BattleResultData& result);
    Routine ShowPerform();

private:
    Ref<CanvasGroup> canvasGroup;
    Ref<NorvaneText> scoreText, totalDamageText, scoreConvertText;
    std::int64_t thisTurnDamage = 0, totalScore = 0;
    float damagePerPoint = 0;
};

}  // namespace game
