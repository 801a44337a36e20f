// Test fixture: two scenes that exercise the shell's overlays (toast, message box, connecting indicator, scene switch).
#include "framework/core/scene/scene_manager.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"
#include "runtime/frame/routine.h"

namespace game {
namespace {

class ShellTrial : public NorvaneSceneBase {
    COMPONENT(ShellTrial, NorvaneSceneBase)
    FIELDS(other, bgIndex)
    METHODS(Say, Ask, Warn, Wait, Travel, ReStart)

public:
    void OnEnterScene(SceneArguments, Action<> ready) override {
        GameTable::FillTable("Message", ReadFile("content/tables/Message.json").value());
        ready();
    }
    void OnExitScene(Action<> completed) override { completed(); }

private:
    void Say() { Game::ShowPopupDirectly("새벽 종이 울렸습니다"); }
    void Ask() {
        Game::ShowMessageBox(MessageBoxDirectly("함께 떠나기", "강을 건너면 오늘은 돌아올 수 없습니다.\n그래도 길을 떠날까요?",
                                                {this, &ShellTrial::Travel}, [] {}));
    }
    // A long message whose confirmation needs the check box.
    void Warn() {
        std::string words;
        for (int i = 1; i <= 8; ++i) words += Format("{0}번째 짐은 강가에 두고 가야 합니다.\n", i);
        auto box = MessageBoxDirectly("두고 가는 것들", words + "정말 모두 버릴까요?", {this, &ShellTrial::Say}, [] {});
        box.UseCheckBoxOnConfirm = true;
        Game::ShowMessageBox(box);
    }
    void Wait() { StartRoutine(this, "wait", Again::Refuse, Tie::Life, WaitAWhile()); }
    static Routine WaitAWhile() {
        Game::Connecting(true, "영수증을 확인하고 있습니다", EConnectingAnchor::Center);
        co_await Seconds(2);
        Game::Connecting(false);
    }
    void Travel() {
        auto arguments = MakeShared<GeneralSceneArguments>("", other, "");
        arguments->BgIndex = bgIndex;
        Game::LoadScene(arguments);
    }
    void ReStart() { Game::ReStart(); }

    std::string other;
    int bgIndex = 1;
};
REGISTER(ShellTrial)

}  // namespace
}  // namespace game
