// An item that somebody owns.
#pragma once
#include "game/common.h"

namespace game {

struct PlayerItemData {
    std::string uid;
    int itemId = 0;
};

}  // namespace game
