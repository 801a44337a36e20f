/*
 * Computes the state and output of the player's buildings and patrols from stored timestamps and
 * table rows, and merges server updates into the lists. Nothing here ticks: states are worked out
 * from the clock at each call. Entries without a table row are dropped after parsing, because the
 * other methods dereference their rows unchecked. Updates replace entries by group or index first
 * and refresh the dependent nodes and timers afterwards.
 */
#include "game/player/records/belongings/player_buildings.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/drop_unknown.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/player/stats/card_view_data.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/tables/enums/items.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/building_table.h"
#include "game/tables/growth/character_table.h"
#include "game/tables/growth/new_patrol_table.h"
#include "game/tables/growth/patrol_event_table.h"
#include "runtime/base/number.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"

#include <algorithm>

namespace game {

REGISTER(PlayerBuildingData)
REGISTER(BuildingEventData)
REGISTER(PlayerBuildings)
REGISTER(PlayerPatrolData)
REGISTER(PlayerPatrols)
REGISTER(MainstoryEventData)

namespace {

// In the same unit as the timestamps, since it is added to and compared with them.
std::int64_t FullAfter() { return ToInteger<std::int64_t>(Game::GetParameterTableValue("BUILDING_ACCUMULATE_TIME")); }

}  // namespace

const Shared<const BuildingData>& PlayerBuildingData::Data() const { return GameTable::BuildingData(buildingId); }

// An upgrade hides any event: while upgradeStartTime is set, the events are not looked at. The
// upgrade counts as done from the exact second of upgradeEndTime.
EBuildingState PlayerBuildingData::GetBuildingState() const {
    if (upgradeStartTime)
        return DateTimeUtils::UtcNowTimestampSync() < upgradeEndTime ? EBuildingState::InUpgrade : EBuildingState::UpgradeDone;
    auto& events = Game::PlayerData()->buildings->buildingEvents;
    auto event = std::ranges::find(events, buildingId, &BuildingEventData::buildingId);
    if (event == events.end()) return EBuildingState::Idle;
    // An event that has no patrol or no heroes assigned is still waiting for the player.
    if (!patrolEvent || patrolHero.empty()) return EBuildingState::HasEvent;
    // With a Count of 3, the patrol is in progress at 2 and done at 3.
    bool inProgress = patrolCount < GameTable::PatrolEventData(event->eventId)->Count;
    return inProgress ? EBuildingState::InPatrol : EBuildingState::PatrolDone;
}

bool PlayerBuildingData::NeedToUnlockLvLimit() const {
    // A required quest of 0 means that there is no limit.
    int quest = Data()->RequiredQuest;
    return quest && !Game::HasQuestPerfect(quest);
}

bool PlayerBuildingData::IsAlreadyMaxLv() const { return Data()->NextBuildingId == 0; }
std::int64_t PlayerBuildingData::GetProduceEndTimeStamp() const { return lastCollectTime + FullAfter(); }

// Uses the device clock, whereas the building state uses server time.
int PlayerBuildingData::GetOutput() const {
    // The last check catches type numbers that the enumeration does not know.
    if (type == EBuildingType::None || type == EBuildingType::Barrack || !EnumerationOf<EBuildingType>().Find(int(type)))
        return 0;
    auto& row = *Data();
    // Protects the division below from an interval of 0.
    if (row.ProduceTimeInterval < 1) return 0;
    // If the device clock is behind the last collection, the elapsed time counts as 0 instead of
    // going negative.
    auto elapsed = std::max<std::int64_t>(0, DateTimeUtils::UtcNowTimestamp() - lastCollectTime);
    // Production stops at the full time. With a full time of 3600, an interval of 60 and 2 items
    // each, 7200 elapsed seconds count as 3600, which gives 60 intervals and 120 items.
    return ToInt(float(std::min(FullAfter(), elapsed)) / float(row.ProduceTimeInterval)) * row.OutputItemCount;
}

void PlayerBuildings::OnParsed() { DropUnknown(buildingList, &PlayerBuildingData::buildingId, *GameTable::Building); }

PlayerBuildings::BuildingPtr PlayerBuildings::GetByGroup(int groupId) const {
    // Searches from the back, so if a group occurs twice, the entry added last wins.
    auto found = std::ranges::find(buildingList.rbegin(), buildingList.rend(), groupId, [](auto& b) { return b->groupId; });
    return found == buildingList.rend() ? nullptr : *found;
}

std::vector<PlayerBuildings::BuildingPtr> PlayerBuildings::GetByType(EBuildingType type) const {
    std::vector<BuildingPtr> found;
    // Asking for None gives an empty list, even if some building has that type.
    if (type != EBuildingType::None)
        std::ranges::copy_if(buildingList, std::back_inserter(found), [=](auto& building) { return building->type == type; });
    return found;
}

bool PlayerBuildings::IsConstructing(EBuildingType type) const {
    return std::ranges::any_of(GetByType(type), [](auto& building) { return building->upgradeStartTime != 0; });
}

// Filters its own copy, so the caller's list stays as it was.
std::vector<PlayerBuildings::BuildingPtr> PlayerBuildings::GetValidBuildings(std::vector<BuildingPtr> buildings) {
    std::erase_if(buildings, [](auto& building) { return !Game::IsVaildBuilding(building->groupId); });
    return buildings;
}

void PlayerBuildings::UpdateBuildings(const std::vector<BuildingPtr>& buildings) {
    for (auto& building : buildings) {
        if (!building) continue;
        // Entries are matched by group and not by buildingId, so a building that changed its id
        // still replaces its earlier entry. A group not seen before sets the new-building
        // preference for its type instead.
        if (auto earlier = GetByGroup(building->groupId)) std::erase(buildingList, earlier);
        else Preferences::SetInt(Format("{0}_{1}", PlayerPrefsKey::GOVERN_NEW_BUILDING, building->type), 1);
        buildingList.push_back(building);
    }
    // A second pass, so that the nodes are updated only once the whole list is current.
    for (auto& building : buildings)
        if (building && Game::IsMainBuilding(building->groupId))
            Game::AddOrUpdateLordNode(EBadgeType::building, building->groupId);
}

EPatrolState PlayerPatrolData::GetPatrolState() const {
    // Without a start time there is no patrol.
    if (patrolTime < 1) return EPatrolState::Idle;
    auto elapsed = DateTimeUtils::UtcNowTimestampSync() - patrolTime;
    auto& row = *GameTable::NewPatrolData(index);
    // The table holds minutes. With a minimum of 10 and a maximum of 60, 600 seconds are still
    // Low, 601 are Middle and 3600 are Full.
    if (elapsed >= row.CollectTimeMax * 60) return EPatrolState::Full;
    return elapsed > row.CollectTimeMin * 60 ? EPatrolState::Middle : EPatrolState::Low;
}

void PlayerPatrols::OnParsed() { DropUnknown(patrolList, &PlayerPatrolData::index, *GameTable::NewPatrol); }

void PlayerPatrols::UpdatePatrolList(const std::vector<Shared<PlayerPatrolData>>& diffPatrolList) {
    // Returning here also skips the node update, which an empty change does not need.
    if (diffPatrolList.empty()) return;
    for (auto& patrol : diffPatrolList) {
        if (!patrol) continue;
        // Replaces the entry with the same index, so the list keeps one patrol for each updated
        // index.
        auto earlier = std::ranges::find(patrolList, patrol->index, [](auto& other) { return other->index; });
        if (earlier != patrolList.end()) patrolList.erase(earlier);
        patrolList.push_back(patrol);
    }
    Game::UpdateAllPatrolNode();
    for (auto& patrol : diffPatrolList)
        if (patrol) Game::UpdatePatrolTimer(*patrol);
}

float PlayerPatrols::CalculateOutput(int itemId, const std::vector<Shared<PlayerCardData>>& curCandidateList) {
    // Maps an item to the column that holds its output, not to a value, so the static map stays
    // right when the player's level changes. Other items give 0.
    static const OrderedMap<int, int CharacterData::*> outputs{{Currency::Exp, &CharacterData::PatrolOutput1},
                                                               {Currency::FreeDiamond, &CharacterData::PatrolOutput2},
                                                               {Currency::Money, &CharacterData::PatrolOutput3},
                                                               {10001, &CharacterData::PatrolOutput4},
                                                               {10050, &CharacterData::PatrolOutput5}};
    auto* output = outputs.Find(itemId);
    if (!output) return 0;
    float buff = 0;
    for (auto& card : curCandidateList) {
        HeroData hero(*card);
        // The heroes' buffs are added up, not multiplied. The cards must be non-null.
        buff += GameTable::Character->GetByColor(hero.Quality(), hero.Star())->PatrolHeroBuff;
    }
    // A base output of 100 with two heroes of 0.1 and 0.2 gives 100 * 1.3 = 130; without heroes it
    // stays 100.
    return float((*GameTable::CharacterData(Game::PlayerData()->stats->level)).**output) * (1 + buff);
}

std::string MainstoryEventData::MainstoryDateTime() const {
    // Shown in the device's local time, to the minute.
    return ToText(DateTimeUtils::UnixToDataTimeLocal(mainstoryTime), "yyyy/MM/dd HH:mm");
}

}  // namespace game
