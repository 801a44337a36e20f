// A message that runs across the screen.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

ENUM(ENewsTickerType, None, Emergent, Normal)

struct NewsTickerData {
    ENewsTickerType Type{};
    std::string Message;
    Maybe<OrderedMap<std::string, std::string>> LocalizationText;  // by language
    std::shared_ptr<struct ChatData> OriginData;                   // a copy of what was said
};

}  // namespace game
