// The rewards of achievement badges, and of hero stories: one for each star that a hero has reached.
#include "localserver/rules.h"

namespace localserver::badges {
namespace {

enum BadgeType { Hero = 1, Weapon, Mission = 4, Boss = 6, ArenaTier = 10, HeroStory = 11 };

void ReceiveStoryRewards(Transaction& t) {
    for (auto& id : t.Param(1).All()) {
        auto& unit = RequireRow("BattleUnit", id);
        auto* hero = t.FindFamily(id);
        Require(hero && (*hero)["cardId"].Int() >= id.Int(), Code::CareerQuestNotFinish);
        auto& collected = t.player["record"]["badgeMap"]["11"]["rewardList"];
        Require(!collected.Contains(id), Code::RepeatOperation);
        collected.Add(id);
        t.response["rewardList"] = collected;
        t.Grant(unit["reward_id"], unit["reward_count"]);
    }
    t.ReportGrants();
}

struct Achievement {
    Json id, category, points;
};

std::vector<Achievement> Achieved(const Transaction& t, std::int64_t type) {
    const auto& record = std::as_const(t.player)["record"];
    std::vector<Achievement> found;
    for (auto& [id, row] : Rows(type == Hero ? "BattleUnit" : type == Weapon ? "Item" : type == Boss ? "Quest" : "CareerQuest")) {
        auto add = [&](Json category, const char* points) {
            found.push_back({row["id"], std::move(category), row[points].Int()});
        };
        if (type == Hero) {
            auto* hero = IsHero(row) ? t.FindFamily(row["id"]) : nullptr;
            if (hero && (*hero)["cardId"].Int() >= row["id"].Int()) add(row["weapon"], "achievement_integral");
        } else if (type == Weapon) {
            bool hasBadge = IsWeapon(row) && row.Has("group");  // rainbow weapons have none, because players cannot get them
            if (hasBadge && record["addItemMap"].Has(id)) add(row["type"], "achievement_integral");
        } else if (type == Boss) {
            if (row["type"].Int() == int(QuestType::Story) && row["id"].Int() % 10 == 4 && t.HasCleared(row["id"]))
                add(row["id"].Int() % 100000 / 100, "achievement_integral");
        } else if (row.Has("series_id") && record["badgeMap"]["4"]["recordMap"][id].Int() >= row["count"].Int()) {
            add(0, "pt");
        }
    }
    return found;
}

// Without an id, collects every level of the type that has been reached.
void ReceiveAchievementRewards(Transaction& t) {
    auto type = t.Param(0).Int();
    Require(type == Hero || type == Weapon || type == Mission || type == Boss, Code::DataNotFound);
    Json badges = t.player["record"]["badgeMap"][t.Param(0).String()];
    auto achieved = Achieved(t, type);
    Require(!t.Param(1) || std::ranges::count(achieved, t.Param(1), &Achievement::id), Code::CareerQuestNotFinish);
    std::int64_t count = 0;
    for (auto& [id, category, points] : achieved) {
        if ((t.Param(1) && t.Param(1) != id) || badges["rewardList"].Contains(id)) continue;
        badges["rewardList"].Add(id);
        badges["score"][category.String()] += points.Int();
        ++count;
    }
    Require(count > 0, Code::RepeatOperation);
    t.player["record"]["badgeMap"][t.Param(0).String()] = badges;
    t.Grant(items::diamond, count * IntParameter("BADGE_REWARD"));
    t.response["rewardList"] = badges["rewardList"];
    t.response["score"] = badges["score"];
    if (type == Mission) t.response["recordMap"] = badges["recordMap"];
    t.ReportGrants();
}

void ReceiveTierReward(Transaction& t) {
    auto& quest = RequireRow("CareerQuest", t.Param(1));
    auto& badges = t.player["record"]["badgeMap"]["10"];
    Require(badges["recordMap"].Has(t.Param(1).String()), Code::CareerQuestNotFinish);
    Require(!badges["rewardList"].Contains(t.Param(1)), Code::RepeatOperation);
    badges["rewardList"].Add(t.Param(1));
    for (auto* key : {"rewardList", "recordMap"}) t.response[key] = badges[key];
    t.Grant(items::diamond, quest["pt"]);
    t.ReportGrants();
}

void ReceiveBadgeReward(Transaction& t) {
    if (t.Param(0).Int() == HeroStory) ReceiveStoryRewards(t);
    else if (t.Param(0).Int() == ArenaTier) ReceiveTierReward(t);
    else ReceiveAchievementRewards(t);
}

// An earlier version did not record what a weapon was upgraded to.
void RecordWeapons(Transaction& t) {
    auto& recorded = t.player["record"]["addItemMap"];
    for (auto& item : t.player["items"]["itemList"].All())
        if (auto kind = item["itemId"].String(); IsWeapon(Row("Item", kind)) && !recorded.Has(kind)) recorded[kind] = 1;
}

const Rule rules[] = {{Cmd::ReceiveBadgeReward, &ReceiveBadgeReward}};
const Hook hooks[] = {{When::Login, &RecordWeapons}};

}  // namespace
}  // namespace localserver::badges
