/*
 * Tests how open screens share drawing, touches, sorting orders and the scene, through the UI
 * manager and loaded screens instead of ScreenStack alone. The fixture starts the engine with
 * small templates; Get loads a screen and Open also shows it. There are plain dialogs, a page that
 * fades in and hides what is below, and a box with an adjustable layer. Fades are checked at
 * chosen moments by stepping the clock.
 */
#include "framework/ui/screen_stack.h"

#include "framework/core/audio/audio_manager.h"
#include "framework/core/scene/scene_main_camera.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/ui/test_interface.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/input/event_system.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

class BoxScreen : public UICanvasBase {
    COMPONENT(BoxScreen, UICanvasBase)
    FIELDS()

public:
    ScreenLayer Layer() const override { return layer; }
    // Set it before Open, since the stack reads the layer when it places the screen.
    ScreenLayer layer = ScreenLayer::Message;
};
REGISTER(BoxScreen)

const char* dialog = R"(<node><UICanvasBase/><Image color="clear"/></node>)";
// It takes half a second to become opaque, which the tests use to look at the screens below before
// and after.
const char* page = R"(
        <node>
          <UICanvasBase tweenPlayer="." hidesScreensBelow="true"/><CanvasGroup/>
          <TweenPlayer><tweeners class="CanvasGroupAlphaTweener" target="." start="0" end="1" duration="0.5"/></TweenPlayer>
        </node>)";

class ScreenStackTest : public InterfaceTest {
protected:
    ScreenStackTest() {
        Start({{"home.xml", dialog},
               {"window.xml", dialog},
               {"tip.xml", dialog},
               {"page.xml", page},
               {"box.xml", R"(<node><BoxScreen/></node>)"},
               {"loading.xml", R"(<object/>)"},
               {"map.xml", R"(<object><object name="camera" tag="MainCamera"><Camera/><SceneMainCamera/></object></object>)"}});
    }
    template <class Screen = UICanvasBase> Screen& Get(const char* name) {
        Screen* got = nullptr;
        manager->GetUIInstance<Screen>(name, {&owner, [&](Screen& screen) { got = &screen; }});
        // The screen arrives through the callback, possibly some frames later, so the loop waits
        // for up to 60 frames.
        for (int i = 0; i < 60 && !got; ++i) StepFrame();
        return *got;
    }
    UICanvasBase& Open(const char* name) {
        auto& screen = Get(name);
        screen.Open();
        return screen;
    }
    BoxScreen& OpenBox(ScreenLayer layer) {
        auto& box = Get<BoxScreen>("box");
        box.layer = layer;
        box.Open();
        return box;
    }
    static bool IsDrawn(const UICanvasBase& screen) { return screen.Canvas().IsWorking(); }

    Entity owner;
};

TEST_F(ScreenStackTest, ReopeningRaisesAScreenAndKeepsBothCallbacks) {
    std::string calls;
    auto& window = Get("window");
    window.Open({&owner, [&] { calls += "first "; }});
    auto& tip = Open("tip");
    // Raises the window above the tip and adds a second callback; the first must not be lost.
    window.Open({&owner, [&] { calls += "second "; }});
    EXPECT_EQ(manager->GetLastUICanvas(), &window);
    EXPECT_FALSE(tip.Closeable());
    window.Close();
    EXPECT_EQ(calls, "first second ");
    EXPECT_EQ(manager->GetLastUICanvas(), &tip);
    EXPECT_TRUE(tip.Closeable());
}

TEST_F(ScreenStackTest, APageHidesWhatIsBelowWhileItIsOpaque) {
    auto &home = Open("home"), &upper = Open("page");
    EXPECT_TRUE(IsDrawn(home));
    // Longer than the fade of 0.5 seconds, so the page is opaque by now.
    StepFrames(0.6);
    EXPECT_FALSE(IsDrawn(home));
    auto& tip = Open("tip");
    EXPECT_TRUE(IsDrawn(upper) && IsDrawn(tip));
    upper.Close();
    // Shorter than the fade, so the home screen has to be back before a full fade could have
    // ended.
    StepFrames(0.1);
    EXPECT_TRUE(IsDrawn(home));
}

TEST_F(ScreenStackTest, AScreenHiddenBehindAWindowReturnsWithoutHelp) {
    auto &home = Open("home"), &window = Open("window");
    manager->SetHiddenBehindTop(home, true);
    auto& tip = Open("tip");
    EXPECT_FALSE(IsDrawn(home));
    // The window is the cover of the home screen. Raising it over the tip leaves it above, so
    // nothing changes.
    window.Open();
    EXPECT_FALSE(IsDrawn(home));
    // Destroyed without being closed: the next update must drop the entry and show the home screen
    // by itself.
    window.GetObject().Destroy();
    StepFrame();
    EXPECT_TRUE(IsDrawn(home) && IsDrawn(tip));
}

