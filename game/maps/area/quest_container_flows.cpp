// What the map plays after a quest or the VIP boss has been cleared.
#include "game/maps/area/area_map_animator_controller.h"
#include "game/maps/area/area_map_camera_controller.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/map_signs.h"
#include "game/maps/area/map_station.h"
#include "game/maps/area/quest_container.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/ui/common/notices/notice_windows.h"

namespace game {

void QuestContainer::OnQuestCleared(const EventArguments& arguments) {
    auto* questId = arguments.Get<int>(0);
    // The event must carry at least two arguments, although only the first is read.
    if (!questId || arguments.Count() < 2) {
        LogWarning("QuestCleared args length error");
        return;
    }
    // Stored in the field because StartClearQuestPerform and ShowAreaClear read it from there.
    clearedQuestId = *questId;
    auto station = StationOf(clearedQuestId);
    if (!station) return;
    AreaMainUI().RefreshAfterClear();
    StartRoutine(this, "flow", IfRunning::Parallel, StopWhen::Destroyed, QuestClearFlow(station));
}

void QuestContainer::OnBossSweepCleared(const EventArguments& arguments) {
    auto* questId = arguments.Get<int>(0);
    if (!questId) {
        LogWarning("VipBossCleared args length error");
        return;
    }
    stationIndex = StationOfVipBoss(*questId);
    // A negative index turns into a huge unsigned number and fails the comparison, so no flow
    // starts.
    if (auto index = std::size_t(stationIndex); index < stations.size())
        StartRoutine(this, "flow", IfRunning::Parallel, StopWhen::Destroyed, BossClearFlow(stations[index]));
}

Routine QuestContainer::QuestClearFlow(Station station) {
    stationIndex = station->StationIndex();
    co_await Run(AreaMainUI().ShowDiamondReward(questBubble));
    co_await Run(StartClearQuestPerform(station));
}

Routine QuestContainer::StartClearQuestPerform(Station station) {
    bool firstClear = Game::PlayerRecordCache()->GetQuestStar(clearedQuestId) == 0;
    // The station's cut scene is only for the first win over its own boss. The first clear of
    // another quest goes through ShowAreaClear, and a repeat goes straight to the buttons.
    if (firstClear && clearedQuestId == station->QuestIndex() && station->IsBossCleared()) {
        co_await Run(PerformStationClear(station));
        co_return;
    }
    if (firstClear) co_await Run(ShowAreaClear());
    // Input stays off during the frame that SelectCurrentStation waits for, until the selection is
    // made.
    ScopedInputOff inputOff;
    UnlockOperation(false);
    co_await Run(SelectCurrentStation());
}

Routine QuestContainer::PerformStationClear(Station station) {
    ScopedInputOff inputOff;
    Completion played;
    mapCameraController->PlayStationCutScene(stationIndex, played.Callback());
    // Started before the wait, so the sound runs along with the cut scene.
    if (!station->ClearSfx().empty()) Game::PlayOneShotSFX(station->ClearSfx());
    co_await played.Wait();
    co_await Run(ShowAreaClear());

    // Moves the focus to the next station, and the clamp holds it at the last: of five, 0 becomes
    // 1 and 4 stays 4.
    stationIndex = std::clamp(stationIndex + 1, 0, int(stations.size()) - 1);
    bool isAllClear = IsAllClear();
    AreaMainUI().ShowUI(!isAllClear);
    Completion arrived;
    mapCameraController->PlayCameraToStartPoint(1, arrived.Callback());
    // Shows the lock effects that MarkZonesBefore created hidden, while the camera is still
    // travelling.
    SetLockedEfx(true);
    co_await arrived.Wait();
    inputOff.Release();

    if (isAllClear) {
        mapAnimatorController->PlayFirework();
        // The buttons are unlocked only when this callback runs, unlike in the other branch.
        AreaMainUI().OnOpenAllClear({this, [this] { UnlockOperation(false); }});
    } else {
        // With the reference gone, ShowVipBossQuest and ReplaceVipBoss no longer act on the sign.
        ClearQuests();
        AreaMainUI().ShowFriend(true);
        UnlockOperation(true);
    }
}

Routine QuestContainer::ShowAreaClear() {
    auto reward = GameTable::QuestData(clearedQuestId)->RewardIconType;
    if (reward == EAreaRewardType::None || reward == EAreaRewardType::NewSystem) co_return;
    // PerformStationClear calls this with input off, so it is turned on for the window, which the
    // player has to close.
    ScopedInputOn inputOn;
    Completion closed;
    Game::AreaMapManager->UIManager().OpenClearUI(closed.Callback());
    co_await closed.Wait();
}

Routine QuestContainer::BossClearFlow(Station) {
    ScopedInputOff inputOff;
    co_await Run(SetVipBossStar());
    // Released once the defeat has played, before the notice waits to be closed.
    inputOff.Release();
    co_await Run(ShowVipBossNotice());
}

// Without a sign on the map, PlayDefeat ends at once.
Routine QuestContainer::SetVipBossStar() { return PlayDefeat(questVipBoss.get()); }

Routine QuestContainer::PlayDefeat(Ref<MapQuest> sign) {
    if (!sign) co_return;
    Game::PlayOneShotSFX("sou_037");
    co_await Run(sign->PlayStar(4));
    co_await Seconds(1.5);
    // Checked again because the sign may have been destroyed during the waits, for example by
    // ReplaceVipBoss.
    if (sign) sign->GetObject().Destroy();
}

Routine QuestContainer::ShowVipBossNotice() {
    auto* cached = Game::PlayerRecordCache()->GetMainStory("vip_boss");
    if (!cached) co_return;
    // Both states are copied before RemoveMainStory drops the entry they are read from. Missing
    // old data counts as a default record.
    PlayerMainStoryData before = cached->OldData ? *cached->OldData : PlayerMainStoryData(), after = cached->NewData;
    Game::PlayerRecordCache()->RemoveMainStory("vip_boss");
    // Only a rise in security is announced. The entry is already removed, so the same change is
    // not announced twice.
    if (after.security <= before.security) co_return;
    AreaMainUI().SetUI();  // after a sweep, its security bar is out of date

    auto notice = co_await FetchScreen<UINoticeVipBossClear>();
    if (!notice) co_return;
    ScopedInputOn inputOn;
    Completion closed;
    notice->Set(areaMapArgument->MainStoryData->NameMsg(), before.securityPercentage(), after.securityPercentage());
    notice->Open(closed.Callback());
    co_await closed.Wait();
}

void QuestContainer::UnlockOperation(bool showNewStation) {
    StationGrid grid;
    for (auto& station : stations) {
        auto& row = grid.emplace_back();
        // The last slot of a row is kept for the boss: in a row of four, slots 0 to 2 hold the
        // stages and slot 3 the boss. A station with fewer stages than that makes at() throw.
        for (std::size_t i = 0; i + 1 < row.size(); ++i)
            row[i] = {station->Stages().at(i)->QuestIndex(), station->Stages().at(i)->BattleUnitIndex()};
        row.back() = {station->QuestIndex(), station->BattleUnitIndex()};
    }
    AreaMainUI().AddQuestStationButton(grid, showNewStation);
    AreaMainUI().CheckAppear();
}

}  // namespace game
