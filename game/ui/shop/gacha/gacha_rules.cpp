#include "game/ui/shop/gacha/gacha_rules.h"

#include <sstream>

namespace game {

namespace {

constexpr int maxFreeSummonsAtOnce = 10;

int DayOfYear() {
    auto now = DateTimeUtils::NowSync();
    return (now - DateTime(now.Year(), 1, 1)).DaysPart() + 1;
}

GachaPool FurthestUnlocked(const std::vector<GachaPool>& pools, int groupId) {
    GachaPool best;
    for (auto& pool : pools)
        if (pool->groupId == groupId && pool->IsQuestUnlock() && (!best || pool->questId > best->questId)) best = pool;
    return best;
}

// Each entry is "id:day".
std::vector<std::string> ViewedEntries() {
    std::istringstream stored(Preferences::GetText(PlayerPrefsKey::GACHA_VIEWED_HINT));
    std::vector<std::string> entries;
    for (std::string entry; std::getline(stored, entry, ',');) entries.push_back(entry);
    return entries;
}

}  // namespace

std::vector<GachaPool> ShownGachaPools() {
    auto onSale = Game::ServerGeneralData()->gachaData;
    std::erase_if(onSale, [](auto& pool) { return !IsNowWithin(pool->onTime, pool->offTime); });
    auto shown = onSale;
    std::erase_if(shown, [&](auto& pool) { return pool->groupId != 0 && pool != FurthestUnlocked(onSale, pool->groupId); });
    std::ranges::stable_sort(shown, std::greater(), [](auto& pool) { return pool->order; });
    return shown;
}

int FreeSummonsLeft(const GachaData& pool) {
    return std::min(LeftOf(pool.freeCount, CountIn(Game::PlayerData()->purchase->gachaFreeMap, pool.id)), maxFreeSummonsAtOnce);
}

bool HasDiscountSummon(const GachaData& pool) {
    return pool.discountItemId >= 1 && pool.discountAmount >= 1 &&
           CountIn(Game::PlayerData()->purchase->gachaDiscountMap, pool.id) < 1;
}

int ExchangeCost(const GachaData& pool) {
    auto item = pool.chooseReward.empty() ? nullptr : GameTable::Item->Find(pool.chooseItemId);
    return item ? std::max(item->Info03, 0) : 0;
}

SummonPayment PaymentWithItem(int itemId, int price, int count) {
    bool isEnough = itemId >= 1 && HeldAmount(itemId) >= price;
    if (TableUtils::IsDiamond(itemId))
        return {isEnough ? SummonPayment::ConfirmPaidDiamonds : SummonPayment::LacksPaidDiamonds, count};
    if (isEnough) return {SummonPayment::Send, count};
    return {TableUtils::IsDiamondFree(itemId) ? SummonPayment::LacksFreeDiamonds : SummonPayment::LacksItems, count};
}

SummonPayment ChooseSummonPayment(const GachaData& pool, int count) {
    if (int free = FreeSummonsLeft(pool); count == 1 && free > 0) return {SummonPayment::Send, free};
    bool isTen = count == 10;
    auto secondary = PaymentWithItem(pool.itemIdSec, isTen ? pool.tenAmountSec : pool.amountSec, count);
    if (secondary.kind != SummonPayment::LacksItems) return secondary;  // a diamond as secondary item is final

    auto held = pool.itemIdSec > 0 ? HeldAmount(pool.itemIdSec) : 0;
    if (!isTen || held <= 0 || !TableUtils::IsDiamondAll(pool.itemId))
        return PaymentWithItem(pool.itemId, isTen ? pool.tenAmount : pool.amount, count);
    float share = float(pool.tenAmountSec - held) / float(pool.tenAmountSec) * float(pool.tenAmount);
    auto kind =
        TableUtils::IsDiamond(pool.itemId) ? SummonPayment::MakeUpWithPaidDiamonds : SummonPayment::MakeUpWithFreeDiamonds;
    return {kind, count, ToInt(RoundHalfEven(share))};
}

int GachaBonusTotal(const GachaData& pool) {
    auto& counts = Game::PlayerData()->purchase->gachaBonusMap;
    if (pool.groupId < 1) return CountIn(counts, pool.id);
    int total = 0;
    for (auto& other : Game::ServerGeneralData()->gachaData)
        if (other->groupId == pool.groupId) total += CountIn(counts, other->id);
    return total;
}

std::optional<GachaBonusProgress> BonusProgressOf(const std::vector<BonusData>& tiers, int total) {
    if (tiers.empty() || tiers.back().count < 1) return {};
    int current = std::max(total, 0) % tiers.back().count;
    auto tier = std::size_t(std::ranges::find_if(tiers, [=](auto& one) { return one.count > current; }) - tiers.begin());
    int next = tiers[tier].count, previous = tier == 0 ? 0 : tiers[tier - 1].count;
    return GachaBonusProgress{current, next, tier, float(current - previous) / float(next - previous)};
}

bool IsWaivedToday(const char* preferenceKey) { return Preferences::GetInt(preferenceKey) == DayOfYear(); }
void WaiveForToday(const char* preferenceKey) { Preferences::SetInt(preferenceKey, DayOfYear()); }

bool WasPoolViewedToday(int id) { return std::ranges::count(ViewedEntries(), Format("{0}:{1}", id, DayOfYear())) > 0; }

void MarkPoolViewed(int id) {
    if (WasPoolViewedToday(id)) return;
    auto entries = ViewedEntries();
    auto prefix = Format("{0}:", id);
    auto own = std::ranges::find_if(entries, [&](auto& entry) { return entry.starts_with(prefix); });
    (own == entries.end() ? entries.emplace_back() : *own) = prefix + std::to_string(DayOfYear());
    std::string stored;
    for (auto& entry : entries) stored += entry + ",";
    Preferences::SetText(PlayerPrefsKey::GACHA_VIEWED_HINT, stored);
}

}  // namespace game
