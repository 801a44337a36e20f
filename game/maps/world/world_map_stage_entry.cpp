#include "game/maps/world/world_map_stage_entry.h"

#include "game/maps/area_map_scene_argument.h"
#include "game/maps/world/ui_world.h"
#include "game/maps/world/world_map_camera.h"
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/shop/offers/ui_collab.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(WorldMapStageEntry)

namespace {

constexpr auto eventIsOver = "2490";
constexpr double entryFade = 0.2;

void EnterIsland() { Game::OpenMiniGame(int(EMiniGame::Explore)); }

void EnterCollab() {
    auto* gate = Game::PlayerUnlock()->Item("COLLAB");
    if (gate && !gate->UnlockCheck()) return;
    if (Game::IsCollabOpened()) OpenScreen<UICollab>();
    else Game::ShowMessageBox("3516", {});  // no collaboration at the moment
}

}  // namespace

void WorldMapStageEntry::Awake() {
    OnMainStoryDifficultyChanged();
    miniGameBtn->OnClick += {this, [this] { Game::OpenMiniGame(stageData->IndexNormal()); }};
    btn->SetInteractable(false);
    miniGameBtn->SetInteractable(false);

    StartCountdowns();
    Game::EventManager().AddEventHandler(EUIEvent::UpdatePlayerData, {this, &WorldMapStageEntry::StartCountdowns},
                                         CacheMethod::CacheUntilSceneExit);
    Game::EventManager().AddEventHandler(EGameSettingEvent::MainStoryDifficulty,
                                         {this, &WorldMapStageEntry::OnMainStoryDifficultyChanged},
                                         CacheMethod::CacheUntilSceneExit);
}

void WorldMapStageEntry::OnDestroy() { RemoveCountdowns(); }

// A new island or event may begin with a day.
void WorldMapStageEntry::StartCountdowns() {
    RemoveCountdowns();
    auto& island = *Game::PlayerData()->island;
    auto collab = Game::GetCollabData();
    islandTimer = StartCountdown("WORLD_MAP_ISLAND_ENTRY", island.groupId < 1 ? std::nullopt : std::optional(island.deadlineTime),
                                 islandDeadlineText);
    collabTimer =
        StartCountdown("WORLD_MAP_COLLAB_ENTRY", collab ? std::optional(collab->endTime) : std::nullopt, collabDeadlineText);
}

void WorldMapStageEntry::RemoveCountdowns() {
    for (auto& timer : {islandTimer, collabTimer})
        if (timer) timer->Remove();
}

Shared<RealTimer> WorldMapStageEntry::StartCountdown(std::string key, std::optional<std::int64_t> deadline,
                                                     const Ref<NorvaneText>& text) {
    auto showOver = [text] { text->SetText(Game::GetMessage(eventIsOver)); };
    auto showTimeLeft = [text](RealTimer& timer) {
        auto left = timer.RemainingTime();
        text->SetText(Game::GetMessage("2732", left.DaysPart(), left.HoursPart(), left.MinutesPart()));  // "{0}d {1}h {2}m"
    };
    auto seconds = deadline.value_or(0) - DateTimeUtils::UtcNowTimestampSync();
    if (seconds <= 0) {
        showOver();
        return nullptr;
    }
    return MakeShared<RealTimer>(std::move(key), EUpdateFrequency::PerSecond)
        ->Run(double(seconds))
        ->SetCallbacks({this, showTimeLeft}, {this, showOver});
}

void WorldMapStageEntry::OnMainStoryDifficultyChanged() {
    accessibleStageIds = {"collab", "island"};
    for (auto& chapter : Game::GetAccessibleMainStoryData(Game::MainStoryDifficulty()))
        accessibleStageIds.insert(std::to_string(chapter->Index));
}

void WorldMapStageEntry::LateUpdate() {
    if (!WorldMapCamera::Instance) return;  // the chapter list is open over a chapter's map
    auto [id, position] = WorldMapCamera::Instance->GetStage();
    if (id != stageId) {
        if (!stageId.empty()) StartRoutine(this, "transition", IfRunning::Replace, StopWhen::Destroyed, StartHide());
        if (accessibleStageIds.contains(id))
            StartRoutine(this, "transition", IfRunning::Queue, StopWhen::Destroyed, StartShow(id));
        stageId = id;
    }
    if (isHiding) return;
    auto& screen = *rectTransform->ParentRect();
    auto place = screen.ToLocal(position);
    place.x = std::min(place.x, screen.GetRect().Max().x - farthestRight);
    rectTransform->SetLocalPosition(place);
}

Routine WorldMapStageEntry::StartHide() {
    btn->SetInteractable(false);
    miniGameBtn->SetInteractable(false);
    canvasGroup->SetBlocksRaycasts(false);  // an invisible panel must not stop the drag
    isHiding = true;
    KillTweens(canvasGroup);
    FadeTo(canvasGroup, 0, entryFade);
    SetShown(starCrumbEfx, false);
    co_await Seconds(entryFade);
    isHiding = false;
}

Routine WorldMapStageEntry::StartShow(std::string id) {
    auto& content = id == "island" ? islandCanvasGroup : id == "collab" ? collabCanvasGroup : mainstoryCanvasGroup;
    for (auto& group : {mainstoryCanvasGroup, islandCanvasGroup, collabCanvasGroup}) {
        SetShown(group, group == content);
        group->SetAlpha(group == content ? 1 : 0);
    }
    if (id == "island") SetEntrance(&EnterIsland);
    else if (id == "collab") SetEntrance(&EnterCollab);
    else ShowChapter(std::stoi(id));

    canvasGroup->SetBlocksRaycasts(true);
    FadeTo(canvasGroup, 1, entryFade);
    ScaleTo(rectTransform, 1.f, entryFade).From(Vector3());
    co_await Seconds(entryFade);
}

void WorldMapStageEntry::ShowChapter(int index) {
    stageData = GameTable::MainStoryData(index);
    int normal = stageData->IndexNormal();
    btnBg->SetSpriteState(index / 1000);
    Game::SetMiniGameBtnStatus(normal, *miniGameBtn, miniGameText.get());
    SetShown(miniGameClearIcon, UIWorld::IsMiniGameComplete(normal));
    numText->SetText(std::to_string(normal % 100));
    nameText->SetMessageIndex(stageData->MapName);

    bool unlocked = stageData->RequiredQuest == 0 || Game::HasQuestClear(stageData->RequiredQuest);
    lockPanel->SetAlpha(unlocked ? 0 : 1);
    unlockPanel->SetAlpha(unlocked ? 1 : 0);

    auto& player = *Game::PlayerData();
    auto* area = player.records->mainstoryMap.Find(normal);
    securityText->SetText(Format("{0:P0}", area ? area->securityPercentage() : 0));
    prosperityText->SetText(Format("{0:P0}", area ? area->bustlingPercentage() : 0));
    SetShown(starCrumbEfx, stageData->Type == EMainStoryType::Normal && player.starCrumb->HasStarCrumb(normal));

    miniGameBtn->SetInteractable(true);
    if (unlocked) SetEntrance({this, [this] { Game::LoadScene(MakeShared<AreaMapSceneArgument>(stageData, true, 0)); }});
}

void WorldMapStageEntry::SetEntrance(Action<NorvaneButton&> enter) {
    btn->SetInteractable(true);
    SetClickHandler(btn, std::move(enter));
}

}  // namespace game
