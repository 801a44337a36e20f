#include "game/ui/common/tutorial/tutorial_battle.h"

namespace game {

// Stubs until the battle exists.
Component* TutorialBattle::FindManager() { return nullptr; }
bool TutorialBattle::IsTutorialStage() { return false; }
void TutorialBattle::Surrender() {}
void TutorialBattle::RestrictPointer(std::uint32_t) {}
void TutorialBattle::ResetPointer() {}

}  // namespace game
