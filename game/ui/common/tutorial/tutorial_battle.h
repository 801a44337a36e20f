// What tutorials need from the battle. Every function is safe outside a battle.
#pragma once
#include "game/ui/screen.h"

namespace game {

struct TutorialBattle {
    static Component* FindManager();
    static bool IsTutorialStage();
    static void Surrender();
    static void RestrictPointer(std::uint32_t layers);
    static void ResetPointer();
};

}  // namespace game
