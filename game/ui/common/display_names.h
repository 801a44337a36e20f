// The localized names of enumerators that several screens show.
#pragma once
#include "game/ui/common/cards/ui_card.h"

namespace game {

inline std::string QualityName(EQualityColor color) {
    constexpr std::array names{"231", "217", "218", "219", "220", "221", "490", "465"};  // from White
    return std::size_t(color) < names.size() ? Game::GetMessage(names[std::size_t(color)]) : "";
}

inline std::string SortMethodName(ESortMethod method) {
    // "Stars", "Power", "Attack", "HP", "Attack speed", "Move speed"
    constexpr std::array names{"", "1214", "2324", "1215", "1216", "1217", "1218"};
    return MessageOf(names.at(std::size_t(method)));
}

}  // namespace game
