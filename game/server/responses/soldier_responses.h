// Responses to soldier production commands.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct DOutputSoldier : DBase {
    DOutputSoldier() : DBase(MessageMode::D_OUTPUT_SOLDIER) {}
    Shared<PlayerCardData> CardData;
    ChangedItems Items;
    FIELDS(BASE(DBase), CardData, Items)
};

// The response to finishing production instantly.
struct DOutputFast : DBase {
    DOutputFast() : DBase(MessageMode::D_OUTPUT_FAST) {}
    Shared<PlayerCardData> CardData;
    ChangedItems Items;
    FIELDS(BASE(DBase), CardData, Items)
};

struct DGetSoldiers : DBase {
    DGetSoldiers() : DBase(MessageMode::D_GET_SOLDIERS) {}
    Shared<PlayerCardData> CardData;
    int DiffSoldiers = 0;  // how many were gained
    FIELDS(BASE(DBase), CardData, DiffSoldiers)
};

}  // namespace game
