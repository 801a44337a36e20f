/*
 * Shows an arena medal or tier emblem and explains it on a tap. The setters skip a value that is
 * already shown and treat negative ones as 0, which hides the image. A medal can be chosen by rank
 * or by its own id, and both ways store the reward row that OnClick reads.
 */
#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(PVPBadgeIcon)
REGISTER(PVPTierIcon)

void PVPBadgeIcon::Start() {
    // The field is zeroed first, because SetByRank would otherwise take the preset rank as already
    // shown and return.
    if (rank > 0) SetByRank(std::exchange(rank, 0));
}

void PVPBadgeIcon::SetByRank(int to) {
    if (to == rank) return;
    rank = std::max(to, 0);
    if (rank > 0) leaderboardRewardData = GameTable::LeaderboardReward->GetPvpReward(rank);
    ShowMedal(rank > 0 && leaderboardRewardData ? leaderboardRewardData->badgeId : 0);
}

void PVPBadgeIcon::Set(int medalId) {
    if (medalId == id) return;
    id = std::max(medalId, 0);
    ShowMedal(id);
    leaderboardRewardData = nullptr;  // if the lookup throws, a tap must not explain the previous medal
    if (id > 0) leaderboardRewardData = GameTable::LeaderboardReward->Get(id);
}

void PVPBadgeIcon::ShowMedal(int medalId) { SetSpriteOrDisable(*image, medalId >= 1 ? Game::GetPvpBadgeIcon(medalId) : nullptr); }

void PVPBadgeIcon::OnClick() {
    if (!leaderboardRewardData) return;
    int best = leaderboardRewardData->rankMin, worst = leaderboardRewardData->rankMax;
    // A medal for ranks 1 to 1 names one rank, while one for 4 to 10 names both ends.
    if (best == worst) UITip::OpenMessage("2271", "2272", best);  // "Arena medal"
    else UITip::OpenMessage("2271", "2268", best, worst);         // "Arena medal"
}

void PVPTierIcon::Start() {
    if (tierId > 0) Set(std::exchange(tierId, 0));
}

void PVPTierIcon::Set(int tier) {
    if (tier == tierId) return;
    tierId = std::max(tier, 0);
    SetSpriteOrDisable(*image, tierId > 0 ? Game::GetPvpTierIcon(tierId) : nullptr);
}

void PVPTierIcon::OnClick() {
    // "Arena tier", "Reached with {0} arena points"
    if (tierId > 0) UITip::OpenMessage("2269", "2270", GameTable::PvpTierData(tierId)->Score);
}

}  // namespace game
