// Clans, their members and the player's membership.
#pragma once
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/people/user_info.h"
#include "game/player/records/progress/career_quest_records.h"

namespace game {

ENUM(EClanPosition, None, Leader, SubLeader, Member = 4)

struct ClanBasicUser {
    std::string userid;
    std::string uiid;  // the id that players see
    std::string username;
    int lv = 0;
    Maybe<std::vector<int>> titles;
    EClanPosition permission{};
    std::int64_t exp = 0;  // earned for the clan
    std::string intro;
    std::int64_t loginTime = 0;
    std::vector<PlayerSymbolData> symbols;
    UserWorldwar worldwar;
    int corpsScore = 0;
    int mainstory = 0;
    int tower = 0;
    UserPVP pvp;
    std::string clanName;
    FIELDS(userid, uiid, username, lv, titles, permission, exp, intro, loginTime, symbols, worldwar, corpsScore, mainstory, tower,
           pvp, clanName)
};

struct ClanUserInfo : ClanBasicUser {
    std::int64_t dailyDonate = 0, weeklyDonate = 0;
    std::int64_t bossDmg = 0;
    int bossOrder = 0;
    std::int64_t donateTime = 0;  // of the last donation
    FIELDS(BASE(ClanBasicUser), dailyDonate, weeklyDonate, bossDmg, bossOrder, donateTime)
};

struct BasicClan {
    std::string uid;
    std::string name;
    std::string leaderUserId, viceUserId;
    std::int64_t exp = 0;
    int headcount = 0;
    std::string intro;
    std::string post;  // the announcement
    std::vector<PlayerSymbolData> symbols;
    int auditType = 0;  // whether applications are reviewed
    FIELDS(uid, name, leaderUserId, viceUserId, exp, headcount, intro, post, symbols, auditType)
};

// A clan that the player could join, or has applied to.
struct ClanSuggest : BasicClan {
    Shared<ClanBasicUser> leaderData;
    FIELDS(BASE(BasicClan), leaderData)
};

struct ClanInfo : BasicClan {
    NoviceQuestData dailyGiftMap, weeklyGiftMap;
    std::int64_t totalDmg = 0;  // to the clan's boss
    std::vector<Shared<ClanUserInfo>> memberList;
    Maybe<std::vector<Shared<ClanBasicUser>>> auditList;  // applicants
    int lvRank = 0;
    int dmgRank = 0;
    FIELDS(BASE(BasicClan), dailyGiftMap, weeklyGiftMap, totalDmg, memberList, auditList, lvRank, dmgRank)

    void AddMember(Shared<ClanUserInfo> member) { memberList.push_back(std::move(member)); }
    void RemoveMember(std::string_view userId);
    void UpdateMemberPermission(std::string_view userId, EClanPosition permission);  // and moves the member to the end
    void RemoveAuditList(std::string_view userId);
};

// What the player donated today.
struct DailyClan {
    int donateCount = 0;
    std::int64_t donateValue = 0;
    std::int64_t donateTime = 0;
    FIELDS(donateCount, donateValue, donateTime)
};

struct ClanBoss {
    int bossId = 0;
    int groupId = 0;
    OrderedMap<std::string, std::int64_t> heroMap;  // cooldown end by card uid
    std::int64_t totalDamage = 0;
    OrderedMap<std::int64_t, ClanBossRecord> battleHistory;
    std::int64_t startTime = 0, endTime = 0, closeTime = 0;
    FIELDS(bossId, groupId, heroMap, totalDamage, battleHistory, startTime, endTime, closeTime)

    bool IsCardCooldown(std::string_view uid) const;
};

struct PlayerClan {
    using Suggestions = std::vector<Shared<ClanSuggest>>;

    Maybe<std::string> uid;  // absent or empty without a clan
    std::int64_t exp = 0;    // earned by the player
    EClanPosition permission{};
    Shared<ClanInfo> info;
    DailyClan dailyClan;
    std::vector<int> weeklyReward;  // claimed rewards
    Suggestions suggestList, applyList;
    Shared<ClanBoss> boss;
    FIELDS(uid, exp, permission, info, dailyClan, weeklyReward, suggestList, applyList, boss)

    bool HasClan() const { return !uid->empty(); }
    ClanBoss& Boss();  // created on first use

    void UpdateClanInfo(Shared<ClanInfo> to);  // also updates the player's exp and permission
    void UpdateUserExp(std::int64_t to) { exp = to; }
    void UpdatePermission(EClanPosition to) { permission = to; }
    void UpdateDailyClan(DailyClan to) { dailyClan = to; }
    void UpdateWeeklyReward(std::vector<int> to) { weeklyReward = std::move(to); }
    void UpdateSuggestList(Suggestions to) { suggestList = std::move(to); }
    void MoveApplyToSuggest(std::string_view clanUid);
    void MoveSuggestToApply(std::string_view clanUid);
};

}  // namespace game
