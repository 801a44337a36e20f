#include "game/shell/facade/game_boxes.h"

#include "framework/ui/controls/norvane_toggle.h"
#include "game/maps/map_utils.h"
#include "game/player/records/player_stats.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "runtime/content/bundles.h"
#include "runtime/input/input.h"
#include "runtime/object/scene.h"

namespace game {
namespace {

class BoxesTest : public GameTest {
protected:
    Action<> Say(std::string word) {
        return {this, [=, this] { said += word + " "; }};
    }
    static void Back() {
        Input::Send({.kind = DeviceEvent::KeyDown, .key = KeyCode::Escape});
        StepFrames(0.5);
    }
    static Object& Part(std::string_view name) { return *UIRoot::Instance()->GetObject().FindAnywhere(name); }
    std::string said;
};

TEST_F(BoxesTest, BoxesStackAndCallBack) {
    Game::ShowMessageBox("252", Say("first"));
    Game::ShowMessageBox("253", Say("yes"), Say("no"), 404);
    EXPECT_EQ(TopBox(), Game::GetMessage("253", 404));
    Cancel();
    EXPECT_EQ(TopBox(), Game::GetMessage("252"));
    Confirm();
    EXPECT_EQ(TopBox(), "");
    EXPECT_EQ(said, "no first ");
}

TEST_F(BoxesTest, OnlyTheScreensAboveWaitForADownload) {
    std::string layout = "<object><UICanvasBase/></object>", folder = DataFolder() + "/published";
    WriteFile(folder + "/late/ui_slow.xml", layout);
    WriteFile(folder + "/late/ui_fast.xml", layout + "\n");
    WriteFile(folder + "/index.json", MakeBundleIndex(folder));
    server.web.ServeFiles("/android/", folder);
    std::atomic<bool> isSent = false;
    server.web.Next("/android/late/ui_slow.xml", {.body = layout, .when = [&] { return isSent.load(); }});
    Bundles::SetBase(server.web.Address() + "android");
    auto check = Bundles::Check();
    Until([&] { return check->done; });
    Bundles::Update();

    auto& indicator = UIRoot::Instance()->Connecting().GetObject();
    GeneralSceneArguments arguments("", "", "");
    for (auto* name : {"ui_slow", "ui_fast"})
        arguments.UiCommands.push_back(MakeShared<UICanvasCommand<UICanvasBase>>(name, std::vector<std::string>{"open"}));
    ReplayUiCommands(*UIRoot::Instance(), arguments);
    StepFrames(0.5);
    EXPECT_TRUE(indicator.IsActive());
    Game::ShowMessageBox("252", Say("yes"));
    EXPECT_EQ(TopBox(), Game::GetMessage("252"));
    StepFrame();
    EXPECT_FALSE(indicator.IsActive());
    Confirm();
    StepFrames(0.5);
    EXPECT_TRUE(indicator.IsActive());
    EXPECT_FALSE(Top<UICanvasBase>());
    isSent = true;
    Until([] { return Top<UICanvasBase>() && Top<UICanvasBase>()->Name() == "ui_fast"; });
    StepFrame();
    EXPECT_FALSE(indicator.IsActive());
}

TEST_F(BoxesTest, TheBackKeyActsLikeTheButtons) {
    Game::ShowMessageBoxWithMsg("one button", Say("on"));
    Game::ShowMessageBox("252", Say("yes"), Say("no"));
    MessageBoxDirectly careful("tick first", Say("never"));
    careful.UseCheckBoxOnConfirm = true;
    Game::ShowMessageBox(careful);
    EXPECT_EQ(TopBox(), "tick first");
    Back();
    EXPECT_EQ(TopBox(), "tick first") << "the check box is not ticked";
    Part("checkBox").Get<NorvaneToggle>()->SetIsOn(true);
    Confirm();
    StepFrames(0.5);
    Back();
    Back();
    EXPECT_EQ(said, "never no on ");
}

TEST_F(BoxesTest, TheConnectingIndicatorBlocksInput) {
    Game::ShowMessageBoxWithMsg("below", Say("on"));
    EXPECT_EQ(TopBox(), "below");
    Game::Connecting(true, "a hint");
    Back();
    EXPECT_EQ(said, "");
    Game::Connecting(false);
    EXPECT_FALSE(Part("icon").ActiveSelf()) << "a quick response shows no icon";
    Game::Connecting(true);
    StepFrames(1);
    EXPECT_TRUE(Part("icon").IsActive());
    Game::Connecting(false);
    Back();
    EXPECT_EQ(said, "on ");
}

TEST_F(BoxesTest, AToastReplacesThePrevious) {
    auto& toast = Part("toast");
    Game::ShowPopupDirectly("one\ntwo\nthree");
    StepFrames(1.9);
    EXPECT_EQ(toast.GetTransform().AsRect()->Size().y, 160);
    Game::ShowPopupDirectly("next");
    StepFrames(1.9);
    EXPECT_TRUE(toast.IsActive());
    EXPECT_EQ(toast.GetTransform().AsRect()->Size().y, 100);
    StepFrames(0.2);
    EXPECT_FALSE(toast.IsActive());
}

TEST_F(BoxesTest, LevelUpNoticeCanBeDelayed) {
    Player(R"({"stats": {"level": 5}, "cards": {}})");
    Game::PlayerData()->stats->beforeLevel = 4;
    Game::SetDelayNotice(true);
    Game::ShowPlayerLevelUp(Say("closed"));
    StepFrames(0.5);
    auto* top = Game::UIManager().GetLastUICanvas();
    Game::DelayShowNotice()(Say("next"));
    EXPECT_FALSE(Game::DelayShowNotice());
    EXPECT_NE(Game::UIManager().GetLastUICanvas(), top);
    StepFrames(0.5);
    Game::UIManager().GetLastUICanvas()->Close();
    StepFrames(0.5);
    EXPECT_EQ(said, "closed next ");
}

}  // namespace
}  // namespace game
