#include "game/player/records/player_data.h"
#include "game/server/command.h"
#include "game/server/replies/user_data_replies.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

const Command<UGetUserData, DGetUserData> ServerAPI::RequestGetUserData{[](auto&, auto& answer) {
    if (!answer.stats || !answer.cards || !answer.items || !answer.buildings || !answer.records || !answer.purchase)
        throw std::runtime_error("the player came without one of the main records");
    auto player = std::make_shared<PlayerData>(answer);
    player->Derive();
    Game::UpdatePlayerData(player);
}};

}  // namespace game
