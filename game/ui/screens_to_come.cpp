#include "game/ui/screens_to_come.h"

#include "framework/ui/screen_names.h"
#include "game/player/records/people/user_info.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/screen.h"

namespace game {

REGISTER_SCREEN(UIClan, UIClan::AssetName)

void UIClan::AfterOpen() {
    Unlock();
    TutorialManager::ForceWait = false;
}

}  // namespace game
