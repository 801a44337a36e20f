// Remaining daily quest attempts, from the plays, purchases and daily limits.
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/enum_convert.h"
#include "game/tables/game_table.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"

namespace game {
namespace {

using enum EQuestType;

int Bought(EQuestType type) {
    auto& purchase = Game::PlayerData()->purchase;
    auto* count = purchase ? purchase->questMap.Find(type) : nullptr;
    return count ? *count : 0;
}

// Today's plays of one quest.
int Used(const PlayerRecords& records, int quest) {
    for (auto& entry : records.dailyQuestCountList)
        if (auto* count = entry.value.Find(quest)) return *count;
    return 0;
}

template <class Filter> int Sum(const PlayerRecords& records, Filter filter) {
    int sum = 0;
    for (auto& entry : records.dailyQuestCountList)
        if (filter(entry))
            for (auto& [quest, count] : entry.value) sum += count;
    return sum;
}

// All quests of the type share a pool of attempts, which purchases extend.
QuestQuota WithinShared(const PlayerRecords& records, const QuestData& quest, EQuestType type, const char* parameter) {
    auto own = records.GetNormalQuestCount(quest);
    int shared = GameTable::ParameterDataInt(parameter) + Bought(type) - records.GetPlayCount(type);
    return {std::min(own.left, shared), own.total};
}

int Truncated(std::string_view parameter) { return ToInt(Game::GetParameterTableValue(parameter)); }

}  // namespace

int PlayerRecords::GetPlayCount(EQuestType type) const {
    return Sum(*this, [=](auto& entry) { return entry.type == type; });
}

QuestQuota PlayerRecords::GetDailyQuestCount(int questIndex) const {
    auto quest = GameTable::Quest->Find(questIndex);
    if (!quest) return {};
    switch (quest->QuestType) {
        case AreaMapStage: return GetAreaQuestCount(*quest);
        case Collab: return GetCollabQuestCount(*quest);
        case Tower: return GetTowerQuestCount(*quest);
        case Money:
        case EXP:
        case Material: return GetChallengeQuestCount(quest->QuestType);
        case WorldBossA:
        case WorldBossB:
        case WorldBossC:
        case EQuestType::ClanBoss: return GetQuestGroupCount(*quest);
        default: return GetNormalQuestCount(*quest);
    }
}

QuestQuota PlayerRecords::GetAreaQuestCount(const QuestData& quest) const {
    return WithinShared(*this, quest, AreaMapStage, "MAINQUEST_COUNT");
}
QuestQuota PlayerRecords::GetCollabQuestCount(const QuestData& quest) const {
    return WithinShared(*this, quest, Collab, "COLLAB_COUNT");
}

QuestQuota PlayerRecords::GetChallengeQuestCount(EQuestType type) const {
    if (!EQuestTypeExtension::IsResourceDungeon(type)) {
        LogError(Format("輸入的任務類型錯誤: {0}", type));  // wrong quest type
        return {-1, -1};
    }
    int total = Truncated("CHALLENGE_FREE_COUNT") + Bought(type);
    return {total - GetPlayCount(type), total};
}

// The first floor's row defines the limits of all floors.
QuestQuota PlayerRecords::GetTowerQuestCount(const QuestData& quest) const {
    auto& first = *GameTable::Quest->GetByType(Tower).at(0);
    if (!PlayerUnlock::CheckAvailablesDays(first)) return {};
    int left = GameTable::ParameterDataInt("LADDER_DAILYLIMIT") - GetPlayCount(Tower);
    return {std::min(first.DailyAmount - Used(*this, quest.Index), left), first.DailyAmount};
}

QuestQuota PlayerRecords::GetQuestGroupCount(const QuestData& quest) const {
    int used = Sum(*this, [&](auto& entry) { return entry.group == quest.QuestGroup; });
    return {std::max(quest.DailyAmount - used, 0), quest.DailyAmount};
}

QuestQuota PlayerRecords::GetNormalQuestCount(const QuestData& quest) const {
    return {std::max(quest.DailyAmount - Used(*this, quest.Index), 0), quest.DailyAmount};
}

// Purchases increase the remaining count but not the total.
QuestQuota PlayerRecords::GetPvpCount() const {
    int total = GameTable::QuestData(500)->DailyAmount;
    return {std::max(total - Used(*this, 500) + Bought(PVP), 0), total};
}

QuestQuota PlayerRecords::GetPvpFightbackCount() const { return GetNormalQuestCount(*GameTable::QuestData(505)); }

int PlayerRecords::GetQuestPaidCount(int questIndex) const {
    auto quest = GameTable::Quest->Find(questIndex);
    if (!quest) return 0;
    bool isShared = quest->QuestType == AreaMapStage || quest->QuestType == Collab;
    if (isShared && GetNormalQuestCount(*quest).left < 1) return 0;  // purchases do not extend a quest's own limit
    if (quest->QuestType == AreaMapStage) return GetAreaMapStagePaidCount();
    if (quest->QuestType == Collab) return GetCollabQuestPaidCount();
    return EQuestTypeExtension::IsResourceDungeon(quest->QuestType) ? GetChallengeQuestPaidCount(quest->QuestType) : 0;
}

int PlayerRecords::GetAreaMapStagePaidCount() const { return Truncated("MAINSTORY_PURCHASE_LIMIT") - Bought(AreaMapStage); }
int PlayerRecords::GetChallengeQuestPaidCount(EQuestType type) const {
    return Truncated("CHALLENGE_PURCHASE_COUNT") - Bought(type);
}
int PlayerRecords::GetCollabQuestPaidCount() const { return Truncated("COLLAB_PURCHASE_LIMIT") - Bought(Collab); }

// Purchases beyond today's limit must not reduce the remaining attempts.
bool PlayerRecords::IsQuestHasQuota(int questIndex) const {
    return GetDailyQuestCount(questIndex).left + std::max(GetQuestPaidCount(questIndex), 0) > 0;
}

int PlayerPurchaseData::GetBuyTicketTimes(EQuestType type) const {
    int unit = GameTable::QuestCount::GetBuyUnit(type);
    auto* runs = questMap.Find(type);
    if (unit > 0) return runs ? *runs / unit : 0;
    LogError(Format("GetBuyTimes questType:{0},buyUnit:{1}", type, unit));
    return 0;
}

}  // namespace game
