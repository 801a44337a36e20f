#include "game/shell/ui_root.h"

#include "framework/core/asset_manager.h"
#include "game/shell/facade/scene_failures.h"
#include "game/shell/game.h"
#include "game/shell/ui_connecting.h"
#include "game/ui/common/popup_message.h"
#include "game/ui/common/ui_switch_scene.h"
#include "runtime/base/type.h"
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

// A scene may start loading the next one before it is ready itself.
void UIRoot::AfterEnterMainScene() {
    if (!Game::IsLoadingScene()) uiSwitchScene->SetActive(false);
}

}  // namespace game
