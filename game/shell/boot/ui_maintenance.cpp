#include "game/shell/boot/ui_maintenance.h"

#include "framework/core/default_res_string.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "runtime/base/type.h"
#include "runtime/device/application.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(UIMaintenance)

// Part of its scene, below all screens and not on the screen stack, so the back key cannot close it.
void UIMaintenance::Open(Action<>) {
    auto language = Game::Settings().GameLanguage();
    titleText->SetText(DefaultResString::Get("1437", language));     // "Under maintenance"
    subTitleText->SetText(DefaultResString::Get("1441", language));  // "We are making the world a better place"
    GetObject().SetActive(true);
}

Routine UIMaintenance::StartWaitMaintance(Action<> onOpened) {
    Open();
    co_await NextFrame();
    onOpened();
    co_await Forever();
}

void UIMaintenance::OnButtonFBClick() { Application::OpenAddress(forwardUrl); }

}  // namespace game
