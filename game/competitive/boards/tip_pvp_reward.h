// The tip that lists the rewards by rank, for the arena or a world boss, and the arena's rewards by tier.
#pragma once
#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/widgets.h"

namespace game {

// A reward's icon and amount.
class TipPvpRewardEntry : public Component {
    COMPONENT(TipPvpRewardEntry, Component)
    FIELDS(itemIcon, itemAmountText)

protected:
    void ShowReward(int id, int amount);

private:
    Ref<ItemIcon> itemIcon;
    Ref<NorvaneText> itemAmountText;
};

class TipPvpRewardRankEntry : public TipPvpRewardEntry {
    COMPONENT(TipPvpRewardRankEntry, TipPvpRewardEntry)
    FIELDS(rankText, badgeIcon)

public:
    void Set(const LeaderboardRewardData& data);

private:
    Ref<NorvaneText> rankText;
    Ref<PVPBadgeIcon> badgeIcon;
};

class TipPvpRewardTierEntry : public TipPvpRewardEntry {
    COMPONENT(TipPvpRewardTierEntry, TipPvpRewardEntry)
    FIELDS(tierIcon, scoreText)

public:
    void Set(const PvpTierData& data);

private:
    Ref<PVPTierIcon> tierIcon;
    Ref<NorvaneText> scoreText;
};

class TipPvpReward : public Component {
    COMPONENT(TipPvpReward, Component)
    FIELDS(rankScroll, tierScroll, rankEntry, tierEntry, switchToggle, titleObj)

public:
    void Init();
    void InitWorldBoss(int groupId);

protected:
    void Awake() override { switchToggle->OnValueChanged += {this, &TipPvpReward::ShowSelectedList}; }

private:
    void ShowRanks(const std::vector<Shared<const LeaderboardRewardData>>& rewards, bool isArena);
    void ShowSelectedList();

    Ref<ScrollView> rankScroll, tierScroll;
    Ref<TipPvpRewardRankEntry> rankEntry;
    Ref<TipPvpRewardTierEntry> tierEntry;
    Ref<NorvaneToggle> switchToggle;  // on for the tier list
    Ref<Object> titleObj;
};

}  // namespace game
