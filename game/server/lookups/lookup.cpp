#include "game/server/lookups/lookup.h"

#include "framework/net/background_requests.h"
#include "game/shell/game.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"

namespace game {

bool EndExpiredLogin(Norvane::ReturnCode code) {
    if (code != EReturnCodeCommon::TOKEN_EXPIRED) return false;
    Game::ShowMessageBox("3668", &Game::ReStart);  // "Your login has expired"
    return true;
}

bool LogRefusal(const char* name, const DBase& response) {
    if (response.Succeeded()) return false;
    Log(BackgroundRequests::FailureLevel(), Format("<b>[{0}]</b> ReturnCode={1}", name, response.ReturnCode().Text()));
    return true;
}

}  // namespace game
