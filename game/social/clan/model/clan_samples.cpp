/*
 * Simulates a clan and its server in memory, with random members, applicants and suggested clans.
 * Each server request is answered before it returns: those that change something update the shared
 * ClanTestModel first and then run the callback. Responses carry little more than a return code,
 * so callers see the outcome by reading the model again. The player is the first entry of the
 * member list, and several methods depend on that.
 */
#include "game/social/clan/model/clan_samples.h"

namespace game {

namespace {

constexpr int sampleMemberLimit = 50, sampleSuccess = int(EReturnCodeCommon::RETURN_SUCCESS);

// Runs the callback at once, so a request must finish changing the model before it calls this. The
// response is a local copy because the callback takes a reference that it may modify.
template <class D> void Respond(const Action<D&>& callback, int code = sampleSuccess, D response = {}) {
    response.SetReturnInfo(code, "");
    callback(response);
}

// Returns the end iterator if nobody has the id, so compare before dereferencing. Whether the
// iterator is const follows from the list passed in.
auto FindSampleUser(auto& users, const std::string& userId) { return std::ranges::find(users, userId, &ClanMemberInfo::Userid); }

}  // namespace

ClanTestModel::ClanTestModel(EClanPosition position) : position(position) {
    static_cast<ClanProfileData&>(clan) = NewClan();
    clan.Intro = "Welcome to our clan!";
    // The player must be added first, because Create and Donate take the front entry as the
    // player. The entry exists even with the position None, so joining a clan only has to change
    // its position.
    members.push_back(NewUser(ownUserId, position));
    for (int i = 1, count = random.Range(5, 20); i <= count; ++i)
        members.push_back(NewUser(Format("member{0}", i), EClanPosition::Member));
    // Gives the clan a leader when the player is not the leader; the loop above has already
    // created member1.
    if (position != EClanPosition::Leader) SetPosition("member1", EClanPosition::Leader);
    for (int i = 1, count = random.Range(1, 30); i <= count; ++i)
        applicants.push_back(NewUser(Format("applicant{0}", i), EClanPosition::None));
}

ClanMemberInfo ClanTestModel::NewUser(std::string userId, EClanPosition of) {
    ClanMemberInfo user;
    // The name has to be built before the id is moved away on the next line.
    user.UserInfo.username = "userName_" + userId;
    user.UserInfo.userid = std::move(userId);
    user.UserInfo.titles.Emplace();
    user.UserInfo.lv = random.Range(1, 200);
    user.UserInfo.loginTime = DateTimeUtils::UtcNowTimestampSync() - random.Range(0, 500'000);
    user.ClanPosition = of;
    // Each longer period starts from the shorter one, so daily never exceeds weekly, nor weekly
    // the total: 40 today plus 200 gives 240 this week, and 1000 more gives 1240 in all.
    user.DailyContribution = random.Range(0, 100);
    user.WeeklyContribution = user.DailyContribution + random.Range(0, 500);
    user.TotalContribution = user.WeeklyContribution + random.Range(0, 5000);
    return user;
}

// Leader and join mode stay unset. GetClanData finds the leader among the members, and Refresh
// sets the mode of suggested clans.
ClanProfileData ClanTestModel::NewClan() {
    ClanProfileData profile;
    profile.Uid = ToText(random.Range(100'000, 1'000'000));
    profile.Name = Format("Clan {0}", random.Range(1, 100));
    profile.Announcement = "Don't forget to attend the weekly meeting at 7pm!";
    profile.EXP = 3000;
    profile.Level = GameTable::Clan->GetClanLv(profile.EXP);
    profile.MemberNumber = {random.Range(1, sampleMemberLimit), sampleMemberLimit};
    return profile;
}

ClanBossInfoData ClanTestModel::SampleBoss() {
    constexpr int firstQuest = 70501, sampleGroup = 305;
    std::vector<Shared<const QuestData>> quests;
    for (int i = 0; i < 5; ++i) {
        auto substitute = MakeShared<QuestData>();  // for tables without the row
        substitute->Index = firstQuest + i;
        substitute->QuestGroup = sampleGroup;
        substitute->Level = 100 * (i + 1);
        auto row = GameTable::Quest->Find(substitute->Index);
        // Prefers the real table row. The substitutes have the indexes 70501 to 70505 and the
        // levels 100 to 500, so there are always five difficulties in rising order.
        quests.push_back(row ? row : Shared<const QuestData>(substitute));
    }
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return {.Quests = std::move(quests),
            .MyRecords = std::vector<ClanBossInfoData::Battle>{{400, 100}, {100, 3000}},
            .QuestCount = {1, 3},
            .QuestRequire = {12, 150},
            .StartTime = now - 259'200,
            .EndTime = now + 345'600,
            .ClanTotalDamage = 6'500'000,
            .Icon = "ic_worldBoss_05",
            .Banner = "banner_boss_05"};
}

// Works out the roles, level and headcount anew from the members and the experience, so methods
// that change those need not update the rest.
ClanInfoData ClanTestModel::GetClanData() const {
    auto data = clan;
    for (auto& member : members) {
        // Has to come before the line that skips everyone but the leader, or the sub-leader would
        // never be found.
        if (member.ClanPosition == EClanPosition::SubLeader) data.SubLeaderUserId = member.Userid();
        if (member.ClanPosition != EClanPosition::Leader) continue;
        data.LeaderUserId = member.Userid();
        data.LeaderUserName = member.UserName();
    }
    data.Level = GameTable::Clan->GetClanLv(data.EXP);
    data.NowLvEXP = GameTable::Clan->GetCurrentLVExp(data.EXP);
    data.NextLvEXP = GameTable::Clan->GetNextLVExp(data.EXP);
    data.MemberNumber.count = int(members.size());
    data.MemberList = members;
    data.ClanBossInfo = SampleBoss();
    return data;
}

MyClanMemberInfo ClanTestModel::GetMyClanMemberInfo() const {
    int limit = ToInt(Game::GetParameterTableValue("CLAN_DONATE_LIMIT"));
    return {ownUserId, true, position, {limit - donations, limit}};
}

ContributionRecordData ClanTestModel::GetContributionRecord() const {
    std::vector<ContributionRecordData::Donor> donors;
    for (auto& member : members)
        if (member.DailyContribution > 0) donors.push_back({member.UserName(), member.DailyContribution});
    // Equal amounts keep the order of the member list.
    std::ranges::stable_sort(donors, std::greater(), &ContributionRecordData::Donor::amount);
    return {std::move(donors)};
}

// Ranks 1 to 10 with falling values: rank 3 has level 8, 47 of 50 members and a score of 800,000.
// The player's clan holds rank 1, so its own entry is a copy of the first row.
ClanBoard ClanTestModel::SampleBoard() const {
    ClanBoard board;
    auto& rows = board.rows.Renew();
    for (int rank = 1; rank <= 10; ++rank) {
        auto& row = rows.emplace_back();
        row.Rank = rank;
        row.Name = rank == 1 ? clan.Name : Format("Clan {0}", 100 + rank);
        row.LeaderName = Format("userName_{0}", rank);
        row.Level = 11 - rank;
        row.MemberNumber = {sampleMemberLimit - rank, sampleMemberLimit};
        row.Score = row.Level * 100'000;
    }
    board.mine = rows.front();
    return board;
}

ClanMemberInfo ClanTestModel::GetMemberInfo(const std::string& userId) const {
    auto member = FindSampleUser(members, userId);
    return member == members.end() ? ClanMemberInfo() : *member;
}

OwnedAmounts ClanTestModel::GetPlayerItemMapForContribution() {
    auto amounts = MakeShared<OrderedMap<int, std::int64_t>>();
    // Adds up the counts, so the player owns enough for one donation of each option. Two options
    // asking 1 and 10 of the same item give 11.
    for (auto& option : clanTableModel.GetContributionTable()) (*amounts)[option.ItemId] += option.Count;
    return amounts;
}

// Marks the member directly, without the social lists. Unknown users are ignored.
void ClanTestModel::NoteRelationship(const URelationship& accepted) {
    auto member = FindSampleUser(members, accepted.UserId());
    if (member == members.end()) return;
    if (accepted.Command() == "beBlack") member->RelationShip = ERelationShip::Black;
    else member->IsInviting = true;
}

// Clans applied to survive and stay in front; the other suggestions are replaced by five new ones.
// The modes alternate from Free, so three of the five can be joined at once.
void ClanTestModel::Refresh() {
    std::erase_if(suggestions, [](auto& suggestion) { return !suggestion.IsReviewing; });
    for (int i = 0; i < 5; ++i) {
        suggestions.push_back({NewClan(), false});
        suggestions.back().ReviewType = EReviewType(i % 2);
    }
}

void ClanTestModel::Create(const std::string& name, EReviewType reviewType) {
    clan.Name = name;
    clan.ReviewType = reviewType;
    // Keeps only the first entry, the player, who becomes the leader of the new clan.
    members.resize(1);
    SetPosition(ownUserId, EClanPosition::Leader);
}

bool ClanTestModel::JoinOrCancel(bool isJoin, const std::string& uid, int& status) {
    // Joining with an empty uid means an automatic join, which takes the first clan with free
    // admission.
    auto chosen = isJoin && uid.empty() ? std::ranges::find(suggestions, EReviewType::Free, &SuggestClanData::ReviewType)
                                        : std::ranges::find(suggestions, uid, &SuggestClanData::Uid);
    if (chosen == suggestions.end()) return false;
    // Cancelling succeeds only if an application was pending, and it leaves the status untouched.
    if (!isJoin) return std::exchange(chosen->IsReviewing, false);
    chosen->IsReviewing = chosen->ReviewType == EReviewType::Approval;
    // Status 1 means that the application awaits approval, 0 that the player has joined.
    status = chosen->IsReviewing ? 1 : 0;
    if (chosen->IsReviewing) return true;
    // Copies the public profile only. The sample members stay, so they appear as the members of
    // the joined clan.
    static_cast<ClanProfileData&>(clan) = *chosen;
    SetPosition(ownUserId, EClanPosition::Member);
    return true;
}

// The donation type is the name of a parameter, whose value is added both to the clan's experience
// and to the player's three sums.
void ClanTestModel::Donate(const std::string& donateType) {
    int exp = ToInt(Game::GetParameterTableValue(donateType));
    ++donations;
    clan.EXP += exp;
    auto& me = members.front();
    for (auto* sum : {&me.DailyContribution, &me.WeeklyContribution, &me.TotalContribution}) *sum += exp;
}

bool ClanTestModel::Review(EClanReviewAction action, const std::string& userId) {
    // Checked before anything else, so refusing everyone needs the permission as well.
    if (!HasPermission(GetPermissionTable(), position, EClanPermission::ReviewClanMember)) return false;
    if (action == EClanReviewAction::RefuseAll) {
        applicants.clear();
        return true;
    }
    auto applicant = FindSampleUser(applicants, userId);
    if (applicant == applicants.end()) return false;
    // Approval copies the applicant, so it must precede the erase, which invalidates the iterator.
    // The new member's position is set because applicants carry None.
    if (action == EClanReviewAction::Approve) members.emplace_back(*applicant).ClanPosition = EClanPosition::Member;
    applicants.erase(applicant);
    return true;
}

void ClanTestModel::Remove(const std::string& userId) {
    // The player cannot be removed, which keeps the first entry valid.
    if (userId != ownUserId) std::erase_if(members, [&](auto& member) { return member.Userid() == userId; });
}

void ClanTestModel::ChangeLeader(const std::string& userId) {
    // The old leader has to be looked up before the new one is set, since the leader is found by
    // position.
    SetPosition(GetClanData().LeaderUserId, EClanPosition::Member);
    SetPosition(userId, EClanPosition::Leader);
}

// An empty id dismisses the current sub-leader: the first step demotes, and the second finds
// nobody to promote.
void ClanTestModel::AssignSubLeader(const std::string& userId) {
    SetPosition(GetClanData().SubLeaderUserId, EClanPosition::Member);
    SetPosition(userId, EClanPosition::SubLeader);
}

// The player's position is stored twice, in the member entry and in the field that permission
// checks read. Change it through here to keep both equal.
void ClanTestModel::SetPosition(const std::string& userId, EClanPosition to) {
    if (auto member = FindSampleUser(members, userId); member != members.end()) member->ClanPosition = to;
    if (userId == ownUserId) position = to;
}

// An unknown command changes nothing. Symbols arrive as JSON text, and a join mode other than "1"
// means Free.
void ClanTestModel::Edit(const std::string& command, const std::string& data) {
    if (command == "editIntro") clan.Intro = data;
    if (command == "editPost") clan.Announcement = data;
    if (command == "editSymbol") FromJson(data, clan.ClanSymbol.Renew());
    if (command == "editAuditType") clan.ReviewType = data == "1" ? EReviewType::Approval : EReviewType::Free;
}

// Success alone is enough, as the model already holds the clan.
void ClanTestServer::RequestGetClan(const UGetClan&, Action<DGetClan&> callback) { Respond(callback); }

void ClanTestServer::RequestSearchClan(const USearchClan& u, Action<DSearchClan&> callback) {
    Respond(callback, model->Search(u.ClanId()) ? sampleSuccess : int(EReturnCodeCommon::DATA_NOT_FOUND));
}

void ClanTestServer::RequestRefreshSuggest(const URefreshSuggest&, Action<DRefreshSuggest&> callback) {
    model->Refresh();
    Respond(callback);
}

void ClanTestServer::RequestCreateClan(const UCreateClan& u, Action<DCreateClan&> callback) {
    model->Create(u.ClanName(), EReviewType(u.AuditType()));
    Respond(callback);
}

void ClanTestServer::RequestJoinClan(const UJoinClan& u, Action<DJoinClan&> callback) {
    DJoinClan response;
    // Must run before the response is passed on, because it fills in the status.
    bool succeeded = model->JoinOrCancel(u.Type() == 1, u.ClanId(), response.Status);
    Respond(callback, succeeded ? sampleSuccess : int(EReturnCodeCommon::NOT_CORRECT), response);
}

void ClanTestServer::RequestQuitClan(const UQuitClan&, Action<DQuitClan&> callback) { Respond(callback); }

void ClanTestServer::RequestClanDonate(const UClanDonate& u, Action<DClanDonate&> callback) {
    model->Donate(u.DonateType());
    Respond(callback);
}

void ClanTestServer::RequestAuditMember(const UAuditMember& u, Action<DAuditMember&> callback) {
    // A missing permission and an unknown applicant give the same error code.
    Respond(callback, model->Review(u.AuditType(), u.UserId()) ? sampleSuccess : int(EReturnCodeCustom::CLAN_PERMISSION_ERROR));
}

void ClanTestServer::RequestExpelMember(const UExpelMember& u, Action<DExpelMember&> callback) {
    model->Remove(u.UserId());
    Respond(callback);
}

void ClanTestServer::RequestChangeLeader(const UChangeLeader& u, Action<DChangeLeader&> callback) {
    model->ChangeLeader(u.UserId());
    Respond(callback);
}

void ClanTestServer::RequestSubLeader(const USubLeader& u, Action<DSubLeader&> callback) {
    model->AssignSubLeader(u.UserId());
    Respond(callback);
}

void ClanTestServer::RequestEditClan(const UEditClan& u, Action<DEditClan&> callback) {
    model->Edit(u.Command(), u.Data());
    Respond(callback);
}

void ClanTestServer::RequestRelationship(const URelationship& u, Action<DRelationship&> callback) {
    // The mark is set here already; noting the same relationship again afterwards has no further
    // effect.
    model->NoteRelationship(u);
    Respond(callback);
}

}  // namespace game
