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

namespace {

using enum EReturnCodeCustom;

const ResponseAction invalidGiftCode = action::MessageBox("2194");  // "This code is not valid"

}  // namespace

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
    // The server reports only once what attackers have taken. The player sees it at the next visit to the arena.
    auto& before = Game::PlayerData();  // of the demo battle, if the player is new
    if (before && before->userId == player->userId && before->pvp && player->pvp)
        for (auto& [item, amount] : before->pvp->loseList) player->pvp->UpdateLoseList(item, amount);
    Game::UpdatePlayerData(player);
}};

const Command<UActivateNumber, DActivateNumber> ServerAPI::RequestActivateNumber{
    nullptr,
    {{SERIALNUMBER_NOTFOUND, invalidGiftCode},
     {SERIALNUMBER_TIME_ERROR, invalidGiftCode},
     {GM_DATA_ERROR, invalidGiftCode},
     {EReturnCodeCommon::DATA_NOT_FOUND, invalidGiftCode},
     {SERIALNUMBER_USED, action::MessageBox("2195")},           // "This code has already been used"
     {SERIALNUMBER_USER_ERROR, action::MessageBox("2917")},     // "This code is for another player"
     {SERIALNUMBER_LIMIT_ERROR, action::MessageBox("2196")}}};  // "This code has reached its limit"

}  // namespace game
