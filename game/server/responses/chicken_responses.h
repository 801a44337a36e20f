// The response to excluding a chicken from the next race.
#pragma once
#include "game/common.h"
#include "game/server/responses/d_base.h"

namespace game {

struct DChickenExclude : DBase {
    DChickenExclude() : DBase(MessageMode::D_CHICKEN_EXCLUDE) {}
    ChangedItems DiffItemData;
    Shared<game::ChickenRacingData> ChickenRacingData;
    FIELDS(BASE(DBase), DiffItemData, ChickenRacingData)
};

}  // namespace game
