/*
 * Fills one row of the floor list from a floor's reward table and the player's blocks, and passes
 * a click on to the model and then to the callback. The floor id travels in the button's
 * handlerId, so a refilled row answers for its new floor.
 */
#include "game/minigames/island/floor_info_list_item.h"

#include "game/minigames/island/island_explore_model.h"

namespace game {

REGISTER(FloorInfoListItem)

void FloorInfoListItem::Set(int realFloorIndex, const ExploreRewardData& rewardData, Ref<IslandExploreModel> islandModelClone,
                            Action<int, bool> callback) {
    islandModelCtrl = std::move(islandModelClone);
    callbackCache = std::move(callback);
    bool isLocked = realFloorIndex < rewardData.Index;
    thisBtn->SetInteractable(!isLocked);
    thisBtn->handlerId = rewardData.Index;
    SetClickHandler(thisBtn, {this, &FloorInfoListItem::OnClick});
    ShowNumber(FloorNumber(rewardData.Index), isLocked);

    // A block's status is the 1-based position of the reward it revealed, so a reward counts as
    // found when some block holds its position. The icon is fetched before position++ moves on.
    // Empty slots advance the position but not the total.
    auto floor = IslandFloor(rewardData.Index);
    int found = 0, total = 0;
    for (int position = 1; auto& reward : rewardData.RewardDataList) {
        auto& icon = *rewardArr.at(std::size_t(position - 1));
        bool isFound = std::ranges::count(floor.GetRewardDataArray(), position++) > 0;
        icon.Set(reward.id > 0 && ItemReward::IsKnown(reward.id) ? reward.id : 0);
        icon.IconImage().SetMaterial(isLocked || !isFound ? greyMat : nullptr);
        if (reward.id < 1) continue;
        ++total;
        found += isFound;
    }
    rewardText->SetText(isLocked ? "???" : Format("{0}/{1}", found, total));
    SetShown(lockStateImage, isLocked || found >= total);
    lockStateImage->SetSpriteState(isLocked ? 0 : 1);
    lockStateImage->baseImage->SetNativeSize();
}

void FloorInfoListItem::ShowNumber(int number, bool isLocked) {
    auto color = isLocked ? ETextColor::Gray2 : ETextColor::DarkBlue;
    std::string digits = std::to_string(number);
    // Labels take digits from the right: 12 puts 2 in the first label and 1 in the second, and
    // hides the others.
    for (auto& label : floorNumText) {
        SetShown(label, !digits.empty());
        label->SetTextColor(color);
        if (digits.empty()) continue;
        label->SetText(digits.substr(digits.size() - 1));
        digits.pop_back();
    }
    quantifierText->SetTextColor(color);
}

void FloorInfoListItem::OnClick(NorvaneButton& clicked) {
    islandModelCtrl->Set(clicked.handlerId);
    // The callback refills the rows, and with them callbackCache.
    auto showFloor = callbackCache;
    showFloor(clicked.handlerId, true);
}

}  // namespace game
