// Summons from the pools of the mall lookup.
#include "localserver/rules.h"

namespace localserver::summons {
namespace {

// Draws by the pool's published odds. The guaranteed draw uses the same odds among the heroes only.
Json Draw(Transaction& t, const Json& pool) {
    auto isHero = [](const Json& entry) { return entry["rewardType"].Int() == int(RewardKind::Hero); };
    auto id = pool["id"].String();
    auto misses = t.player["purchase"]["gachaGuarMap"][id].Int();
    Json entries = pool["probTip"];
    if (pool["guarCount"].Int() > 0 && misses + 1 >= pool["guarCount"].Int() && std::ranges::any_of(entries.All(), isHero))
        std::erase_if(entries.All(), std::not_fn(isHero));
    auto& won = t.PickWeighted(entries, "prob");
    t.player["purchase"]["gachaGuarMap"][id] = isHero(won) ? 0 : misses + 1;
    if (isHero(won)) return t.GrantCard(won["rewardId"]);
    t.Grant(won["rewardId"], won["rewardQty"]);
    return {{"type", won["rewardType"]}, {"item_id", won["rewardId"]}, {"quantity", won["rewardQty"]}};
}

void Summon(Transaction& t) {
    auto* pool = Lookup("mall")["gachaList"].Find("id", t.Param(0));
    Require(pool, Code::ProductNotSale);
    auto id = t.Param(0).String();
    auto count = t.Param(1).Int();
    Require(count == 1 || count == 10, Code::NotCorrect);
    auto& freeUsed = t.player["purchase"]["gachaFreeMap"][id];
    if (count == 1 && freeUsed.Int() < (*pool)["freeCount"].Int()) freeUsed += 1;
    else t.Pay((*pool)["itemId"], (*pool)[count == 10 ? "tenAmount" : "amount"]);
    Json rewards;
    for (int i = 0; i < count; ++i) rewards.Add(Draw(t, *pool));
    t.player["purchase"]["gachaBonusMap"][id] += count;
    for (auto* map : {"gachaGuarMap", "gachaFreeMap", "gachaBonusMap"}) t.response[map] = t.player["purchase"][map];
    t.response["rewardUi"] = rewards;
    t.response["items"] = t.ChangedItems();
    t.response["cards"] = t.ChangedCards();
    t.response["corpsScore"] = t.CorpsScore();
}

void ResetFreeSummons(Transaction& t) {
    for (auto* map : {"gachaFreeMap", "gachaDiscountMap"}) t.player["purchase"][map] = Json::Map();
}

const Rule rules[] = {{Cmd::BuyGacha, &Summon}};
const Hook hooks[] = {{When::NewDay, &ResetFreeSummons}};

}  // namespace
}  // namespace localserver::summons
