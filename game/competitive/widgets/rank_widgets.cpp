/*
 * Fills small display widgets from a rank, a camp or a rank's table row. Each call sets its labels
 * and images anew.
 */
#include "game/competitive/widgets/rank_widgets.h"

#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(LeaderBoard)
REGISTER(RankIconSetup)
REGISTER(RankIcon)
REGISTER(CampHeadModule)
REGISTER(RankDescriptionModule)

void RankIcon::Set(int rank) {
    // Takes the first range that reaches the rank: with limits 1, 3 and 10, rank 2 uses the
    // second. Beyond the last limit the number stands without an override sprite.
    auto setup = std::ranges::find_if(setups, [=](auto& range) { return range.MaxRank >= rank; });
    img->SetOverrideSprite(setup == setups.end() ? nullptr : setup->IconSprite);
    textTrans->SetAnchoredPosition(setup == setups.end() ? Vector2() : setup->TextPosition);
    text->SetText(std::to_string(rank));
}

void CampHeadModule::Set(int camp) {
    background->SetSprite(Game::GetHeadIcon("head_sdw_01"));
    frame->SetSprite(Game::GetHeadIcon("head_frame_03"));
    icon->SetSprite(WarUtils::CampHead(camp));
}

void RankDescriptionModule::Refresh(const WorldWarRankData& data, EWorldWar_Camp) {
    constexpr auto amount = "2105", topRanks = "2553", andDonation = "2554", discount = "369";
    rankName->SetText(data.NameMsg());
    // A row without a rank limit asks only for a donation.
    rankNeed->SetText(data.Rank < 1 ? Game::GetMessage(amount, data.Donate)
                                    : Game::GetMessage(topRanks, data.Rank) + Game::GetMessage(andDonation, data.Donate));
    salary->SetText(Game::GetMessage(amount, data.RewardCount));
    // 0.85 becomes 85, while 1 or more becomes 0 and shows as "--".
    int percent = data.Discount < 1 ? ToInt(RoundHalfEven(data.Discount * 100.f)) : 0;
    buffText->SetText(percent < 1 ? "--" : Game::GetMessage(discount, percent));
    SetShown(rankType, false);
}

}  // namespace game
