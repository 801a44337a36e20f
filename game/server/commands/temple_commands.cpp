#include "game/player/records/contests/player_temple.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/responses/temple_responses.h"
#include "game/server/server_api.h"

namespace game {

namespace {

void MergeChosenBuff(const UOptBuff&, DOptBuff& response) {
    if (auto* temple = merge::Into(merge::Player().temple)) {
        if (response.buffColor != ETempleBuffColor()) temple->UpdateBuffColor(response.buffColor);
        if (response.bufferList) temple->UpdateBufferList(*response.bufferList);
        if (response.buffList) temple->UpdateBuffList(*response.buffList);
        if (response.DiffMatchData) temple->UpdateMatchData(response.DiffMatchData);
    }
    merge::Items(response.items);
}

}  // namespace

const Command<UTempleCharge, DTempleCharge> ServerAPI::RequestTempleCharge{
    "RequestTempleCharge SUCCESS", [](auto&, auto& response) {
        merge::Items(response.items);
        auto* temple = merge::Into(merge::Player().temple);
        if (!temple) return;
        if (response.mana) temple->UpdateMana(response.mana);
        if (response.buffColor != ETempleBuffColor()) temple->UpdateBuffColor(response.buffColor);
        if (response.bufferList) temple->UpdateBufferList(*response.bufferList);
        if (response.purchaseMap) temple->UpdatePurchaseMap(*response.purchaseMap);
    }};

const Command<UOptBuff, DOptBuff> ServerAPI::RequestTempleOptBuff{"RequestTempleOptBuff SUCCESS", MergeChosenBuff};

}  // namespace game
