#include "game/competitive/war_boards/ui_rank_list.h"

#include "game/competitive/boards/lord_leaderboards.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/news_box.h"

namespace game {

REGISTER(RankModule)
REGISTER(CampLeaderboard)
REGISTER_SCREEN(UIRankList, UIRankList::AssetName)

void RankModule::Refresh(const CampRankData& data, EWorldWar_Camp campType) {
    bg->SetSprite(WarUtils::Sprite("bg_campguild_label_0{0}", int(campType)));
    sort->SetText(data.order < 1 ? "--" : ToText(data.order));
    playerName->SetText(EscapeMarkup(data.userName));
    lastOutput->SetText(ToText(ToInteger<std::int64_t>(data.lastStar)));
}

void CampLeaderboard::Awake() {
    OnTabSelected(this, toggleGroup->Toggles(), [this](std::size_t index) { Init(EWorldWar_Camp(index + 1)); });
    OutputTipButton->OnClick += [] { ShowNews("2487", {}); };  // explains the output
}

void CampLeaderboard::Init(EWorldWar_Camp campType) {
    selectCampType = campType;
    int camp = int(selectCampType);
    MarkTab(toggleGroup->Toggles(), camp - 1);
    DestroyEntries(rankList);

    if (auto* entries = Game::ServerGeneralData()->worldwarLeaderboardData.Find(camp))
        for (auto& entry : *entries)
            rankList.emplace_back(&AddEntry(rowSample, *rankScrollView->content))->Refresh(entry, campType);
    SetShown(NoneDataText, rankList.empty());
    SetShown(rankScrollView, !rankList.empty());

    auto& player = *Game::PlayerData();
    bool isOwnCamp = player.worldwar && player.worldwar->campId == camp;
    SetShown(rankMe, isOwnCamp);
    if (!isOwnCamp) return;
    player.worldwar->rank.userName = player.stats->name;
    rankMe->Refresh(player.worldwar->rank, campType);
}

void UIRankList::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIRankList::Close};
}

}  // namespace game
