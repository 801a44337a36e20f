// The snapshots that the clan models build and the clan screens show. They compare by value, and their lists by identity, so a
// newly built record always notifies the handlers of a bindable property.
#pragma once
#include "game/social/social_utils.h"

namespace game {

// How a clan admits new members.
ENUM(EReviewType, Free, Approval)
ATTRIBUTES(EReviewType, StringAttribute, {Free, "2832"}, {Approval, "2831"})

std::string ReviewTypeLabel(EReviewType type);  // empty for an unknown value

struct ClanHeadcount {
    int count = 0, limit = 0;
    std::string Text() const { return Format("{0}/{1}", count, limit); }
    bool operator==(const ClanHeadcount&) const = default;
};

// A member or an applicant.
struct ClanMemberInfo {
    game::UserInfo UserInfo;
    EClanPosition ClanPosition{};
    std::int64_t TotalContribution = 0, WeeklyContribution = 0, DailyContribution = 0;
    ERelationShip RelationShip{};
    bool IsInviting = false;  // the player has sent this member a friend request

    const std::string& Userid() const { return UserInfo.userid; }
    const std::string& UserName() const { return UserInfo.username; }
    int Lv() const { return UserInfo.lv; }
    const std::vector<PlayerSymbolData>& Symbols() const { return UserInfo.symbols; }
    const std::string& Intro() const { return UserInfo.intro; }
    std::int64_t LoginTime() const { return UserInfo.loginTime; }
    std::string OnlineMsg() const { return UserInfo.onlineMsg(); }

    bool operator==(const ClanMemberInfo& other) const;  // profiles are compared by user id

    // Unused interface (docs/architecture.md)
    const Maybe<std::vector<int>>& Titles() const { return UserInfo.titles; }
};

// The player's own standing in the clan.
struct MyClanMemberInfo {
    std::string UserId;
    bool IsSocialUnlock = false;
    EClanPosition ClanPosition{};
    QuestQuota MyContributionCount;  // today's donations
    bool operator==(const MyClanMemberInfo&) const = default;
};

// The current boss. Without one, it has no quests and no image names.
struct ClanBossInfoData {
    struct Battle {
        int level = 0;
        float damage = 0;
    };
    struct Energy {
        int required = 0;
        std::int64_t owned = 0;
        bool operator==(const Energy&) const = default;
    };

    List<Shared<const QuestData>> Quests;  // the difficulties, by level
    List<Battle> MyRecords;                // the player's three best
    QuestQuota QuestCount;
    Energy QuestRequire;
    std::int64_t StartTime = 0, EndTime = 0, ClanTotalDamage = 0;
    std::string Icon, Banner;

    // "Attempts left today: {0}/{1}"
    std::string AttemptsText() const { return Game::GetMessage("2853", QuestCount.left, QuestCount.total); }
    bool operator==(const ClanBossInfoData&) const = default;
};

// What every player can see of a clan.
struct ClanProfileData {
    std::string Uid, Name, LeaderUserId, LeaderUserName;
    List<PlayerSymbolData> ClanSymbol;
    std::string Announcement;
    std::int64_t EXP = 0;
    int Level = 0;
    ClanHeadcount MemberNumber;
    EReviewType ReviewType{};
    bool operator==(const ClanProfileData&) const = default;
};

// A clan that the player could join.
struct SuggestClanData : ClanProfileData {
    static constexpr const char* noSelection = "NONE";  // as Uid

    bool IsReviewing = false;  // the player has applied
    bool operator==(const SuggestClanData&) const = default;
};

// The player's clan. Uid is empty without one.
struct ClanInfoData : ClanProfileData {
    std::string SubLeaderUserId, Intro;
    std::int64_t NowLvEXP = 0, NextLvEXP = 0;  // level thresholds; the next is -1 at the top level
    List<ClanMemberInfo> MemberList;
    ClanBossInfoData ClanBossInfo;

    std::string ToString() const;
    bool operator==(const ClanInfoData&) const = default;
};

// Today's donors, the most generous first.
struct ContributionRecordData {
    struct Donor {
        std::string name;
        std::int64_t amount = 0;
    };
    List<Donor> MemberRecords;
    bool operator==(const ContributionRecordData&) const = default;
};

struct ClanLeaderBoardData {
    ClanLeaderBoardData() = default;
    explicit ClanLeaderBoardData(const ClanRankData& row);

    int Rank = 0;  // below 1 if unranked
    std::string Name, LeaderName;
    int Level = 0;
    ClanHeadcount MemberNumber;
    std::int64_t Score = 0;
    bool operator==(const ClanLeaderBoardData&) const = default;
};

// A leaderboard, and the entry of the player or the player's clan.
template <class Row> struct ClanRanking {
    Row mine;
    List<Row> rows;
    bool operator==(const ClanRanking&) const = default;
};
using ClanBoard = ClanRanking<ClanLeaderBoardData>;

using OwnedAmounts = Shared<const OrderedMap<int, std::int64_t>>;  // by item id

inline std::string LevelLabel(const FormatArg& level) { return Game::GetMessage("2155", level); }

}  // namespace game
