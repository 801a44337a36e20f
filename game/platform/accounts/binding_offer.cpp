#include "game/platform/accounts/binding_offer.h"

#include "framework/net/auth_user.h"
#include "game/platform/accounts/login_manager.h"
#include "game/shell/game.h"

namespace game {

Shared<const bool> OfferBinding() {
    bool wanted = Game::GetParameterTableValue("PURCHASE_BIND") != 0 && !Game::AuthUserInfo()->bind.IsUserBinded();
    auto decided = MakeShared<bool>(!wanted);
    Action<> decide(&Game::LoginManager(), [=] { *decided = true; });
    // "This account is stored only on this device"
    if (wanted) Game::ShowMessageBox("3512", Action<>(&Game::LoginManager(), [=] { OpenBindingWindow(decide); }), decide);
    return decided;
}

}  // namespace game
