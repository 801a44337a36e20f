// Test fixture for the UI manager: two scenes, each with a main screen over its scenery and windows that open above it.
#include "app/tour/tour_fixture.h"
#include "framework/core/audio/audio_manager.h"
#include "framework/core/engine.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/ui/screen_names.h"
#include "framework/ui/sub_canvas_base.h"
#include "framework/ui/ui_canvas_base.h"
#include "framework/ui/ui_canvas_command.h"
#include "runtime/base/format.h"
#include "runtime/device/device.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace tour {
namespace {

using namespace Norvane;

// Defines the components that two scenes are built from, then plays a script over them at both
// screen sizes. Entering a scene starts its music, opens its main screen, runs any screen commands
// handed over by the scene before, and only then reports ready. Letters and numbered questions
// open from the main screen, and the letter screen can send itself to the other scene as such a
// command. The components find one another through the engine's managers, so a screen is wired up
// in the callback that delivers it.
IUIManager& Interface() { return *Engine::UIManager(); }

// Shows the name of the current music clip.
class SongText : public Component {
    COMPONENT(SongText, Component)
    FIELDS()

protected:
    // Polls on each update instead of being told of a change. Relies on the "BGM" track, which
    // Place adds on entering.
    void Update() override { Get<Label>()->SetText(Engine::AudioManager()->GetAudioTrack("BGM")->ClipName()); }
};
REGISTER(SongText)

// A dialog that can be open several times at once. It is destroyed when it closes.
class QuestionBox : public UICanvasBase {
    COMPONENT(QuestionBox, UICanvasBase)
    FIELDS(question)
    METHODS(AskAgain)

public:
    static constexpr const char* AssetName = "tour_question";
    static void Ask(int number) {
        // Ask is static and has no object to bind the callback to, so the manager's entity stands
        // in. Number and text are set before Open, so the box does not appear blank.
        Interface().GetUIInstance<QuestionBox>(AssetName, {Interface().AsEntity(), [number](QuestionBox& box) {
                                                               box.number = number;
                                                               box.question->SetText(Format("Question {0}", number));
                                                               box.Open({&box, &UICanvasBase::Destroy});
                                                           }});
    }

private:
    // Counts on from this box's own number: box 2 asks question 3 and is not closed here.
    void AskAgain() { Ask(number + 1); }

    Ref<Label> question;
    int number = 0;
};
REGISTER_SCREEN(QuestionBox, QuestionBox::AssetName)

// A full screen with its own music and a sub-canvas.
class LetterScreen : public UICanvasBase {
    COMPONENT(LetterScreen, UICanvasBase)
    FIELDS(sheet)
    METHODS(Write, Travel)

public:
    static constexpr const char* AssetName = "tour_letters";

private:
    void Write() {
        OpenSubUI(*sheet);
        // Set after opening and counted from this screen's own order: if that is 20, the sheet
        // goes to 30.
        sheet->UpdateOrderInLayer(InitialOrderInLayer() + 10);  // above this screen's nested canvases
    }
    // Switches to the other scene and reopens this screen there.
    void Travel() {
        auto& scenes = *Engine::SceneManager();
        // Any scene other than tour_harbor leads back to tour_harbor.
        std::string here = World::Main().name, there = here == "tour_harbor" ? "tour_forest" : "tour_harbor";
        auto arguments = MakeShared<GeneralSceneArguments>(here, there, "");
        // Names the screen by asset, not by pointer, so the next scene can fetch its own. Place
        // invokes the command once its main screen is open.
        arguments->UiCommands.push_back(MakeShared<UICanvasCommand<LetterScreen>>(AssetName, std::vector<std::string>{"open"}));
        scenes.LoadMainScene(arguments);
    }

    Ref<SubCanvasBase> sheet;
};
REGISTER_SCREEN(LetterScreen, LetterScreen::AssetName)

// The scene's main screen. The scenery stays visible behind it.
class PlaceScreen : public UICanvasBase {
    COMPONENT(PlaceScreen, UICanvasBase)
    FIELDS(placeName)
    METHODS(ReadLetters, Ask, TurnPhone)

public:
    static constexpr const char* AssetName = "tour_place";
    void Init(const std::string& place) { placeName->SetText(place); }
    void Open(Action<> closed) override {
        EnterStack(std::move(closed));
        Show();
        PlayOpening();
    }
    // Empty on purpose: going back must not close the main screen.
    void GetBackButtonClick() override {}

private:
    void ReadLetters() {
        Interface().GetUICanvas<LetterScreen>(LetterScreen::AssetName, {this, [](LetterScreen& screen) { screen.Open(); }});
    }
    void Ask() { QuestionBox::Ask(1); }
    void TurnPhone();

    Ref<Label> placeName;
};
REGISTER_SCREEN(PlaceScreen, PlaceScreen::AssetName)

class Place : public NorvaneSceneBase {
    COMPONENT(Place, NorvaneSceneBase)
    FIELDS(placeName, music)

public:
    void OnEnterScene(SceneArguments arguments, Action<> ready) override {
        auto& audio = *Engine::AudioManager();
        // The tracks outlive a scene, so the second scene finds BGM and adds neither again. One
        // check covers both, since they are added together.
        if (!audio.GetAudioTrack("BGM"))
            audio.AddAudioTrack("BGM", 1, 1, /*loopMode=*/true, /*dontStopOnSceneLoad=*/false)
                ->AddAudioTrack("SFX", 1, 1, /*loopMode=*/false, /*dontStopOnSceneLoad=*/true);
        audio.PlayAudio("BGM", music, 1);
        // Captures copies of arguments and ready, as the screen may arrive after this method has
        // returned.
        auto onLoaded = [=, this](PlaceScreen& screen) {
            screen.Init(placeName);
            screen.Open({});
            // Arguments may be null. The exchange empties the list as it hands it over, so a
            // command cannot run twice. It comes after Open, which puts the reopened screens above
            // the main one.
            if (arguments)
                for (auto& command : std::exchange(arguments->UiCommands, {})) command->Invoke();
            ready();
        };
        Interface().GetUICanvas<PlaceScreen>(PlaceScreen::AssetName, {this, onLoaded});
    }
    void OnExitScene(Action<> completed) override { completed(); }

private:
    std::string placeName, music;
};
REGISTER(Place)

// Cycles the notch: left, right, absent.
void PlaceScreen::TurnPhone() {
    // The notch is 100 canvas units wide, but insets are in pixels: at 1.5 pixels per unit, 150.
    float width = 100 * PixelsPerUnit();
    Vector4& covered = ThisDevice().safeAreaInsets;
    // x is the left inset and z the right. With a width of 150: {150, 0, 0, 0}, then {0, 0, 150,
    // 0}, then all zero, then left again.
    covered = covered.x > 0 ? Vector4{0, 0, width, 0} : covered.z > 0 ? Vector4{} : Vector4{width, 0, 0, 0};
    // Must follow the change, which is written straight into the device by reference; screens
    // would otherwise keep their old margins.
    Interface().ApplySafeAreaAll();
}

using TourTest = TourFixture;

TEST_P(TourTest, ScreensOpenStackAndSurviveASceneChange) { Play("screens.txt"); }

INSTANTIATE_TEST_SUITE_P(Sizes, TourTest, screenSizes);

}  // namespace
}  // namespace tour
