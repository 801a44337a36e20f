// The two rankings of clans: by level, and by damage to the clan boss. A board is drawn when its tab is switched on.
#pragma once
#include "game/competitive/widgets/rank_widgets.h"
#include "game/social/clan/panels/clan_panel.h"

namespace game {

// Base of the rows of clan rankings. The fixed row of the player is also the list's template, so Set writes every field.
class ClanRankedRow : public Component {
    COMPONENT(ClanRankedRow, Component)
    FIELDS(rankIcon, outOfLeaderboardText)

protected:
    void ShowRank(int rank);  // below 1 is unranked

private:
    Ref<RankIcon> rankIcon;
    Ref<NorvaneText> outOfLeaderboardText;
};

class ClanLeaderboardEntry : public ClanRankedRow {
    COMPONENT(ClanLeaderboardEntry, ClanRankedRow)
    FIELDS(clanNameText, presidentNameText, memberText, scoreText)

public:
    void Set(const ClanLeaderBoardData& data, std::string_view scoreType);  // "level" or "damage"

private:
    Ref<NorvaneText> clanNameText, presidentNameText, memberText, scoreText;
};

class ClanLeaderboard : public ClanPanel {
    COMPONENT(ClanLeaderboard, ClanPanel)
    FIELDS(closeButton, levelToggle, damageToggle, levelText, damageText, emptyText, damageToggleIcon, scroll, entry)

public:
    void Open() override;
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);
    void OnLevelLeaderBoard(const ClanBoard& oldValue, const ClanBoard& newValue);
    void OnDamageLeaderBoard(const ClanBoard& oldValue, const ClanBoard& newValue);
    void OnClickLevel(NorvaneToggle& source);
    void OnClickDamage(NorvaneToggle& source);
    void CreateList(const List<ClanLeaderBoardData>& list, std::string_view scoreType);

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeButton;
    Ref<NorvaneToggle> levelToggle, damageToggle;
    Ref<NorvaneText> levelText, damageText, emptyText;
    Ref<Image> damageToggleIcon;
    Ref<ScrollView> scroll;
    Ref<ClanLeaderboardEntry> entry;
    ClanLeaderBoardData myLevel, myDamage;
    List<ClanLeaderBoardData> levelList, damageList;
};

}  // namespace game
