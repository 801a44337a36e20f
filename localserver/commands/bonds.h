// A hero's bonds, on which album cards, patrols and promotions depend.
#pragma once
#include <algorithm>

#include "localserver/json.h"

namespace localserver {

inline std::int64_t BondCount(const Json& card) {
    return std::ranges::count_if(card["link"].Entries(), [](auto& step) { return step.second.IsTrue(); });
}

}  // namespace localserver
