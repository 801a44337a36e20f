/*
 * Builds a chapter's map when the scene is entered and keeps its lock effects, star crumbs and VIP
 * boss sign for later steps. Init stores the argument and then picks one entry: the return from a
 * cleared quest or VIP boss, a requested quest, or the current station. An entry marks the zones,
 * spawns its objects, calls onLoadReady so that the map can be shown, and then plays its flow or
 * unlocks the buttons. The steps share stationIndex, the station in focus or -1 for none, so it
 * has to be set before the camera or the selection reads it.
 */
#include "game/maps/area/quest_container.h"

#include "game/maps/area/area_map_animator_controller.h"
#include "game/maps/area/area_map_camera_controller.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/map_signs.h"
#include "game/maps/area/map_station.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(QuestContainer)

void QuestContainer::Start() {
    auto& events = Game::EventManager();
    events.AddEventHandler(EUIEvent::VipBossCleared, {this, &QuestContainer::OnBossSweepCleared},
                           CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(EUIEvent::QuestCleared, {this, &QuestContainer::OnQuestCleared}, CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(EUIEvent::UpdatePlayerData, {this, &QuestContainer::ReplaceVipBoss}, CacheMethod::CacheUntilSceneExit);
}

Routine QuestContainer::Init(Argument argument, Action<> onReady) {
    // Comes first, since the steps below need the controllers and clearedQuestId. The argument is
    // copied, not moved, because the branches still read its QuestIndex.
    Bind(argument, std::move(onReady));
    AreaMainUI().CheckStarRewardEfx();
    AreaMainUI().SetFriend(stations);

    if (clearedQuestId >= 1) {
        auto* boss = VipBoss();
        // The cleared quest counts as the VIP boss only if it is the recorded one and can no
        // longer be accessed. An id that fits neither a station nor this boss leads to the
        // overview.
        bool bossBeaten = boss && boss->questId == clearedQuestId && !Game::CanAccessVipBossQuest(boss);
        if (auto station = StationOf(clearedQuestId)) co_await Run(StartInit(station));
        else if (bossBeaten) co_await Run(StartInitVipBoss(stations.at(std::size_t(StationOfVipBoss(clearedQuestId)))));
        else co_await Run(StartInit());
    } else if (argument->QuestIndex >= 1) {
        auto station = StationOf(argument->QuestIndex);
        co_await Run(station ? StartInitStation(station) : StartInit());
        // Opened after the entry has ended, so the map is already set up behind the quest window.
        Game::OpenQuestInfoUI(GameTable::QuestData(argument->QuestIndex), false, 0);
    } else {
        co_await Run(EnterCurrentStation());
    }
}

void QuestContainer::Bind(Argument argument, Action<> onReady) {
    areaMapArgument = std::move(argument);
    onLoadReady = std::move(onReady);
    mapAnimatorController = Game::AreaMapManager->MapAnimatorController();
    mapCameraController = Game::AreaMapManager->CameraController();
    clearedQuestId = areaMapArgument->ClearQuestIndex;
}

Routine QuestContainer::EnterCurrentStation() {
    // Only bosses count here, not stages: with the bosses of stations 0 and 1 beaten, station 2 is
    // current. If all are beaten, the overview opens, and as StartInit is virtual, a derived
    // container gets its own.
    auto current = std::ranges::find_if(stations, [](auto& station) { return !station->IsBossCleared(); });
    if (current == stations.end()) {
        co_await Run(StartInit());
        co_return;
    }
    co_await Run(StartInitStation(*current));
    // Has to follow StartInitStation, which sets stationIndex and adds the buttons that are
    // selected here.
    co_await Run(SelectCurrentStation());
}

Routine QuestContainer::StartInit() {
    // Unlike in EnterCurrentStation, an uncleared stage also keeps a station open, even if its
    // boss is beaten. With nothing left open the index is -1.
    auto open = std::ranges::find_if(stations, [](auto& s) { return !s->IsAllStageCleared() || !s->IsBossCleared(); });
    stationIndex = open == stations.end() ? -1 : (*open)->StationIndex();
    co_await Run(MarkOverviewZones());
    // Crumbs and the VIP boss start hidden in the overview. ShowStarCrumbs and ShowVipBossQuest
    // can reveal them later.
    co_await Run(GenerateStarCrumbs(true));
    if (auto* boss = VipBoss(); Game::CanAccessVipBossQuest(boss))
        co_await Run(GenerateVipBoss(stations.at(std::size_t(StationOfVipBoss(boss->questId))), boss->questId, true));
    // Called before the intro, because PlayIntro may wait for a whole cut scene, which is meant to
    // be seen.
    onLoadReady();

    co_await Run(PlayIntro());
    UnlockOperation(false);
    co_await Run(AreaMainUI().ShowDiamondReward(reviewBubble));
    AreaMainUI().ShowFriend(true);
}

Routine QuestContainer::StartInit(Station station) {
    co_await Run(MarkZonesBefore(station));
    // The camera is placed before onLoadReady, so the map first appears as it was before the
    // result, and the flow then plays the change.
    MoveCameraAsBeforeResult(station);
    co_await Run(GenerateStarCrumbs(false));
    onLoadReady();
    co_await Run(QuestClearFlow(station));
}

Routine QuestContainer::StartInitStation(Station station) {
    co_await Run(MarkZonesBefore(station));
    // Relies on MarkZonesBefore having set stationIndex.
    mapCameraController->MoveCameraToStationPoint(stationIndex, station->IsBossCleared());
    co_await Run(GenerateStarCrumbs(false));
    onLoadReady();
    UnlockOperation(false);
}

Routine QuestContainer::StartInitVipBoss(Station station) {
    stationIndex = station->StationIndex();
    co_await Run(MarkBeatenZones());
    mapCameraController->MoveCameraToStationPoint(stationIndex, true);
    // The beaten boss is spawned once more, so that SetVipBossStar has a sign to play the defeat
    // on and remove.
    co_await Run(GenerateVipBoss(station, clearedQuestId, false));
    co_await Run(GenerateStarCrumbs(false));
    onLoadReady();

    co_await Run(SetVipBossStar());
    co_await Run(ShowVipBossNotice());
    UnlockOperation(false);
}

// A zone is unlocked only when its stages and its boss are all cleared; any other gets a visible
// lock effect.
Routine QuestContainer::MarkOverviewZones() {
    for (auto& station : stations) {
        if (station->IsAllStageCleared() && station->IsBossCleared())
            mapAnimatorController->TransferStationState(station->StationIndex(), ELocationState::Unlocked);
        else co_await Run(GenerateLockedEfx(station, false));
    }
}

Routine QuestContainer::MarkZonesBefore(Station station) {
    stationIndex = station->StationIndex();
    // Unlocks the earlier zones without asking whether they are cleared: station 3 unlocks 0, 1
    // and 2. The station's own zone is not changed here.
    for (int i = 0; i < stationIndex; ++i) mapAnimatorController->TransferStationState(i, ELocationState::Unlocked);
    // The effects are created hidden, for later stations as well as this one if its boss is
    // unbeaten. PerformStationClear shows them through SetLockedEfx.
    for (auto& other : stations)
        if (!other->IsBossCleared()) co_await Run(GenerateLockedEfx(other, true));
}

// Goes by the boss alone, so a station with an uncleared stage is unlocked too, unlike in
// MarkOverviewZones.
Routine QuestContainer::MarkBeatenZones() {
    for (auto& station : stations) {
        if (station->IsBossCleared())
            mapAnimatorController->TransferStationState(station->StationIndex(), ELocationState::Unlocked);
        else co_await Run(GenerateLockedEfx(station, true));
    }
}

void QuestContainer::MoveCameraAsBeforeResult(const Station& station) {
    // Asks the record cache and not IsBossCleared, which may already count the win that is about
    // to be played. StartClearQuestPerform relies on the same difference.
    bool wasCleared = Game::PlayerRecordCache()->GetQuestStar(station->QuestIndex()) > 0;
    mapCameraController->MoveCameraToStationPoint(station->StationIndex(), wasCleared);
}

Routine QuestContainer::PlayIntro() {
    if (!areaMapArgument->UseIntro) {
        mapCameraController->MoveCameraToStartPoint();
        co_return;
    }
    Completion played;
    mapCameraController->PlaySceneCutIntro(played.Callback());
    co_await played.Wait();
}

Routine QuestContainer::SelectCurrentStation() {
    co_await NextFrame();  // the new buttons start first
    AreaMainUI().SelectStation(stationIndex, false);
}

Routine QuestContainer::GenerateLockedEfx(Station station, bool hide) {
    auto onLoaded = [=, this](Object& effect) {
        effect.SetActive(!hide);
        lockedEffects.emplace_back(&effect);
    };
    return station->GenerateLockedEfx({this, onLoaded});
}

Routine QuestContainer::GenerateStarCrumbs(bool hide) {
    for (auto& station : stations) {
        // The crumb is filed under its station's index, which is how ShowStarCrumbs picks a
        // station. An index of stationsPerChapter or more makes at() throw.
        auto keep = [this, hide, index = std::size_t(station->StationIndex())](MapStarCrumb& crumb) {
            crumb.GetObject().SetActive(!hide);
            // One expiring crumb clears the crumbs of all stations, not just its own.
            crumb.SetExpiredCallback({this, &QuestContainer::ClearStarCrumbs});
            starCrumbList.at(index).emplace_back(&crumb);
        };
        co_await Run(station->GenerateStarCrumbModels({this, keep}));
    }
}

Routine QuestContainer::GenerateVipBoss(Station station, int questId, bool hide) {
    auto onLoaded = [=, this](MapQuestBoss& sign) {
        sign.GetObject().SetActive(!hide);
        questVipBoss = &sign;
    };
    return station->GenerateVipBossModel(questId, {this, onLoaded});
}

// A new day has another boss, at another station.
void QuestContainer::ReplaceVipBoss() {
    // Without a sign on the map there is nothing to replace, and an update that keeps the same
    // boss changes nothing either.
    auto* boss = questVipBoss ? VipBoss() : nullptr;
    if (!boss || questVipBoss->QuestId() == boss->questId) return;
    // The reference is emptied before the object is destroyed, so no other method reaches the old
    // sign while the new one loads.
    auto& former = std::exchange(questVipBoss, nullptr)->GetObject();
    // Read before Destroy, so that the new sign can take over the old one's visibility.
    bool isHidden = !former.ActiveSelf();
    former.Destroy();
    // -1 stands for no accessible boss. It still goes to MarkVipBoss before the early return, so
    // the UI is told in both cases.
    int station = Game::CanAccessVipBossQuest(boss) ? StationOfVipBoss(boss->questId) : -1;
    AreaMainUI().MarkVipBoss(station);
    if (station < 0) return;
    StartRoutine(this, "VIP boss", IfRunning::Replace, StopWhen::Destroyed,
                 GenerateVipBoss(stations.at(std::size_t(station)), boss->questId, isHidden));
}

Routine QuestContainer::GenerateMonster(Ref<MapStage> stage, Action<MapQuest&> onComplete) {
    return stage->GenerateMonsterModel(std::move(onComplete));
}

Routine QuestContainer::GenerateBoss(Station station, Action<MapQuestBoss&> onComplete) {
    return station->GenerateMonsterModel(std::move(onComplete));
}

void QuestContainer::ShowVipBossQuest(bool value) {
    if (questVipBoss) SetShown(questVipBoss, value);
}

void QuestContainer::ShowStarCrumbs(int index) {
    // An index of -1 matches no station and so hides every crumb, which is how HideStarCrumbs
    // works.
    for (int station = 0; auto& crumbs : starCrumbList) {
        for (auto& crumb : crumbs)
            if (crumb) SetShown(crumb, station == index);
        ++station;
    }
}

void QuestContainer::ClearStarCrumbs() {
    // Each list is emptied before its crumbs are destroyed, so a second expiry callback finds none
    // left and just hides the prompt again.
    for (auto& crumbs : starCrumbList)
        for (auto& crumb : std::exchange(crumbs, {}))
            if (crumb) crumb->GetObject().Destroy();
    AreaMainUI().ShowStarCrumbPrompt(false);
}

void QuestContainer::SetLockedEfx(bool value) {
    for (auto& effect : lockedEffects) effect->SetActive(value);
}

QuestContainer::Station QuestContainer::StationOf(int questId) const {
    auto found = std::ranges::find_if(stations, [=](auto& station) { return station->ContainsQuest(questId); });
    return found == stations.end() ? nullptr : *found;
}

std::vector<int> QuestContainer::QuestIndexList() const {
    std::vector<int> quests;
    for (auto& station : stations) {
        // Stages come before their boss, station by station: five stations with three stages each
        // give 20 ids.
        for (auto& stage : station->Stages()) quests.push_back(stage->QuestIndex());
        quests.push_back(station->QuestIndex());
    }
    return quests;
}

bool QuestContainer::IsAllClear() const {
    return std::ranges::all_of(stations, [](auto& station) { return station->IsBossCleared(); });
}

const VipBossData* QuestContainer::VipBoss() const {
    // Looked up on each call and not stored, so ReplaceVipBoss can compare the sign with the boss
    // now on record. Needs Bind to have run.
    return Game::PlayerData()->records->GetVipBoss(areaMapArgument->MainStoryData->Index);
}

}  // namespace game
