#include "game/competitive/boss/ui_world_boss_reward.h"

#include "game/ui/common/row_lists.h"
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

REGISTER(WorldBossRewardItem)
REGISTER_SCREEN(UIWorldBossReward, UIWorldBossReward::AssetName)

void WorldBossRewardItem::Set(const BossReward& data) {
    enum { SingleItem, DropList };
    constexpr int firstChestIcon = 5;
    conditionValueText->SetText(GeneralUtilities::ToAmountString(data.Condition));
    countText->SetText(Format(" x {0}", data.RewardCount));
    iconCheck->SetActive(data.IsGot);
    blackMask->SetActive(data.IsGot);
    if (data.RewardType != SingleItem && data.RewardType != DropList) return;

    rewardIcon->useTip = data.RewardType == SingleItem;
    SetShown(rewardBtn, data.RewardType == DropList);
    if (data.RewardType == SingleItem) {
        rewardIcon->Set(data.RewardId);
        return;
    }
    rewardIcon->IconImage().SetSprite(Game::GetWeaponIcon(Format("ic_item_2{0}", data.RewardIconType + firstChestIcon)));
    itemDataList = WithItemRows(GameTable::DropData(data.RewardId)->DropItemList);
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
