// The clan boss screen's reward track: chests along a bar that fills with the clan's total damage.
#pragma once
#include "game/social/clan/boss/clan_boss_model.h"

namespace game {

// Has no width of its own: the track's spacing is the distance between two chests.
class ClanBossRewardItem : public Component {
    COMPONENT(ClanBossRewardItem, Component)
    FIELDS(claimedMark, unclaimedMark, claimableEffect, tipButton, scoreText)

public:
    void Set(const ClanBossRewardData& data, Action<const ClanBossRewardData&> OnOpenPreview, Action<int> OnGetReward);

private:
    Ref<Object> claimedMark, unclaimedMark, claimableEffect;
    Ref<NorvaneButton> tipButton;
    Ref<NorvaneText> scoreText;

public:
    // Unused interface (docs/architecture.md)
    NorvaneButton& TipButton() const { return *tipButton; }
};

class ClanBossReward : public Component {
    COMPONENT(ClanBossReward, Component)
    FIELDS(scroll, scrollRect, layoutGroup, barRect, itemRoot, barFill, item)

public:
    void OnReward(const List<ClanBossRewardData>& oldValue, const List<ClanBossRewardData>& newValue);

    Event<const ClanBossRewardData&> OnRewardPreview;  // for a reward that has not been reached
    Event<int> OnGetReward;

protected:
    void OnDisable() override { isInit = true; }

private:
    void Generate();

    Ref<ScrollView> scroll;
    Ref<RectTransform> scrollRect, barRect, itemRoot;
    Ref<HorizontalLayoutGroup> layoutGroup;
    Ref<Image> barFill;
    Ref<ClanBossRewardItem> item;
    bool isInit = true;  // the next build scrolls to the claimed rewards
    List<ClanBossRewardData> rewardList;
};

}  // namespace game
