#include "game/shell/ui_root.h"

#include "framework/core/asset_manager.h"
#include "game/shell/facade/scene_failures.h"
#include "game/shell/game.h"
#include "game/shell/ui_connecting.h"
#include "game/ui/common/popup_message.h"
#include "game/ui/common/ui_switch_scene.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace game {

REGISTER(UIRoot)

void UIRoot::Awake() {
    if (instance) {
        GetObject().Destroy();
        return;
    }
    instance = this;
    InitEvent();
}

void UIRoot::InitEvent() {
    Game::EventManager().AddEventHandler(EEngineEvent::AfterEnterMainScene, {this, &UIRoot::AfterEnterMainScene},
                                         CacheMethod::Permanent);
    Game::EventManager().AddEventHandler(EEngineEvent::AfterExitMainScene, &Game::ReleaseTextures, CacheMethod::Permanent);
    Game::EventManager().AddEventHandler(EKeyloadEvent::DownloadFailed, &OfferSceneAgain, CacheMethod::Permanent);
}

// A screen that takes longer than a file takes to read is being downloaded. Until it opens, the player cannot leave the screen
// that has requested it; otherwise it would open later, above another one. A message box can always be answered.
void UIRoot::Update() {
    constexpr double longestRead = 0.2;
    auto& screens = Game::UIManager();
    auto* top = screens.GetLastUICanvas();
    if (!screens.IsUiLoading() || (top && top->Layer() != ScreenLayer::Screen)) lastIdle = Clock::Real();
    connecting->SetAwaitingScreen(Clock::Real() - lastIdle > longestRead);
}

// A scene may start loading the next one before it is ready itself.
void UIRoot::AfterEnterMainScene() {
    if (!Game::IsLoadingScene()) uiSwitchScene->SetActive(false);
}

}  // namespace game
