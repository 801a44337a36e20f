/*
 * Finds the current hour slot of star crumbs, tells whether a stage still has one to collect, and
 * keeps the related prompt nodes up to date. UpdateCrumbMap replaces all slots, rebuilds the nodes
 * and restarts the timers, while UpdateCrumbData only patches crumbs within known slots. Queries
 * go through CurrentHour, which reads the synchronized clock, and the timers refresh the nodes
 * when a later slot begins.
 */
#include "game/player/records/player_star_crumb.h"

#include "framework/core/time/date_time_utils.h"
#include "framework/core/time/timers.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/story/main_story_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerStarCrumb)

int PlayerStarCrumb::CurrentHour() {
    int hour = DateTimeUtils::NowSync().Hour();
    // Takes the last slot that has begun. With slots 8 and 20, hour 21 gives 20, hour 5 counts as
    // 29 and also gives 20, and hour 7 gives -1. An empty map gives -1 too.
    auto later = crumbMap.upper_bound(hour < 6 ? hour + 24 : hour);  // the day begins at six
    return currentHour = later == crumbMap.begin() ? -1 : std::prev(later)->first;
}

const PlayerStarCrumb::Crumbs* PlayerStarCrumb::CurrentData() {
    int hour = CurrentHour();
    return hour < 0 ? nullptr : &crumbMap.at(hour);
}

bool PlayerStarCrumb::HasStarCrumb(int stageId) {
    if (GameTable::MainStoryData(stageId)->Type == EMainStoryType::Collab) {
        LogInfo(Format("指定ID[{0}]為活動ID,沒有星屑功能", stageId));  // an event has no star crumbs
        return false;
    }
    auto* crumbs = CurrentData();
    // The underscore keeps stage 101 from matching the crumbs of a stage 1011.
    auto area = std::to_string(stageId) + "_";
    return crumbs &&
           std::ranges::any_of(*crumbs, [&](auto& crumb) { return crumb.second == 0 && crumb.first.starts_with(area); });
}

void PlayerStarCrumb::UpdateCrumbMap(CrumbMap source) {
    crumbMap = std::move(source);
    // Cleared before the rebuild so that no node of the previous map remains.
    Game::PromptMainstoryStarCrumb.ClearNode();
    for (auto& chapter : Game::GetOpenedMainStoryData(EMainStoryDifficulty::Level1)) {
        auto area = Game::PromptMainstory.GetNode(chapter->Index);
        // Stations are padded to two digits, so chapter 101 yields "101_01" to "101_05", the form
        // that crumb ids begin with.
        for (int station = 1; station <= 5; ++station)
            Game::PromptMainstoryStarCrumb.AddOrUpdateNode(Format("{0}_{1:00}", chapter->Index, station), area);
    }
    ResetTimers();
}

void PlayerStarCrumb::UpdateCrumbData(const CrumbMap& source) {
    for (auto& [hour, crumbs] : source) {
        auto slot = crumbMap.find(hour);
        if (slot == crumbMap.end()) {
            LogWarning(Format("star crumbs for an unknown hour: {0}", hour));
            continue;
        }
        for (auto& [id, state] : crumbs) {
            slot->second[id] = state;
            // Crumb "1001_02_ab" belongs to station "1001_02".
            if (id.size() > 3) Game::PromptMainstoryStarCrumb.AddOrUpdateNode(id.substr(0, id.size() - 3));
        }
    }
}

void PlayerStarCrumb::ResetTimers() {
    // The member is emptied first, so the loop works on a list that nothing else refers to.
    for (auto& timer : std::exchange(timers, {})) timer->Remove();
    auto now = DateTimeUtils::UtcNowTimestampSync();
    auto today = DateTimeUtils::NowSync().Date();
    for (auto& [hour, crumbs] : crumbMap) {
        // Counted from calendar midnight, not from six as in CurrentHour: at 5:30 the slots 8 and
        // 20 are both still ahead.
        auto begins = DateTimeUtils::DataTimeLocalToUnix(today + TimeSpan::Hours(hour));
        if (begins <= now) continue;
        auto timer = MakeShared<RealTimer>(Format("STAR_CRUMB_REFRESH_{0}", hour), EUpdateFrequency::PerSecond);
        timer->Run(double(begins - now));
        timer->AddCompleteEvent([] {
            if (Game::PlayerData()) Game::PromptMainstoryStarCrumb.UpdateAllNodes();  // the timer may outlive the session
        });
        timers.push_back(timer);
    }
}

}  // namespace game
