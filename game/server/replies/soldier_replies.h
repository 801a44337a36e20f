// Answers to commands about soldiers that a card produces.
#pragma once
#include "game/server/replies/d_base.h"

namespace game {

struct DOutputSoldier : DBase {
    DOutputSoldier() : DBase(MessageMode::D_OUTPUT_SOLDIER) {}
    std::shared_ptr<PlayerCardData> CardData;
    ChangedItems Items;
    FIELDS(BASE(DBase), CardData, Items)
};

// Production was finished at once.
struct DOutputFast : DBase {
    DOutputFast() : DBase(MessageMode::D_OUTPUT_FAST) {}
    std::shared_ptr<PlayerCardData> CardData;
    ChangedItems Items;
    FIELDS(BASE(DBase), CardData, Items)
};

struct DGetSoldiers : DBase {
    DGetSoldiers() : DBase(MessageMode::D_GET_SOLDIERS) {}
    std::shared_ptr<PlayerCardData> CardData;
    int DiffSoldiers = 0;  // how many were gained
    FIELDS(BASE(DBase), CardData, DiffSoldiers)
};

}  // namespace game
