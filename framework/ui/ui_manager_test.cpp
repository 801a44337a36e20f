#include "framework/ui/ui_manager.h"

#include "framework/core/event_manager.h"
#include "framework/core/scene/scene_main_camera.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/ui/camera_helper.h"
#include "framework/ui/controls/list/norvane_scroll.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/sub_canvas_base.h"
#include "framework/ui/test_interface.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/device/device.h"
#include "runtime/draw/camera.h"
#include "runtime/input/event_system.h"
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {
namespace {

std::string events;
std::string TakeEvents() { return std::exchange(events, {}); }

// Records its events.
class TellingScreen : public UICanvasBase {
    COMPONENT(TellingScreen, UICanvasBase)
    FIELDS()

public:
    Action<> onOpened;

protected:
    void AfterOpen() override {
        UICanvasBase::AfterOpen();
        events += Name() + " opened; ";
        onOpened();
    }
};
REGISTER(TellingScreen)

// Uses every field that it declares.
class FullScreen : public UICanvasBase {
    COMPONENT(FullScreen, UICanvasBase)
    FIELDS(nameText, buyButton, records, panel, frame)

public:
    void Init() {
        nameText->SetText("name");
        buyButton->Freeze().Resume();
        records->SetData({});
        frame->SetActive(true);
        OpenSubUI(*panel);
    }
    Ref<NorvaneText> nameText;
    Ref<NorvaneButton> buyButton;
    Ref<NorvaneScroll> records;
    Ref<SubCanvasBase> panel;
    Ref<Object> frame;
};
REGISTER(FullScreen)

const char* plain = R"(
        <node at="center" size="100">
          <TellingScreen/>
          <node name="panel" hidden="true" at="center" size="100"><SubCanvasBase/></node>
          <node name="window" hidden="true" at="center" size="100"><SubCanvasBase/></node>
        </node>)";
const char* moving =
    R"(
        <node at="center" size="100">
          <TellingScreen tweenPlayer="."/><CanvasGroup/>
          <TweenPlayer><tweeners class="CanvasGroupAlphaTweener" target="." start="0" end="1" duration="0.5"/></TweenPlayer>
        </node>)";

class UIManagerTest : public InterfaceTest {
protected:
    UIManagerTest() {
        events.clear();
        Start({{"first.xml", plain},
               {"second.xml", plain},
               {"third.xml", plain},
               {"moving.xml", moving},
               {"windowed.xml", R"(
        <node at="center" size="400">
          <TellingScreen/>
          <node name="close" at="center" size="100"><Image/><NorvaneButton/><BackKeyButton/></node>
          <node name="cover" hidden="true" at="center" size="200"><Image/></node>
        </node>)"},
               {"empty.xml", R"(<object/>)"},
               {"loading.xml", R"(<object/>)"},
               {"map.xml", R"(
        <object>
          <object name="camera" tag="MainCamera"><Camera/><SceneMainCamera/></object>
        </object>)"}});
    }
    TellingScreen& Get(const char* name, CacheMethod cacheMethod = CacheMethod::CacheUntilSceneExit) {
        TellingScreen* got = nullptr;
        manager->GetUICanvas<TellingScreen>(name, {&owner, [&](TellingScreen& screen) { got = &screen; }}, cacheMethod);
        for (int i = 0; i < 60 && !got; ++i) StepFrame();
        return *got;
    }
    TellingScreen& Open(const char* name) {
        auto& screen = Get(name);
        screen.Open(RecordEvent(name));
        return screen;
    }
    Action<> RecordEvent(const char* name) {
        return {&owner, [=] { events += std::string(name) + " closed; "; }};
    }
    void PressBack() {
        Input::Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::Escape});
        StepFrame();
    }
    std::string Top() const { return manager->GetLastUICanvas() ? manager->GetLastUICanvas()->Name() : ""; }
    void GoTo(const std::string& scene) {
        Engine::SceneManager()->LoadMainScene(MakeShared<GeneralSceneArguments>("", scene, ""));
        StepFrames(0.5);
    }
    // False while the scene camera is disabled.
    static bool SceneShows() { return SceneMainCamera::Instance()->GetObject().IsActive(); }
    bool ShowsScreensOverScene() {
        auto& overlays = SceneMainCamera::Instance()->Cam().overlays;
        return std::ranges::count(overlays, Ref<Camera>(&manager->UICamera())) == 1;
    }

