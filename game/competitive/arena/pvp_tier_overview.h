// The arena lobby's list of tiers, where the reward for reaching each one is collected.
#pragma once
#include "game/competitive/arena/arena_utils.h"
#include "game/competitive/widgets/pvp_icons.h"

namespace game {

class PVPTierOverviewEntry : public Component {
    COMPONENT(PVPTierOverviewEntry, Component)
    FIELDS(tierIcon, scoreText, rewardAmountText, careerRewardAmountText, collectRewardButtonText, rewardIcon, careerRewardIcon,
           collectRewardButton, lockImage)

public:
    // The career values come from a tier quest and not from the tier's own data. OpenWindow passes
    // zeros for a tier that has no quest.
    void Init(const PvpTierData& data, int careerQuestId, int careerRewardId, int careerRewardAmount);
    void OnCollectRewardButtonClicked(int careerQuestId);

private:
    void OnCollected(DReceiveBadgeReward& response);
    void ShowState(ArenaUtils::TierReward state);

    Ref<PVPTierIcon> tierIcon;
    Ref<NorvaneText> scoreText, rewardAmountText, careerRewardAmountText, collectRewardButtonText;
    Ref<ItemIcon> rewardIcon, careerRewardIcon;
    Ref<NorvaneButton> collectRewardButton;
    // Shown only while the reward is locked, when the collect button is hidden; the two never
    // appear together.
    Ref<Image> lockImage;
};

class PVPTierOverview : public Component {
    COMPONENT(PVPTierOverview, Component)
    FIELDS(displayObj, closeButton, tierEntry, scroll)

public:
    // An empty action is allowed, and the lobby passes one.
    void OpenWindow(Action<> closed);
    void CloseWindow();
    // The lobby asks this on the back button, to close this window before the screen beneath it.
    bool IsOpen() const { return displayObj->ActiveSelf(); }

private:
    Ref<Object> displayObj;
    Ref<NorvaneButton> closeButton;
    // The pattern from which OpenWindow adds its rows.
    Ref<PVPTierOverviewEntry> tierEntry;
    Ref<ScrollView> scroll;
    Action<> onClose;
};

}  // namespace game
