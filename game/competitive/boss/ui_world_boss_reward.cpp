#include "game/competitive/boss/ui_world_boss_reward.h"

#include "game/competitive/widgets/row_lists.h"

namespace game {

REGISTER(WorldBossRewardItem)
REGISTER_SCREEN(UIWorldBossReward, UIWorldBossReward::AssetName)

void WorldBossRewardItem::Set(const BossReward& data) {
    enum { SingleItem, DropList };
    constexpr int firstChestIcon = 5;
    conditionValueText->SetText(std::to_string(data.Condition));
    countText->SetText(Format(" x {0}", data.RewardCount));
    iconCheck->SetActive(data.IsGot);
    blackMask->SetActive(data.IsGot);
    if (data.RewardType != SingleItem && data.RewardType != DropList) return;

    rewardIcon->useTip = data.RewardType == SingleItem;
    SetShown(rewardBtn, data.RewardType == DropList);
    if (data.RewardType == SingleItem) return rewardIcon->Set(data.RewardId);
    rewardIcon->IconImage().SetSprite(Game::GetWeaponIcon(Format("ic_item_2{0}", data.RewardIconType + firstChestIcon)));
    itemDataList.clear();
    for (auto& [id, count] : GameTable::DropData(data.RewardId)->DropItemList)
        itemDataList.emplace_back(GameTable::ItemData(id), count);
}

void WorldBossRewardItem::ShowDropList() {
    WithScreen<UIMaterialList>([items = itemDataList](UIMaterialList& list) {
        list.Set(Game::GetMessage("1913"), Game::GetMessage("1914"), items);  // the chest's contents
        list.Open();
    });
}

void UIWorldBossReward::Init(const std::vector<BossReward>& bossRewards) {
    DestroyEntries(rewardItemList);
    for (auto& reward : bossRewards) rewardItemList.emplace_back(&AddEntry(rewardItem, *content))->Set(reward);
}

}  // namespace game
