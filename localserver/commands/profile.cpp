// Creating, loading and editing the player.
#include "localserver/leaderboards.h"
#include "localserver/rules.h"
#include "localserver/served.h"
#include "localserver/world.h"
#include "runtime/base/utf.h"

namespace localserver::profile {
namespace {

// The limits of names that are not plain ASCII count bytes, three for each Korean character.
void RequireValidName(const std::string& name) {
    Require(name.find_first_not_of(' ') != name.npos, Code::NameIsEmpty);
    int length = rt::Utf16Length(name);
    bool isAscii = length == std::ssize(name);
    auto limit = [=](const std::string& end) {
        return isAscii ? IntParameter("USER_NAME_EN_LEN_" + end) : IntParameter("USER_NAME_LEN_" + end) / 3;
    };
    auto min = limit("MIN"), max = limit("MAX");
    if (length < min || length > max) throw CommandError{Code::NameLengthError, {{"min", min}, {"max", max}}};
    Require(!World()["rivals"].Find("name", name), Code::UserExistError);
}

// The save already exists as a newcomer's. An account has one save, so a character on a second server shares it.
void CreateUser(Transaction& t) {
    RequireValidName(t.Param(1).String());
    t.player["stats"]["name"] = t.Param(1);
    t.player["lang"] = t.Param(3);
    t.response["UserId"] = t.player["userId"];
}

void GetAccountInfo(Transaction& t) {
    t.response = {{"hasAccount", true}, {"hasUser", true}, {"create_time", t.player["create_at"]}};
}

void GetUserData(Transaction& t) {
    t.Item(items::energy);  // regenerates it
    t.CorpsScore();
    Hook::RunAll(When::Login, t);
    t.response = t.player;
    t.response.Erase("server");
}

// The client sends its whole list, which may hold duplicates. A finished tutorial is never forgotten.
void FinishTutorials(Transaction& t, const Json& ids) {
    auto& finished = t.player["record"]["initList"];
    for (auto& id : ids.All())
        if (!finished.Contains(id)) finished.Add(id);
    t.response["initList"] = finished;
}

// Costs a coupon, or diamonds if the player has no coupon.
void Rename(Transaction& t, const std::string& name) {
    RequireValidName(name);
    Require(t.player["stats"]["name"].String() != name, Code::UserExistError);
    t.PayCharge(t.Amount(Row("Charge", "RENAME_COUPON")["type"]) > 0 ? "RENAME_COUPON" : "EDIT_USER_NAME_CHARGE");
    t.player["stats"]["name"] = name;
    t.response["items"] = t.ChangedItems();
}

// Each code of the giftCodes lookup sends its mail once per player.
void RedeemGiftCode(Transaction& t) {
    auto& gift = Lookup("giftCodes")[t.Param(0).String()];
    Require(bool(gift), Code::SerialnumberNotfound);
    Require(!t.State("giftCodes").Contains(t.Param(0)), Code::SerialnumberUsed);
    t.State("giftCodes").Add(t.Param(0));
    t.SendMail(t.Param(0).String(), "", gift);
}

void ModifyUser(Transaction& t) {
    auto what = t.Param(0).String(), data = t.Param(1).String();
    if (what == "editName") Rename(t, data);
    else if (what == "editIntro") t.player["stats"]["intro"] = data;
    else if (what == "editLang") t.player["lang"] = data;
    else if (what == "editSymbol") t.player["stats"]["symbol"] = Json::Read(data);
    else if (what == "editChat") t.player["social"]["chat"] = Json::Read(data).Int();
    else if (what == "editCommentCount") t.State("ratingPrompts") += 1;
    else if (what == "editComment") t.State("comment") = data;
    else if (what == "editInit") FinishTutorials(t, Json::Read(data));
    else throw std::runtime_error("no rule for the profile change " + what);
}

// The first Normal chapter that is not finished, or the last one.
std::int64_t StoryChapter(const Json& player) {
    std::int64_t current = 0;
    for (auto& [id, chapter] : Rows("Mainstory")) {
        if (chapter["type"].Int() != 1) continue;
        current = chapter["id"].Int();
        if (!player["record"]["questMap"].Has(chapter["end_quest"].String())) break;
    }
    return current;
}

// The player's profile, for the own row of a leaderboard.
Json ProfileOf(const Json& player, std::int64_t now) {
    Json self{{"id", player["userId"]},
              {"uiid", player["uiid"]},
              {"campId", player["worldwar"]["campId"]},
              {"corpsScore", player["cards"]["corpsScore"]},
              {"mainstory", StoryChapter(player) * 10},
              {"pvp", player["pvp"]["rankData"]}};
    for (auto* key : {"name", "level", "symbol", "intro"}) self[key] = player["stats"][key];
    auto profile = UserInfoOf(self, now);
    profile["clanName"] = player["clan"]["info"]["name"].String();
    for (auto& [mode, deck] : profile["topDeckMap"].Entries()) deck = UnitsOf(player, "101");  // the main deck, as for rivals
    return profile;
}

void SearchUser(Transaction& t) {
    if (t.Param(0) == t.player["userId"]) t.response["member"] = ProfileOf(t.player, t.now);
    for (auto* list : {"friendList", "applyList", "auditList", "suggestList", "blackList"})
        if (auto* user = t.player["social"][list].Find("userid", t.Param(0))) t.response["member"] = *user;
    // The record of an acquaintance from the clan lacks the decks.
    if (auto* rival = World()["rivals"].Find("id", t.Param(0)))
        t.response["member"] = UserInfoOf(OnLadder(*rival, t.player), t.now);
    if (t.response.Has("member")) return;

    // The leaderboards list the sample account, also for other players.
    Json veteran = PlayerTemplate("veteran", t.now);
    Require(t.Param(0) == veteran["userId"], Code::DataNotFound);
    t.response["member"] = ProfileOf(veteran, t.now);
}

const Rule rules[] = {{Cmd::CreateUser, &CreateUser}, {Cmd::GetAccountInfo, &GetAccountInfo}, {Cmd::GetUserData, &GetUserData},
                      {Cmd::ModifyUser, &ModifyUser}, {Cmd::ActivateNumber, &RedeemGiftCode}, {Cmd::SearchUserData, &SearchUser}};

}  // namespace
}  // namespace localserver::profile
