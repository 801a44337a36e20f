// Minigames keep one record per difficulty class or arena, numbered from 1.
#pragma once
#include "game/shell/facade/game_rules.h"

namespace game {

void ReportMissingClass(EMiniGame game, int number);
void CheckMiniGame(EMiniGame game);  // refreshes its red dot

template <class T> using ClassList = std::vector<Shared<T>>;

template <class T> Shared<T> AtClass(const ClassList<T>& list, int number) {  // null if out of range
    return std::size_t(number) - 1 < list.size() ? list[std::size_t(number) - 1] : nullptr;
}

template <class T> void UpdateClass(EMiniGame game, ClassList<T>& list, int number, Shared<T> source) {
    if (source && !AtClass(list, number)) ReportMissingClass(game, number);
    else if (source) list[std::size_t(number) - 1] = std::move(source);
    CheckMiniGame(game);
}

}  // namespace game