    Entity owner;
};

TEST_F(UIManagerTest, ScreensStackAndTheTopTakesInput) {
    auto &first = Open("first"), &second = Open("second"), &third = Open("third");
    EXPECT_EQ(first.InitialOrderInLayer(), 0);
    EXPECT_EQ(third.InitialOrderInLayer(), 200);
    EXPECT_FALSE(first.Closeable() || second.Closeable());
    EXPECT_TRUE(third.Closeable());
    manager->SetEventSystem(true, /*isOnlyUi=*/true);
    EXPECT_TRUE(first.Closeable());
    third.Close();
    EXPECT_TRUE(second.Closeable());
    first.Open();
    EXPECT_EQ(first.InitialOrderInLayer(), 200);
    EXPECT_EQ(Top(), "first");
    first.Open();
    EXPECT_EQ(first.InitialOrderInLayer(), 300);
    first.Close();
    EXPECT_EQ(Top(), "second");
    EXPECT_EQ(&Get("first"), &first);
}

TEST_F(UIManagerTest, LoadingScreenIsDeliveredOnce) {
    int single = 0, copies = 0;
    auto get = [&] { return manager->GetUICanvas<UICanvasBase>("first", {&owner, [&] { ++single; }}); };
    EXPECT_TRUE(get());
    EXPECT_FALSE(get());
    EXPECT_TRUE(log.Has("first 仍在載入中..."));
    std::vector<UICanvasBase*> got;
    for (int i = 0; i < 2; ++i)
        manager->GetUIInstance<UICanvasBase>("second", {&owner, [&](UICanvasBase& one) { got.push_back(&one), ++copies; }});
    EXPECT_TRUE(manager->IsUiLoading());
    StepFrames(0.2);
    EXPECT_FALSE(manager->IsUiLoading());
    EXPECT_EQ(single, 1);
    ASSERT_EQ(copies, 2);
    EXPECT_NE(got[0], got[1]);
    EXPECT_EQ(got[0]->Name(), "second");
    EXPECT_FALSE(got[0]->GetObject().ActiveSelf());
    EXPECT_TRUE(get());
    EXPECT_EQ(single, 2);
}

TEST_F(UIManagerTest, BrokenTemplateYieldsPlaceholder) {
    log.ExpectError("first is broken");
    DeclareBroken("first");
    SetContentFolder(DataFolder() + "/content");
    WriteFile(DataFolder() + "/content/third.xml", R"(<object name="a picture"/>)");
    for (auto* name : {"first", "third", "nowhere"}) {
        auto& screen = Open(name);
        EXPECT_EQ(screen.Name(), name);
        EXPECT_TRUE(screen.Closeable());
    }
    EXPECT_FALSE(manager->IsUiLoading());
    EXPECT_TRUE(log.Has("third has no TellingScreen"));
}

TEST_F(UIManagerTest, AScreenOpensWhateverItsTemplateLeavesOut) {
    log.ExpectError("unbound field");
    log.ExpectError(".NorvaneScroll has no");
    log.ExpectError(".NorvaneText has no");
    log.ExpectError("this list lacks");
    const char* templates[] = {R"(<node class="FullScreen"/>)",
                               R"(
        <node at="center" size="100">
          <FullScreen nameText="part" buyButton="part" records="part" panel="part" frame="part"/>
          <object name="part" hidden="true"><NorvaneText/><NorvaneButton/><NorvaneScroll/><SubCanvasBase/></object>
        </node>)"};
    for (std::string name : {"bare", "hollow"}) {
        WriteFile(DataFolder() + "/content/" + name + ".xml", templates[name == "hollow"]);
        SetContentFolder(DataFolder() + "/content");
        auto onLoaded = [](FullScreen& screen) {
            screen.Init();
            screen.Open();
        };
        manager->GetUICanvas<FullScreen>(name, {&owner, onLoaded});
        StepFrames(0.2);
        EXPECT_EQ(Top(), name);
        EXPECT_TRUE(manager->GetLastUICanvas()->Closeable());
    }
    EXPECT_TRUE(log.Has("bare.xml:1: unbound field FullScreen.nameText"));
    EXPECT_TRUE(log.Has("part.NorvaneButton has no targetImage"));
}

