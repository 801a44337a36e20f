// The emblem of a world war rank. A tap explains the rank.
#pragma once
#include "game/ui/common/items/item_icon.h"

namespace game {

class RankType : public IconBase {
    COMPONENT(RankType, IconBase)
    FIELDS(rankBg, rankIcon, leaderIcon, showLeaderIcon)

public:
    // Used in place of an ordinary rank id. It selects a table row of its own and an emblem that
    // varies by camp.
    static constexpr int CampLeader = 10000;

    void RefreshMe();
    // The leader mark appears only if both isLeader and showLeaderIcon are true.
    void RefreshByCamp(int camp, int rankId, bool isLeader);
    void RefreshByCamp(int camp, int leader, int rankId, std::string_view name);  // ignores showLeaderIcon
    void OnClick() override;

private:
    // Also records camp and rank, so it must run before a tap can explain the right rank.
    const WorldWarRankData& ShowFrame(int camp, int rankId, bool leaderMark);
    void ShowEmblem(const std::string& name);
    void ShowMonster(const std::string& frame);

    Ref<Image> rankBg, rankIcon;
    Ref<Object> leaderIcon;
    bool showLeaderIcon = true;
    // A rank of 0 makes OnClick do nothing.
    int campId = 0, rank = 0;

public:
    // Unused interface (docs/architecture.md)
    void RefreshByCampLeader(int camp);
    void RefreshByGuildData(const CampGuildData& data, int camp);
    void RefreshByCampMonster(int camp);
    void SetMonster() { ShowMonster("ic_cwrank_bg_05"); }
};

}  // namespace game
