/*
 * Answers questions about stories, quests, missions and buildings by combining table rows with the
 * player's records and the server's collaboration list as they are at the moment of the call.
 * Story lists are narrowed step by step: by type, then by release, then by the quest that a story
 * requires. Star lookups go through StarsOf, which accepts missing records; daily counts and
 * missions need the records to be present. Building groups are traced to a story, whose type
 * decides whether a collaboration matters.
 */
#include "game/shell/facade/game_rules.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/general_data.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/building_table.h"
#include "game/tables/story/main_story_table.h"
#include "runtime/base/format.h"
#include "runtime/base/number.h"

#include <ranges>

namespace game {
namespace {

template <class Keep> GameRules::Stories Filtered(const GameRules::Stories& all, Keep keep) {
    GameRules::Stories kept;
    std::ranges::copy_if(all, std::back_inserter(kept), keep);
    return kept;
}

GameRules::Stories OfType(EMainStoryType type) {
    return Filtered(GameTable::GetDefaultMainStoryData(), [=](auto& story) { return story->Type == type; });
}

GameRules::Stories Accessible(const GameRules::Stories& opened) {
    // A required quest below 1 means that there is no condition; otherwise one star in that quest
    // is enough.
    return Filtered(opened,
                    [](auto& story) { return story->RequiredQuest < 1 || GameRules::HasQuestClear(story->RequiredQuest); });
}

bool Perfect(const QuestStars* stars) { return stars && GameRules::HasQuestPerfect(*stars); }
bool Cleared(const QuestStars* stars) { return stars && GameRules::HasQuestClear(*stars); }
const QuestStars* StarsOf(int quest) {
    auto& records = Game::PlayerData()->records;  // null in the demo battle
    return records ? records->questMap.Find(quest) : nullptr;
}

}  // namespace

GameRules::Stories GameRules::GetMainStoryData(EMainStoryDifficulty difficulty) {
    switch (difficulty) {
        case EMainStoryDifficulty::Level3: return OfType(EMainStoryType::Expert);
        case EMainStoryDifficulty::Level2: return OfType(EMainStoryType::Hard);
        default: return OfType(EMainStoryType::Normal);
    }
}

GameRules::Stories GameRules::GetOpenedMainStoryData(EMainStoryDifficulty difficulty) {
    // Each difficulty shifts the limit by 1000: with a parameter of 12, Level1 keeps indexes up to
    // 12, Level2 up to 1012 and Level3 up to 2012. The limit has no lower end, so it relies on the
    // list holding one story type.
    int last = ToInt(GameTexts::GetParameterTableValue("LAST_MAIN_STORY")) + int(difficulty) * 1000;
    return Filtered(GetMainStoryData(difficulty), [=](auto& story) { return story->Index <= last; });
}

GameRules::Stories GameRules::GetAccessibleMainStoryData(EMainStoryDifficulty difficulty) {
    return Accessible(GetOpenedMainStoryData(difficulty));
}

GameRules::Stories GameRules::GetCollabMainStoryData() { return OfType(EMainStoryType::Collab); }

GameRules::Stories GameRules::GetOpenedCollabMainStoryData() {
    return Filtered(GetCollabMainStoryData(), [](auto& story) { return IsOpenedCollabMainStory(*story); });
}

GameRules::Stories GameRules::GetAccessibleCollabMainStoryData() { return Accessible(GetOpenedCollabMainStoryData()); }

bool GameRules::HasQuestClear(std::span<const bool> stars) { return std::ranges::count(stars, true) > 0; }
bool GameRules::HasQuestPerfect(std::span<const bool> stars) { return std::ranges::count(stars, false) == 0; }

bool GameRules::HasQuestClear(int questIndex, std::initializer_list<int> others) {
    return Cleared(StarsOf(questIndex)) && std::ranges::all_of(others, [](int quest) { return Cleared(StarsOf(quest)); });
}

bool GameRules::HasQuestPerfect(int questIndex, std::initializer_list<int> others) {
    return Perfect(StarsOf(questIndex)) && std::ranges::all_of(others, [](int quest) { return Perfect(StarsOf(quest)); });
}

int GameRules::GetQuestStar(int questIndex) {
    auto* stars = StarsOf(questIndex);
    return stars ? stars->Count() : 0;
}

// Stricter than HasQuestClear: a review quest counts only with all its stars, and not at all
// without a record.
bool GameRules::HasReviewQuestClear(int questIndex) {
    return Perfect(Game::PlayerData()->records->reviewQuestMap.Find(questIndex));
}

bool GameRules::HasDailyQuestClear(int questIndex) {
    return Game::PlayerData()->records->GetDailyQuestCount(questIndex).left <= 0;
}

bool GameRules::CanAccessVipBossQuest(const VipBossData* boss) {
    // The boss is open from its exact time on. The star check also stops a player without records
    // here, before the daily list is read.
    if (!boss || DateTimeUtils::UtcNowTimestampSync() < boss->time || GetQuestStar(boss->unlock) < 3) return false;
    auto quest = GameTable::Quest->Find(boss->questId);
    if (!quest) return false;
    auto& today = Game::PlayerData()->records->dailyQuestCountList;
    // The day's counts are kept per quest group, but just the boss's own quest closes it: in group
    // 21, a run of quest 202 leaves quest 201 open. A group without an entry has no runs today.
    auto isGroup = [&](auto& count) { return count.type == EQuestType::VipBoss && count.group == quest->QuestGroup; };
    auto count = std::ranges::find_if(today, isGroup);
    return count == today.end() || !count->value.Contains(boss->questId);
}

int GameRules::GetQuestRequireEnergy(int questId, int caculateCount) {
    auto& quest = *GameTable::QuestData(questId);
    auto& records = *Game::PlayerData()->records;
    // Applies the rate once per play and rounds up each time: 10 at a rate of 1.5 becomes 15, then
    // 22.5 becomes 23. The loop also ends once a step changes nothing, as with a rate of 1 or at
    // the largest int, which keeps a play count of two billion cheap.
    auto grown = [&](const char* rate, int plays) {
        float factor = GameTexts::GetParameterTableValue(rate);
        int energy = quest.RequiredEnergy;
        for (int before = -1; plays > 0 && energy != before; --plays) {
            before = energy;
            energy = ToInt(std::ceil(factor * float(energy)));
        }
        return energy;
    };
    auto playsToday = [&] {
        auto [left, total] = records.GetDailyQuestCount(questId);
        return total - left;
    };
    switch (quest.QuestType) {
        case EQuestType::Money:
        case EQuestType::EXP:
        case EQuestType::Material:
            // Counts plays of the whole quest type, not of this quest; a positive caculateCount
            // replaces the recorded count.
            return grown("CHALLENGE_COUNT_RATE", caculateCount > 0 ? caculateCount : records.GetPlayCount(quest.QuestType));
        // Boss costs ignore caculateCount and follow today's runs: with 2 of 4 runs used and a
        // rate of 2, 10 becomes 40.
        case EQuestType::ClanBoss: return grown("CLAN_COUNT_RATE", playsToday());
        case EQuestType::WorldBossA:
        case EQuestType::WorldBossB:
        case EQuestType::WorldBossC: return grown("WM_COUNT_RATE", playsToday());
        default: return quest.RequiredEnergy;
    }
}

// Lists what can be swept, so a new quest type cannot be until it is added here.
// IsSoldierAvailableBattle works the other way round and allows soldiers in a new type.
bool GameRules::IsQuestCanSweep(EQuestType type) {
    switch (type) {
        case EQuestType::AreaMapStage:
        case EQuestType::VipBoss:
        case EQuestType::Money:
        case EQuestType::EXP:
        case EQuestType::Material:
        case EQuestType::Tower:
        case EQuestType::Collab: return true;
        default: return false;
    }
}

bool GameRules::IsSoldierAvailableBattle(EQuestType type) {
    return type != EQuestType::Temple && type != EQuestType::PVP && type != EQuestType::WorldWarPVP;
}

bool GameRules::IsUseLevelRestrict() { return GameTable::ParameterDataInt("PLAYER_CARD_LEVEL_RESTRICT") == 1; }

// The highest cleared place decides, even if a lower one is not cleared: place 4 gives 6 heroes,
// place 1 gives 3, none gives 2. The WorldWar_Attack deck skips the check.
int GameRules::GetDeckAvailableHeroCount(EDeckType type) {
    if (type == EDeckType::WorldWar_Attack) return 6;
    for (int place = 4; place > 0; --place)
        if (HasQuestClear(ToInt(GameTexts::GetParameterTableValue(Format("DECK_FIELD_OPEN_{0}", place))))) return place + 2;
    return 2;
}

// The result points into the player's data, so it must not outlive that data. Null stands for a
// missing clan or war record, or for an unlisted kind.
const NoviceQuestData* GameRules::GetMission(ECareerQuestType kind) {
    auto& player = *Game::PlayerData();
    auto* clan = player.clan ? player.clan->info.get() : nullptr;
    auto* war = player.worldwar.get();
    switch (kind) {
        case ECareerQuestType::NoviceQuest: return &player.records->noviceQuestMap;
        case ECareerQuestType::DailyMission: return &player.records->dailyGiftMap;
        case ECareerQuestType::WeeklyMission: return &player.records->weeklyGiftMap;
        case ECareerQuestType::DailyGuildMission: return war ? &war->dailyGiftMap : nullptr;
        case ECareerQuestType::WeeklyGuildMission: return war ? &war->weeklyGiftMap : nullptr;
        case ECareerQuestType::DailyClanMission: return clan ? &clan->dailyGiftMap : nullptr;
        case ECareerQuestType::WeeklyClanMission: return clan ? &clan->weeklyGiftMap : nullptr;
        default: return nullptr;
    }
}

namespace {

// Dropping the last digit of a group gives its story: groups 1011 and 1012 belong to story 101. An
// unknown story gives null.
Shared<const MainStoryData> StoryOfBuilding(int buildingGroupId) { return GameTable::MainStory->Find(buildingGroupId / 10); }

// The last match, or null.
template <class Fits> Shared<CollabInfoData> Collaboration(Fits fits) {
    auto& all = Game::ServerGeneralData()->collabList;
    // Searches from the back, so the later entry wins where several collaborations fit.
    auto found = std::find_if(all.rbegin(), all.rend(), [&](auto& collab) { return fits(*collab); });
    return found == all.rend() ? nullptr : *found;
}

std::vector<Shared<PlayerBuildingData>> BuildingsOf(EBuildingType type) {
    return PlayerBuildings::GetValidBuildings(Game::PlayerData()->buildings->GetByType(type));
}

std::string Production(int amount, int interval) {
    return Format("{0}/{1}", amount, GameRules::GetBuildingProduceUnitMsg(interval));
}

}  // namespace

int GameRules::GetBuildingProduceBase(EBuildingType type) {
    int sum = 0;
    for (auto& building : BuildingsOf(type)) sum += building->Data()->OutputItemCount;
    return sum;
}

std::string GameRules::GetBuildingProduceBaseMsg(const BuildingData& building) {
    return Production(building.OutputItemCount, building.ProduceTimeInterval);
}

// The amount is the sum over the player's buildings, while the interval is that of the first one.
// Without such a building, the first table row of the type supplies the interval, and the amount
// is 0.
std::string GameRules::GetBuildingProduceBaseMsg(EBuildingType type) {
    auto own = BuildingsOf(type);
    auto any = own.empty() ? GameTable::Building->First([=](auto& row) { return row.BuildingType == type; }) : own[0]->Data();
    return Production(GetBuildingProduceBase(type), any ? any->ProduceTimeInterval : 0);
}

std::string GameRules::GetBuildingProduceUnitMsg(int interval) {
    // Whole units only, with the rest dropped: 5400 seconds read as 1 hour, 3599 as 59 minutes.
    if (interval >= 3600) return std::to_string(interval / 3600) + GameTexts::GetMessage("1838");  // "h"
    if (interval >= 60) return std::to_string(interval / 60) + GameTexts::GetMessage("1839");      // "min"
    return std::to_string(interval) + GameTexts::GetMessage("1840");                               // "s"
}

bool GameRules::IsVaildBuilding(int buildingGroupId) { return StoryOfBuilding(buildingGroupId) != nullptr; }

bool GameRules::IsMainBuilding(int buildingGroupId) {
    auto story = StoryOfBuilding(buildingGroupId);
    return story && story->Type != EMainStoryType::Collab;
}

bool GameRules::IsOpenBuilding(int buildingGroupId) {
    auto story = StoryOfBuilding(buildingGroupId);
    // Outside collaborations, a building is open as soon as its story exists. A Collab story also
    // needs an open collaboration whose buildingGroupId is the story number, such as 301 for group
    // 3011.
    if (!story || story->Type != EMainStoryType::Collab) return story != nullptr;
    return Collaboration([&](auto& c) { return c.isCollabOpened() && c.buildingGroupId == buildingGroupId / 10; }) != nullptr;
}

bool GameRules::IsSpecialCollabBuilding(const BuildingData& building) {
    return building.BuildingType != EBuildingType::Collab && !IsMainBuilding(building.BuildingGroup);
}

bool GameRules::IsSpecialCollabBuilding(int buildingGroup) {
    // Judges the group by its first building, so the group needs at least one.
    return IsSpecialCollabBuilding(*GameTable::BuildingDataGroup(buildingGroup).at(0));
}

Shared<CollabInfoData> GameRules::GetCollabData() {
    return Collaboration([](auto& c) { return c.isCollabOpened(); });
}

Shared<CollabInfoData> GameRules::GetCollabData(const game::MainStoryData& story) {
    // A collaboration that is closed still matches, unlike in IsOpenedCollabMainStory below.
    return Collaboration([&](auto& c) { return c.type == ECollabType::AreaMap && c.quest == story.Index; });
}

bool GameRules::IsOpenedCollabMainStory(const game::MainStoryData& story) {
    auto opens = [&](auto& c) { return c.isCollabOpened() && c.type == ECollabType::AreaMap && c.quest == story.Index; };
    return Collaboration(opens) != nullptr;
}

bool GameRules::IsCollabBuildingOpened() {
    return Collaboration([](auto& c) { return c.isCollabOpened() && c.buildingGroupId != 0; }) != nullptr;
}

bool GameRules::IsCollabQuest(int questGroup) {
    return Collaboration([=](auto& c) { return c.quest == questGroup; }) != nullptr;
}

}  // namespace game
