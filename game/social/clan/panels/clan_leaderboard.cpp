#include "game/social/clan/panels/clan_leaderboard.h"

namespace game {

REGISTER(ClanRankedRow)
REGISTER(ClanLeaderboardEntry)
REGISTER(ClanLeaderboard)

void ClanRankedRow::ShowRank(int rank) {
    SetShown(rankIcon, rank > 0);
    SetShown(outOfLeaderboardText, rank < 1);
    if (rank > 0) rankIcon->Set(rank);
}

void ClanLeaderboardEntry::Set(const ClanLeaderBoardData& data, std::string_view scoreType) {
    ShowRank(data.Rank);
    clanNameText->SetText(EscapeMarkup(data.Name));
    presidentNameText->SetText(EscapeMarkup(data.LeaderName));
    memberText->SetText(ToText(data.MemberNumber.count));
    if (scoreType == "level") scoreText->SetText(LevelLabel(data.Level));
    if (scoreType == "damage") scoreText->SetText(GeneralUtilities::ToAmountString(data.Score));
}

void ClanLeaderboard::Awake() {
    closeButton->OnClick += {this, &ClanLeaderboard::Close};
    levelToggle->OnValueChanged += {this, &ClanLeaderboard::OnClickLevel};
    damageToggle->OnValueChanged += {this, &ClanLeaderboard::OnClickDamage};
}

void ClanLeaderboard::Open() {
    ClanPanel::Open();
    damageToggle->SetIsOn(true, /*useCallback=*/true);
    levelToggle->SetIsOnSilently(false);
    SetShown(levelText, false);
}

void ClanLeaderboard::OnClanInfo(const ClanInfoData&, const ClanInfoData& newValue) {
    if (newValue.Uid.empty()) return;
    auto& icon = newValue.ClanBossInfo.Icon;
    SetSpriteOrDisable(*damageToggleIcon, icon.empty() ? nullptr : Game::GetCardIcon(icon));
}

void ClanLeaderboard::OnLevelLeaderBoard(const ClanBoard&, const ClanBoard& newValue) {
    myLevel = newValue.mine;
    levelList = newValue.rows;
}

void ClanLeaderboard::OnDamageLeaderBoard(const ClanBoard&, const ClanBoard& newValue) {
    myDamage = newValue.mine;
    damageList = newValue.rows;
}

void ClanLeaderboard::OnClickLevel(NorvaneToggle& source) {
    SetShown(levelText, source.IsOn());
    if (!source.IsOn()) return;
    entry->Set(myLevel, "level");
    CreateList(levelList, "level");
}

void ClanLeaderboard::OnClickDamage(NorvaneToggle& source) {
    SetShown(damageText, source.IsOn());
    if (!source.IsOn()) return;
    entry->Set(myDamage, "damage");
    CreateList(damageList, "damage");
}

void ClanLeaderboard::CreateList(const List<ClanLeaderBoardData>& list, std::string_view scoreType) {
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    for (auto& row : list) AddEntry(entry, *scroll->content).Set(row, scoreType);
    SetShown(emptyText, list.size() == 0);
}

}  // namespace game
