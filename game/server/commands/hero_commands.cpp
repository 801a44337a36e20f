#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/replies/hero_replies.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/server_api.h"

namespace game {

using enum EReturnCodeCustom;

const Command<ULinkEnable, DLinkEnable> ServerAPI::RequestLinkEnable{
    [](auto&, auto& answer) {
        merge::Items(answer.Minus);
        merge::Card(answer.CardData);
        merge::Decks(answer.Decks);
        merge::Career(answer);
        merge::HighestScore(answer.corpsScore);
        merge::CurrentScore(answer.corpsScore);
    },
    {{CARD_NOT_FOUND, ending::Silent}, {NOT_ENOUGH_ITEM_ERROR, ending::Silent}}};

}  // namespace game
