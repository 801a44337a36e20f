// The item shops, the mall and the first purchase package.
#include "localserver/rules.h"

namespace localserver::shop {
namespace {

enum Period { Daily = 1, Weekly };

void CountPurchase(Transaction& t, const std::string& key, std::int64_t amount, std::int64_t limit) {
    auto& bought = t.player["purchase"]["mallLimitMap"][key] += amount;
    Require(limit <= 0 || bought.Int() <= limit, Code::LimitError);
    t.response["mallLimitMap"] = t.player["purchase"]["mallLimitMap"];
}

void BuyItem(Transaction& t) {
    auto& shop = RequireRow("Shop", t.Param(0));
    auto slot = Numbered("_", t.Param(1).Int(), 2);
    auto column = [&](const char* name) { return shop[name + slot].Int(); };
    auto amount = t.Param(2).Int();
    Require(column("item_id") && amount > 0, Code::DataNotFound);
    CountPurchase(t, shop["id"].String() + "_" + std::to_string(column("item_id")) + slot, amount, column("limit"));
    t.Pay(column("type"), column("price") * amount);
    t.Grant(column("item_id"), column("count") * amount);
    t.Count(Deed::BuyInShop);
    t.response["items"] = t.ChangedItems();
    t.response["DiffItems"] = t.TakeGranted();
}

void BuyWithCoins(Transaction& t) {
    constexpr int realMoney = 1;
    auto* found = Lookup("mall")["mallList"].Find("id", t.Param(0));
    Require(found && (*found)["priceType"].Int() != realMoney, Code::ProductNotSale);
    auto& product = *found;
    auto amount = std::max<std::int64_t>(1, t.Param(1).Int());
    CountPurchase(t, product["id"].String(), amount, product["productLimit"].Int());
    t.player["purchase"]["mallMap"][product["id"].String()] += amount;
    t.Pay(product["priceType"], product["priceAmount"].Int() * amount);
    for (; amount > 0; --amount) {
        t.GrantAll(product["bagReward"]);
        t.Grant(product["coinType"], product["coinAmount"]);
    }
    t.response["items"] = t.ChangedItems();
    t.response["DiffItems"] = t.TakeGranted();
    t.response["mallMap"] = t.player["purchase"]["mallMap"];
}

void CheckPurchases(Transaction& t) {
    for (auto* key : {"cashSum", "cashCharge", "cashPurchase", "mallMap", "mallLimitMap", "contractMap"})
        t.response[key] = t.player["purchase"][key];
    t.response["Status"] = true;
}

// A limit's key is a mall product's id, or starts with a shop's id and an underscore.
template <Period period> void ResetLimits(Transaction& t) {
    for (auto& [key, bought] : t.player["purchase"]["mallLimitMap"].Entries()) {
        auto* product = Lookup("mall")["mallList"].Find("id", key);
        auto& reset = product ? (*product)["reset"] : Row("Shop", key.substr(0, key.find('_')))["reset_type"];
        if (reset.Int() == period) bought = {};
    }
}

void RenewFirstPackage(Transaction& t) {
    auto& package = t.player["purchase"]["firstPackage"];
    if (!RestartIfEnded(package, t.now, "deadlineTime", {"startTime", "endTime", "deadlineTime"})) return;
    for (auto& [step, status] : package["reward"].Entries()) status = -1;  // not bought
    package["record"] = Json::List();
}

const Rule rules[] = {{Cmd::BuyItem, &BuyItem}, {Cmd::BuyProductWithCoins, &BuyWithCoins}, {Cmd::CheckIap, &CheckPurchases}};
const Hook hooks[] = {
    {When::NewDay, &ResetLimits<Daily>}, {When::NewWeek, &ResetLimits<Weekly>}, {When::NewDay, &RenewFirstPackage}};

}  // namespace
}  // namespace localserver::shop
