#include "game/maps/area/area_map_manager.h"
#include "game/maps/area/map_signs.h"
#include "game/maps/area/quest_container.h"
#include "game/maps/area_ui/area_selection.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/ui/quest/entry/ui_quest_info.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

// The sample player has finished chapters 101 and 102, and is at the first station of 103.
class ChapterMapTest : public ScreensTest {
protected:
    static void Load(SceneArguments arguments) {
        Game::LoadScene(std::move(arguments));
        Until([] { return !Game::IsLoadingScene(); });
        StepFrames(6);
    }
    static Shared<AreaMapSceneArgument> Chapter(int index, int clearedQuest = 0) {
        return MakeShared<AreaMapSceneArgument>(GameTable::MainStoryData(index), clearedQuest == 0, clearedQuest);
    }
    template <class Screen> static bool IsPlayable() {
        auto* top = Top<Screen>();
        return top && top->template Get<CanvasGroup>()->BlocksRaycasts() && EventSystem::enabled && Clock::Scale() == 1;
    }
};

TEST_F(ChapterMapTest, EveryArrivalEndsWithThePlayerInControl) {
    const struct {
        const char* name;
        int chapter, clearedQuest;
        std::size_t stations;
    } cases[] = {{"a finished chapter", 101, 0, 5},
                 {"a replayed boss", 101, 10124, 5},
                 {"a quest of no station", 101, 2001, 5},
                 {"a VIP boss that is still alive", 101, 70014, 5},
                 {"a collaboration", 9101, 0, 1}};
    for (auto& c : cases) {
        Load(Chapter(c.chapter, c.clearedQuest));
        EXPECT_TRUE(IsPlayable<UIAreaMapMain>()) << c.name;
        EXPECT_EQ(AreaMainUI().GetObject().GetAllInChildren<AreaSelection>(false).size(), c.stations) << c.name;
    }
}

TEST_F(ChapterMapTest, DamagedCrumbKeysAreSkipped) {
    log.ExpectError("101_01_99");
    log.ExpectError("101_01_x");
    for (auto& [hour, crumbs] : Game::PlayerData()->starCrumb->crumbMap)
        crumbs = {{"101_01_99", 0}, {"101_01_x", 0}, {"101_01_02", 0}};
    Load(Chapter(101));
    EXPECT_TRUE(IsPlayable<UIAreaMapMain>());
    EXPECT_EQ(Game::AreaMapManager->QuestContainer()->GetObject().GetAllInChildren<MapStarCrumb>().size(), 1u);
}

TEST_F(ChapterMapTest, AJumpOnTheOpenMapOpensTheQuestWithoutReloading) {
    Load(Chapter(103));
    Ref<AreaMapManager> scene = Game::AreaMapManager;
    for (int quest : {10311, 10351}) {  // the second one's station is not listed yet
        Game::GotoAreaMap(quest);
        StepFrames(3);
        ASSERT_TRUE(IsPlayable<UIQuestInfo>()) << quest;
        Top<UIQuestInfo>()->GetBackButtonClick();
        StepFrames(1);
        EXPECT_TRUE(scene && IsPlayable<UIAreaMapMain>()) << quest;
    }
}

TEST_F(ChapterMapTest, LeavingDuringTheConstructionRestoresTime) {
    Load(Chapter(101));
    AreaMainUI().OpenConstruct();
    ASSERT_EQ(Clock::Scale(), 0);
    Load(Chapter(102));
    EXPECT_TRUE(IsPlayable<UIAreaMapMain>());
}

}  // namespace
}  // namespace game
