/*
 * Plays small tutorials through the real runner and checks that input, layers and camera are given
 * back however they end. The fixture fills the tutorial table, builds a scene camera and a tagged
 * unit, and counts completion callbacks. A test starts a row with Play, which also steps half a
 * second of frames so that the first focus can settle, and then drives it with taps, events or a
 * change of tags. The runner is a shared instance, so state left by one case can reach the next.
 */
#include "framework/ui/controls/test_finger.h"
#include "game/ui/common/tutorial/ui_tutorial.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/test_screens.h"
#include "runtime/draw/camera.h"

namespace game {

namespace {

class TutorialTest : public ScreensTest {
protected:
    // The values are the ids of the rows in the table below.
    enum Row { TapButton = 1, TapUnit, InBattle, MissingDialogue, Recorded = 60 };

    TutorialTest() {
        // Row 1 has two steps, and its second target, "later", does not exist at the start. Rows 2
        // and 3 focus the unit, and row 4 names a dialogue that cannot be found.
        GameTable::FillTable("Tutorial", R"([
            {"id": 1, "target_type_01": 2, "target_name_01": "button", "target_type_02": 3, "target_name_02": "later"},
            {"id": 2, "target_type_01": 4, "target_name_01": "unit", "flag_type_01": 2},
            {"id": 3, "quest_id": 7, "type": 1, "start_flag_type": 2, "target_type_01": 4, "target_name_01": "unit"},
            {"id": 4, "target_type_01": 1, "dialog_id_01": 987654},
            {"id": 60}])");
        // Focusing a unit projects its position through SceneMainCamera, so the camera must exist
        // before such a row is played.
        auto& camera = Object::Create("camera");
        camera.tag = "MainCamera";
        camera.AddComponent<Camera>();
        camera.AddComponent<SceneMainCamera>();
        unit = &Object::Create("unit").AddComponent<TutorialTag>();
        unit->SetTag("unit", true);
    }
    bool Play(Row row) {
        bool started = runner.StartTutorial(GameTable::Tutorial->Get(row), {this, [this] { ++completions; }});
        StepFrames(0.5);
        return started;
    }
    static NorvaneButton& AddTaggedButton(const char* name) {
        auto& object = Instantiate(*ReadLayout(R"(<button at="center"/>)", name));
        // The same name serves twice: the finger taps the object by it, and the tutorial row finds
        // its target by the tag.
        object.name = name;
        object.AddComponent<TutorialUiTag>().SetTag(name, Ref<NorvaneButton>(object.Get<NorvaneButton>()), /*canBeTarget=*/true,
                                                    /*blockDragging=*/false);
        return *object.Get<NorvaneButton>();
    }

