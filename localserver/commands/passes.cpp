// Buying the points of an event pass, and claiming all of its rewards at once. Single claims are mission rewards.
#include "localserver/rules.h"

namespace localserver::passes {
namespace {

constexpr int eventPass = 5;

// Both commands name the type and the group.
Json& RequirePass(Transaction& t) {
    auto& records = t.player["record"]["eventPassMap"];
    Require(t.Param(0).Int() == eventPass && records.Has(t.Param(1).String()), Code::DataNotFound);
    return records[t.Param(1).String()];
}

void BuyPoints(Transaction& t) {
    auto* pass = Lookup("generalData")["pass"].Find("groupId", t.Param(1));
    Require(pass && t.Param(2).Int() > 0, Code::NotCorrect);
    t.PayCharge((*pass)["chargeId"].String(), t.Param(2).Int());
    t.response["buyPt"] = RequirePass(t)["buyPt"] += t.Param(2).Int();
    t.response["items"] = t.ChangedItems();
}

// Marks all steps that are reached as claimed, and returns the amounts of their items. After the end finished missions count
// although their points were not collected.
Json ClaimSteps(Json& record, bool hasEnded) {
    const Json missions = record["recordMap"], collected = record["ptList"];
    auto points = record["buyPt"].Int();
    for (auto& [id, progress] : missions.Entries()) {
        auto& mission = Row("CareerQuest", id);
        bool isFinished = progress.Int() >= mission["count"].Int();
        if (collected.Contains(mission["id"]) || (hasEnded && isFinished)) points += mission["pt"].Int();
    }
    Json amounts = Json::Map();

    for (auto& [id, step] : Rows("PointReward")) {
        if (step["type"].Int() != eventPass || step["group_id"] != record["groupId"] || step["pt_count"].Int() > points) continue;
        auto claim = [&](const char* list, std::initializer_list<std::string> columns) {
            if (record[list].Contains(step["id"])) return;
            record[list].Add(step["id"]);
            for (auto& column : columns)
                AddAmounts(amounts, RewardAmounts(step[column + "_type"], step[column + "_id"], step[column + "_count"]));
        };
        claim("rewardList", {"reward", "reward2"});
        if (record["buyPass"].IsTrue()) claim("passList", {"pass1", "pass2"});
    }
    return amounts;
}

void ClaimAll(Transaction& t) {
    auto& record = RequirePass(t);
    auto amounts = ClaimSteps(record, false);
    for (auto* list : {"rewardList", "passList"}) t.response[list] = record[list];
    t.GrantAll(amounts);
    t.response["items"] = t.ChangedItems();
    t.response["fixedReward"] = t.TakeGranted();
}

Json NewPass(const Json& groupId, std::int64_t start) {
    Json record{{"groupId", groupId}, {"startTime", start}, {"endTime", start + 4 * week}};
    for (auto* list : {"ptList", "rewardList", "passList"}) record[list] = Json::List();
    for (auto& [id, mission] : Rows("CareerQuest"))
        if (mission["type"].Int() == eventPass && mission["group_id"] == groupId) record["recordMap"][id] = 0;
    return record;
}

// Every player takes part in every announced pass, and an ended one starts again. Its unclaimed rewards are mailed.
void JoinPasses(Transaction& t) {
    Json::List unclaimed;
    for (auto& pass : Lookup("generalData")["pass"].All()) {
        auto id = pass["groupId"].String();
        auto& record = t.player["record"]["eventPassMap"][id];
        auto& others = t.State("passes")[id];
        auto period = UpdatePeriod(record, others, t.now);
        if (period == Period::Current) continue;
        if (period == Period::Ended) {
            if (record.Has("endTime")) others.Add(record);
            record = NewPass(pass["groupId"], DayStart(t.now));
        }
        for (auto& other : others.All())  // one that was exchanged for another may have ended, too
            if (other["endTime"].Int() <= t.now) unclaimed.push_back(ClaimSteps(other, true));
        t.player["purchase"]["mallLimitMap"][pass["mallId"].String()] = int(record["buyPass"].IsTrue());
    }
    for (auto& amounts : unclaimed)
        if (!amounts.Entries().empty()) t.SendMail(Message("pass_end_mail"), Message("pass_end_mail_text"), amounts);
}

const Rule rules[] = {{Cmd::BuyPt, &BuyPoints}, {Cmd::FastReceiveLordReward, &ClaimAll}};
const Hook hooks[] = {{When::Login, &JoinPasses}};

}  // namespace
}  // namespace localserver::passes
