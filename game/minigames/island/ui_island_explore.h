// Island exploration: the player spends points to flip the seven blocks of a floor, and moves up on finding the exit. The server
// decides what each block holds.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

class UIIslandExplore : public UICanvasBase {
    COMPONENT(UIIslandExplore, UICanvasBase)
    FIELDS(closeBtn, tipBtn, exploreInfoBtn, closeFloorInfoBtn, blockBtns, blockImage, completeImage, pointLayout, resetTimeText,
           curExploreText, maxExploreText, basicRewardRef, basicRewardScroll, bonusRewardObj, bonusReward, floorInfoObj,
           floorInfoScroll, floorInfoListItem, islandModelRef)

public:
    static constexpr const char* AssetName = "ui_island_explore";

    void Open(Action<> closed = {}) override;
    // Shows a floor; below 1 means the player's current one.
    void Set(int forceFloorIndex, bool resetBlockImage);
    void HideBlockImage() { blockImage->SetEnabled(false); }

protected:
    void Awake() override;

private:
    using Floors = std::vector<Shared<const ExploreRewardData>>;

    // The outcome of one flip.
    struct Discovery {
        int floorIndex;
        Maybe<OrderedMap<int, int>> rewards;
        bool wentToMail;
        bool opensNextFloor;
    };

    void ShowBlocks(const PlayerIslandData& blocks);
    void ShowFloorList(const Floors& floors, int realFloor);
    void ShowRewards(const ExploreRewardData& floor, const PlayerIslandData& blocks);

    void OnBlockClick(NorvaneButton& clicked);
    void OnFlipResponse(const DIslandReward& response, int floorIndex, int block, bool exitWasFound);
    void ShowDiscovery(const Discovery& discovery);
    void AfterRewards(const Discovery& discovery);
    void EnterFloor(int floorIndex);

    Ref<NorvaneButton> closeBtn, tipBtn, exploreInfoBtn, closeFloorInfoBtn;
    std::vector<Ref<NorvaneButton>> blockBtns;
    Ref<Image> blockImage;  // covers the blocks during a flip
    Ref<Object> completeImage, bonusRewardObj, floorInfoObj;
    Ref<ItemRequireLayout> pointLayout;
    Ref<NorvaneText> resetTimeText, curExploreText, maxExploreText;
    Ref<ItemReward> basicRewardRef, bonusReward;
    Ref<ScrollView> basicRewardScroll, floorInfoScroll;
    Ref<FloorInfoListItem> floorInfoListItem;
    Ref<IslandExploreModel> islandModelRef;

    int curIslandGroupId = 0, curFloorIndexCache = 0;
    Ref<IslandExploreModel> islandModelClone;
    Shared<PlaceablePool<FloorInfoListItem>> infoItemPool;
    std::vector<Ref<FloorInfoListItem>> curInfoItemList;
};

}  // namespace game
