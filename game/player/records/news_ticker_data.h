// A message that scrolls across the screen.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

ENUM(ENewsTickerType, None, Emergent, Normal)

struct NewsTickerData {
    explicit NewsTickerData(const struct ChatData& data);  // a system message, localized if possible
    NewsTickerData(ENewsTickerType type, std::string message);

    ENewsTickerType Type{};
    std::string Message;
    Maybe<OrderedMap<std::string, std::string>> LocalizationText;  // by language
    Shared<ChatData> OriginData;                                   // a copy of the source message
};

}  // namespace game
