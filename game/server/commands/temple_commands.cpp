#include "game/player/records/contests/player_temple.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/responses/temple_responses.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/server_api.h"

namespace game {

const Command<UTempleCharge, DTempleCharge> ServerAPI::RequestTempleCharge{[](auto&, auto& answer) {
    merge::Items(answer.items);
    auto* temple = merge::Into(merge::Player().temple);
    if (!temple) return;
    if (answer.mana) temple->UpdateMana(answer.mana);
    if (answer.buffColor != ETempleBuffColor()) temple->UpdateBuffColor(answer.buffColor);
    if (answer.bufferList) temple->UpdateBufferList(*answer.bufferList);
    if (answer.purchaseMap) temple->UpdatePurchaseMap(*answer.purchaseMap);
}};

const Command<UOptBuff, DOptBuff> ServerAPI::RequestTempleOptBuff{[](auto&, auto& answer) {
    if (auto* temple = merge::Into(merge::Player().temple)) {
        if (answer.buffColor != ETempleBuffColor()) temple->UpdateBuffColor(answer.buffColor);
        if (answer.bufferList) temple->UpdateBufferList(*answer.bufferList);
        if (answer.buffList) temple->UpdateBuffList(*answer.buffList);
        if (answer.DiffMatchData) temple->UpdateMatchData(answer.DiffMatchData);
    }
    merge::Items(answer.items);
    merge::ItemCollection(answer);
}};

}  // namespace game
