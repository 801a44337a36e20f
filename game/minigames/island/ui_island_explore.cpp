/*
 * Runs the island screen: a block click becomes a server request, and its answer leads through the
 * flip, the reward or mail notice and, if the exit was just found, a dialogue and the next floor.
 * Set is the single place that redraws everything from the player data and the tables. blockImage
 * is enabled at the click and hidden again when that chain ends, so each path that stays on the
 * screen must hide it. Reopening the screen hides it too.
 */
#include "game/minigames/island/ui_island_explore.h"

#include "game/battle/ui/dialogue/ui_dialog_bubble.h"
#include "game/minigames/island/floor_info_list_item.h"
#include "game/minigames/island/island_explore_model.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/subscriptions.h"

namespace game {

REGISTER_SCREEN(UIIslandExplore, UIIslandExplore::AssetName)

namespace {

constexpr int explorationPoints = 10030, exitDialogue = 5;

// Sorted by floor id, so the front is the group's first floor, whatever order the table has.
std::vector<Shared<const ExploreRewardData>> FloorsOfGroup(int groupId) {
    std::vector<Shared<const ExploreRewardData>> floors;
    for (auto& [index, floor] : GameTable::ExploreReward->DataMap)
        if (floor->GroupId == groupId) floors.push_back(floor);
    std::ranges::stable_sort(floors, {}, [](auto& floor) { return floor->Index; });
    return floors;
}

std::string ResetTimeText(std::int64_t deadline) {
    // The added second shows the moment after the deadline: one that ends at 23:59:59 reads as
    // 0:00 on the next day.
    auto time = DateTimeUtils::UnixToDataTimeLocal(deadline + 1);
    // "New island on {0}/{1}/{2} at {3}:{4}"
    return Game::GetMessage("2708", time.Year(), time.Month(), time.Day(), time.Hour(), Format("{0:00}", time.Minute()));
}

}  // namespace

void UIIslandExplore::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIIslandExplore::Close};
    exploreInfoBtn->OnClick += {this, [this] { floorInfoObj->SetActive(true); }};
    closeFloorInfoBtn->OnClick += {this, [this] { floorInfoObj->SetActive(false); }};
    tipBtn->OnClick += [] { UITip::OpenMessage("2705", "2706"); };  // the rules
    auto showNewIsland = [this] {
        // Only a change of group redraws the screen, so other player data updates do not cut a
        // running flip short. Set stores the new group, which keeps this from repeating.
        if (Game::PlayerData()->island->groupId != curIslandGroupId) Set(0, true);
    };
    FollowPlayerData(*this, {this, showNewIsland});
}

void UIIslandExplore::Open(Action<> closed) {
    if (!infoItemPool)
        infoItemPool =
            MakeShared<PlaceablePool<FloorInfoListItem>>(floorInfoScroll->content->GetObject(), floorInfoListItem->GetObject());
    // Opened first, because the model's animators take a pose only while they are active.
    UICanvasBase::Open(std::move(closed));
    Set(0, true);
}

// A forceFloorIndex below 1 means the player's current floor; with an empty map that is the
// group's first. Pass false for resetBlockImage to leave blockImage up while an animation or
// dialogue is still to come.
void UIIslandExplore::Set(int forceFloorIndex, bool resetBlockImage) {
    if (resetBlockImage) HideBlockImage();
    floorInfoObj->SetActive(false);

    auto& island = *Game::PlayerData()->island;
    curIslandGroupId = island.groupId;
    auto floors = FloorsOfGroup(curIslandGroupId);
    int realFloor = island.islandMap.empty() && !floors.empty() ? floors.front()->Index : island.GetCurrentFloorIndex();
    curFloorIndexCache = forceFloorIndex >= 1 ? forceFloorIndex : realFloor;
    auto& floor = *GameTable::ExploreRewardData(curFloorIndexCache);
    auto blocks = IslandFloor(curFloorIndexCache);

    resetTimeText->SetText(ResetTimeText(island.deadlineTime));
    pointLayout->Set(explorationPoints, floor.ExploreCost);
    // The model is made once and reused. It must exist before ShowFloorList, which hands it to the
    // rows.
    if (!islandModelClone) islandModelClone = &AddEntry(islandModelRef, *islandModelRef->GetTransform().Parent());
    islandModelClone->Set(curFloorIndexCache);
    ShowBlocks(blocks);
    ShowFloorList(floors, realFloor);
    curExploreText->SetText(std::to_string(FloorNumber(curFloorIndexCache)));
    maxExploreText->SetText(Format("/{0}F", floors.size()));
    ShowRewards(floor, blocks);
}

// Only hidden blocks can be clicked. The handlerId is the block's 0-based index, and completeImage
// appears once no block is hidden.
void UIIslandExplore::ShowBlocks(const PlayerIslandData& blocks) {
    auto isHidden = [](int status) { return status < 1; };
    for (int i = 0; int status : blocks.GetRewardDataArray()) {
        auto& button = blockBtns.at(std::size_t(i));
        button->SetInteractable(isHidden(status));
        button->handlerId = i++;
        SetClickHandler(button, {this, &UIIslandExplore::OnBlockClick});
    }
    completeImage->SetActive(std::ranges::none_of(blocks.GetRewardDataArray(), isHidden));
}

void UIIslandExplore::ShowFloorList(const Floors& floors, int realFloor) {
    infoItemPool->Return(curInfoItemList);
    curInfoItemList = infoItemPool->Get(int(floors.size()));
    for (std::size_t n = 0; n < floors.size(); ++n) {
        auto& row = *curInfoItemList[n];
        row.GetObject().name = Format("FloorInfo_{0}", n);
        row.Set(realFloor, *floors[n], islandModelClone, {this, &UIIslandExplore::Set});
        // Moving each row to the end in turn puts the rows in floor order, even if the pool hands
        // them out in another.
        row.GetObject().SetAsLast();
        row.GetTransform().SetLocalRotation(floorInfoListItem->GetTransform().LocalRotation());
        row.GetObject().SetActive(true);
    }
}

