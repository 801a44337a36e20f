// Lists a boss quest's damage milestones and their rewards.
#pragma once
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/boss_reward.h"

namespace game {

class WorldBossRewardItem : public Component {
    COMPONENT(WorldBossRewardItem, Component)
    FIELDS(conditionValueText, countText, rewardIcon, rewardBtn, iconCheck, blackMask)
    METHODS(ShowDropList)

public:
    void Set(const BossReward& data);
    void ShowDropList();

private:
    Ref<NorvaneText> conditionValueText, countText;
    Ref<ItemIcon> rewardIcon;
    Ref<NorvaneButton> rewardBtn;
    Ref<Object> iconCheck, blackMask;
    UIMaterialList::Amounts itemDataList;
};

class UIWorldBossReward : public UICanvasBase {
    COMPONENT(UIWorldBossReward, UICanvasBase)
    FIELDS(content, rewardItem)

public:
    static constexpr const char* AssetName = "ui_worldboss_reward";
    void Init(const std::vector<BossReward>& bossRewards);

private:
    Ref<RectTransform> content;
    Ref<WorldBossRewardItem> rewardItem;
    std::vector<Ref<WorldBossRewardItem>> rewardItemList;
};

}  // namespace game
