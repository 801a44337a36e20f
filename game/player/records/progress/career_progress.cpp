// Merges mission, pass and badge progress from server responses.
#include "framework/core/prompt/prompt_manager.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/rewards/career_quest_table.h"
#include "game/ui/progression/achievements/badge_records.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// Finds an existing entry and throws if there is none, so a reply cannot create a pass or badge
// that the player's records lack.
template <class Map, class Key> auto& Held(Map& map, Key key) {
    if (auto* entry = map.Find(key)) return *entry;
    throw std::out_of_range(Format("the player's records have no entry {0}", int(key)));
}

// Replaces the stored counts only if the reply carries the map, even an empty one. The result
// tells the caller whether its prompt needs a check.
bool Take(const Maybe<CareerProgress>& given, NoviceQuestData& to) {
    if (given) to.recordMap = *given;
    return bool(given);
}

// Accepts null, so callers can pass on a node lookup that found nothing.
void Check(const PromptNode::Pointer& node) {
    if (node) node->Check();
}

// Throws when the player has no clan or the clan has no info, so callers must first know that clan
// progress was sent.
ClanInfo& Clan() {
    auto& clan = Game::PlayerData()->clan;
    return clan && clan->info ? *clan->info : throw std::logic_error("the player is in no clan");
}

}  // namespace

// The handler covers the whole body. An exception from Held or Clan skips everything after it,
// including the closing UpdateCareerQuest event: an unknown pass group, for example, leaves
// badges, camps, clan and collection as they were.
void PlayerRecords::UpdateCareerRecord(const CareerRecordData& source) try {
    using enum ECareerQuestType;
    Take(source.novice, noviceQuestMap);
    Take(source.hard, hardQuestMap);
    Take(source.peak, peakQuestMap);
    // The counts are stored before the node is checked and the event is sent, so both see the new
    // progress.
    if (Take(source.daily, dailyGiftMap)) {
        Check(Game::GetCycleRewardNode(DailyMission));
        Game::EventManager().SendEvent(EUIEvent::UpdateQuickGuideContent);
    }
    if (Take(source.weekly, weeklyGiftMap)) Check(Game::GetCycleRewardNode(WeeklyMission));
    if (source.pass)
        for (auto& [group, progress] : *source.pass) {
            // Only the progress is replaced; claimed rewards and bought points of the pass stay.
            Held(eventPassMap, group).recordMap = progress;
            Game::AddOrUpdateNoviceQuestNode(EventPass, group);
        }
    if (source.badge)
        for (auto& [type, progress] : *source.badge) UpdateBadgeRecordMap(type, progress);
    // Camp progress is ignored while the player has no world war record.
    if (auto& war = Game::PlayerData()->worldwar) {
        if (Take(source.dailyCamp, war->dailyGiftMap)) Check(Game::GetWorldWarCycleRewardNode(DailyGuildMission));
        if (Take(source.weeklyCamp, war->weeklyGiftMap)) Check(Game::GetWorldWarCycleRewardNode(WeeklyGuildMission));
    }
    // Presence is tested before Clan() is called, since a player without a clan would otherwise
    // throw on every reply.
    if (source.dailyClan && Take(source.dailyClan, Clan().dailyGiftMap)) Check(Game::GetClanQuestNode(DailyClanMission));
    if (source.weeklyClan && Take(source.weeklyClan, Clan().weeklyGiftMap)) Check(Game::GetClanQuestNode(WeeklyClanMission));
    if (Take(source.collect, collectMap)) Game::UpdateAllHeroAlbumNode();
    Game::EventManager().SendEvent(EUIEvent::UpdateCareerQuest);
} catch (const std::exception& e) {  // updates applied so far are kept
    LogError(std::string("PlayerRecords.UpdateCareerRecord: ") + e.what());
}

void PlayerRecords::UpdateBadgeRecordMap(EBadgeType type, const CareerProgress& map) {
    // Throws for an unknown badge type. UpdateCareerRecord catches that, while a direct caller
    // receives the exception.
    Held(badgeMap, type).recordMap = map;
    if (type == EBadgeType::pvp) Game::PromptManager().CheckNode("pvp_reward");
    if (type == EBadgeType::quest) UpdateLordBadgeNodes(type);
}

void PlayerRecords::UpdateBadgeRewardList(EBadgeType type, const std::set<int>& list) {
    Held(badgeMap, type).rewardList = list;
    if (type == EBadgeType::pvp) Game::PromptManager().CheckNode("pvp_reward");
}

void PlayerRecords::UpdateAchievementScore(EBadgeType type, const Maybe<OrderedMap<int, int>>& score) {
    if (score) Held(badgeMap, type).score = *score;
    // Sent even when the reply has no score, so listeners hear of every call that does not throw.
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateAchievementScore);
}

void PlayerRecords::UpdateHeroBadgeData(const Maybe<BadgeData>& data) {
    // Replaces the whole badge, claimed rewards and score included, and creates the entry if
    // needed, unlike the methods that use Held.
    if (data) badgeMap[EBadgeType::hero] = *data;
}

}  // namespace game
