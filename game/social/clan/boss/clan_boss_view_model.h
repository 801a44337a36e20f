// The view-model of the clan boss screen. It publishes everything once, in Init; only a claim changes it afterwards.
#pragma once
#include "game/social/clan/boss/clan_boss_model.h"

namespace game {

struct ClanBossPropertyData {
    int LastIndex = 0;  // the difficulty that was last selected on this device
    bool operator==(const ClanBossPropertyData&) const = default;
};

struct ClanBossEventData {
    Action<> OpenQuestEvent;
    Action<int> SwitchDifficultyEvent, GetRewardEvent;
    bool operator==(const ClanBossEventData&) const = default;
};

struct ClanBossUnionData {
    ClanBossInfoData Info;
    ClanBossPropertyData Property;
    ClanBossEventData Event;
    bool operator==(const ClanBossUnionData&) const = default;
};

class ClanBossViewModel : public UIViewModelBase {
public:
    void Init();
    void SetTest(Shared<IClanBossModel> testModel, Shared<IClanBossServer> testServer);

    Shared<const QuestData> CurrentQuest() const;  // null without a boss
    void OpenQuestInfo();
    void SwitchDifficulty(int index);
    void GetReward(int rewardId);  // claims it

    BindableProperty<ClanBossUnionData> UnionData;
    BindableProperty<List<ClanBossRewardData>> ClanBossReward;
    BindableProperty<std::vector<ItemCount>> ClanBossGetReward;  // the items of the last claim
    BindableProperty<ClanBossBoard> ClanBossLeaderBoard;

private:
    void OnRewardResponse(DReceiveClanReward& response);

    Shared<IClanBossModel> model;
    Shared<IClanBossServer> server;
    int selectedIndex = 0;
};

}  // namespace game
