// One row of the island's floor list: the floor's number, its rewards, and how many of them were found.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

// The number that the player sees for a floor id.
constexpr int FloorNumber(int floorIndex) { return floorIndex % 100; }

class FloorInfoListItem : public Component {
    COMPONENT(FloorInfoListItem, Component)
    FIELDS(thisBtn, lockStateImage, rewardText, quantifierText, greyMat, rewardArr, floorNumText)

public:
    // Floors above realFloorIndex are locked. A click calls back with the row's floor id and true.
    void Set(int realFloorIndex, const ExploreRewardData& rewardData, Ref<IslandExploreModel> islandModelClone,
             Action<int, bool> callback);

private:
    void ShowNumber(int number, bool isLocked);
    void OnClick(NorvaneButton& clicked);

    Ref<NorvaneButton> thisBtn;
    Ref<NorvaneMultiStateImage> lockStateImage;  // state 0 is locked, 1 complete
    Ref<NorvaneText> rewardText, quantifierText;
    MaterialPtr greyMat;
    std::vector<Ref<ItemIcon>> rewardArr;
    std::vector<Ref<NorvaneText>> floorNumText;  // the ones digit first

    Action<int, bool> callbackCache;
    Ref<IslandExploreModel> islandModelCtrl;
};

}  // namespace game
