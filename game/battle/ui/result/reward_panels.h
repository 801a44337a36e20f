// The reward panels of the result screen.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

// A list of reward icons that pop up together. layerOrder is the screen's sorting order.
class QuestRewardPanel : public Component {
    COMPONENT(QuestRewardPanel, Component)
    FIELDS(rewardSample, rewardRoot)

public:
    using Items = OrderedMap<int, int>;

protected:
    ItemRewardShining& AddIcon(bool isBonus);
    void AddItems(const Items& items, bool isBonus, int layerOrder);  // skips empty and unknown ones
    void PopIcons(double seconds);

    Ref<ItemRewardShining> rewardSample;
    Ref<RectTransform> rewardRoot;
    std::vector<Ref<ItemRewardShining>> allRewards;  // of the last set-up
};

class NormalQuestReward : public QuestRewardPanel {
    COMPONENT(NormalQuestReward, QuestRewardPanel)
    FIELDS()

public:
    // The icons of an earlier call stay.
    void SetReward(EQuestType questType, const Items& rewardItems, const Items& bonusItems, int rankScore, int layerOrder);
    Routine ShowPerform();
};

// For the money and experience dungeons: shows how the reward adds up.
class ChallengeQuestReward : public QuestRewardPanel {
    COMPONENT(ChallengeQuestReward, QuestRewardPanel)
    FIELDS(guaranteeRewardCanvasGroup, rewardBg, guaranteeReward, plusImage, guaranteeRewardText, guaranteeRewardAmountText,
           bonusReward1Text, bonusReward1AmountText, bonusReward2Text, bonusReward2AmountText, feverBonusBackground,
           feverBonusObj, additionalCoefObj)

public:
    // What a dungeon pays for, besides its guaranteed amount.
    struct Tally {
        int itemId = 0, towers = 0, seconds = 0;
    };
    static Tally TallyOf(const QuestData& quest, const BattleResultData& result);

    void SetQuestReward(const QuestData& quest, const BattleResultData& result, Items rewardItems, const Items& bonusItems,
                        int layerOrder);
    Routine ShowPerform();

private:
    int ShowTally(const Tally& tally, const ChallengeRewardData& rates);  // returns the total

    Ref<CanvasGroup> guaranteeRewardCanvasGroup;
    Ref<NorvaneMultiStateImage> rewardBg;
    Ref<ItemRewardShining> guaranteeReward;
    Ref<Image> plusImage;
    Ref<NorvaneText> guaranteeRewardText, guaranteeRewardAmountText, bonusReward1Text, bonusReward1AmountText, bonusReward2Text,
        bonusReward2AmountText;
    Ref<Object> feverBonusBackground, feverBonusObj, additionalCoefObj;
};

// The stars won on a world war tile, with the bonus from buffs.
// Unused interface (docs/architecture.md)
class LoseQuestReward : public Component {
    COMPONENT(LoseQuestReward, Component)
    FIELDS(baseLoseRewardAmountText, bonusLoseReward, bonusLoseRewardText, bonusLoseRewardAmountText)

public:
    void SetReward(const BattleResultData& result);

private:
    Ref<NorvaneText> baseLoseRewardAmountText, bonusLoseRewardText, bonusLoseRewardAmountText;
    Ref<Object> bonusLoseReward;
};

}  // namespace game
