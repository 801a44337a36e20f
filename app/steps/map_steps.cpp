// Script steps for the story maps.
#include "app/driver.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/records/battle_result_data.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/map_station.h"
#include "game/maps/area/quest_container.h"
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/area_ui/area_selection.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/maps/world/world_map_camera.h"
#include "game/maps/world/world_map_stage.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/screen.h"

namespace game {
namespace {

// "chapter INDEX QUEST" enters a chapter's map as after winning that quest; 0 for a plain entry.
void EnterChapter(Driver& driver, std::string_view arguments) {
    int chapter = TakeNumber<int>(arguments), cleared = TakeNumber<int>(arguments);
    Game::LoadScene(MakeShared<AreaMapSceneArgument>(GameTable::MainStoryData(chapter), cleared == 0, cleared));
    driver.Step(1);
}

// "clear_quests FIRST LAST" skips the quests of a range of ids, in order.
void ClearQuests(Driver& driver, std::string_view arguments) {
    int first = TakeNumber<int>(arguments), last = TakeNumber<int>(arguments);
    for (int id = first; id <= last; ++id)
        if (GameTable::Quest->Find(id))
            driver.Run(R"(send 910801 {"Status": 1, "skip": true, "QuestId": )" + std::to_string(id) + "}", "clear_quests");
}

// "fight FIRST LAST" plays these quests of the station (the first is 0) with taps alone, and fails unless each is won.
void FightAtStation(Driver& driver, std::string_view arguments) {
    for (int index = TakeNumber<int>(arguments), last = TakeNumber<int>(arguments); index <= last; ++index) {
        driver.Run("read_on questRoot/button", "fight");
        driver.Pick("questRoot", index);
        driver.Run(R"(read_on ui_quest_info/enterBtn
                      press ui_quest_info/enterBtn
                      battle play
                      read_on ui_battle_result/closeButton
                      step 5
                      read_on ui_battle_result/closeButton)",
                   "fight");
        if (Game::BattleInfo->TryGetBattleResultData()->Status != BattleResultData::Won)
            throw DriverError(Format("quest {0} was lost", index));
        driver.Press("ui_battle_result/closeButton");
        driver.UntilGone("ui_battle_result");
    }
}

// "area review | warning | stars" shows the parts of the map's screen that no flow opens, for the first station.
// "area goto QUEST" jumps to a quest as a guide does.
void AreaStep(Driver&, std::string_view arguments) {
    auto kind = TakeWord(arguments);
    auto& screen = AreaMainUI();
    auto& station = *Game::AreaMapManager->QuestContainer()->GetObject().GetInChildren<MapStation>();
    if (kind == "review") {
        StationQuests quests;
        for (std::size_t i = 0; auto& stage : station.Stages()) quests.at(i++) = {stage->QuestIndex(), stage->BattleUnitIndex()};
        quests.back() = {station.QuestIndex(), station.BattleUnitIndex()};
        screen.GetObject().GetInChildren<AreaReview>()->Open(quests);
    } else if (kind == "warning") {
        screen.OnOpenBossWarning({});
    } else if (kind == "stars") {
        std::vector<Vector3> origins;
        for (auto& stage : station.Stages()) origins.push_back(stage->GetTransform().Position());
        StartRoutine(&screen, "stars", IfRunning::Replace, StopWhen::Destroyed, screen.StartPlayGetStar(origins));
    } else if (kind == "goto") {
        Game::GotoAreaMap(TakeNumber<int>(arguments));
    } else {
        throw DriverError("unknown area step " + std::string(kind));
    }
}

void SkipTutorial(Driver& driver, std::string_view) {
    if (!TutorialManager::IsRunning()) throw DriverError("no tutorial is running");
    TutorialManager::instance().Abort();
    driver.Step(0.5);
}

Vector3 StagePosition(std::string_view index) {
    for (auto* stage : World::Main().root.GetAllInChildren<WorldMapStage>())
        if (stage->Index() == index) return stage->GetTransform().Position();
    throw DriverError("the world map has no stage " + std::string(index));
}

// A drag would move the map by a distance that depends on the screen's size.
void ViewStage(Driver& driver, std::string_view index) {
    auto& camera = *WorldMapCamera::Instance;
    camera.FocusOnImmediately(101);
    camera.GetTransform().SetPosition(camera.GetTransform().Position() + StagePosition(index) - StagePosition("101"));
    driver.Step(0.5);
}

[[maybe_unused]] const bool mapStepsAdded =
    Driver::AddStep("view_stage", ViewStage) && Driver::AddStep("chapter", EnterChapter) && Driver::AddStep("area", AreaStep) &&
    Driver::AddStep("clear_quests", ClearQuests) && Driver::AddStep("fight", FightAtStation) &&
    Driver::AddStep("skip_tutorial", SkipTutorial);

}  // namespace
}  // namespace game
