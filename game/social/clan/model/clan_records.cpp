/*
 * Holds the parts of the clan records that need message texts, the clan table or a custom
 * comparison.
 */
#include "game/social/clan/model/clan_records.h"

namespace game {

std::string ReviewTypeLabel(EReviewType type) {
    // The attribute holds a message id, such as "2832" for Free, which is then looked up as text.
    auto* label = EnumUtils::Attribute<StringAttribute>(type);
    return label ? Game::GetMessage(label->Value) : "";
}

bool ClanMemberInfo::operator==(const ClanMemberInfo& other) const {
    auto key = [](const ClanMemberInfo& member) {
        // The tuple holds references, so Userid() has to keep returning one. A new name or level
        // alone does not make two members differ.
        return std::tie(member.Userid(), member.ClanPosition, member.TotalContribution, member.WeeklyContribution,
                        member.DailyContribution, member.RelationShip, member.IsInviting);
    };
    return key(*this) == key(other);
}

std::string ClanInfoData::ToString() const {
    return Format(
        "/---------\nUid: {0}\nName: {1}\nLeaderUserId: {2}\nIntro: {3}\nAnnouncement: {4}\nEXP: {5}\nLevel: {6}\n"
        "MemberNumber: {7}\n---------/",
        Uid, Name, LeaderUserId, Intro, Announcement, EXP, Level, MemberNumber.Text());
}

ClanLeaderBoardData::ClanLeaderBoardData(const ClanRankData& row)
    : Rank(row.rank),
      Name(row.name),
      LeaderName(row.leaderName),
      Level(GameTable::Clan->GetClanLv(row.exp)),
      MemberNumber{row.headcount, 30},
      Score(row.score) {}

}  // namespace game
