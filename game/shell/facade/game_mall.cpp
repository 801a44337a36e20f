#include "game/shell/facade/game_mall.h"

#include "game/shell/game.h"

namespace game {

void GameMall::ShowPurchaseResultMessageBox(int, const OrderedMap<int, int>&, Action<> callback) {
    Game::ShowMessageBox("2029", std::move(callback), "");
}

}  // namespace game
