// Commands that create and load the player, and redeem gift codes.
#include "framework/net/auth_user.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/player_data.h"
#include "game/server/command.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/account_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

using enum EReturnCodeCustom;

// The character creation screen shows its own message for every refusal.
const Command<UCreateUser, DCreateUser> ServerAPI::RequestCreateUser{
    [](auto&, auto& response) {
        userId = response.UserId;
        Game::EventLogProcessor().SendEvent(EventLogPoint::CreateCharacterSuccess, userId, Game::AuthUserInfo()->accountId);
    },
    {{Norvane::ReturnCode(), action::CallBack}}};

const Command<UGetUserData, DGetUserData> ServerAPI::RequestGetUserData{[](auto&, auto& response) {
    if (!response.stats || !response.cards || !response.items || !response.buildings || !response.records || !response.purchase)
        throw std::runtime_error("the player data lacks a required record");
    auto player = MakeShared<PlayerData>(response);
    player->OnParsed();
    player->StartTimers();
    Game::UpdatePlayerData(player);
}};

const Command<UActivateNumber, DActivateNumber> ServerAPI::RequestActivateNumber{
    nullptr,
    {{SERIALNUMBER_NOTFOUND, action::CallBack},
     {SERIALNUMBER_USED, action::CallBack},
     {SERIALNUMBER_USER_ERROR, action::CallBack},
     {SERIALNUMBER_TIME_ERROR, action::CallBack},
     {SERIALNUMBER_LIMIT_ERROR, action::CallBack},
     {Norvane::ReturnCode(), action::Silent}}};

}  // namespace game
