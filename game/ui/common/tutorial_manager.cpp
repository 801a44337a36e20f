#include "game/ui/common/tutorial_manager.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(TutorialManager)

void TutorialManager::StartTutorial(Shared<const TutorialData> data, Action<>) { tutorialData = std::move(data); }

}  // namespace game
