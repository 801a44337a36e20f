#include "localserver/transaction.h"

#include <algorithm>
#include <cmath>

#include "localserver/rules.h"

namespace localserver {
namespace {

constexpr int firstStackItem = 1000;  // lower ids are currencies, which keep their record at amount 0
constexpr int fragmentsPerDuplicate = 10;

void MarkChanged(std::vector<std::string>& uids, const std::string& uid) {
    if (std::ranges::find(uids, uid) == uids.end()) uids.push_back(uid);
}

Json Collect(const Json& list, const std::vector<std::string>& uids) {
    Json records = Json::List();
    for (auto& uid : uids)
        if (auto* record = list.Find("uid", uid)) records.Add(*record);
    return records;
}

Json DropAmounts(const Json& dropId, std::int64_t times) {
    Json amounts = Json::Map();
    auto& drop = Row("Drop", dropId);
    for (int i = 1; drop.Has(Numbered("item_id_", i)); ++i)
        amounts[drop[Numbered("item_id_", i)].String()] += drop[Numbered("count_", i)].Int() * times;
    return amounts;
}

}  // namespace

const Json& RequireRow(const std::string& table, const Json& id) {
    auto& row = Row(table, id);
    Require(bool(row), Code::DataNotFound);
    return row;
}

Json RewardAmounts(const Json& kind, const Json& id, const Json& amount) {
    if (kind.Int() == 1) return DropAmounts(id, std::max<std::int64_t>(1, amount.Int()));
    Json amounts = Json::Map();
    if (id.Int() != 0) amounts[id.String()] = amount;
    return amounts;
}

Json DailyRewardAmounts(const Json& row) {
    Json amounts = Json::Map();
    for (int i = 1; row.Has(Numbered("reward_id_", i)); ++i)
        amounts[row[Numbered("reward_id_", i)].String()] += row[Numbered("reward_quantity_", i)].Int();
    return amounts;
}

void AddAmounts(Json& sum, const Json& amountsById) {
    for (auto& [id, amount] : amountsById.Entries()) sum[id] += amount.Int();
}

bool Transaction::HasCleared(const Json& questId) const {
    auto& stars = std::as_const(player)["record"]["questMap"][questId.String()];
    return questId.Int() <= 0 || std::ranges::any_of(stars.All(), &Json::IsTrue);
}

Json& Transaction::Item(const Json& uid) {
    auto* item = player["items"]["itemList"].Find("uid", uid);
    Require(item, Code::ItemNotFound);
    Refill((*item)["itemId"].Int());
    MarkChanged(changedItems, uid.String());
    return *item;
}

Json& Transaction::Card(const Json& uid) {
    auto* card = player["cards"]["cardList"].Find("uid", uid);
    Require(card, Code::CardNotFound);
    MarkChanged(changedCards, uid.String());
    return *card;
}

Json& Transaction::Deck(const Json& id) {
    auto& decks = player["cards"]["deckMap"];
    Require(decks.Has(id.String()), Code::DataNotFound);
    return decks[id.String()];
}

const Json* Transaction::FindFamily(const Json& unitId) const {
    auto group = Row("BattleUnit", unitId)["group_id"].Int();
    for (auto& card : std::as_const(player)["cards"]["cardList"].All())
        if (Row("BattleUnit", card["cardId"])["group_id"].Int() == group) return &card;
    return nullptr;
}

std::int64_t Transaction::Amount(const Json& itemId) const {
    std::int64_t amount = 0;
    for (auto& item : std::as_const(player)["items"]["itemList"].All())
        if (item["itemId"].Int() == itemId.Int()) amount += item["amount"].Int();
    return amount;
}

void Transaction::Pay(const Json& itemId, const Json& amount) {
    auto id = itemId.Int(), due = amount.Int();
    Require(due >= 0, Code::NotCorrect);
    if (id == 0 || due == 0) return;
    Refill(id);
    Require(Amount(id) >= due, Code::NotEnoughItems);
    auto left = due;
    for (auto& item : player["items"]["itemList"].All()) {
        if (item["itemId"].Int() != id || left == 0) continue;
        auto part = std::min(left, item["amount"].Int());
        item["amount"] += -part;
        left -= part;
        MarkChanged(changedItems, item["uid"].String());
    }
    player["record"]["minusItemMap"][std::to_string(id)] += due;
    Refill(id);
    if (id == items::energy) Count(MissionEvent::SpendEnergy, due);
}

void Transaction::PayCharge(const std::string& chargeId, std::int64_t times) {
    auto& price = RequireRow("Charge", chargeId);
    Pay(price["type"], price["value"].Int() * times);
}

void Transaction::RemoveItem(const Json& uid) { Item(uid)["amount"] = 0; }

void Transaction::Grant(const Json& itemId, const Json& amount) {
    auto id = itemId.Int(), count = amount.Int();
    if (id == 0 || count <= 0) return;
    auto& row = Row("Item", id);
    auto key = std::to_string(id);
    if (!row) throw std::runtime_error("there is no item " + key);
    granted[key] += count;
    auto total = (player["record"]["addItemMap"][key] += count).Int();
    if (IsWeapon(row)) {
        response["diffItemCollection"][key] = total;
        for (; count > 0; --count) GrantWeapon(row);
        return;
    }
    auto& list = player["items"]["itemList"];
    if (!list.Find("itemId", id))
        list.Add({{"uid", id < firstStackItem ? key : "s" + key}, {"itemId", id}, {"amount", 0}, {"obtainTime", now}});
    Item((*list.Find("itemId", id))["uid"].String())["amount"] += count;
    Refill(id);
    if (id == items::playerExp) UpdateLevel();
}

void Transaction::GrantWeapon(const Json& row) {
    auto uid = "w" + std::to_string(1000 + (State("lastWeapon") += 1).Int());
    Json weapon{{"uid", uid}, {"itemId", row["id"]}, {"amount", 1}, {"obtainTime", now}, {"use", ""}, {"bind", ""}, {"exp", 0}};
    weapon["talentList"].Add({{"groupId", row["talent"]}, {"groupLv", FirstWeaponLevel(row)}});
    player["items"]["itemList"].Add(weapon);
    MarkChanged(changedItems, uid);
}

void Transaction::UpdateLevel() {
    auto exp = Amount(items::playerExp), before = Level();
    std::int64_t level = 0, needed = 0, refill = 0;
    for (auto& [id, row] : Rows("Character")) {
        if (needed > exp || row["id"].Number() > Parameter("CHAR_MAX_LEVEL")) break;
        level = row["id"].Int();
        needed += row["exp"].Int();
        if (level > before) refill += row["ap_lvup"].Int();
    }
    player["stats"]["exp"] = exp;
    if (level <= before) return;
    Refill(items::energy);
    player["stats"]["level"] = level;
    auto shown = granted;  // the refill belongs to the level-up notice, not to the rewards
    Grant(items::energy, refill);
    granted = shown;
    Count(MissionEvent::PlayerLevel, level - before);
}

void Transaction::Refill(std::int64_t itemId) {
    constexpr int bannerLimit = 5;
    bool isEnergy = itemId == items::energy;
    if (!isEnergy && itemId != items::warBanner) return;
    double period = isEnergy ? Parameter("AP_RECOVER_OFTEN") * minute : Parameter("WAR_ITEM_RECOVERY") * hour;
    auto limit = isEnergy ? Row("Character", Level())["ap_max"].Int() : bannerLimit;
    if (auto* stock = player["items"]["itemList"].Find("itemId", itemId))
        Regenerate(*stock, std::max<std::int64_t>(1, std::int64_t(period)), limit);
}

// "diffTime" is the start of the current period, "fullTime" the moment when the limit is reached.
void Transaction::Regenerate(Json& stock, std::int64_t period, std::int64_t limit) const {
    auto amount = stock["amount"].Int(), since = stock["diffTime"].Int();
    if (since == 0 || since > now) since = now;
    auto steps = std::max<std::int64_t>(0, std::min((now - since) / period, limit - amount));
    amount += steps;
    // Neither is the present moment: a client whose clock is a second behind would add a point at once.
    since = std::min(now - 1, amount >= limit ? now : since + steps * period);
    stock["amount"] = amount;
    stock["diffTime"] = since;
    stock["fullTime"] = amount < limit ? since + (limit - amount) * period : 0;
}

void Transaction::GrantAll(const Json& amountsById) {
    const Json amounts = amountsById;  // it may be part of the player
    for (auto& [id, amount] : amounts.Entries()) Grant(id, amount);
}

void Transaction::GrantDrop(const Json& dropId, std::int64_t times) { GrantAll(DropAmounts(dropId, times)); }

void Transaction::GrantReward(const Json& kind, const Json& id, const Json& amount) { GrantAll(RewardAmounts(kind, id, amount)); }

Json Transaction::GrantCard(const Json& unitId) {
    auto& unit = RequireRow("BattleUnit", unitId);
    auto* owned = FindFamily(unit["id"]);
    if (owned && IsHero(unit)) {
        auto& fragment = Row("BattleUnit", unit["id"].Int() / 100 * 100 + 1)["item_id"];
        Grant(fragment, fragmentsPerDuplicate);
        return {{"type", RewardKind::HeroFragment},
                {"item_id", fragment},
                {"card_id", unit["id"]},
                {"quantity", fragmentsPerDuplicate}};
    }
    auto uid = owned ? (*owned)["uid"].String() : (IsHero(unit) ? "h" : "a") + unit["group_id"].String();
    if (!owned)
        player["cards"]["cardList"].Add(
            {{"uid", uid}, {"level", 1}, {"amount", 1}, {"obtainTime", now}, {"equipments", Json::List()}, {"slaves", ""}});
    auto& card = Card(uid);
    card["cardId"] = std::max(card["cardId"].Int(), unit["id"].Int());
    auto key = unit["id"].String();
    response["diffCardCollection"][key] = player["record"]["addCardMap"][key] += 1;
    if (IsHero(unit)) Count(MissionEvent::RecruitHero);
    auto kind = IsHero(unit) ? RewardKind::Hero : RewardKind::Soldier;
    return {{"type", kind}, {"card_id", unit["id"]}, {"card_uid", uid}, {"quantity", 1}};
}

Json Transaction::SendMail(const std::string& subject, const std::string& body, const Json& amountsById) {
    auto id = "mail" + (State("lastMail") += 1).String();
    Json mail{{"messageId", id},           {"subject", subject}, {"body", body},
              {"rewardData", amountsById}, {"status", 0},        {"obtainTime", now}};
    player["mailbox"]["mailMap"][id] = mail;
    return {{id, mail}};
}

void Transaction::Count(MissionEvent event, std::int64_t amount, std::int64_t about) {
    if (amount > 0) CountHook::RunAll(*this, event, amount, about);
}

Json Transaction::ChangedItems() const { return Collect(std::as_const(player)["items"]["itemList"], changedItems); }
Json Transaction::ChangedCards() const { return Collect(std::as_const(player)["cards"]["cardList"], changedCards); }
Json Transaction::TakeGranted() { return std::exchange(granted, Json::Map()); }

void Transaction::ReportGrants() {
    response["items"] = ChangedItems();
    response["diffItems"] = TakeGranted();
}

std::int64_t Transaction::CorpsScore() {
    const Json& owner = player;
    double talents = 0;
    for (auto& [group, level] : owner["skillTreeMap"].Entries()) talents += level.Number();
    std::int64_t score = 0;
    Json powers = Json::Map();
    for (auto& card : owner["cards"]["cardList"].All()) {
        auto& unit = Row("BattleUnit", card["cardId"]);
        if (!IsHero(unit)) continue;
        double rate =
            GradeRow(unit["color"].Int(), unit["star"].Int())["character_color"].Number() * (1 + 0.08 * card["plus"].Number());
        rate += 0.03 * talents;
        if (unit["color"].Int() > quality::golden || (unit["color"].Int() == quality::golden && unit["star"].Int() == maxStar))
            for (auto& [bond, active] : card["link"].Entries()) rate += active.IsTrue() ? 0.25 : 0;
        for (auto& uid : card["equipments"].All())
            if (auto* weapon = owner["items"]["itemList"].Find("uid", uid)) {
                auto& row = Row("Item", (*weapon)["itemId"]);
                double level = 0;
                for (auto& talent : (*weapon)["talentList"].All()) level = talent["groupLv"].Number();
                rate += GradeRow(row["color"].Int() + 1, row["star"].Int())["weapon_color"].Number() * (1 + 0.005 * level);
            }
        std::int64_t power = std::llround(rate * Row("Character", Level())["lv_multiple"].Number());
        powers[card["uid"].String()] = power;
        score += power;
    }
    for (const Json decks = owner["cards"]["deckMap"]; auto& [key, deck] : decks.Entries()) {
        std::int64_t total = 0;
        for (auto& uid : deck["cardMap"]["heroes"].All()) total += std::as_const(powers)[uid.String()].Int();
        player["cards"]["deckMap"][key]["score"] = total;
    }
    player["cards"]["corpsScore"] = score;
    auto& highest = player["record"]["corpsScore"];
    highest = std::max(highest.Int(), score);
    return score;
}

std::int64_t Transaction::Random(std::int64_t count) { return count > 0 ? std::int64_t(random() % std::uint64_t(count)) : 0; }

double Transaction::RandomFraction() { return double(random() >> 11) * 0x1p-53; }
bool Transaction::Chance(double probability) { return RandomFraction() < probability; }

const Json& Transaction::PickWeighted(const Json& list, std::string_view weightKey) {
    double total = 0;
    for (auto& entry : list.All()) total += entry[weightKey].Number();
    if (total <= 0) throw std::runtime_error("a weighted list has no weights");
    double point = RandomFraction() * total;
    for (auto& entry : list.All())
        if ((point -= entry[weightKey].Number()) < 0) return entry;
    return list.All().back();
}

void Transaction::Finish() {
    std::erase_if(player["items"]["itemList"].All(),
                  [](const Json& item) { return item["amount"].Int() <= 0 && item["itemId"].Int() >= firstStackItem; });
    std::erase_if(player["cards"]["cardList"].All(), [](const Json& card) { return card["amount"].Int() < 0; });
    player.RemoveNulls();
    response.RemoveNulls();
}

}  // namespace localserver
