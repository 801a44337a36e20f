// A named line-up of eight cards that tells its owner when it changes.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

struct CardFormationData {
    std::string displayName;
    std::vector<int> cardTableIds = std::vector<int>(8);  // 0 marks an empty place
    Action<> onDataModified;
};

}  // namespace game
