#include "framework/ui/ui_canvas_base.h"

#include "framework/core/audio/audio_manager.h"
#include "framework/core/tween/tween_player.h"
#include "framework/ui/test_interface.h"
#include "runtime/base/type.h"
#include "runtime/device/device.h"
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {
namespace {

class CountingScreen : public UICanvasBase {
    COMPONENT(CountingScreen, UICanvasBase)
    FIELDS()

public:
    int opened = 0;

protected:
    void AfterOpen() override {
        UICanvasBase::AfterOpen();
        ++opened;
    }
};
REGISTER(CountingScreen)

const char* screen =
    R"(
        <node at="center" size="100">
          <CountingScreen tweenPlayer="." bgmId="%" listIgnoreSafeArea="ground/sky ground"/><CanvasGroup/>
          <TweenPlayer><tweeners class="CanvasGroupAlphaTweener" target="." start="0" end="1" duration="0.5"/></TweenPlayer>
          <node name="ground">
            <object name="sky"><RectTransform anchorMin="0 0.5" anchorMax="0.5 1" sizeDelta="0 0"/></object>
          </node>
          <node name="list" hidden="true" at="center" size="100"><CanvasLayer sortingOrder="3"/></node>
          <node name="effects" at="center" size="100"><SortingGroup sortingOrder="7"/></node>
        </node>)";

class UICanvasBaseTest : public InterfaceTest {
protected:
    UICanvasBaseTest() {
        std::string lake = screen, wood = screen;
        Start({{"lake.xml", lake.replace(lake.find('%'), 1, "lake song")},
               {"wood.xml", wood.replace(wood.find('%'), 1, "wood song")}});
        Engine::AudioManager()
            ->AddAudioTrack("BGM", 1, 1, /*loopMode=*/true, /*dontStopOnSceneLoad=*/false)
            ->PlayAudio("BGM", "scene song", 0);
    }
    CountingScreen& Get(const char* name) {
        CountingScreen* got = nullptr;
        manager->GetUICanvas<CountingScreen>(name, {&owner, [&](CountingScreen& one) { got = &one; }});
        for (int i = 0; i < 60 && !got; ++i) StepFrame();
        return *got;
    }
    std::string Music() {
        StepFrames(0.1);
        return Engine::AudioManager()->GetAudioTrack("BGM")->ClipName();
    }
    Action<> Count() {
        return {&owner, [this] { ++closed; }};
    }

    Entity owner;
    int closed = 0;
};

TEST_F(UICanvasBaseTest, OpensAndClosesWithItsTween) {
    auto& lake = Get("lake");
    lake.Open(Count());
    EXPECT_FALSE(lake.Closeable());
    StepFrames(0.6);
    EXPECT_TRUE(lake.Closeable());
    EXPECT_EQ(lake.opened, 1);
    // A second Close during the closing tween is ignored.
    lake.Close();
    StepFrames(0.2);
    lake.Close();
    EXPECT_TRUE(lake.GetObject().IsActive());
    StepFrames(0.6);
    EXPECT_FALSE(lake.GetObject().IsActive());
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Music(), "scene song");
    // Closing a closed screen calls onClosed again.
    lake.Close();
    StepFrames(0.2);
    lake.CloseAtOnce();
    EXPECT_EQ(closed, 2);
    StepFrames(0.6);
    EXPECT_EQ(closed, 2);
}

TEST_F(UICanvasBaseTest, CloseDuringOpenSkipsAfterOpen) {
    auto& lake = Get("lake");
    lake.Open(Count());
    StepFrames(0.2);
    lake.Close();
    EXPECT_EQ(closed, 1);
    StepFrames(0.6);
    EXPECT_EQ(lake.opened, 0);
    EXPECT_FALSE(lake.Closeable());
}

TEST_F(UICanvasBaseTest, OpenDuringCloseOpensAgain) {
    auto& lake = Get("lake");
    lake.Open(Count());
    StepFrames(0.6);
    lake.Close();
    StepFrames(0.2);
    lake.Open();
    EXPECT_EQ(closed, 1);
    StepFrames(0.6);
    EXPECT_EQ(lake.opened, 2);
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(lake.Closeable());
}

