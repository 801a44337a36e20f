#include "game/social/clan/boss/clan_boss_view_model.h"

namespace game {

void ClanBossViewModel::SetTest(Shared<IClanBossModel> testModel, Shared<IClanBossServer> testServer) {
    model = std::move(testModel);
    server = std::move(testServer);
}

void ClanBossViewModel::Init() {
    if (!model) model = MakeShared<ClanBossModel>();
    if (!server) server = MakeShared<ClanBossServer>();
    auto info = model->GetClanBossInfoData();
    int stored = Preferences::GetInt(PlayerPrefsKey::CLAN_BOSS_DIFFUCULTY);
    selectedIndex = std::max(0, std::min(stored, int(info.Quests.size()) - 1));
    UnionData.SetValue({info,
                        {selectedIndex},
                        {.OpenQuestEvent = {this, &ClanBossViewModel::OpenQuestInfo},
                         .SwitchDifficultyEvent = {this, &ClanBossViewModel::SwitchDifficulty},
                         .GetRewardEvent = {this, &ClanBossViewModel::GetReward}}});
    ClanBossReward.SetValue(model->GetClanBossRewards());
    ClanBossLeaderBoard.SetValue(model->GetInClanBossLeaderBoardData());
    ClanBossGetReward.IsForceUpdate = true;
}

Shared<const QuestData> ClanBossViewModel::CurrentQuest() const {
    auto& quests = UnionData.Value().Info.Quests;
    return quests.size() == 0 ? nullptr : quests[std::size_t(selectedIndex)];
}

void ClanBossViewModel::OpenQuestInfo() {
    if (auto quest = CurrentQuest()) Game::OpenBossQuestInfoUI(quest);
}

void ClanBossViewModel::SwitchDifficulty(int index) {
    int count = int(UnionData.Value().Info.Quests.size());
    if (index < 0 || index >= count) {
        LogWarning(Format("Quest index out of boundary: count:{0} index:{1}", count, index));
        return;
    }
    selectedIndex = index;
    Preferences::SetInt(PlayerPrefsKey::CLAN_BOSS_DIFFUCULTY, index);
}

void ClanBossViewModel::GetReward(int rewardId) {
    UReceiveClanReward request;
    request.RewardId(rewardId);
    server->RequestReceiveClanReward(request, {this, &ClanBossViewModel::OnRewardResponse});
}

void ClanBossViewModel::OnRewardResponse(DReceiveClanReward& response) {
    if (!response.Succeeded()) return;
    ClanBossReward.SetValue(model->GetClanBossRewards());
    std::vector<ItemCount> received;
    for (auto& [id, amount] : response.DiffItems) received.push_back({id, amount});
    ClanBossGetReward.SetValue(std::move(received));
}

}  // namespace game
