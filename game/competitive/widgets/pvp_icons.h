// Arena medals and tier emblems. A tap explains how they are earned.
#pragma once
#include "game/ui/common/items/item_icon.h"

namespace game {

class PVPBadgeIcon : public IconBase {
    COMPONENT(PVPBadgeIcon, IconBase)
    FIELDS(rank)

public:
    // A value below 1 hides the medal.
    void SetByRank(int to);
    void Set(int medalId);
    void OnClick() override;

protected:
    void Start() override;

private:
    void ShowMedal(int medalId);

    int id = 0, rank = 0;
    Shared<const LeaderboardRewardData> leaderboardRewardData;
};

class PVPTierIcon : public IconBase {
    COMPONENT(PVPTierIcon, IconBase)
    FIELDS(tierId)

public:
    void Set(int tier);  // below 1 hides the emblem
    void OnClick() override;

protected:
    void Start() override;

private:
    int tierId = 0;
};

}  // namespace game
