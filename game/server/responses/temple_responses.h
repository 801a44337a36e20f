// Responses to temple commands.
#pragma once
#include "game/common.h"
#include "game/server/responses/d_base.h"
#include "game/tables/enums/talents.h"
#include "runtime/base/values.h"

namespace game {

struct DTempleCharge : DBase {
    DTempleCharge() : DBase(MessageMode::D_TEMPLE_CHARGE) {}
    Shared<PlayerItemData> mana;
    // The empty braces set the enum to its zero value, so it is defined even before a response is
    // read.
    ETempleBuffColor buffColor{};
    Maybe<std::vector<int>> bufferList;
    ChangedItems items;
    Maybe<OrderedMap<int, int>> purchaseMap;
    FIELDS(BASE(DBase), mana, buffColor, bufferList, items, purchaseMap)
};

struct DOptBuff : DBase {
    DOptBuff() : DBase(MessageMode::D_TEMPLE_OPT_BUFF) {}
    ETempleBuffColor buffColor{};
    // Two different lists whose names differ by two letters; each is read under its own name and
    // may be absent.
    Maybe<std::vector<int>> bufferList, buffList;
    Shared<PVPMatchData> DiffMatchData;
    ChangedItems items;
    Amounts diffItems;
    ChangedItems showList;  // for display only
    FIELDS(BASE(DBase), buffColor, bufferList, buffList, DiffMatchData, items, diffItems, showList)
};

}  // namespace game
