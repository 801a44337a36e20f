// Owns the five stations of a chapter's map. It builds the map when the scene is entered (quest_container.cpp), and plays what
// follows a cleared quest (quest_container_flows.cpp).
#pragma once
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/forward.h"
#include "game/maps/map_utils.h"

namespace game {

class QuestContainer : public Component {
    COMPONENT(QuestContainer, Component)
    FIELDS(stations)

public:
    using Argument = Shared<AreaMapSceneArgument>;
    using Station = Ref<MapStation>;

    // Calls back as soon as the map can be shown, and ends after the flow that the arrival asks for.
    virtual Routine Init(Argument argument, Action<> onReady);

    virtual void ShowVipBossQuest(bool value);
    virtual void ShowStarCrumbs(int index);  // of this station only
    virtual void HideStarCrumbs() { QuestContainer::ShowStarCrumbs(-1); }
    void ClearStarCrumbs();
    void SetLockedEfx(bool value);
    void ClearQuests() { questVipBoss = nullptr; }  // the sign stays on the map

    bool IsAllClear() const;

protected:
    static constexpr auto questBubble = "BEAT_AREA_MONSTER", reviewBubble = "RECOVER_REVIEW_SUCCESS";

    void Start() override;
    Ended Run(Routine routine) { return RunTied(this, std::move(routine)); }

    // The entries: the overview, the return from a quest, one station, and the return from the VIP boss.
    virtual Routine StartInit();
    virtual Routine StartInit(Station station);
    virtual Routine StartInitStation(Station station);
    Routine StartInitVipBoss(Station station);

    // Their steps.
    void Bind(Argument argument, Action<> onReady);
    Station StationOf(int questId) const;  // may be null
    Routine EnterCurrentStation();
    Routine MarkOverviewZones();
    Routine MarkZonesBefore(Station station);
    Routine MarkBeatenZones();
    void MoveCameraAsBeforeResult(const Station& station);
    Routine PlayIntro();
    Routine SelectCurrentStation();

    Routine GenerateLockedEfx(Station station, bool hide);
    Routine GenerateStarCrumbs(bool hide);
    Routine GenerateVipBoss(Station station, int questId, bool hide);
    void ReplaceVipBoss();

    virtual Routine BossClearFlow(Station station);
    virtual Routine QuestClearFlow(Station station);
    Routine StartClearQuestPerform(Station station);
    Routine PlayDefeat(Ref<MapQuest> sign);  // and remove the sign
    void UnlockOperation(bool showNewStation);

    std::vector<Station> stations;
    int stationIndex = -1, clearedQuestId = 0;
    Action<> onLoadReady;

private:
    void OnQuestCleared(const EventArguments& arguments);
    void OnBossSweepCleared(const EventArguments& arguments);
    Routine PerformStationClear(Station station);
    Routine ShowAreaClear();
    Routine SetVipBossStar();
    Routine ShowVipBossNotice();
    const VipBossData* VipBoss() const;  // may be null

    Argument areaMapArgument;
    Ref<AreaMapAnimatorController> mapAnimatorController;
    Ref<AreaMapCameraController> mapCameraController;
    Ref<MapQuestBoss> questVipBoss;
    std::array<std::vector<Ref<MapStarCrumb>>, stationsPerChapter> starCrumbList;
    std::vector<Ref<Object>> lockedEffects;

public:
    // Unused interface (docs/architecture.md)
    std::vector<int> QuestIndexList() const;

protected:
    // Unused interface (docs/architecture.md)
    static Routine GenerateMonster(Ref<MapStage> stage, Action<MapQuest&> onComplete);
    static Routine GenerateBoss(Station station, Action<MapQuestBoss&> onComplete);
};

}  // namespace game
