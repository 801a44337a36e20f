// Tips that preview rewards: those of a hero's story, and those of a quest.
#pragma once
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/tips/tip_skill.h"

namespace game {

class TipHeroStoryReward : public TipContent {
    COMPONENT(TipHeroStoryReward, TipContent)
    FIELDS(itemIcon, quality, itemName, itemContent, itemContentRt, previewCondition, switchRightBtn, switchLeftBtn)

public:
    // The hero's stages of the same quality, from this one on, that have a reward.
    static std::vector<Shared<const BattleUnitData>> PagesOf(int heroCardId);

    TipHeroStoryReward() : TipContent(240, 1065) {}
    void Set(int heroCardId);
    void SetSwitchData(int index);
    void SetPreviewRewardText(int index);
    void OnSwitch(int value);

protected:
    void Awake() override;

private:
    Ref<Image> itemIcon, quality;
    Ref<NorvaneText> itemName, itemContent;
    Ref<RectTransform> itemContentRt;
    Ref<TipSkillEntry> previewCondition;
    Ref<NorvaneButton> switchRightBtn, switchLeftBtn;

    std::vector<Shared<const BattleUnitData>> units;
    int viewIndex = 0;
};

class TipThreeStarDrop : public Component {
    COMPONENT(TipThreeStarDrop, Component)
    FIELDS(conditionTexts, threeStarReward, dropDescriptionText, chestDropDescriptionText, dropContent, chestDropContent,
           dropItem)

public:
    void Set(const QuestData& quest);

private:
    void ShowDrops(int dropId, const Ref<NorvaneText>& description, const Ref<RectTransform>& list);

    std::vector<Ref<NorvaneText>> conditionTexts;
    std::vector<Ref<ItemReward>> threeStarReward;
    Ref<NorvaneText> dropDescriptionText, chestDropDescriptionText;
    Ref<RectTransform> dropContent, chestDropContent;
    Ref<ItemReward> dropItem;
};

}  // namespace game
