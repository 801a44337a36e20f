/*
 * Answers questions about subscriptions, the first-purchase offer and summon counts by comparing
 * stored times with the synchronized server clock, in seconds. The update methods store server
 * data first and only then notify prompts or listeners, which can thus read the new values.
 */
#include "game/player/records/belongings/player_purchase_data.h"

#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/period.h"
#include "game/shell/game.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(ContractData)
REGISTER(PackageData)
REGISTER(PlayerPurchaseData)

namespace {

std::int64_t Now() { return DateTimeUtils::UtcNowTimestampSync(); }

}  // namespace

bool ContractData::IsActive() const { return startTime <= Now() && Now() < endTime; }
// Second 86399 is still day 1, second 86400 is day 2. Meaningful only while the contract is
// active.
int ContractData::Today() const { return int((Now() - startTime) / 86400) + 1; }

bool ContractData::GetReward() const {
    auto day = std::size_t(Today()) - 1;
    // The bounds check covers a list shorter than the contract: a day without an entry counts as
    // unclaimed.
    return IsActive() && day < dailyRewardList.size() && dailyRewardList[day] == 1;
}

bool PackageData::IsInTime() const { return startTime <= Now() && Now() <= endTime; }

bool PackageData::IsActive() const {
    // One entry other than -1 is enough; an empty map means not bought.
    return std::ranges::any_of(reward, [](auto& entry) { return entry.second != -1; });
}

int PackageData::HasReward() const {
    auto ready = std::ranges::find(reward, 0, [](auto& entry) { return entry.second; });
    return ready == reward.end() ? 0 : ready->first;
}

// The pointer leads into contractMap, so it must not be kept across UpdateContractMap.
const ContractData* PlayerPurchaseData::GetActiveContract(int mallId) const {
    auto* contracts = contractMap.Find(mallId);
    if (!contracts) return nullptr;
    auto active = std::ranges::find_if(*contracts, &ContractData::IsActive);
    return active == contracts->end() ? nullptr : &*active;
}

int PlayerPurchaseData::GetActiveContractCount(int mallId) const {
    auto* contracts = contractMap.Find(mallId);
    // Checks only the end, so a running contract and one that starts later give 2.
    return contracts ? int(std::ranges::count_if(*contracts, [](auto& contract) { return contract.endTime > Now(); })) : 0;
}

int PlayerPurchaseData::GetGachaGuarCount(const GachaData& gacha) const {
    // A count of its own wins, even if it is 0.
    if (auto* own = gachaGuarMap.Find(gacha.id)) return *own;
    int sum = 0;  // pools of a group carry their count over
    for (auto& other : Game::ServerGeneralData()->gachaData) {
        // Only open pools of the same group with an equal or lower questId contribute: counts of
        // 12 and 5 give 17.
        if (other->groupId != gacha.groupId || other->questId > gacha.questId) continue;
        if (!IsNowWithin(other->onTime, other->offTime)) continue;
        if (auto* count = gachaGuarMap.Find(other->id)) sum += *count;
    }
    return sum;
}

void PlayerPurchaseData::UpdateGachaBonusMap(const OrderedMap<int, int>& source) {
    // Pools missing from the source keep their count, whereas the other summon maps are replaced
    // whole.
    for (auto& [pool, count] : source) gachaBonusMap[pool] = count;
}

void PlayerPurchaseData::UpdateContractData(int mallId, int contractIndex, const ContractData& source) {
    if (auto* contracts = contractMap.Find(mallId)) {
        // The cast turns a negative index into a huge one, so it also ends in the error branch.
        if (std::size_t(contractIndex) < contracts->size()) (*contracts)[std::size_t(contractIndex)] = source;
        else LogError(Format("product {0} has no contract {1}", mallId, contractIndex));
    }
    if (auto node = Game::GetMartSubsNode(mallId)) node->Check();
}

void PlayerPurchaseData::UpdateQuestMap(OrderedMap<EQuestType, int> source) {
    questMap = std::move(source);
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateDailyQuest);
}

void PlayerPurchaseData::UpdateFirstPackage(const PackageData& source) {
    firstPackage = source;
    Game::PromptManager().CheckNode("firstPackage");
}

}  // namespace game
