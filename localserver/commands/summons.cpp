// Summons from the pools of the mall lookup.
#include "localserver/commands/summons.h"

#include <cmath>

#include "localserver/rules.h"

namespace localserver::summons {
namespace {

using namespace quality;

constexpr int summonsBeforeRating = 30;

const Json& RequirePool(const Json& id) {
    auto* pool = Lookup("mall")["gachaList"].Find("id", id);
    Require(pool, Code::ProductNotSale);
    return *pool;
}

void RequireArmorySpace(const Transaction& t) {
    auto weapons = std::ranges::count_if(std::as_const(t.player)["items"]["itemList"].All(),
                                         [](const Json& item) { return IsWeapon(Row("Item", item["itemId"])); });
    Require(double(weapons) < Parameter("ARMORY_SPACE"), Code::InventorySpaceNotEnough);
}

// A duplicate raises the plus level of a hero who has reached the golden stars. Other duplicates become fragments.
Json GrantHero(Transaction& t, const Json& unitId) {
    auto* owned = t.FindFamily(unitId);
    if (!owned || Row("BattleUnit", (*owned)["cardId"])["color"].Int() < golden ||
        (*owned)["plus"].Int() >= IntParameter("PLUS_MAX"))
        return t.GrantCard(unitId);
    auto& card = t.Card((*owned)["uid"].String());
    card["plus"] += 1;
    return {{"type", RewardKind::Plus}, {"card_id", card["cardId"]}, {"card_uid", card["uid"]}, {"quantity", card["plus"]}};
}

Json GrantEntry(Transaction& t, const Json& entry) {
    if (entry["rewardType"].Int() == int(RewardKind::Hero)) return GrantHero(t, entry["rewardId"]);
    t.Grant(entry["rewardId"], entry["rewardQty"]);
    auto id = entry["rewardId"].String();
    t.response["diffItemCollection"][id] = t.player["record"]["addItemMap"][id];  // so that it is no longer marked as new
    return {{"type", RewardKind::Item}, {"item_id", entry["rewardId"]}, {"quantity", entry["rewardQty"]}};
}

// The summons since the last hero. A pool takes over the count of the earlier pools of its group.
std::int64_t MissesOf(const Json& player, const Json& pool) {
    auto& counts = player["purchase"]["gachaGuarMap"];
    if (counts.Has(pool["id"].String())) return counts[pool["id"].String()].Int();
    std::int64_t misses = 0;
    for (auto& other : Lookup("mall")["gachaList"].All())
        if (other["groupId"].Int() == pool["groupId"].Int() && other["questId"].Int() <= pool["questId"].Int())
            misses += counts[other["id"].String()].Int();
    return misses;
}

// Draws by the pool's published odds. The guaranteed draw uses the same odds among the heroes only.
Json Draw(Transaction& t, const Json& pool) {
    auto isHero = [](const Json& entry) { return entry["rewardType"].Int() == int(RewardKind::Hero); };
    if (pool["guarCount"].Int() < 1) return GrantEntry(t, t.PickWeighted(pool["probTip"], "prob"));
    auto misses = MissesOf(t.player, pool);
    Json entries = pool["probTip"];
    if (misses + 1 >= pool["guarCount"].Int() && std::ranges::any_of(entries.All(), isHero))
        std::erase_if(entries.All(), std::not_fn(isHero));
    auto& won = t.PickWeighted(entries, "prob");
    t.player["purchase"]["gachaGuarMap"][pool["id"].String()] = isHero(won) ? 0 : misses + 1;
    return GrantEntry(t, won);
}

// In the order in which the client chooses: discount, free summons, the secondary item, then the primary item. In a ten summon
// diamonds make up for missing secondary items.
void PayForSummon(Transaction& t, const Json& pool, std::int64_t count, bool isDiscounted) {
    auto id = pool["id"].String();
    if (isDiscounted) {
        Require(count == 1 && pool["discountAmount"].Int() > 0, Code::NotCorrect);
        Require((t.player["purchase"]["gachaDiscountMap"][id] += 1).Int() == 1, Code::LimitError);
        t.Pay(pool["discountItemId"], pool["discountAmount"]);
        return;
    }
    auto& freeUsed = t.player["purchase"]["gachaFreeMap"][id];
    if (freeUsed.Int() + count <= pool["freeCount"].Int()) {
        freeUsed += count;
        return;
    }
    Require(count == 1 || count == 10, Code::NotCorrect);
    auto price = pool[count == 10 ? "tenAmount" : "amount"].Int(),
         secondaryPrice = pool[count == 10 ? "tenAmountSec" : "amountSec"].Int();
    auto held = std::min(t.Amount(pool["itemIdSec"]), secondaryPrice);
    bool costsDiamonds = pool["itemId"].Int() == items::diamond || pool["itemId"].Int() == items::paidDiamond;
    if (held > 0 && (held == secondaryPrice || (count == 10 && costsDiamonds))) {
        t.Pay(pool["itemIdSec"], held);
        price = std::llrint(float(secondaryPrice - held) / float(secondaryPrice) * float(price));
    }
    t.Pay(pool["itemId"], price);
}

// The pools of a group count together. A reached tier is sent by mail.
void CountTowardsBonus(Transaction& t, const Json& pool) {
    auto& counts = t.player["purchase"]["gachaBonusMap"];
    counts[pool["id"].String()] += 1;
    auto& tiers = pool["extraReward"].All();
    if (tiers.empty()) return;
    std::int64_t total = 0;
    for (auto& other : Lookup("mall")["gachaList"].All())
        if (other["id"] == pool["id"] || (pool["groupId"].Int() > 0 && other["groupId"] == pool["groupId"]))
            total += std::as_const(counts)[other["id"].String()].Int();
    auto* tier = pool["extraReward"].Find("count", (total - 1) % tiers.back()["count"].Int() + 1);
    if (!tier) return;
    auto mail = t.SendMail(Message("gacha_bonus"), pool["name"].String(), {{(*tier)["rewardId"].String(), (*tier)["qty"]}});
    for (auto& [id, letter] : mail.Entries()) t.response["diffMailData"][id] = letter;
    t.response["bonus"] = true;
}

void Summon(Transaction& t) {
    auto& pool = RequirePool(t.Param(0));
    auto count = t.Param(1).Int();
    Require(count >= 1 && count <= 10, Code::NotCorrect);
    Require(t.HasCleared(pool["questId"]), Code::ProductNotSale);
    if (pool["checkSpace"].IsTrue()) RequireArmorySpace(t);
    PayForSummon(t, pool, count, t.Param(2).IsTrue());

    std::int64_t bestColor = 0;
    for (int i = 0; i < count; ++i) {
        const Json reward = Draw(t, pool);
        bestColor = std::max(bestColor, Row("BattleUnit", reward["card_id"])["color"].Int());
        if (reward["type"].Int() == int(RewardKind::HeroFragment)) t.response["heroSwitch"] = true;
        t.response["rewardUi"].Add(reward);
        CountTowardsBonus(t, pool);
    }
    t.Grant(pool["chooseItemId"], count);

    t.response["effect"] = bestColor >= golden ? 2 : bestColor >= purple ? 1 : 0;
    t.response["commentUi"] =
        (t.State("summons") += count).Int() >= summonsBeforeRating && bestColor >= golden && !t.State("ratingPrompts");
    for (auto* map : {"gachaGuarMap", "gachaFreeMap", "gachaDiscountMap", "gachaBonusMap"})
        t.response[map] = t.player["purchase"][map];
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

void Exchange(Transaction& t) {
    auto& pool = RequirePool(t.Param(1));
    auto& offered = pool["chooseReward"].All();
    for (auto [list, kind] : {std::pair(2, RewardKind::Hero), std::pair(3, RewardKind::Item)})
        for (auto& id : t.Param(list).All()) {
            auto entry = std::ranges::find_if(
                offered, [&](const Json& one) { return one["rewardId"] == id && one["rewardType"].Int() == int(kind); });
            Require(entry != offered.end(), Code::ProductNotSale);
            if (kind == RewardKind::Item && IsWeapon(Row("Item", id))) RequireArmorySpace(t);
            t.Pay(pool["chooseItemId"], RequireRow("Item", pool["chooseItemId"])["info_03"]);
            Json reward = GrantEntry(t, *entry);  // first, because it may add keys to the response
            t.response["RewardUi"].Add(reward);
        }
    Require(t.response.Has("RewardUi"), Code::NotCorrect);
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["DiffCardData"] = t.ChangedCards();
    t.response["corpsScore"] = t.CorpsScore();
}

}  // namespace localserver::summons
