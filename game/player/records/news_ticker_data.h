// A message that runs across the screen.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

ENUM(ENewsTickerType, None, Emergent, Normal)

struct NewsTickerData {
    explicit NewsTickerData(const struct ChatData& data);  // said by the system, in the player's language if it can be
    NewsTickerData(ENewsTickerType type, std::string message);

    ENewsTickerType Type{};
    std::string Message;
    Maybe<OrderedMap<std::string, std::string>> LocalizationText;  // by language
    Shared<ChatData> OriginData;                          // a copy of what was said
};

}  // namespace game
