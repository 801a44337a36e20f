#include "game/competitive/boards/world_boss_leaderboard.h"

#include "game/competitive/boss/ui_world_boss.h"

namespace game {

REGISTER(WorldBossLeaderboard::WorldBossData)
REGISTER(WorldBossLeaderboard)
REGISTER_SCREEN(UIWorldBossLeaderBoard, UIWorldBossLeaderBoard::AssetName)

void WorldBossLeaderboard::Awake() {
    for (std::size_t i = 0; i < std::min(toggles.size(), iconNameList.size()); ++i)
        if (auto* icon = toggles[i]->GetObject().Find("icon")) icon->Get<Image>()->SetSprite(Game::GetCardIcon(iconNameList[i]));
    OnTabSelected(this, toggles, [this](std::size_t i) {
        if (i < worldBossDataList.size()) Init(worldBossDataList[i].m_GroupId, worldBossDataList[i].m_QuestType);
    });
}

void WorldBossLeaderboard::Reset() {
    constexpr int firstGroup = 201;
    MarkTab(toggles, 0);
    Init(firstGroup, EQuestType::WorldBossA);
}

void WorldBossLeaderboard::Init(int worldBossGroupId, EQuestType questType) {
    SetClickHandler(rewardTipButton, {this, [=] { UITip::OpenWorldBossReward(worldBossGroupId); }});
    rewardDataList = GameTable::LeaderboardReward->GetByGroupId(worldBossGroupId);
    auto* quests = UIWorldBoss::FindBoss(worldBossGroupId) ? GameTable::Quest->DataGroupMap.Find(worldBossGroupId) : nullptr;
    title->SetText((quests ? quests->front()->NameMsg() : "") + Game::GetMessage("2314"));  // ranking

    DestroyEntries(rankObjList);
    auto* own = FillLeaderboard(Game::ServerGeneralData()->worldbossLeaderboardData.Find(worldBossGroupId), [&](auto& entry) {
        auto& row = rankObjList.emplace_back(&AddEntry(rowSample, *leaderboardRoot));
        row->InitWorldBoss(questType, worldBossGroupId, &entry, GetReward(entry.rank), false);
    });
    playerSelfSummary->InitWorldBoss(questType, worldBossGroupId, own, own ? GetReward(own->rank) : nullptr, true);
}

const LeaderboardRewardData* WorldBossLeaderboard::GetReward(int rank) const {
    auto reward = std::ranges::find_if(rewardDataList, [=](auto& bracket) { return bracket->rankMax >= rank; });
    return rank < 1 || reward == rewardDataList.end() ? nullptr : reward->get();
}

}  // namespace game
