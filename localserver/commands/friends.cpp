// Friends and their gifts.
#include "localserver/rules.h"
#include "localserver/world.h"

namespace localserver::friends {
namespace {

void ChangeRelationship(Transaction& t) {
    struct {
        const char *command, *from, *to;
    } constexpr moves[] = {{"applyFriend", "suggestList", "applyList"}, {"beFriend", "auditList", "friendList"},
                           {"rejectFriend", "auditList", nullptr},      {"unFriend", "friendList", nullptr},
                           {"beBlack", "friendList", "blackList"},      {"unBlack", "blackList", nullptr}};
    auto move = std::ranges::find_if(moves, [&](auto& one) { return t.Param(0).String() == one.command; });
    Require(move != std::end(moves), Code::NotCorrect);
    auto& social = t.player["social"];
    auto* found = social[move->from].Find("userid", t.Param(1));
    Require(found, Code::DataNotFound);
    Json user = *found;
    std::erase(social[move->from].All(), user);
    if (move->to) social[move->to].Add(user);
}

void ExchangeGifts(Transaction& t) {
    auto& social = t.player["social"];
    auto what = t.Param(0).String();
    for (auto& user : t.Param(1).All()) {
        auto id = user.String();
        if (what != "oneGet" && !std::exchange(social["sendGiftMap"][id], true).IsTrue()) t.Count(Deed::SendGift);
        if (what != "oneSend" && social["receiveGiftMap"].Has(id)) social["receiveGiftMap"][id] = true;
    }
    for (auto* map : {"sendGiftMap", "receiveGiftMap"}) t.response[map] = social[map];
}

void GetSocial(Transaction& t) {
    for (auto& [name, list] : t.player["social"].Entries())
        if (name.ends_with("List") || name.ends_with("Map")) t.response[name] = list;
}

void SuggestFriends(Transaction& t) {
    auto& suggested = t.player["social"]["suggestList"];
    if (!suggested.All().empty()) return;
    for (auto& rival : World()["rivals"].All())
        if (suggested.All().size() < 5) suggested.Add(UserInfoOf(rival, t.now));
}

// Every friend sends a new gift.
void ResetGifts(Transaction& t) {
    Json gifts = Json::Map();
    for (auto& user : t.player["social"]["friendList"].All()) gifts[user["userid"].String()] = false;
    t.player["social"]["receiveGiftMap"] = gifts;
    t.player["social"]["sendGiftMap"] = Json::Map();
}

const Rule rules[] = {{Cmd::Relationship, &ChangeRelationship}, {Cmd::Gift, &ExchangeGifts}, {Cmd::GetSocial, &GetSocial}};
const Hook hooks[] = {{When::NewPlayer, &SuggestFriends}, {When::NewDay, &ResetGifts}};

}  // namespace
}  // namespace localserver::friends
