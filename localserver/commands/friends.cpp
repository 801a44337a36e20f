// Friends, their gifts, and the search for players. Another player accepts the player's request after ten minutes.
#include "localserver/leaderboards.h"
#include "localserver/rules.h"
#include "localserver/world.h"

namespace localserver::friends {
namespace {

constexpr int friendPointItem = 10030, pointsPerGift = 2;
constexpr std::size_t suggestionCount = 5;
constexpr std::int64_t replyTime = 10 * minute;
constexpr const char* allLists[] = {"friendList", "blackList", "applyList", "auditList", "suggestList"};

// Looks among the player's acquaintances and clan, then among the rivals and those whom the player has removed. Returns null if
// there is no such player.
Json FindProfile(const Transaction& t, std::string_view key, const Json& value) {
    for (auto* list : allLists)
        if (auto* user = std::as_const(t.player)["social"][list].Find(key, value)) return *user;
    if (auto* member = std::as_const(t.player)["clan"]["info"]["memberList"].Find(key, value)) return *member;
    for (auto& rival : World()["rivals"].All())
        if (auto user = UserInfoOf(OnLadder(rival, t.player), t.now); user[key] == value) return user;
    auto* removed = std::as_const(t.player)["server"]["removedUsers"].Find(key, value);
    return removed ? *removed : Json();
}

bool HasRoom(const Json& list, const char* limit) { return std::ssize(list.All()) < Parameter(limit); }

// Each friend sends one gift a day. The client lets no gift be claimed from a list that is as long as the daily limit.
void ReceiveGift(Transaction& t, const std::string& friendId) {
    auto& gifts = t.player["social"]["receiveGiftMap"];
    if (!gifts.Has(friendId) && std::ssize(gifts.Entries()) + 1 < Parameter("FRIEND_GET_GIFT")) gifts[friendId] = false;
}

// The time of a request counts from the first look at it.
void BefriendThoseAsked(Transaction& t) {
    auto& social = t.player["social"];
    Json waiting = Json::List(), requestTimes = Json::Map();
    for (const Json asked = social["applyList"]; auto& user : asked.All()) {
        auto id = user["userid"].String();
        auto since = std::min(std::as_const(t.State("friendRequests"))[id].Int(), t.now);
        if (since > 0 && t.now >= since + replyTime && HasRoom(social["friendList"], "FRIEND_COUNT")) {
            social["friendList"].Add(user);
            ReceiveGift(t, id);
        } else {
            waiting.Add(user);
            requestTimes[id] = since > 0 ? since : t.now;
        }
    }
    social["applyList"] = waiting;
    t.State("friendRequests") = requestTimes;
}

void ChangeRelationship(Transaction& t) {
    auto& social = t.player["social"];
    auto command = t.Param(0).String();
    const Json user = FindProfile(t, "userid", t.Param(1));
    Require(bool(user), Code::DataNotFound);
    auto isIn = [&](const char* list) { return social[list].Find("userid", user["userid"]) != nullptr; };

    const char* destination = nullptr;
    if (command == "applyFriend") {
        Require(!isIn("friendList") && !isIn("blackList"), Code::NotCorrect);
        destination = "applyList";
    } else if (command == "beFriend") {
        Require(isIn("auditList"), Code::DataNotFound);
        Require(HasRoom(social["friendList"], "FRIEND_COUNT"), Code::SocialLimitError);
        destination = "friendList";
    } else if (command == "beBlack") {
        Require(HasRoom(social["blackList"], "BLACKED_COUNT"), Code::LimitError);
        destination = "blackList";
    } else {
        Require(command == "rejectFriend" || command == "unFriend" || command == "unBlack", Code::NotCorrect);
        Require(isIn(command == "rejectFriend" ? "auditList"
                     : command == "unFriend"   ? "friendList"
                                               : "blackList"),
                Code::DataNotFound);
    }
    for (auto* list : allLists) social[list].RemoveWhere("userid", user["userid"]);
    t.State("removedUsers").RemoveWhere("userid", user["userid"]);
    (destination ? social[destination] : t.State("removedUsers")).Add(user);
    BefriendThoseAsked(t);
}

bool IsBelowLimit(const Json& gifts, const char* limit) {
    return std::ranges::count_if(gifts.Entries(), [](auto& gift) { return gift.second.IsTrue(); }) < Parameter(limit);
}

void ExchangeGifts(Transaction& t) {
    const Json friendList = t.player["social"]["friendList"];
    Json sent = t.player["social"]["sendGiftMap"].Entries(), received = t.player["social"]["receiveGiftMap"].Entries();
    auto what = t.Param(0).String();
    int points = 0;
    for (auto& user : t.Param(1).All()) {
        auto id = user.String();
        Require(friendList.Find("userid", user), Code::DataNotFound);
        if (what != "oneGet" && !std::as_const(sent)[id].IsTrue() && IsBelowLimit(sent, "FRIEND_SEND_GIFT")) {
            sent[id] = true;
            t.Count(MissionEvent::SendGift);
        }
        if (what != "oneSend" && received.Has(id) && !received[id].IsTrue() && IsBelowLimit(received, "FRIEND_GET_GIFT")) {
            received[id] = true;
            points += pointsPerGift;
        }
    }
    if (points > 0) t.Grant(friendPointItem, points);
    t.response["sendGiftMap"] = t.player["social"]["sendGiftMap"] = sent;
    t.response["receiveGiftMap"] = t.player["social"]["receiveGiftMap"] = received;
    t.response["friendPoint"] = points;
    t.response["DiffItemData"] = t.ChangedItems();
}

// Suggests strangers among the rivals, starting at the given one.
void Suggest(Transaction& t, std::size_t first) {
    auto& social = t.player["social"];
    auto& rivals = World()["rivals"].All();
    social["suggestList"] = Json::List();
    for (std::size_t i = 0; i < rivals.size() && social["suggestList"].All().size() < suggestionCount; ++i) {
        auto& rival = rivals[(first + i) % rivals.size()];
        if (std::ranges::none_of(allLists, [&](auto* list) { return std::as_const(social)[list].Find("userid", rival["id"]); }))
            social["suggestList"].Add(UserInfoOf(OnLadder(rival, t.player), t.now));
    }
}

void GetSocial(Transaction& t) {
    BefriendThoseAsked(t);
    if (t.Param(0).String() == "refresh") Suggest(t, std::size_t(t.Random(std::ssize(World()["rivals"].All()))));
    for (auto& [name, list] : t.player["social"].Entries())
        if (name.ends_with("List") || name.ends_with("Map")) t.response[name] = list;
}

// A player who is not a rival defends with the deck of the rival closest in level.
Json DefenseFor(const Json& user) {
    auto* rival = World()["rivals"].Find("id", user["userid"]);
    return DefenseOf(rival ? *rival : RivalsNearLevel(user["lv"].Int()).at(0));
}

void Search(Transaction& t) {
    constexpr auto friendlyDeck = "601";
    auto type = t.Param(0).String();
    Require(type == "userName" || type == "uiid" || type == "userId", Code::NotCorrect);
    const Json user = FindProfile(t, type == "userName" ? "username" : type == "userId" ? "userid" : "uiid", t.Param(1));
    Require(bool(user), Code::DataNotFound);
    t.response["search"] = user;
    t.response["deckMap"][friendlyDeck] = DefenseFor(user);
}

void SuggestFriends(Transaction& t) {
    if (t.player["social"]["suggestList"].All().empty()) Suggest(t, 0);
}

// Every friend has been online, and sends a new gift.
void ResetGifts(Transaction& t) {
    for (auto* gifts : {"receiveGiftMap", "sendGiftMap"}) t.player["social"][gifts] = Json::Map();
    for (auto& user : t.player["social"]["friendList"].All()) {
        ReceiveGift(t, user["userid"].String());
        user["loginTime"] += (t.now - user["loginTime"].Int()) / day * day;
    }
}

const Rule rules[] = {
    {Cmd::Relationship, &ChangeRelationship}, {Cmd::Gift, &ExchangeGifts}, {Cmd::GetSocial, &GetSocial}, {Cmd::Search, &Search}};
const Hook hooks[] = {{When::NewPlayer, &SuggestFriends}, {When::Login, &BefriendThoseAsked}, {When::NewDay, &ResetGifts}};

}  // namespace
}  // namespace localserver::friends
