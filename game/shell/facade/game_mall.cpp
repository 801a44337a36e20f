#include "game/shell/facade/game_mall.h"

#include "game/platform/accounts/binding_offer.h"
#include "game/shell/game.h"

namespace game {

void GameMall::ShowPurchaseResultMessageBox(int, const OrderedMap<int, int>&, Action<> callback) {
    Game::ShowMessageBox("2029", std::move(callback), "");
}

void OpenBindingWindow(Action<> onClosed) { onClosed(); }

}  // namespace game
