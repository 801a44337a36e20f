/*
 * Checks that a view follows the property of its current view-model only, and that commands aimed
 * at a screen are run on it once it has loaded. The view-models and the view append to one shared
 * log string, and each test compares that log with the exact sequence it expects.
 */
#include "framework/ui/ui_view_base.h"

#include "framework/ui/test_interface.h"
#include "framework/ui/ui_canvas_command.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

std::string viewEvents;
// Taking the log also empties it, so each expectation sees only what happened since the last one.
std::string TakeViewEvents() { return std::exchange(viewEvents, {}); }

struct LakeViewModel : UIViewModelBase {
    explicit LakeViewModel(std::string name) : name(std::move(name)) {}
    void Dispose() override { viewEvents += name + " disposed; "; }
    const std::string name;
    BindableProperty<int> Depth;
};

class LakeView : public UIViewBase {
    COMPONENT(LakeView, UIViewBase)
    FIELDS()

public:
    Action<> GetCommand(const std::string& command) override {
        if (command == "fill") return {this, [] { viewEvents += "fill; "; }};
        return UIViewBase::GetCommand(command);
    }

protected:
    void OnBindingVMChanged(const ViewModel& from, const ViewModel& to) override {
        Rebind(from, to, &LakeViewModel::Depth, this, &LakeView::ShowDepth);
    }

private:
    void ShowDepth(const int&, const int& to) { viewEvents += std::to_string(to) + "; "; }
};
REGISTER(LakeView)

struct ViewTest : InterfaceTest {
    ViewTest() {
        Start({{"lake.xml", R"(<node at="center" size="100"><LakeView/></node>)"}});
        viewEvents.clear();
    }
};

TEST_F(ViewTest, RebindsAndDisposesViewModel) {
    auto& view = Object::Create("view").AddComponent<LakeView>();
    auto a = MakeShared<LakeViewModel>("a"), b = MakeShared<LakeViewModel>("b");
    view.SetBindingViewModel(a);
    a->Depth.SetValue(3);
    view.SetBindingViewModel(b);
    // Setting the same view-model again must not add a second handler, or 5 would be logged twice.
    view.SetBindingViewModel(b);
    // The view has left this view-model, so the 4 must not appear.
    a->Depth.SetValue(4);
    b->Depth.SetValue(5);
    EXPECT_EQ(TakeViewEvents(), "3; 5; ");
    view.GetObject().Destroy();
    StepFrame();
    EXPECT_EQ(TakeViewEvents(), "b disposed; ");
    // A view that never had a view-model must also survive its destruction.
    Object::Create("unbound").AddComponent<LakeView>().GetObject().DestroyNow();
}

TEST_F(ViewTest, CommandsWaitForTheirScreen) {
    std::vector<Shared<UICanvasCommand<>>> commands;
    for (auto* word : {"fill", "fill"})
        commands.push_back(MakeShared<UICanvasCommand<LakeView>>("lake", std::vector<std::string>{word, "open"}));
    // The exchanged vector dies with the loop, so the test holds no reference to the commands
    // while the screen loads.
    for (auto& command : std::exchange(commands, {})) command->Invoke();
    StepFrames(0.1);
    EXPECT_EQ(TakeViewEvents(), "fill; ");
    EXPECT_EQ(manager->GetLastUICanvas()->Name(), "lake");
    EXPECT_TRUE(log.Has("lake 仍在載入中..."));
}

}  // namespace
}  // namespace Norvane
