#include "localserver/leaderboards.h"

#include <algorithm>

#include "localserver/rules.h"

namespace localserver {
namespace {

// The boards are sorted by score. An entry without a score is not on its board.
void Place(Json& board, const char* idKey, Json own, std::int64_t score) {
    board.RemoveWhere(idKey, own[idKey]);
    auto& entries = board.All();
    if (score > 0) {
        own["score"] = score;
        auto behind = std::ranges::find_if(entries, [=](const Json& entry) { return entry["score"].Int() < score; });
        entries.insert(behind, std::move(own));
    }
    for (int rank = 0; auto& entry : entries) entry["rank"] = ++rank;
}

std::int64_t ScoreIn(const Json& player, const std::string& questType) {
    constexpr int perFloor = 1000, perFloorOnBoard = 100'000;
    auto score = player["record"]["questScoreMap"][questType]["score"].Int();
    switch (QuestType(Json(questType).Int())) {
        case QuestType::Pvp: return player["pvp"]["rankData"]["rankScore"].Int();
        case QuestType::Tower: return score / perFloor * perFloorOnBoard + score % perFloor;
        default: return score;
    }
}

}  // namespace

void AddOwnEntries(Json& boards, const Json& player) {
    auto& clan = player["clan"]["info"];
    const Json own{{"userId", player["userId"]},
                   {"uiid", player["uiid"]},
                   {"name", player["stats"]["name"]},
                   {"lv", player["stats"]["level"]},
                   {"campId", player["worldwar"]["campId"].Int()},
                   {"clanName", clan["name"].String()}};
    Place(boards["corps"], "userId", own, player["cards"]["corpsScore"].Int());
    for (auto& [type, board] : boards["challenge"].Entries()) Place(board, "userId", own, ScoreIn(player, type));
    for (auto& [group, board] : boards["worldboss"].Entries()) {
        auto* boss = player["worldBoss"]["worldbossList"].Find("groupId", group);
        Place(board, "userId", own, boss ? (*boss)["totalDamage"].Int() : 0);
    }

    if (!clan) return;
    auto* leader = clan["memberList"].Find("userid", clan["leaderUserId"]);
    const Json ownClan{{"clanId", clan["uid"]},
                       {"name", clan["name"]},
                       {"leaderName", leader ? (*leader)["username"].String() : ""},
                       {"exp", clan["exp"]},
                       {"headcount", clan["headcount"]}};
    Place(boards["clan"]["1"], "clanId", ownClan, clan["exp"].Int());
    Place(boards["clan"]["2"], "clanId", ownClan, clan["totalDmg"].Int());
}

Json OnLadder(Json rival, const Json& player) {
    if (player["pvp"]["rankData"]["rankScore"].Int() > rival["pvp"]["rankScore"].Int()) rival["pvp"]["rankNumber"] += 1;
    return rival;
}

Json UnitsOf(const Json& player, const std::string& deckId) {
    Json units;
    for (auto* list : {"heroes", "soldiers", "items", "links"}) units[list] = Json::List();
    for (auto& uid : player["cards"]["deckMap"][deckId]["cardMap"]["heroes"].All()) {
        auto* hero = player["cards"]["cardList"].Find("uid", uid);
        if (!hero) continue;
        units["heroes"].Add(*hero);
        for (auto& equipment : (*hero)["equipments"].All())
            if (auto* weapon = player["items"]["itemList"].Find("uid", equipment)) units["items"].Add(*weapon);
    }
    return units;
}

}  // namespace localserver
