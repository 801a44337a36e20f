// A small town to try the interface in: two places, each with a main screen over its scenery, and windows that open above that.
//   ./play --scene tour_harbor                                                 by hand
//   ./play --headless --scene tour_harbor --script app/tour/screens.txt        by itself, with pictures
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

IUIManager& Interface() { return *Engine::UIManager(); }

// Says what is heard now.
class SongText : public Component {
    COMPONENT(SongText, Component)
    FIELDS()

protected:
    void Update() override { Get<Label>()->SetText(Engine::AudioManager()->GetAudioTrack("BGM")->ClipName()); }
};
REGISTER(SongText)

// A question that may be asked several times at once. Nobody needs the window after its answer.
class QuestionBox : public UICanvasBase {
    COMPONENT(QuestionBox, UICanvasBase)
    FIELDS(question)
    METHODS(AskAgain)

public:
    static constexpr const char* AssetName = "tour_question";
    static void Ask(int number) {
        Interface().GetUIInstance<QuestionBox>(AssetName,
                                               {Interface().AsEntity(), [number](QuestionBox& box) {
                                                    box.number = number;
                                                    box.question->SetText(Format("{0}번째 질문입니다. 계속할까요?", number));
                                                    box.Open({&box, &UICanvasBase::Destroy});
                                                }});
    }

private:
    void AskAgain() { Ask(number + 1); }

    Ref<Label> question;
    int number = 0;
};
REGISTER_SCREEN(QuestionBox, QuestionBox::AssetName)

// Covers the scene, has music of its own, and a sheet to write on that opens inside it.
class LetterScreen : public UICanvasBase {
    COMPONENT(LetterScreen, UICanvasBase)
    FIELDS(sheet)
    METHODS(Write, Travel)

public:
    static constexpr const char* AssetName = "tour_letters";

private:
    void Write() {
        OpenSubUI(*sheet);
        sheet->UpdateOrderInLayer(InitialOrderInLayer() + 10);  // above what is sorted inside this screen
    }
    // To the other place, where this screen is to be open again.
    void Travel() {
        auto& scenes = *Engine::SceneManager();
        std::string here = World::Main().name, there = here == "tour_harbor" ? "tour_forest" : "tour_harbor";
        auto arguments = MakeShared<GeneralSceneArguments>(here, there, "");
        arguments->UiCommands.push_back(
            MakeShared<UICanvasCommand<LetterScreen>>(AssetName, std::vector<std::string>{"open"}));
        scenes.LoadMainScene(arguments);
    }

    Ref<SubCanvasBase> sheet;
};
REGISTER_SCREEN(LetterScreen, LetterScreen::AssetName)

// What a place shows when nothing else is open. The scenery stays in sight behind it.
class PlaceScreen : public UICanvasBase {
    COMPONENT(PlaceScreen, UICanvasBase)
    FIELDS(placeName)
    METHODS(ReadLetters, Ask, TurnPhone)

public:
    static constexpr const char* AssetName = "tour_place";
    void Init(const std::string& place) { placeName->SetText(place); }
    void Open(Action<> closed) override {
        EnterStack();
        Show();
        onClosed = std::move(closed);
        PlayOpening();
    }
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
    FIELDS(placeName, music, notch)

public:
    void OnEnterScene(SceneArguments arguments, Action<> ready) override {
        auto& audio = *Engine::AudioManager();
        if (!audio.GetAudioTrack("BGM")) audio.AddAudioTrack("BGM", 1, 1, true, false)->AddAudioTrack("SFX", 1, 1, false, true);
        audio.PlayAudio("BGM", music, 1);
        ShowNotch();
        Interface().GetUICanvas<PlaceScreen>(PlaceScreen::AssetName,
                                             {this, [=, this](PlaceScreen& screen) {
                                                  screen.Init(placeName);
                                                  screen.Open({});
                                                  if (arguments)
                                                      for (auto& command : std::exchange(arguments->UiCommands, {}))
                                                          command->Invoke();
                                                  ready();
                                              }});
    }
    void OnExitScene(Action<> completed) override { completed(); }

    // Black where the phone has no screen.
    void ShowNotch() {
        Vector4 covered = ThisDevice().covered;
        notch->GetObject().SetActive(covered.x + covered.z > 0);
        notch->SetInset(covered.x > 0 ? Edge::Left : Edge::Right, -40, 40 + (covered.x + covered.z) / PixelsPerUnit());
    }

private:
    std::string placeName, music;
    Ref<RectTransform> notch;
};
REGISTER(Place)

// The notch comes on the left, then on the right, and goes again.
void PlaceScreen::TurnPhone() {
    float width = 100 * PixelsPerUnit();
    Vector4& covered = ThisDevice().covered;
    covered = covered.x > 0 ? Vector4{0, 0, width, 0} : covered.z > 0 ? Vector4{} : Vector4{width, 0, 0, 0};
    Interface().ApplySafeAreaAll();
    World::Find<Place>()->ShowNotch();
}

}  // namespace
}  // namespace tour