TEST_F(ScreenStackTest, AHiddenScreenStaysHiddenUntilTheLowestOfItsCoversCloses) {
    auto &home = Open("home"), &window = Open("window");
    OpenBox(ScreenLayer::Message);
    // The cover is the window and not the box, whose layer is higher than that of the home screen.
    manager->SetHiddenBehindTop(home, true);
    auto& tip = Open("tip");
    // The window is still open above, so it remains the cover although the tip is now on top.
    // Closing the tip therefore shows nothing.
    manager->SetHiddenBehindTop(home, true);
    tip.Close();
    EXPECT_FALSE(IsDrawn(home));
    window.Close();
    EXPECT_TRUE(IsDrawn(home));
}

TEST_F(ScreenStackTest, OnlyTheTopTakesTouches) {
    auto &home = Open("home"), &window = Open("window");
    // The lower screen is unlocked and the top one locked, so a touch that passed through the
    // window would hit the home screen.
    home.Unlock();
    window.Lock();
    EXPECT_FALSE(EventSystem::HitAt({500, 500}).object);
    window.Close();
    EXPECT_EQ(EventSystem::HitAt({500, 500}).object.get(), &home.GetObject());
}

TEST_F(ScreenStackTest, BoxesStayAboveScreensInOrderOfUrgency) {
    Open("home");
    auto& message = OpenBox(ScreenLayer::Message);
    auto& restart = OpenBox(ScreenLayer::Restart);
    auto& error = OpenBox(ScreenLayer::Error);
    auto& window = Open("window");
    // The home screen has 0, and the three boxes opened in between do not count.
    EXPECT_EQ(window.InitialOrderInLayer(), 100);
    // From the top down, which is neither the order of opening nor its reverse. Destroying each
    // box makes the next one the top.
    for (auto* box : {&restart, &error, &message}) {
        EXPECT_EQ(manager->GetLastUICanvas(), box);
        EXPECT_TRUE(box->Closeable());
        EXPECT_GT(box->InitialOrderInLayer(), 9000);
        box->Destroy();
    }
    EXPECT_EQ(manager->GetLastUICanvas(), &window);
    EXPECT_TRUE(window.Closeable());
}

TEST_F(ScreenStackTest, ScreensThatAreRaisedAgainAndAgainStayBelowBoxes) {
    auto &home = Open("home"), &shop = Open("window"), &tip = Open("tip");
    auto& box = OpenBox(ScreenLayer::Message);
    // A sorting group inside the screen has to move along with it and keep its distance of 9.
    auto& effect = Object::Create("effect", &shop.GetObject()).AddComponent<SortingGroup>();
    effect.SetSortingOrder(shop.InitialOrderInLayer() + 9);
    // This makes 120 raises of 100 each, starting from 200. The 88th would reach 9000, so the
    // numbering has to start again from 0 on the way, without changing the order of the three
    // screens.
    for (int i = 0; i < 60; ++i) {
        shop.Open();
        tip.Open();
        ASSERT_EQ(effect.SortingOrder(), shop.InitialOrderInLayer() + 9);
        ASSERT_LT(home.InitialOrderInLayer(), shop.InitialOrderInLayer());
        ASSERT_LT(shop.InitialOrderInLayer(), tip.InitialOrderInLayer());
        ASSERT_LT(tip.InitialOrderInLayer(), 9000);
    }
    EXPECT_EQ(manager->GetLastUICanvas(), &box);
}

TEST_F(ScreenStackTest, AHiddenScreenDoesNotKeepTheSceneDark) {
    Engine::SceneManager()->LoadMainScene(MakeShared<GeneralSceneArguments>("", "map", ""));
    StepFrames(0.5);
    auto isSceneOn = [] { return SceneMainCamera::Instance()->GetObject().IsActive(); };
    Open("window");
    EXPECT_FALSE(isSceneOn());
    auto& list = Open("page");
    // The page asks for the scene, while the window below it still hides it.
    list.SetMainCamera(true);
    // Once the page is opaque the window is no longer drawn, and its request must not count.
    StepFrames(0.6);
    EXPECT_TRUE(isSceneOn());
    list.CloseAtOnce();
    StepFrame();
    // The window is drawn again, so its request counts again.
    EXPECT_FALSE(isSceneOn());
}

}  // namespace
}  // namespace Norvane
