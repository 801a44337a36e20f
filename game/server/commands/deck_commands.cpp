// Commands for saved decks and soldier production.
#include "game/platform/analytics/event_log.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/deck_requests.h"
#include "game/server/responses/deck_responses.h"
#include "game/server/responses/soldier_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

using enum EReturnCodeCustom;

const Command<UChgDeckCard, DChgDeckCard> ServerAPI::RequestChgDeckCard{
    [](auto&, auto& response) { merge::Decks(response.DiffDeckMap); }, {{UPDATE_CARD_ERROR, action::CallBack}}};

const Command<UChgDeckName, DChgDeckName> ServerAPI::RequestChgDeckName{[](auto& request, auto& response) {
    auto* cards = response.DeckMapData ? merge::Into(merge::Player().cards) : nullptr;
    auto* deck = cards ? cards->deckMap.Find(request.DeckMapId()) : nullptr;
    if (deck) (*deck)->SetDisplayName(response.DeckMapData->name);
}};

const Command<UOutputSoldier, DOutputSoldier> ServerAPI::RequestOutputSoldier{[](auto& request, auto& response) {
    merge::Items(response.Items);
    merge::Card(response.CardData);
    Game::EventLogProcessor().SendEvent(EventLogPoint::TrainSoldiers, request.Amount());
}};

const Command<UOutputFast, DOutputFast> ServerAPI::RequestOutputFast{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        merge::Card(response.CardData);
    },
    {{OUTPUT_DONE, action::Success}, {CAL_DIAMONT_ERROR, action::MessageBox("1028")}}};  // "The price has changed"

const Command<UGetSoldiers, DGetSoldiers> ServerAPI::RequestGetSoldiers{
    [](auto&, auto& response) { merge::Card(response.CardData); },
    {{OUTPUT_NOT_FINISH, action::MessageBox("1027")}}};  // "The training is not over yet"

}  // namespace game
