/*
 * Builds the clan screens' records from the player's stored clan data, the server's leaderboards
 * and the game tables. The converters ParseProfile and ParseClanMemberInfo are shared by the
 * getters, so a clan or a member is read the same way wherever it appears. Data arrives in two
 * stages, first the clan record and then its info: PlayerClanOrNull and FindClanMember check for
 * what is absent, while OwnClan does not. NoteRelationship is the one method that writes, and it
 * writes to the social lists from which later member records take their relationship marks.
 */
#include "game/social/clan/model/clan_model.h"

namespace game {

namespace {

// Dereferences the player, the clan and its info unchecked, so call it only while HasClanDetails()
// is true.
const ClanInfo& OwnClan() { return *Game::PlayerData()->clan->info; }

// The result points into an entry that the member list owns, so use it at once and do not keep it.
// Null means that the details are absent or that nobody has this id.
const ClanUserInfo* FindClanMember(std::string_view userId) {
    auto* clan = PlayerClanOrNull();
    if (!clan || !clan->info) return nullptr;
    for (auto& member : clan->info->memberList)
        if (member->userid == userId) return member.get();
    return nullptr;
}

// Sorts a copy of the history by falling damage; equal damages keep the order of the history map.
// The limit counts accepted battles, so one whose quest is not in the table does not use up a
// place. Damages of 5, 40, 10, 30 and 20 with known quests give 40, 30, 20.
std::vector<ClanBossInfoData::Battle> BestBattles(const ClanBoss& boss) {
    constexpr std::size_t shown = 3;
    std::vector<ClanBossRecord> history;
    for (auto& [time, battle] : boss.battleHistory) history.push_back(battle);
    std::ranges::stable_sort(history, std::greater(), &ClanBossRecord::damage);
    std::vector<ClanBossInfoData::Battle> best;
    for (auto& battle : history)
        if (auto quest = GameTable::Quest->Find(battle.questId); quest && best.size() < shown)
            best.push_back({quest->Level, float(battle.damage)});
    return best;
}

}  // namespace

PlayerClan* PlayerClanOrNull() {
    auto& player = Game::PlayerData();
    // The record can exist for a player without a clan, because it also holds suggestions and
    // applications; hence the HasClan() test.
    return player && player->clan && player->clan->HasClan() ? player->clan.get() : nullptr;
}

bool ClanModel::IsJoinClan() const { return PlayerClanOrNull(); }

bool ClanModel::HasClanDetails() const { return IsJoinClan() && PlayerClanOrNull()->info; }

// Fills the profile only. Position, contributions and relationship keep their defaults, which is
// what applicants get.
ClanMemberInfo ClanModel::ParseClanMemberInfo(const ClanBasicUser& clanUserInfo) {
    ClanMemberInfo member;
    auto& profile = member.UserInfo;
    profile.userid = clanUserInfo.userid;
    profile.username = clanUserInfo.username;
    profile.lv = clanUserInfo.lv;
    profile.titles = clanUserInfo.titles;
    profile.symbols = clanUserInfo.symbols;
    profile.worldwar = clanUserInfo.worldwar;
    profile.intro = clanUserInfo.intro;
    profile.loginTime = clanUserInfo.loginTime;
    profile.corpsScore = clanUserInfo.corpsScore;
    profile.mainstory = clanUserInfo.mainstory;
    profile.tower = clanUserInfo.tower;
    profile.pvp = clanUserInfo.pvp;
    profile.clanName = clanUserInfo.clanName;
    return member;
}

ClanMemberInfo ClanModel::ParseClanMemberInfo(const ClanUserInfo& clanUserInfo) {
    // The cast picks the overload for basic users; without it this function would call itself
    // endlessly.
    auto member = ParseClanMemberInfo(static_cast<const ClanBasicUser&>(clanUserInfo));
    member.ClanPosition = clanUserInfo.permission;
    member.TotalContribution = clanUserInfo.exp;
    member.WeeklyContribution = clanUserInfo.weeklyDonate;
    member.DailyContribution = clanUserInfo.dailyDonate;
    auto& lists = social::Lists();
    auto isIn = [&](const Users& users) { return bool(social::FindUser(users, clanUserInfo.userid)); };
    // A user on both lists is shown as a friend. A pending request is looked up separately and
    // does not depend on this choice.
    if (isIn(lists.friendList)) member.RelationShip = ERelationShip::Friend;
    else if (isIn(lists.blackList)) member.RelationShip = ERelationShip::Black;
    member.IsInviting = isIn(lists.applyList);
    return member;
}

// The leader may be null, which leaves the leader's name empty.
ClanProfileData ClanModel::ParseProfile(const BasicClan& clan, const ClanBasicUser* leader) const {
    return {.Uid = clan.uid,
            .Name = clan.name,
            .LeaderUserId = clan.leaderUserId,
            .LeaderUserName = leader ? leader->username : "",
            .ClanSymbol = clan.symbols,
            .Announcement = clan.post,
            .EXP = clan.exp,
            .Level = GameTable::Clan->GetClanLv(clan.exp),
            .MemberNumber = {clan.headcount, MEMBER_MAX},
            .ReviewType = EReviewType(clan.auditType)};
}

ClanInfoData ClanModel::GetClanData() const {
    auto& info = OwnClan();
    ClanInfoData clan;
    // Assigns just the base part. The lines below then replace the uid with the one in the
    // player's record and the headcount with the length of the member list, so the count agrees
    // with the rows shown; the limit stays.
    static_cast<ClanProfileData&>(clan) = ParseProfile(info, FindClanMember(info.leaderUserId));
    clan.Uid = *Game::PlayerData()->clan->uid;
    clan.SubLeaderUserId = info.viceUserId;
    clan.Intro = info.intro;
    clan.NowLvEXP = GameTable::Clan->GetCurrentLVExp(info.exp);
    clan.NextLvEXP = GameTable::Clan->GetNextLVExp(info.exp);
    clan.MemberNumber.count = int(info.memberList.size());
    auto& members = clan.MemberList.Renew();
    for (auto& member : info.memberList) members.push_back(ParseClanMemberInfo(*member));
    clan.ClanBossInfo = GetClanBossInfoData();
    return clan;
}

ClanBossInfoData ClanModel::GetClanBossInfoData() {
    auto* clan = PlayerClanOrNull();
    if (!clan || !clan->info) return {};
    auto& boss = clan->Boss();
    auto quests = GameTable::Quest->Where(
        [&](const QuestData& quest) { return quest.QuestGroup == boss.groupId && quest.QuestType == EQuestType::ClanBoss; });
    if (quests.empty() || boss.groupId < 10) return {};
    // The order matters beyond display: the lowest level comes first, and its quest supplies the
    // daily count and the energy cost for the whole boss.
    SortBy(quests, &QuestData::Level);

    auto& player = *Game::PlayerData();
    // Read before the quests are moved into the result.
    int firstQuest = quests.front()->Index;
    // The last two digits of the group name the images: group 305 gives "05" and so
    // "banner_boss_05".
    auto suffix = ToText(boss.groupId % 100, "00");
    return {.Quests = std::move(quests),
            .MyRecords = BestBattles(boss),
            .QuestCount = player.records->GetDailyQuestCount(firstQuest),
            .QuestRequire = {Game::GetQuestRequireEnergy(firstQuest, 0), player.items->Energy()},
            .StartTime = boss.startTime,
            .EndTime = boss.endTime,
            .ClanTotalDamage = clan->info->totalDmg,
            .Icon = "ic_worldBoss_" + suffix,
            .Banner = "banner_boss_" + suffix};
}

// Needs a clan record but not its info. With a limit of 3 and one donation made, the result is 2
// left of 3.
QuestQuota ClanModel::DonationQuota() {
    int limit = ToInt(Game::GetParameterTableValue("CLAN_DONATE_LIMIT"));
    return {limit - Game::PlayerData()->clan->dailyClan.donateCount, limit};
}

MyClanMemberInfo ClanModel::GetMyClanMemberInfo() const {
    auto& player = *Game::PlayerData();
    return {player.userId, PlayerSocial::isUnlock(), player.clan->permission, DonationQuota()};
}

SuggestClanData ClanModel::ParseClanSuggest(const ClanSuggest& clanSuggest, bool isApply) const {
    return {ParseProfile(clanSuggest, clanSuggest.leaderData.get()), isApply};
}

List<SuggestClanData> ClanModel::GetSuggestClanList() const {
    std::vector<SuggestClanData> clans;
    auto add = [&](const PlayerClan::Suggestions& from, bool isApply) {
        for (auto& clan : from)
            if (!std::ranges::count(clans, clan->uid, &SuggestClanData::Uid)) clans.push_back(ParseClanSuggest(*clan, isApply));
    };
    // Tests for the record alone, since PlayerClanOrNull would return null for the players who
    // need this list, those without a clan.
    if (auto& record = Game::PlayerData()->clan) {
        add(record->applyList, true);
        add(record->suggestList, false);
    }
    return clans;
}

ContributionRecordData ClanModel::GetContributionRecord() const {
    auto& player = *Game::PlayerData();
    // A copy of the list, so that sorting leaves the player's own data in its order.
    auto members = OwnClan().memberList;
    // Earliest donors first. The later sort by amount is stable too, so this order decides between
    // equal amounts.
    std::ranges::stable_sort(members, {}, &ClanUserInfo::donateTime);
    std::vector<ContributionRecordData::Donor> donors;
    for (auto& member : members) {
        // A donation's response updates the daily record, but not the member entry.
        auto amount = member->userid == player.userId ? player.clan->dailyClan.donateValue : member->dailyDonate;
        if (amount > 0) donors.push_back({member->username, amount});
    }
    std::ranges::stable_sort(donors, std::greater(), &ContributionRecordData::Donor::amount);
    return {std::move(donors)};
}

List<ClanMemberInfo> ClanModel::GetReviewMemberList() const {
    std::vector<ClanMemberInfo> applicants;
    for (auto& applicant : *OwnClan().auditList) applicants.push_back(ParseClanMemberInfo(*applicant));
    return applicants;
}

ClanBoard ClanModel::GetClanLvLeaderBoardData() const { return GetLeaderBoard(1, OwnClan().lvRank); }

ClanBoard ClanModel::GetClanDamageLeaderBoardData() const { return GetLeaderBoard(2, OwnClan().dmgRank); }

// A board that the server has not sent gives no rows, but the own entry is still filled. It comes
// from the clan's details and not from a search of the rows, so it does not depend on the clan
// being among them.
ClanBoard ClanModel::GetLeaderBoard(int number, int ownRank) const {
    ClanBoard board;
    auto& rows = board.rows.Renew();
    if (auto* served = Game::ServerGeneralData()->clanLeaderboardData.Find(number))
        for (auto& row : *served) rows.emplace_back(row);
    std::ranges::stable_sort(rows, {}, &ClanLeaderBoardData::Rank);

    auto own = ParseProfile(OwnClan(), FindClanMember(OwnClan().leaderUserId));
    board.mine.Rank = ownRank;
    board.mine.Name = own.Name;
    board.mine.LeaderName = own.LeaderUserName;
    board.mine.Level = own.Level;
    board.mine.MemberNumber = own.MemberNumber;
    board.mine.Score = OwnClan().totalDmg;
    return board;
}

ClanMemberInfo ClanModel::GetMemberInfo(const std::string& userId) const {
    auto* member = FindClanMember(userId);
    return member ? ParseClanMemberInfo(*member) : ClanMemberInfo();
}

OwnedAmounts ClanModel::GetPlayerItemMapForContribution() {
    auto amounts = MakeShared<OrderedMap<int, std::int64_t>>();
    // Options that share an item write the same owned amount again; nothing is added up.
    for (auto& option : clanTableModel.GetContributionTable())
        (*amounts)[option.ItemId] = Game::PlayerData()->items->GetItemAmount(option.ItemId);
    return amounts;
}

// Call this only once the server has accepted the request. The profile is copied from the member
// list, so a user outside the clan is ignored. A command other than "beBlack" is recorded as a
// friend request.
void ClanModel::NoteRelationship(const URelationship& accepted) {
    auto profile = MakeShared<UserInfo>(GetMemberInfo(accepted.UserId()).UserInfo);
    if (profile->userid.empty()) return;
    if (accepted.Command() == "beBlack") social::Lists().UpdateBlackList(true, profile);
    else social::Lists().UpdateApplyList(true, profile);
}

}  // namespace game
