// One layer of a legion's symbol. A symbol is the list of its layers: board, icon, frame.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct PlayerSymbolData {
    std::string name;   // "board", "icon" or "frame"
    int index = 0;      // the pattern
    std::string color;  // "default" or "#" and hex digits
    FIELDS(name, index, color)
};

}  // namespace game
