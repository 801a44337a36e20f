#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/world_war_requests.h"
#include "game/server/responses/world_war_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

using enum EReturnCodeCustom;

const Command<UGetWarDetail, DGetWarDetail> ServerAPI::RequestGetWarDetail{
    [](auto&, auto& response) { Game::WorldWarOverview()->UpdateWarDetail(response.timeNum); }, {{{}, action::CallBack}}};

const Command<UPickData, DPickData> ServerAPI::RequestWarPickData{[](auto&, auto& response) {
    auto* war = response.campId ? merge::Into(merge::Player().worldwar) : nullptr;
    if (!war) return;
    war->UpdateIds(response.campId);
    JoinCampChannel();
}};

const Command<UTileTag, DTileTag> ServerAPI::RequestWarTileTag;

const Command<UTileStar, DTileStar> ServerAPI::RequestWarTileStar{
    [](auto&, auto& response) { merge::Items(response.DiffItemData); },
    {{EReturnCodeCommon::NOT_CORRECT, action::MessageBox("2789")},  // "You do not have enough War Banners"
     {WORLDWAR_TIME_ERROR,
      action::MessageBox("2489", ResponseAction::Immediately)},  // "The world war is paused for its daily maintenance"
     {WORLDWAR_PUT_STAR_LIMIT,
      action::MessageBox("2672", ResponseAction::Immediately)}}};  // "You have given all of today's stars"

const Command<UTileTrack, DTileTrack> ServerAPI::RequestWarTileTrack{
    nullptr,
    {{WORLDWAR_USERTAG_LIMIT, action::MessageBox("2492", ResponseAction::Immediately)}}};  // "You cannot track any more tiles"

const Command<UChangeGuild, DChangeGuild> ServerAPI::RequestChangeGuild;

namespace {

template <class D> void RespondLocally(const Action<D&>& callback) {
    D response;
    response.GenerateFakeResponse();
    callback(response);
}

}  // namespace

void ServerAPI::RequestGetCampData(const UGetCamp&, Action<DGetCamp&> callback) { RespondLocally(callback); }
void ServerAPI::RequestGetTileData(const UGetTile&, Action<DGetTile&> callback) { RespondLocally(callback); }

}  // namespace game
