// The rules of summoning that need no screen: which pools are shown, how a summon is paid, and the bonus counter.
#pragma once
#include "game/ui/shop/common/purchases.h"

namespace game {

using GachaPool = Shared<GachaData>;

// The values of rewardType in showcase and exchange entries.
inline constexpr int unitRewardType = 1, itemRewardType = 2;

// A step past either end continues at the other.
inline int WrapIndex(int index, std::size_t count) { return index < 0 ? int(count) - 1 : index >= int(count) ? 0 : index; }

// The pools on sale in banner order. Of each group only the furthest unlocked pool is shown.
std::vector<GachaPool> ShownGachaPools();

int FreeSummonsLeft(const GachaData& pool);
bool HasDiscountSummon(const GachaData& pool);
int ExchangeCost(const GachaData& pool);  // exchange items per reward; 0 if the pool has no exchange

struct SummonPayment {
    enum Kind {
        Send,
        ConfirmPaidDiamonds,
        MakeUpWithFreeDiamonds,
        MakeUpWithPaidDiamonds,
        LacksFreeDiamonds,
        LacksPaidDiamonds,
        LacksItems
    } kind;
    int count = 0;   // the summons to request
    int makeUp = 0;  // the diamonds that replace missing secondary items
    bool operator==(const SummonPayment&) const = default;
};
SummonPayment ChooseSummonPayment(const GachaData& pool, int count);
SummonPayment PaymentWithItem(int itemId, int price, int count);

struct GachaBonusProgress {
    int current = 0, next = 0;  // summons in this round, and at the next tier
    std::size_t nextTier = 0;
    float fill = 0;  // between the previous tier and the next
};
int GachaBonusTotal(const GachaData& pool);  // the pools of a group count together
std::optional<GachaBonusProgress> BonusProgressOf(const std::vector<BonusData>& tiers, int total);

// Hints that the player can waive, and pools that count as viewed, for the rest of the local day.
bool IsWaivedToday(const char* preferenceKey);
void WaiveForToday(const char* preferenceKey);
bool WasPoolViewedToday(int id);
void MarkPoolViewed(int id);

}  // namespace game
