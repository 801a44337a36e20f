// The damage ranking against a world boss, as a panel and as a screen.
#pragma once
#include "game/competitive/boards/lord_leaderboards.h"

namespace game {

class WorldBossLeaderboard : public Component {
    COMPONENT(WorldBossLeaderboard, Component)
    FIELDS(toggles, worldBossDataList, iconNameList, title, rowSample, playerSelfSummary, leaderboardRoot, rewardTipButton)

public:
    // What one tab of the board shows.
    struct WorldBossData {
        EQuestType m_QuestType = EQuestType::WorldBossA;
        int m_GroupId = 0;
        FIELDS(m_QuestType, m_GroupId)
    };

    void Init(int worldBossGroupId, EQuestType questType);
    void Reset();                                            // to the first tab
    const LeaderboardRewardData* GetReward(int rank) const;  // may be null

protected:
    void Awake() override;

private:
    std::vector<Ref<NorvaneToggle>> toggles;
    std::vector<WorldBossData> worldBossDataList;
    std::vector<std::string> iconNameList;  // for each tab's child "icon"
    Ref<NorvaneText> title;
    Ref<PVPLeaderboardSummary> rowSample, playerSelfSummary;
    Ref<RectTransform> leaderboardRoot;
    Ref<NorvaneButton> rewardTipButton;
    std::vector<Ref<PVPLeaderboardSummary>> rankObjList;
    std::vector<Shared<const LeaderboardRewardData>> rewardDataList;
};

class UIWorldBossLeaderBoard : public UICanvasBase {
    COMPONENT(UIWorldBossLeaderBoard, UICanvasBase)
    FIELDS(leaderboard)

public:
    static constexpr const char* AssetName = "ui_worldBoss_leaderboard";
    void Init(int worldBossGroupId) { leaderboard->Init(worldBossGroupId, EQuestType::WorldBossA); }

private:
    Ref<WorldBossLeaderboard> leaderboard;
};

}  // namespace game