TEST_F(UICanvasBaseTest, MusicReturnsToWhatPlayedBefore) {
    auto &lake = Get("lake"), &wood = Get("wood");
    lake.Open();
    EXPECT_EQ(Music(), "lake song");
    wood.Open();
    EXPECT_EQ(Music(), "wood song");
    wood.CloseAtOnce();
    EXPECT_EQ(Music(), "lake song");
    wood.Open();
    lake.CloseAtOnce();
    EXPECT_EQ(Music(), "wood song");
    wood.CloseAtOnce();
    EXPECT_EQ(Music(), "scene song");
}

TEST_F(UICanvasBaseTest, NestedSortingOrdersFollowTheScreen) {
    Get("lake").Open();
    auto& wood = Get("wood");
    wood.Open();
    wood.Open();
    auto& object = wood.GetObject();
    EXPECT_EQ(wood.InitialOrderInLayer(), 200);
    EXPECT_EQ(object.Find("list")->Get<CanvasLayer>()->SortingOrder(), 203);
    EXPECT_EQ(object.Find("effects")->Get<SortingGroup>()->SortingOrder(), 207);
}

TEST_F(UICanvasBaseTest, BackgroundsReachBehindANotch) {
    SetScreen({2340, 1080});
    ThisDevice().safeAreaInsets = {140, 0, 0, 0};
    manager->CalculateSafeArea();
    auto& lake = Get("lake");
    auto& ground = *lake.GetObject().Find("ground")->GetTransform().AsRect();
    auto& sky = *lake.GetObject().Find("ground/sky")->GetTransform().AsRect();
    lake.Open();
    for (int i = 0; i < 2; ++i) {
        StepFrame();
        EXPECT_FLOAT_EQ(lake.GetTransform().AsRect()->Size().x, 2060);
        EXPECT_FLOAT_EQ(ground.Size().x, 2340);
        EXPECT_NEAR(ground.Position().x, 0, 0.001);
        EXPECT_FLOAT_EQ(sky.Size().x, 1170);
        EXPECT_NEAR(sky.Position().x, -585, 0.001);
        manager->ApplySafeAreaAll();
    }
    EXPECT_FALSE(log.Has("null object"));
    ground.GetObject().Destroy();
    lake.ApplySafeArea();
    EXPECT_TRUE(log.Has("::UICanvasBase:: lake include null object which needs to be removed."));
}

TEST_F(UICanvasBaseTest, ReplaceOpenReplacesTheTopScreen) {
    auto &lake = Get("lake"), &wood = Get("wood");
    // With no screen to replace it opens normally, and is pushed twice.
    lake.ReplaceOpen();
    EXPECT_EQ(lake.InitialOrderInLayer(), 100);
    StepFrames(0.6);
    CountingScreen* third = nullptr;
    manager->GetUIInstance<CountingScreen>("lake", {&owner, [&](CountingScreen& one) { third = &one; }});
    StepFrames(0.1);
    third->Open(Count());
    wood.ReplaceOpen();
    EXPECT_EQ(wood.InitialOrderInLayer(), 200);
    EXPECT_EQ(Music(), "lake song");
    StepFrames(0.6);
    EXPECT_FALSE(third->GetObject().IsActive());
    EXPECT_EQ(manager->GetLastUICanvas(), &wood);
    EXPECT_EQ(closed, 0);
    wood.CloseAtOnce();
    EXPECT_EQ(closed, 1);
    wood.ReplaceOpen();  // opens normally again, without the callback that it inherited
    wood.CloseAtOnce();
    EXPECT_EQ(closed, 1);
}

TEST_F(UICanvasBaseTest, RunsNamedCommands) {
    auto& lake = Get("lake");
    lake.UseCommand("Open");
    EXPECT_FALSE(lake.GetObject().IsActive());
    lake.UseCommand("open");
    EXPECT_TRUE(lake.GetObject().IsActive());
    StepFrames(0.6);
    lake.UseCommand("close");
    StepFrames(0.6);
    EXPECT_FALSE(lake.GetObject().IsActive());
}

TEST_F(UICanvasBaseTest, ANewFadeEndsTheOneBefore) {
    auto& lake = Get("lake");
    lake.Open();
    StepFrames(0.6);
    auto& group = *lake.Get<CanvasGroup>();
    lake.Hide(1);
    StepFrames(0.5);
    EXPECT_NEAR(group.Alpha(), 0.5, 0.05);
    lake.Appear(0);
    StepFrames(0.2);
    EXPECT_EQ(group.Alpha(), 1);
}

}  // namespace
}  // namespace Norvane