    TutorialManager& runner = TutorialManager::instance();
    Ref<TutorialTag> unit;
    int completions = 0;
};

TEST_F(TutorialTest, AButtonThatDestroysItselfEndsOneStepAndALateTagIsTakenUp) {
    auto& button = AddTaggedButton("button");
    // The target is gone before the tap has been fully handled, and the step must still end.
    button.OnClick += {&button, [&button] { button.GetObject().Destroy(); }};
    Play(TapButton);
    Finger().Tap("button");
    StepFrames(1);
    // No "later" tag exists yet, so the tutorial waits in focus mode instead of finishing.
    EXPECT_TRUE(runner.IsInFocusMode());

    auto& later = AddTaggedButton("later");
    StepFrames(0.5);
    // While focused, the button has a CanvasLayer of its own, which must be gone again after the
    // step.
    EXPECT_EQ(later.Get<CanvasLayer>()->SortingOrder(), 1001);
    Finger().Tap("later");
    StepFrames(0.5);
    // Two steps make one tutorial, so the callback runs once.
    EXPECT_EQ(completions, 1);
    EXPECT_FALSE(later.Get<CanvasLayer>());
    EXPECT_FALSE(runner.IsUiTutorialOpen());
}

TEST_F(TutorialTest, EveryEndingRestoresInputLayersAndCamera) {
    // Completion is reported for an event, a skip and a replacement, but not for an abort or for
    // leaving the battle. The replacement has an empty callback, so its 1 comes from the tutorial
    // it replaced.
    const struct {
        const char* name;
        Row row;
        std::function<void()> end;
        int completions;
        bool staysInFocusMode = false;
    } cases[] = {{"event", TapUnit, [&] { runner.EndTutorialStep(TutorialEventType::OnClickCastle); }, 1},
                 {"skip", TapUnit, [&] { runner.Skip(); }, 1, true},
                 {"restart", TapUnit, [&] { runner.Abort(); }, 0},
                 {"replaced", TapUnit, [&] { runner.StartTutorial(MakeShared<TutorialData>(), {}); }, 1},
                 {"battle left", InBattle, [] { Game::EventManager().SendEvent(EEngineEvent::BeforeExitMainScene); }, 0}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.name);
        completions = 0;
        ASSERT_TRUE(Play(c.row));
        // This is not the event the step waits for, so the unit must still be on the highlight
        // layer afterwards.
        runner.EndTutorialStep(TutorialEventType::OnSummon);
        ASSERT_EQ(unit->GetObject().layer, LayerOf(TutorialTag::highlightLayer));
        c.end();
        StepFrames(0.5);
        EXPECT_EQ(completions, c.completions);
        EXPECT_EQ(runner.IsInFocusMode(), c.staysInFocusMode);
        EXPECT_TRUE(EventSystem::enabled);
        // The unit's layer and the camera's renderer must both be back at 0, whatever the ending.
        EXPECT_EQ(unit->GetObject().layer, 0);
        EXPECT_EQ(SceneMainCamera::Instance()->Cam().renderer, 0);
        EXPECT_FALSE(SceneMainCamera::Instance()->BlockRayCast);
    }
    EXPECT_FALSE(Play(InBattle));  // each battle trigger starts once
}

TEST_F(TutorialTest, TheFocusMovesWhenAPooledCellLosesTheName) {
    auto& first = AddTaggedButton("button");
    Play(TapButton);
    ASSERT_TRUE(first.Get<TutorialUiTag>()->IsFocused());
    // Renaming a focused cell is what reuse by a pool looks like: the object lives on, but the
    // focus has to follow the name to the second button.
    first.Get<TutorialUiTag>()->SetTag("other", true);
    auto& second = AddTaggedButton("button");
    StepFrames(0.5);
    EXPECT_FALSE(first.Get<TutorialUiTag>()->IsFocused());
    EXPECT_TRUE(second.Get<TutorialUiTag>()->IsFocused());
}

TEST_F(TutorialTest, AStepThatThrowsStillEndsTheTutorial) {
    // Without the scene camera the unit's position cannot be projected, so the step fails midway.
    // The callback must still run once and input must come back.
    SceneMainCamera::Instance()->GetObject().Destroy();
    StepFrames(0.1);
    log.ExpectError("");
    Play(TapUnit);
    EXPECT_EQ(completions, 1);
    EXPECT_FALSE(runner.IsInFocusMode());
    EXPECT_TRUE(EventSystem::enabled);
}

TEST_F(TutorialTest, AMissingDialogueEndsItsStep) {
    // The failed lookup logs the id, and the step then completes without any tap.
    log.ExpectError("987654");
    Play(MissingDialogue);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(Preferences::GetInt("FirstBattleTutorial"), 1);
}

TEST_F(TutorialTest, PlaysUnlessItIsDone) {
    // Passing true refuses a tutorial listed here, and passing false plays it regardless.
    Game::PlayerData()->records->initList = {Recorded};
    EXPECT_TRUE(TutorialExtension::PlayTutorial(GameTable::Tutorial->Get(TapUnit), true));
    EXPECT_FALSE(TutorialExtension::PlayTutorial(GameTable::Tutorial->Get(Recorded), true));
    // The refused row 60 must leave the running row 2 in place.
    EXPECT_EQ(runner.tutorialData->Index, TapUnit);
    EXPECT_TRUE(TutorialExtension::PlayTutorial(GameTable::Tutorial->Get(Recorded), false));
    EXPECT_EQ(runner.tutorialData->Index, Recorded);
    log.ExpectError("TutorialExtension.PlayTutorial tutorialData == null");
    EXPECT_FALSE(TutorialExtension::PlayTutorial(nullptr, false));
}

}  // namespace

}  // namespace game
