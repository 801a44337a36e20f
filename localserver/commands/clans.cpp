// Finding, joining, founding, running and leaving a clan. The other players act on a schedule: officers accept the player's
// application after ten minutes, and rivals without a clan seek out a clan that the player helps to run.
#include "localserver/clans.h"

#include "localserver/world.h"
#include "runtime/base/utf.h"

namespace localserver::clans {
namespace {

constexpr std::int64_t reviewTime = 10 * minute;
constexpr std::size_t suggestionCount = 6, applicationLimit = 5;
constexpr int longestText = 200, leaders = Leader, officers = Leader | SubLeader;

bool NeedsApproval(const Json& clan) { return clan["auditType"].IsTrue(); }
bool HasRoom(const Json& clan) { return std::ssize(clan["memberList"].All()) < Parameter("CLAN_MEMBER_LIMIT"); }
bool HoldsPosition(const Transaction& t, int positions) {
    return std::as_const(t.player)["clan"]["permission"].Int() & positions;
}

Json& ClanRunBy(Transaction& t, int positions) {
    auto& clan = OwnClan(t);
    Require(HoldsPosition(t, positions), Code::ClanPermissionError);
    return clan;
}

Json& OtherMember(Transaction& t, const Json& userId) {
    Require(userId != t.player["userId"], Code::NotCorrect);
    auto* member = OwnClan(t)["memberList"].Find("userid", userId);
    Require(member, Code::NotCorrect);
    return *member;
}

// Names may contain the words of neither list, other texts only those of the second: "Ask the admin".
void RequireNoBannedWords(const std::string& text, std::initializer_list<const char*> lists) {
    for (auto* list : lists)
        for (auto& word : Lookup("wordban")["wordList"][list].All())
            Require(text.find(word.String()) == text.npos, Code::ForbiddenWordDetected);
}

void Suggest(Transaction& t, std::int64_t first = 0) {
    const Json clans = OtherClans(t);
    Json suggestions = Json::List();
    auto& all = clans.All();
    for (std::size_t i = 0; i < all.size() && suggestions.All().size() < suggestionCount; ++i) {
        auto& clan = all[(std::size_t(first) + i) % all.size()];
        if (!t.player["clan"]["applyList"].Find("uid", clan["uid"])) suggestions.Add(SuggestionOf(clan));
    }
    t.player["clan"]["suggestList"] = suggestions;
}

void AdmitIfReviewed(Transaction& t) {
    if (HasClan(t)) return;
    for (auto& [uid, time] : t.State("clanApplications").Entries()) LimitTime(time, t.now);
    const Json applications = t.State("clanApplications"), clans = OtherClans(t);
    for (auto& [uid, time] : applications.Entries()) {
        auto* clan = clans.Find("uid", uid);
        if (!clan || !HasRoom(*clan) || t.now < time.Int() + reviewTime) continue;
        Enter(t, *clan, Member);
        return;
    }
}

// Every rival without a clan applies, or one joins if no approval is needed.
void AttractRivals(Transaction& t) {
    if (!HasClan(t) || !HoldsPosition(t, officers)) return;
    auto& clan = OwnClan(t);
    for (auto& rival : World()["rivals"].All()) {
        auto isIn = [&](const char* list) { return clan[list].Find("userid", rival["id"]); };
        if (!rival["clan"].String().empty() || isIn("memberList") || isIn("auditList") || !HasRoom(clan)) continue;
        bool applies = NeedsApproval(clan);
        clan[applies ? "auditList" : "memberList"].Add(MemberOf(UserInfoOf(rival, t.now), applies ? NoPosition : Member));
        if (!applies) break;
    }
    UpdateOwnClan(t);
}

void GetClan(Transaction& t) {
    AdmitIfReviewed(t);
    UpdateOwnClan(t);
    t.response["clanInfo"] = OwnClan(t);
    t.response["clanBoss"] = t.player["clan"]["boss"];
}

void SearchClan(Transaction& t) {
    const Json clans = OtherClans(t);
    auto* clan = clans.Find("uid", t.Param(0));
    Require(clan, Code::DataNotFound);
    t.response["clan"] = SuggestionOf(*clan);
}

void RefreshSuggestions(Transaction& t) {
    if (t.Param(0).IsTrue()) Suggest(t, t.Random(std::ssize(World()["clans"].All())));
    t.response["suggestList"] = t.player["clan"]["suggestList"];
}

void CreateClan(Transaction& t) {
    constexpr int shortestName = 2;
    auto name = t.Param(0).String();
    auto length = rt::Utf16Length(name), longestName = int(Parameter("USER_NAME_EN_LEN_MAX"));
    Require(!HasClan(t), Code::UserClanExist);
    Require(name.find_first_not_of(' ') != name.npos, Code::NameIsEmpty);
    if (length < shortestName || length > longestName)
        throw CommandError{Code::NameLengthError, {{"min", shortestName}, {"max", longestName}}};
    RequireNoBannedWords(name, {"0", "1"});
    Require(!OtherClans(t).Find("name", name), Code::UserExistError);
    t.PayCharge("CLAN_CREATE");

    constexpr int firstFoundedId = 100;
    Json clan{{"uid", "c" + std::to_string(firstFoundedId + (t.State("foundedClans") += 1).Int())},
              {"name", name},
              {"leaderUserId", t.player["userId"]},
              {"auditType", int(t.Param(1).IsTrue())}};
    for (auto* layer : {"board", "icon", "frame"}) clan["symbols"].Add({{"name", layer}, {"index", 0}, {"color", "default"}});
    Enter(t, clan, Leader);
    AttractRivals(t);
    t.response["items"] = t.ChangedItems();
    t.response["clan"] = t.player["clan"];
}

void Apply(Transaction& t, const Json& clan) {
    auto& applications = t.player["clan"]["applyList"];
    if (!applications.Find("uid", clan["uid"])) {
        Require(applications.All().size() < applicationLimit, Code::ClanApplyLimit);
        applications.Add(SuggestionOf(clan));
        t.State("clanApplications")[clan["uid"].String()] = t.now;
    }
    t.response["status"] = 1;
}

void JoinClan(Transaction& t) {
    Require(!HasClan(t), Code::UserClanExist);
    auto uid = t.Param(1).String();
    if (!t.Param(0).IsTrue()) {
        t.player["clan"]["applyList"].RemoveWhere("uid", uid);
        t.State("clanApplications").Erase(uid);
        return;
    }
    const Json clans = OtherClans(t);
    auto clan = std::ranges::find_if(clans.All(), [&](const Json& one) {
        return uid.empty() ? !NeedsApproval(one) && HasRoom(one) : one["uid"].String() == uid;
    });
    Require(clan != clans.All().end(), uid.empty() ? Code::NotFreeJoinClan : Code::DataNotFound);
    Require(HasRoom(*clan), Code::LimitError);
    t.response["clanId"] = (*clan)["uid"];
    if (NeedsApproval(*clan)) {
        Apply(t, *clan);
        return;
    }
    Enter(t, *clan, Member);
    t.response["status"] = 0;
    t.response["clan"] = t.player["clan"];
}

void QuitClan(Transaction& t) {
    bool disbands = t.Param(0).IsTrue();
    ClanRunBy(t, disbands ? leaders : officers | Member);
    Require(disbands || !HoldsPosition(t, leaders), Code::ClanLeaderQuitError);
    Leave(t, disbands);
    Suggest(t);
    t.response["clan"] = t.player["clan"];
}

void Donate(Transaction& t) {
    constexpr std::string_view prefix = "CLAN_DONATE_";
    auto type = t.Param(0).String();
    Require(HasClan(t), Code::NotClanMember);
    Require(type.starts_with(prefix), Code::ParameterError);
    Require(t.player["clan"]["dailyClan"]["donateCount"].Int() < Parameter("CLAN_DONATE_LIMIT"), Code::LimitError);
    t.PayCharge(type);
    t.Grant(IntParameter("CLAN_DONATE_FEEDBACK_ITEM"), IntParameter("CLAN_DONATE_FEEDBACK_" + type.substr(prefix.size())));
    t.Count(MissionEvent::DonateToClan);

    auto exp = IntParameter(type);
    auto& me = OwnMember(t);
    for (auto* sum : {"exp", "dailyDonate", "weeklyDonate"}) me[sum] += exp;
    me["donateTime"] = t.now;
    auto& daily = t.player["clan"]["dailyClan"];
    daily["donateCount"] += 1;
    daily["donateValue"] += exp;
    daily["donateTime"] = t.now;
    t.response["dailyClan"] = daily;
    t.response["userExp"] = t.player["clan"]["exp"] += exp;
    t.response["clanExp"] = OwnClan(t)["exp"] += exp;
    t.ReportGrants();
}

void ReviewApplicant(Transaction& t) {
    enum { Refuse, Approve, RefuseAll };
    auto& clan = ClanRunBy(t, officers);
    if (t.Param(0).Int() == RefuseAll) {
        clan["auditList"] = Json::List();
        return;
    }
    auto* applicant = clan["auditList"].Find("userid", t.Param(1));
    Require(applicant, Code::ClanApplyCancel);
    auto member = MemberOf(*applicant, Member);
    clan["auditList"].RemoveWhere("userid", t.Param(1));
    if (t.Param(0).Int() != Approve) return;
    Require(HasRoom(clan), Code::LimitError);
    clan["memberList"].Add(member);
    UpdateOwnClan(t);
    t.response["memberData"] = OtherMember(t, t.Param(1));
    t.response["headcount"] = OwnClan(t)["headcount"];
}

void ExpelMember(Transaction& t) {
    auto& clan = ClanRunBy(t, officers);
    Require(OtherMember(t, t.Param(0))["permission"].Int() == Member, Code::ClanPermissionError);
    clan["memberList"].RemoveWhere("userid", t.Param(0));
    UpdateOwnClan(t);
    t.response["headcount"] = OwnClan(t)["headcount"];
}

void ChangeLeader(Transaction& t) {
    auto& clan = ClanRunBy(t, leaders);
    OtherMember(t, t.Param(0))["permission"] = Leader;
    OwnMember(t)["permission"] = Member;
    clan["leaderUserId"] = t.Param(0);
    if (clan["viceUserId"] == t.Param(0)) clan["viceUserId"] = "";
    t.player["clan"]["permission"] = Member;
}

void AssignSubLeader(Transaction& t) {
    auto& clan = ClanRunBy(t, leaders);
    const Json formerId = clan["viceUserId"];
    if (auto* former = clan["memberList"].Find("userid", formerId)) (*former)["permission"] = Member;
    if (!t.Param(0).String().empty()) OtherMember(t, t.Param(0))["permission"] = SubLeader;
    clan["viceUserId"] = t.Param(0).String();
}

Json ReadSymbol(const std::string& text) {
    constexpr std::size_t layerCount = 3;
    Json layers;
    try {
        layers = Json::Read(text);
    } catch (const std::exception&) { throw CommandError{Code::ParameterError}; }
    auto& all = std::as_const(layers).All();
    Require(all.size() == layerCount && std::ranges::all_of(all, &Json::IsMap), Code::ParameterError);
    return layers;
}

void EditClan(Transaction& t) {
    auto command = t.Param(0).String(), data = t.Param(1).String();
    auto& clan = ClanRunBy(t, command == "editSymbol" ? leaders : officers);
    if (command == "editSymbol") {
        clan["symbols"] = ReadSymbol(data);
    } else if (command == "editAuditType") {
        Require(data == "0" || data == "1", Code::ParameterError);
        clan["auditType"] = int(data == "1");
    } else {
        Require(command == "editIntro" || command == "editPost", Code::ParameterError);
        Require(rt::Utf16Length(data) <= longestText, Code::NameLengthError);
        RequireNoBannedWords(data, {"0"});
        clan[command == "editIntro" ? "intro" : "post"] = data;
    }
}

void ResetMembers(Transaction& t, const char* sum) {
    if (!HasClan(t)) return;
    for (auto& member : OwnClan(t)["memberList"].All()) member[sum] = 0;
}

void StartDay(Transaction& t) {
    t.player["clan"]["dailyClan"] = {{"donateCount", 0}, {"donateValue", 0}, {"donateTime", 0}};
    ResetMembers(t, "dailyDonate");
    if (HasClan(t))
        for (auto& member : OwnClan(t)["memberList"].All())
            member["loginTime"] += (t.now - member["loginTime"].Int()) / day * day;  // each comes once a day
    AttractRivals(t);
}

// The clan screen opens with the suggestions that came with the login.
void PrepareLogin(Transaction& t) {
    AdmitIfReviewed(t);
    if (HasClan(t)) UpdateOwnClan(t);
    else Suggest(t);
}

const Rule rules[] = {{Cmd::GetClan, &GetClan},           {Cmd::SearchClan, &SearchClan},
                      {Cmd::CreateClan, &CreateClan},     {Cmd::RefreshClanSuggest, &RefreshSuggestions},
                      {Cmd::JoinClan, &JoinClan},         {Cmd::QuitClan, &QuitClan},
                      {Cmd::ClanDonate, &Donate},         {Cmd::AuditMember, &ReviewApplicant},
                      {Cmd::ExpelMember, &ExpelMember},   {Cmd::ChangeLeader, &ChangeLeader},
                      {Cmd::SubLeader, &AssignSubLeader}, {Cmd::EditClan, &EditClan}};
const Hook hooks[] = {{When::NewDay, &StartDay},
                      {When::NewWeek, [](Transaction& t) { ResetMembers(t, "weeklyDonate"); }},
                      {When::NewPlayer, [](Transaction& t) { Suggest(t); }},
                      {When::Login, &PrepareLogin}};

}  // namespace
}  // namespace localserver::clans