void UIIslandExplore::ShowRewards(const ExploreRewardData& floor, const PlayerIslandData& blocks) {
    ClearEntries(*basicRewardScroll->content);
    for (int position = 0; auto& reward : floor.RewardDataList) {
        // Counted before empty slots are skipped, because block statuses refer to positions in the
        // full list: with an empty second slot, the third reward is still position 3.
        ++position;
        if (reward.id < 1) continue;
        if (auto* slot = ItemReward::AddTo(*basicRewardScroll->content, basicRewardRef, reward.id, reward.count))
            slot->SetCheckerActive(std::ranges::count(blocks.GetRewardDataArray(), position) > 0);
    }
    bool hasBonus = floor.HasBonusReward() && ItemReward::IsKnown(floor.BonusRewardData.id);
    bonusRewardObj->SetActive(hasBonus);
    if (!hasBonus) return;
    bonusReward->Init(floor.BonusRewardData.id, floor.BonusRewardData.count);
    bonusReward->SetCheckerActive(blocks.FoundExit());
}

void UIIslandExplore::OnBlockClick(NorvaneButton& clicked) {
    // The floor, the block and the state of the exit are taken now, since the screen may show
    // another floor by the time the answer arrives.
    int floorIndex = curFloorIndexCache, block = clicked.handlerId;
    bool exitWasFound = IslandFloor(floorIndex).FoundExit();
    blockImage->SetEnabled(true);
    UIslandReward request;
    request.IslandId(floorIndex);
    // The request counts blocks from 1, so block 0 is sent as node 1.
    request.NodeId(block + 1);
    ServerAPI::RequestIslandReward(
        request, {this, [=, this](DIslandReward& response) { OnFlipResponse(response, floorIndex, block, exitWasFound); }});
}

void UIIslandExplore::OnFlipResponse(const DIslandReward& response, int floorIndex, int block, bool exitWasFound) {
    if (!response.Succeeded()) {
        constexpr auto notEnoughPoints = "1517", cannotHoldMore = "2010";
        auto code = response.ReturnCode();
        if (code == EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR) Game::ShowMessageBox(notEnoughPoints, {});
        if (code == EReturnCodeCustom::ITEM_ADD_ERROR) Game::ShowMessageBox(cannotHoldMore, {});
        HideBlockImage();
        return;
    }
    // Read again from the player data, which must already hold the result of this flip. The next
    // floor opens only if this flip found the exit and floorIndex + 1 exists in the same group, so
    // the group's last floor opens nothing.
    auto blocks = IslandFloor(floorIndex);
    auto next = GameTable::ExploreReward->Find(floorIndex + 1);
    Discovery discovery{floorIndex, response.RewardList, !response.DiffMailData.empty(),
                        blocks.FoundExit() && !exitWasFound && next && next->GroupId == curIslandGroupId};
    Action<> show(this, [=, this] { ShowDiscovery(discovery); });
    // A hidden screen has no flip to wait for, so the discovery is shown at once.
    if (!GetObject().IsActive()) show();
    else islandModelClone->Flip(floorIndex, block, blocks.GetRewardDataArray().at(std::size_t(block)), show);
}

// What was received is shown even if the screen has been closed meanwhile.
void UIIslandExplore::ShowDiscovery(const Discovery& discovery) {
    constexpr auto sentToMail = "2729", rewardsReceived = "1812";
    Action<> next(this, [=, this] { AfterRewards(discovery); });
    // The mail notice replaces the reward popup. It is left out when nothing else was received and
    // the next floor opens, so that case goes straight on to the dialogue.
    if (discovery.wentToMail && (discovery.rewards || !discovery.opensNextFloor)) ShowNews(sentToMail, next);
    else if (discovery.rewards) OpenRewardPopup(rewardsReceived, "", *discovery.rewards, true, next);
    else next();
}

void UIIslandExplore::AfterRewards(const Discovery& discovery) {
    if (!GetObject().IsActive()) return;
    if (!discovery.opensNextFloor) {
        // Redraws the same floor with its new checkmarks and counts before blocks can be clicked
        // again.
        Set(curFloorIndexCache, false);
        HideBlockImage();
        return;
    }
    Action<> enter(this, [this, floorIndex = discovery.floorIndex + 1] { EnterFloor(floorIndex); });
    auto line = GameTable::Dialog->Find(exitDialogue);
    if (!line) LogError(Format("The island's dialogue {0} is missing", exitDialogue));
    auto play = [=](UIDialogBubble& dialogue) {
        dialogue.Set(line, /*isTutorial=*/false, /*clearCache=*/true, /*forceHideSkip=*/true);
        dialogue.Open(enter);
    };
    // The floor is entered when the dialogue closes, or directly if the line or the dialogue
    // screen is unavailable, so the player is not held up.
    if (!line || !WithScreen<UIDialogBubble>(play)) enter();
}

void UIIslandExplore::EnterFloor(int floorIndex) {
    // Checked again because the screen may have been closed during the dialogue.
    if (!GetObject().IsActive()) return;
    // Set comes first because it poses the blocks for the new floor; Reset then plays over them,
    // and blockImage stays until it ends.
    Set(floorIndex, false);
    islandModelClone->Reset({this, &UIIslandExplore::HideBlockImage});
}

}  // namespace game
