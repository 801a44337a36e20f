/*
 * Runs the map of a collaboration chapter with the base container's steps, leaving out star crumbs
 * and the VIP boss. Init opens the current station if no quest was cleared, and otherwise uses the
 * cleared id to choose the overview, the normal quest flow or the daily quest flow. Daily quest
 * signs are held by station, and one is dropped once its defeat has played.
 */
#include "game/maps/area/quest_container_collab.h"

#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/map_signs.h"
#include "game/maps/area/map_station.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(QuestContainerCollab)

Routine QuestContainerCollab::Init(Argument argument, Action<> onReady) {
    Bind(std::move(argument), std::move(onReady));
    if (clearedQuestId < 1) {
        co_await Run(EnterCurrentStation());
        co_return;
    }
    auto station = StationOf(clearedQuestId);
    if (!station) co_await Run(StartInit());
    else if (clearedQuestId == station->DailyQuestIndex()) co_await Run(StartInitDailyQuest(station));
    else co_await Run(StartInit(station));
}

Routine QuestContainerCollab::StartInit() {
    stationIndex = -1;
    co_await Run(MarkOverviewZones());
    onLoadReady();
    co_await Run(PlayIntro());
    co_await Run(AreaMainUI().ShowDiamondReward(reviewBubble));
    UnlockOperation(false);
}

Routine QuestContainerCollab::StartInit(Station station) {
    co_await Run(MarkZonesBefore(station));
    MoveCameraAsBeforeResult(station);
    onLoadReady();
    co_await Run(QuestClearFlow(station));
}

Routine QuestContainerCollab::StartInitDailyQuest(Station station) {
    // Set by hand, because MarkBeatenZones, unlike MarkZonesBefore, leaves stationIndex alone.
    stationIndex = station->StationIndex();
    co_await Run(MarkBeatenZones());
    MoveCameraAsBeforeResult(station);
    onLoadReady();
    co_await Run(SetDailyQuestStar());
    UnlockOperation(false);
}

Routine QuestContainerCollab::BossClearFlow(Station) {
    ScopedInputOff inputOff;
    co_await Run(SetDailyQuestStar());
}

Routine QuestContainerCollab::SetDailyQuestStar() {
    // Copied, because stationIndex may change while the defeat plays, and the entry erased must be
    // the one that was played.
    int station = stationIndex;
    // Checking contains first keeps the operator[] below from adding an empty entry.
    if (!dailyQuestDic.contains(station) || !IsDailyQuestCleared(station)) co_return;
    co_await Run(PlayDefeat(dailyQuestDic[station]));
    dailyQuestDic.erase(station);
}

bool QuestContainerCollab::IsDailyQuestCleared(int stationId) const {
    return stations.at(std::size_t(stationId))->IsDailyQuestCleared();
}

void QuestContainerCollab::ShowDailyQuests(int index) {
    for (auto& [station, sign] : dailyQuestDic)
        if (sign) SetShown(sign, station == index);
}

}  // namespace game
