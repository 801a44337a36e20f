// The resource dungeons, the tower, and purchases of extra entries.
#include <cmath>

#include "localserver/quests.h"
#include "localserver/rules.h"

namespace localserver::challenges {
namespace {

// Each entry of the day costs more than the one before.
void StartDungeon(QuestRun& run) {
    RequireOpen(run);
    auto left = EntriesLeft(run);
    auto bought = EntriesBought(run);
    auto played = IntParameter("CHALLENGE_FREE_COUNT") + bought - left;
    CountEntry(run, left);
    auto energy = run.quest["ap"].Int();
    for (std::int64_t entry = 0; entry < played + run.times; ++entry) {
        if (entry >= played) run.t.Pay(items::energy, energy);
        energy = std::int64_t(std::ceil(float(Parameter("CHALLENGE_COUNT_RATE")) * float(energy)));
    }
}

// A dungeon's score is its highest level won. The tower's is 1000 for each floor, plus the stars of the highest one.
void FinishChallenge(QuestRun& run) {
    FinishStandardQuest(run);
    if (!run.won) return;
    auto score = run.quest["level"].Int();
    if (run.Type() == QuestType::Tower) score = run.quest["id"].Int() % 8000 * 1000 + CountStars(run.t.response["QuestStar"]);
    RecordScore(run, score);
}

// What the result screen adds up: a fixed amount, and bonuses for towers and seconds. The gold vault is held for as long as
// possible, and the training ground stormed as fast as possible. A sweep pays as much as the best fight, and a skip for both
// towers.
std::int64_t DungeonPay(QuestRun& run) {
    auto& rates = Row("ChallengeReward", run.quest["id"]);
    auto& best = run.t.State("dungeonPay")[run.Id()];
    if (run.IsSweep()) return std::max(best.Int(), rates["guaranteed"].Int()) * run.times;
    bool isVault = run.Type() == QuestType::Money;
    auto seconds = run.request["SpendTime"].Int(), towers = std::int64_t(0);
    if (!isVault) seconds = std::max<std::int64_t>(0, run.quest["quest_time"].Int() - seconds);
    for (auto* tower : {"tower01", "tower02"})
        if (auto& map = run.request["BuildingHpPercentMap"]; map.Has(tower))
            towers += run.request["skip"].IsTrue() || (map[tower].Number() > 0) == isVault;
    auto pay = rates["guaranteed"].Int() + towers * rates["tower"].Int() + seconds * rates["quest_time"].Int();
    best = std::max(best.Int(), pay);
    return pay;
}

void FinishDungeon(QuestRun& run) {
    FinishChallenge(run);
    if (!run.won || run.Type() == QuestType::Material) return;
    auto item = run.Type() == QuestType::Money ? items::money : items::playerExp;
    auto pay = DungeonPay(run);
    run.t.Grant(item, pay);
    run.t.response["DiffItemDetail"]["item"][std::to_string(item)] += pay;
}

// A stage's level may differ from the one at which it was won, so that the score would rank below easier wins.
void RaiseScores(Transaction& t) {
    for (auto& [id, quest] : Rows("Quest")) {
        auto type = QuestType(quest["type"].Int());
        if (type != QuestType::Money && type != QuestType::Exp && type != QuestType::Material) continue;
        if (!t.HasCleared(quest["id"])) continue;
        auto& score = t.player["record"]["questScoreMap"][quest["type"].String()]["score"];
        score = std::max(score.Int(), quest["level"].Int());
    }
}

struct EntryOffer {
    std::int64_t perPurchase, dailyPurchases;
    std::string charge;  // of the next purchase
};

EntryOffer OfferOf(QuestType type, std::int64_t bought) {
    auto tickets = [&](const char* unit, const char* limit, const char* charge) {
        return EntryOffer{IntParameter(unit), IntParameter(limit), Numbered(charge, bought < IntParameter(unit) ? 1 : 2)};
    };
    switch (type) {
        case QuestType::Story: return tickets("MAINSTORY_PURCHASE_COUNT", "MAINSTORY_PURCHASE_LIMIT", "MAINQUEST_COUNT_BUY_");
        case QuestType::Collab: return tickets("COLLAB_PURCHASE_COUNT", "COLLAB_PURCHASE_LIMIT", "COLLAB_COUNT_BUY_");
        case QuestType::Money:
        case QuestType::Exp:
        case QuestType::Material: return {1, IntParameter("CHALLENGE_PURCHASE_COUNT"), "CHALLENGE_CHARGE"};
        case QuestType::Pvp:
            return {1, IntParameter("PVP_PURCHASE_COUNT"), Numbered("PVP_CHARGE_", std::min<std::int64_t>(3 + bought / 5, 5))};
        default: throw CommandError{Code::ParameterError};
    }
}

void BuyEntries(Transaction& t) {
    Require(t.Param(1).Int() >= 1, Code::ParameterError);
    for (auto wanted = t.Param(1).Int(); wanted > 0;) {
        auto& bought = t.player["purchase"]["questMap"][t.Param(0).String()];
        auto offer = OfferOf(QuestType(t.Param(0).Int()), bought.Int());
        Require(bought.Int() < offer.perPurchase * offer.dailyPurchases, Code::LimitError);
        bought += offer.perPurchase;
        wanted -= offer.perPurchase;
        t.PayCharge(offer.charge);
    }
    t.response["items"] = t.ChangedItems();
    t.response["questMap"] = t.player["purchase"]["questMap"];
}

const QuestKind kinds[] = {{{QuestType::Money, QuestType::Exp, QuestType::Material}, &StartDungeon, &FinishDungeon},
                           {{QuestType::Tower}, &StartStandardQuest, &FinishChallenge}};
const Rule rules[] = {{Cmd::BuyQuestCount, &BuyEntries}};
const Hook hooks[] = {{When::Login, &RaiseScores}};

}  // namespace
}  // namespace localserver::challenges
