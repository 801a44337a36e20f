// A scrolling list of a quest's star rewards, or of the estimated gains of an arena win.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

// A title above a grid of rewards.
// Unused interface (docs/architecture.md)
class QuestInfoRewardEntry : public Component, public LayoutPart {
    COMPONENT(QuestInfoRewardEntry, Component)
    FIELDS(titleText, rewardLayoutRt, rewardLayoutGroup)

public:
    void SetTitle(std::string_view title) { titleText->SetText(title); }
    GridLayoutGroup& RewardLayoutGroup() const { return *rewardLayoutGroup; }
    LayoutSize GetLayoutSize(Axis axis) override;

private:
    Ref<NorvaneText> titleText;
    Ref<RectTransform> rewardLayoutRt;
    Ref<GridLayoutGroup> rewardLayoutGroup;
};

// Unused interface (docs/architecture.md)
class QuestInfoReward : public Component {
    COMPONENT(QuestInfoReward, Component)
    FIELDS(itemRef, scroll, rewardEntry)

public:
    void Init(const QuestData& data);
    void PVPInit(const PVPMatchData& data, int resourceId, bool isRevenge);

private:
    void Clear();
    GridLayoutGroup& AddSection(const char* titleId);
    ItemReward& AddReward(const GridLayoutGroup& grid);
    void AddStarRewards(const QuestData& quest, const QuestStars& gained);

    Ref<ItemReward> itemRef;
    Ref<ScrollView> scroll;
    Ref<QuestInfoRewardEntry> rewardEntry;
    std::vector<Ref<ItemReward>> allRewards;
};

}  // namespace game
