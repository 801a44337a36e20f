// What the player has bought, and how often cards were summoned.
#pragma once
#include "game/common.h"
#include "game/tables/enums/quests.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

// A subscription.
struct ContractData {
    int day = 0;
    std::int64_t startTime = 0, endTime = 0;  // endTime is exclusive
    std::vector<int> buffList;
    std::int64_t buyTime = 0;
    std::vector<int> dailyRewardList;  // one entry per day, 1 once its gift is claimed
    FIELDS(day, startTime, endTime, buffList, buyTime, dailyRewardList)

    bool IsActive() const;
    int Today() const;       // 1 for the first 24 hours
    bool GetReward() const;  // whether today's gift is claimed
};

// The first-purchase offer.
struct PackageData {
    std::int64_t startTime = 0, endTime = 0;  // endTime is inclusive
    OrderedMap<int, int> reward;              // -1 not bought, 0 claimable, 1 claimed
    std::vector<std::int64_t> record;         // one entry per claimed reward
    std::int64_t deadlineTime = 0;
    FIELDS(startTime, endTime, reward, record, deadlineTime)

    bool IsInTime() const;
    bool IsActive() const;  // bought
    int HasReward() const;  // the first claimable reward, or 0
    bool AllReceived() const { return reward.size() == record.size(); }
};

struct PlayerPurchaseData {
    OrderedMap<int, int> gachaGuarMap, gachaFreeMap, gachaDiscountMap, gachaBonusMap;  // summons by pool; i.e. guarantee
    OrderedMap<std::string, int> mallLimitMap;               // purchases counted toward a product's limit
    OrderedMap<int, std::vector<ContractData>> contractMap;  // by product, the latest last
    OrderedMap<int, int> mallMap;                            // all purchases by product
    int cashSum = 0, cashCharge = 0, cashPurchase = 0;
    OrderedMap<EQuestType, int> questMap;  // attempts that were bought today
    Maybe<PackageData> firstPackage;
    FIELDS(gachaGuarMap, gachaFreeMap, gachaDiscountMap, gachaBonusMap, mallLimitMap, contractMap, mallMap, cashSum, cashCharge,
           cashPurchase, questMap, firstPackage)

    const ContractData* GetActiveContract(int mallId) const;     // may be null
    int GetActiveContractCount(int mallId) const;                // includes contracts bought in advance
    int GetGachaGuarCount(const struct GachaData& gacha) const;  // i.e. guarantee

    void UpdateGachaGuraMap(OrderedMap<int, int> source) { gachaGuarMap = std::move(source); }  // i.e. guarantee
    void UpdateGachaFreeMap(OrderedMap<int, int> source) { gachaFreeMap = std::move(source); }
    void UpdateGachaDiscountMap(const Maybe<OrderedMap<int, int>>& source) {
        if (source) gachaDiscountMap = *source;
    }
    void UpdateGachaBonusMap(const OrderedMap<int, int>& source);  // by pool
    void UpdateMallLimitMap(OrderedMap<std::string, int> source) { mallLimitMap = std::move(source); }
    void UpdateMallMap(OrderedMap<int, int> source) { mallMap = std::move(source); }
    void UpdateCashSum(int source) { cashSum = source; }
    void UpdateCashCharge(int source) { cashCharge = source; }
    void UpdateCashPurchase(int source) { cashPurchase = source; }
    void UpdateContractMap(OrderedMap<int, std::vector<ContractData>> source) { contractMap = std::move(source); }
    void UpdateContractData(int mallId, int contractIndex, const ContractData& source);
    void UpdateQuestMap(OrderedMap<EQuestType, int> source);
    void UpdateFirstPackage(const PackageData& source);
    int GetBuyTicketTimes(EQuestType type) const;  // how often attempts were bought today
};

}  // namespace game