TEST_F(UIManagerTest, BackKeyReachesTheTopPanelOrScreen) {
    auto &first = Open("first"), &second = Open("second");
    TakeEvents();
    second.EnableBackButton(false);
    PressBack();
    second.EnableBackButton(true);
    second.Lock();
    PressBack();
    second.Unlock();
    manager->UpdateTutorial(true);
    PressBack();
    manager->UpdateTutorial(false);
    EXPECT_EQ(TakeEvents(), "");

    auto& panel = *second.GetObject().Find("panel")->Get<SubCanvasBase>();
    auto& window = *second.GetObject().Find("window")->Get<SubCanvasBase>();
    second.OpenSubUI(panel, RecordEvent("panel"));
    second.OpenSubUI(window, RecordEvent("window"));
    EXPECT_EQ(window.SortingOrder(), 100);
    EXPECT_FALSE(panel.Closeable());
    PressBack();
    EXPECT_EQ(TakeEvents(), "window closed; ");
    EXPECT_TRUE(panel.Closeable());
    // A panel that closed itself or was deactivated is skipped.
    second.OpenSubUI(window);
    window.Close();
    EXPECT_TRUE(panel.Closeable());
    panel.GetObject().SetActive(false);
    PressBack();
    EXPECT_EQ(TakeEvents(), "second closed; ");
    PressBack();
    EXPECT_EQ(TakeEvents(), "first closed; ");
    PressBack();
    EXPECT_FALSE(first.GetObject().IsActive());
    second.CloseSubUI();
    EXPECT_TRUE(log.Has("不存在 Sub Canvas 堆疊: second"));
}

TEST_F(UIManagerTest, BackKeyClosesAWindowInsideTheScreenFirst) {
    auto& screen = Open("windowed");
    TakeEvents();
    auto* close = screen.GetObject().Find("close");
    close->Get<NorvaneButton>()->OnClick += {&owner, [=] {
                                                 events += "window closed; ";
                                                 close->SetActive(false);
                                             }};
    PressBack();
    EXPECT_EQ(TakeEvents(), "window closed; ");
    // A covered button cannot be tapped.
    close->SetActive(true);
    screen.GetObject().Find("cover")->SetActive(true);
    PressBack();
    EXPECT_EQ(TakeEvents(), "windowed closed; ");
}

TEST_F(UIManagerTest, SceneCameraIsOffBehindScreens) {
    GoTo("map");
    EXPECT_TRUE(SceneShows() && ShowsScreensOverScene());
    auto &first = Open("first"), &second = Open("second");
    EXPECT_FALSE(SceneShows() || ShowsScreensOverScene());
    first.Close();
    EXPECT_FALSE(SceneShows());
    second.Destroy();
    EXPECT_TRUE(SceneShows() && ShowsScreensOverScene());

    // A screen capture in progress still needs the scene.
    auto& third = Get("third");
    auto capture = StartRoutine(nullptr, "capture", IfRunning::Parallel, manager->UICameraHelper().WaitPostRender());
    third.Open();
    EXPECT_TRUE(SceneShows());
    StepFrames(0.1);
    EXPECT_FALSE(SceneShows());
    third.Close();

    // A screen that closes as soon as it is open leaves the scene alone.
    third.onOpened = {&third, &UICanvasBase::Close};
    third.Open();
    StepFrame();
    EXPECT_TRUE(SceneShows());
}

TEST_F(UIManagerTest, PermanentScreenDisablesNextSceneCamera) {
    GoTo("map");
    Get("first", CacheMethod::Permanent).Open();
    GoTo("map");
    EXPECT_EQ(Top(), "first");
    EXPECT_FALSE(SceneShows() || ShowsScreensOverScene());
    manager->GetLastUICanvas()->Close();
    EXPECT_TRUE(SceneShows() && ShowsScreensOverScene());
}

TEST_F(UIManagerTest, SceneExitClosesItsScreens) {
    auto& waiting = Open("moving");
    StepFrames(1);
    auto& second = Get("second");
    TakeEvents();
    auto onClosed = [&] {
        events += "second closed; ";
        EXPECT_FALSE(manager->GetUICanvas<UICanvasBase>("third", {&owner, [&](UICanvasBase& next) { next.Open(); }}));
    };
    second.Open({&owner, onClosed});
    waiting.Close();
    manager->GetUICanvas<UICanvasBase>("first", {&owner, [&] { events += "never"; }});
    EXPECT_TRUE(manager->IsUiLoading());
    GoTo("empty");
    EXPECT_EQ(TakeEvents(), "second opened; moving closed; second closed; ");
    EXPECT_TRUE(log.Has("first is cancelled."));
    EXPECT_FALSE(manager->IsUiLoading());
    EXPECT_EQ(Top(), "");
    Open("first");
    EXPECT_EQ(Top(), "first");
}

