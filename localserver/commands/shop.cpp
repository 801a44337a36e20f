// The item shops, the mall, money purchases, subscriptions and the first purchase package.
#include <chrono>

#include "localserver/rules.h"
#include "localserver/sample_chat.h"

namespace localserver::shop {
namespace {

enum Period { Daily = 1, Weekly, Monthly };
enum ProductType { Subscription = 3, Pass };
enum PackageDay { Locked = -1, Ready, Received };
constexpr int realMoney = 1, maxPerPurchase = 99;
enum ShopType { WarShop = 1, WarSpecials, CollabShop };
constexpr int clockTolerance = 5;  // seconds; a client whose clock lags would not show a contract's first gift

void CountPurchase(Transaction& t, const std::string& key, std::int64_t amount, std::int64_t limit) {
    auto& bought = t.player["purchase"]["mallLimitMap"][key];
    Require(limit <= 0 || bought.Int() + amount <= limit, Code::LimitError);
    bought += amount;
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
    t.Count(MissionEvent::BuyInShop);
    auto type = shop["type"].Int();
    if (type == CollabShop) t.Count(MissionEvent::BuyInEventShop);
    if (type == WarShop || type == WarSpecials)
        ReportPurchase(t, {{"add", {{"key", column("item_id")}, {"value", column("count") * amount}}},
                           {"minus", {{"key", column("type")}, {"value", column("price") * amount}}}});
    t.response["items"] = t.ChangedItems();
    t.response["DiffItems"] = t.TakeGranted();
}

// Null for other products; a level pass is owned through mallMap.
const Json* EventPassOf(const Json& product) {
    return product["type"].Int() == Pass ? Lookup("generalData")["pass"].Find("mallId", product["id"]) : nullptr;
}

const Json& RequireProduct(Transaction& t, const Json& id) {
    auto* product = Lookup("mall")["mallList"].Find("id", id);
    Require(product && (*product)["onSale"].IsTrue(), Code::ProductNotSale);
    bool needsQuest = (*product)["saleConditionType"].Int() == 0;
    Require(!needsQuest || t.HasCleared((*product)["saleCondition"]), Code::MallConditionError);
    auto* pass = EventPassOf(*product);
    Require(!pass || std::as_const(t.player)["record"]["eventPassMap"].Has((*pass)["groupId"].String()),
            Code::MallConditionError);
    return *product;
}

bool IsUsedUp(const Json& contract) { return std::ranges::all_of(contract["dailyRewardList"].All(), &Json::IsTrue); }

// Where a contract's first day starts that is bought now: its days turn at 06:00 like all others, or else who plays a little
// earlier than the day before finds no gift. After 02:00 they turn later, so that the first day lasts four hours.
std::int64_t FirstContractDay(std::int64_t now) { return std::clamp(DayStart(now), now - 20 * hour, now - clockTolerance); }

// A contract that is bought while another runs starts at that one's end.
void AddContract(Transaction& t, const Json& product) {
    auto& contracts = t.player["purchase"]["contractMap"][product["id"].String()];
    auto start = FirstContractDay(t.now);
    for (auto& other : contracts.All())
        if (other["startTime"].Int() <= t.now || !IsUsedUp(other)) start = std::max(start, other["endTime"].Int());
    auto days = product["cardDay"].Int();
    auto latest = std::max(t.now, t.State("calendar").Int());  // once a clock that is behind is right, it must not have ended
    contracts.Add({{"day", days},
                   {"startTime", start},
                   {"endTime", start + days * day},
                   {"buffList", product["buffId"]},
                   {"buyTime", latest},
                   {"moved", latest - t.now},
                   {"dailyRewardList", Json::List(std::size_t(days), Json(0))}});
}

// A contract that was bought in the future runs from now, until its own time has come: the clock was ahead, or is behind.
void MoveContracts(Transaction& t) {
    for (auto& [id, contracts] : t.player["purchase"]["contractMap"].Entries()) {
        std::int64_t end = 0;  // of the contract before
        for (auto& contract : contracts.All()) {
            if (IsUsedUp(contract)) continue;
            auto before = contract["startTime"].Int(), own = before + contract["moved"].Int();  // its own time
            bool isDue = contract["buyTime"].Int() <= t.now;
            // Its own time follows that of the contract before, which may have been used up since.
            bool isEarly = isDue ? own > t.now && contract["endTime"].Int() > t.now : own > before;
            auto start = std::max(end, isEarly ? before : isDue ? own : FirstContractDay(t.now));
            for (auto* key : {"startTime", "endTime"}) contract[key] += start - before;
            contract["moved"] = isDue ? 0 : own - start;
            end = contract["endTime"].Int();
        }
    }
}

void UnlockEventPass(Transaction& t, const Json& pass) {
    t.player["record"]["eventPassMap"][pass["groupId"].String()]["buyPass"] = true;
    t.response["unlockMap"] = {{"groupId", pass["groupId"]}, {"buyPass", true}};
}

// Records one purchase, and returns the amounts of its items for the caller to deliver.
Json RecordPurchase(Transaction& t, const Json& product, const Json& limit) {
    auto id = product["id"].String();
    CountPurchase(t, id, 1, limit.Int());
    auto bought = (t.player["purchase"]["mallMap"][id] += 1).Int(), giftLimit = product["giftLimit"].Int();
    Json goods = product["bagReward"].Entries();
    if (product.Has("coinType")) goods[product["coinType"].String()] += product["coinAmount"].Int();
    if (product.Has("giftCoinType") && (giftLimit == -1 || bought <= giftLimit))
        goods[product["giftCoinType"].String()] += product["giftAmount"].Int();
    if (product["type"].Int() == Subscription) AddContract(t, product);
    if (auto* pass = EventPassOf(product)) UnlockEventPass(t, *pass);
    for (auto* key : {"mallMap", "contractMap"}) t.response[key] = t.player["purchase"][key];
    return goods;
}

void BuyWithCoins(Transaction& t) {
    auto& product = RequireProduct(t, t.Param(0));
    auto amount = t.Param(1).Int();
    Require(product["priceType"].Int() != realMoney, Code::ProductNotSale);
    Require(amount >= 1 && amount <= maxPerPurchase, Code::NotCorrect);
    t.Pay(product["priceType"], product["priceAmount"].Int() * amount);
    for (; amount > 0; --amount) t.GrantAll(RecordPurchase(t, product, product["productLimit"]));
    t.Count(MissionEvent::BuyInShop);
    t.response["items"] = t.ChangedItems();
    t.response["DiffItems"] = t.TakeGranted();
}

// A money purchase takes three commands: order, receipt check and delivery. The client repeats the last two until it gets a
// response, perhaps with a new order, so what counts as delivered is the payment. The receipts are not verified.
void PlaceOrder(Transaction& t) {
    auto& product = RequireProduct(t, t.Param(1));
    Require(product["priceType"].Int() == realMoney && product["productId"] == t.Param(2), Code::IapProductIdError);
    auto limit = product["productLimit"].Int();
    Require(limit <= 0 || std::as_const(t.player)["purchase"]["mallLimitMap"][product["id"].String()].Int() < limit,
            Code::LimitError);
    auto ticket = t.player["userId"].String() + ".order" + (t.State("lastOrder") += 1).String();  // unique among all players
    t.State("orders")[ticket] = {{"mallId", product["id"]}};
    t.response = {{"ticket", ticket}, {"mallId", product["id"].String()}, {"pid", product["productId"]}};
}

Json& RequireOrder(Transaction& t) {
    auto ticket = t.Param(1).String();
    bool isOurs = ticket.substr(0, ticket.find('.')) == t.player["userId"].String();
    Require(ticket.find('.') == ticket.npos || isOurs, Code::IapUseridError);
    Require(t.State("orders").Has(ticket), Code::IapNotfoundTicket);
    return t.State("orders")[ticket];
}

// The store's order id, or the ticket if the receipt has none.
std::string PaymentOf(const Json& receipt, const Json& ticket) {
    if (!receipt) return ticket.String();
    const Json payload = Json::Read(receipt.String()), order = Json::Read(payload.Has("json") ? payload["json"].String() : "{}");
    return order.Has("orderId") ? order["orderId"].String() : ticket.String();
}

void CheckReceipt(Transaction& t) {
    auto payment = PaymentOf(t.Param(2), t.Param(1));
    // For a delivered payment any ticket will do: a client that has lost the order cannot place it again once the product is
    // sold out.
    if (!t.State("deliveredPayments").Has(payment)) RequireOrder(t);
    t.State("orders")[t.Param(1).String()]["payment"] = payment;
    t.response["verify"] = true;
}

// The first purchase unlocks the first day of the package, and each new day one more. The gifts wait for a buyer who is away.
void UnlockNextPackageDay(Transaction& t) {
    auto& package = t.player["purchase"]["firstPackage"];
    auto& days = package["reward"].Entries();
    auto find = [&](PackageDay state) { return std::ranges::find_if(days, [=](auto& day) { return day.second == state; }); };
    if (auto locked = find(Locked); locked != days.end()) locked->second = Ready;
    if (find(Ready) != days.end()) package["endTime"] = std::max(package["endTime"].Int(), t.now + week);
}

bool IsPackageBought(const Json& package) {
    return std::ranges::any_of(package["reward"].Entries(), [](auto& entry) { return entry.second.Int() != Locked; });
}

Json RecordMoneyPurchase(Transaction& t, const Json& product) {
    auto goods = RecordPurchase(t, product, {});  // the limit was checked before the payment
    auto& purchase = t.player["purchase"];
    purchase["cashSum"] += product["priceAmount"].Int();
    purchase["cashCharge"] += product["priceAmount"].Int();
    purchase["cashPurchase"] += 1;
    auto& package = purchase["firstPackage"];
    if (!IsPackageBought(package)) {
        UnlockNextPackageDay(t);
        package["startTime"] = std::min(package["startTime"].Int(), t.now - clockTolerance);  // the first gift waits already
    }
    return goods;
}

void SupplyOrder(Transaction& t) {
    const Json order = RequireOrder(t);
    Require(order.Has("payment"), Code::IapTicketStatusError);
    auto& isDelivered = t.State("deliveredPayments")[order["payment"].String()];
    if (!std::exchange(isDelivered, true).IsTrue()) {
        auto* product = Lookup("mall")["mallList"].Find("id", order["mallId"]);  // even if it is no longer on sale
        Require(product, Code::ProductNotSale);
        t.GrantAll(RecordMoneyPurchase(t, *product));
        t.Count(MissionEvent::BuyInShop);
    }
    for (auto* key : {"cashSum", "cashCharge", "cashPurchase", "firstPackage", "mallMap", "mallLimitMap", "contractMap"})
        t.response[key] = t.player["purchase"][key];
    t.response["mallId"] = order["mallId"];
    t.response["items"] = t.ChangedItems();
}

// A contract's day turns every 24 hours after its start. Returns the gifts of all days so far that were not claimed, which then
// count as claimed.
Json TakeGifts(Json::List& contracts, const Json& product, std::int64_t now) {
    Json gifts = Json::Map();
    for (auto& contract : contracts)
        for (auto& [id, row] : Rows("DailyReward")) {
            auto passed = row["day"].Int() - 1, time = contract["startTime"].Int() + passed * day;
            if (row["group"] != product["dailyRewardGroup"] || time > now || time >= contract["endTime"].Int()) continue;
            auto& isClaimed = contract["dailyRewardList"].All().at(std::size_t(passed));
            if (!std::exchange(isClaimed, 1).IsTrue()) AddAmounts(gifts, DailyRewardAmounts(row));
        }
    return gifts;
}

// A gift that was not claimed on its day comes with the next one.
void GetContractGift(Transaction& t) {
    auto* product = Lookup("mall")["contractList"].Find("id", t.Param(0));
    auto& contracts = t.player["purchase"]["contractMap"][t.Param(0).String()].All();
    auto active = std::ranges::find_if(
        contracts, [&](const Json& one) { return one["startTime"].Int() <= t.now && t.now < one["endTime"].Int(); });
    Require(product && active != contracts.end(), Code::ContractNotFound);
    const Json gifts = TakeGifts(contracts, *product, t.now);
    Require(!gifts.Entries().empty(), Code::RepeatOperation);
    t.GrantAll(gifts);
    t.response["items"] = t.ChangedItems();
    t.response["contractIndex"] = active - contracts.begin();
    t.response["contractData"] = *active;
    t.response["DiffItems"] = t.TakeGranted();
}

// After a subscription's end no next gift will come.
void MailLastGifts(Transaction& t) {
    for (auto& [id, contracts] : t.player["purchase"]["contractMap"].Entries()) {
        auto* product = Lookup("mall")["contractList"].Find("id", id);
        auto isOver = [&](const Json& contract) { return IsUsedUp(contract) || contract["endTime"].Int() <= t.now; };
        if (!product || !std::ranges::all_of(contracts.All(), isOver)) continue;
        const Json gifts = TakeGifts(contracts.All(), *product, t.now);
        if (!gifts.Entries().empty()) t.SendMail(Message("subs_end_mail"), Message("subs_end_mail_text"), gifts);
    }
}

void GetPackageReward(Transaction& t) {
    auto& package = t.player["purchase"]["firstPackage"];
    auto id = t.Param(0).String();
    Require(package["reward"].Has(id) && package["reward"][id].Int() == Ready, Code::RepeatOperation);
    package["reward"][id] = Received;
    package["record"].Add(t.now);
    t.response["firstPackage"] = package;
    t.GrantAll(DailyRewardAmounts(RequireRow("DailyReward", id)));
    t.response["items"] = t.ChangedItems();
    t.response["RewardUi"] = t.TakeGranted();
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

std::int64_t MonthOf(std::int64_t time) {
    namespace chrono = std::chrono;
    chrono::year_month_day date(chrono::sys_days(chrono::days(DayNumber(time))));
    return int(date.year()) * 12 + int(unsigned(date.month()));
}

void ResetMonthlyLimits(Transaction& t) {
    const Json noted = t.State("shopMonth");  // absent until the player's second day
    auto month = MonthOf(t.now), before = noted ? noted.Int() : MonthOf(t.State("calendar").Int());
    t.State("shopMonth") = month;
    if (month != before) ResetLimits<Monthly>(t);
}

void AdvanceFirstPackage(Transaction& t) {
    if (IsPackageBought(t.player["purchase"]["firstPackage"])) UnlockNextPackageDay(t);
}

const Rule rules[] = {{Cmd::BuyItem, &BuyItem},
                      {Cmd::BuyProductWithCoins, &BuyWithCoins},
                      {Cmd::BuyProductWithIap, &PlaceOrder},
                      {Cmd::BuyProductCheckTicket, &CheckReceipt},
                      {Cmd::IapProductSupply, &SupplyOrder},
                      {Cmd::CheckIap, &CheckPurchases},
                      {Cmd::GetContractGift, &GetContractGift},
                      {Cmd::GetPackageReward, &GetPackageReward}};
const Hook hooks[] = {{When::NewDay, &ResetLimits<Daily>},
                      {When::NewWeek, &ResetLimits<Weekly>},
                      {When::NewDay, &ResetMonthlyLimits},
                      {When::NewDay, &AdvanceFirstPackage},
                      {When::Login, [](Transaction& t) {
                           MoveContracts(t);
                           MailLastGifts(t);
                       }}};

}  // namespace
}  // namespace localserver::shop