TEST_F(UIManagerTest, OpeningAScreenLocksAllBelowIt) {
    auto &first = Open("first"), &second = Open("second");
    manager->SetEventSystem(true);
    Open("moving");
    EXPECT_FALSE(first.Closeable() || second.Closeable());
}

TEST_F(UIManagerTest, RestartClosesEverythingAndResubscribes) {
    Get("first", CacheMethod::Permanent).Open(RecordEvent("first"));
    manager->SetEventSystem(false);
    EXPECT_FALSE(EventSystem::enabled || manager->GetLastUICanvas()->Closeable());
    EXPECT_TRUE(log.Has("EngineUIManager: SetEventSystem --> False isOnlyUi:False"));
    Engine::Restart();
    EXPECT_EQ(TakeEvents(), "first opened; first closed; ");
    EXPECT_EQ(Top(), "");
    EXPECT_TRUE(EventSystem::enabled);
    Open("second");
    PressBack();
    EXPECT_EQ(TakeEvents(), "second opened; second closed; ");
}

TEST_F(UIManagerTest, RestartDropsPendingFetches) {
    int delivered = 0;
    for (int i = 0; i < 2; ++i) {
        auto onLoaded = [&] {
            ++delivered;
            Engine::Restart();
        };
        manager->GetUIInstance<UICanvasBase>("first", {&owner, onLoaded});
    }
    StepFrames(0.2);
    EXPECT_EQ(delivered, 1);
    EXPECT_FALSE(manager->IsUiLoading());
}

TEST_F(UIManagerTest, FastModeHoldsForScreensThatOpenLater) {
    manager->SetAllTweenPlayerMode(true);
    Open("moving").Close();
    EXPECT_EQ(TakeEvents(), "moving opened; moving closed; ");
    manager->SetAllTweenPlayerMode(false);
    Open("moving");
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(UIManagerTest, ScreensAreFoundByTheirExactClass) {
    Open("first");
    Open("second");
    EXPECT_TRUE(manager->FindTopUIIsDerivedClass({&SubCanvasBase::rtType, &TellingScreen::rtType}));
    EXPECT_FALSE(manager->FindTopUIIsDerivedClass({&UICanvasBase::rtType}));
    manager->CloseOrKeepDerivedClass({&TellingScreen::rtType}, {});
    EXPECT_EQ(Top(), "");
}

struct SmallPixelsTest : InterfaceTest {};
TEST_F(SmallPixelsTest, DragThresholdScalesWithDpi) {
    for (auto [dpi, threshold] : {std::pair{480.f, 30.f}, {120.f, 10.f}}) {
        ThisDevice().dpi = dpi;
        Start({});
        EXPECT_EQ(EventSystem::dragThreshold, threshold);
        ClearAll();
    }
}

// A notch's margin applies to the left and right, never to the top and bottom.
TEST_F(UIManagerTest, ANotchMakesRoomOnBothSides) {
    SetScreen({2340, 1080});
    for (Vector4 covered : {Vector4{140, 0, 0, 0}, Vector4{0, 0, 140, 0}, Vector4{140, 30, 140, 0}}) {
        ThisDevice().safeAreaInsets = covered;
        manager->CalculateSafeArea();
        EXPECT_FLOAT_EQ(EngineUIManager::SafeAreaAnchorMin.x, 140.f / 2340);
        EXPECT_FLOAT_EQ(EngineUIManager::SafeAreaAnchorMax.x, 2200.f / 2340);
        EXPECT_FLOAT_EQ(EngineUIManager::ReverseSafeAreaAnchorMax.x, 2.01f - 2200.f / 2340);
        EXPECT_EQ(EngineUIManager::UseSafeArea(), covered.y > 0);
    }
    auto& first = Open("first");
    StepFrame();
    EXPECT_FLOAT_EQ(first.GetTransform().AsRect()->Size().x, 2060);
    EXPECT_FLOAT_EQ(first.GetTransform().AsRect()->Size().y, 1080);
}

}  // namespace
}  // namespace Norvane
