/*
 * Keeps the manager subscribed to the frame and fixed-step updates while it is enabled, which is
 * what drives its queue.
 */
#include "game/battle/skills/skill_manager.h"

#include "game/ui/screen.h"

namespace game {

REGISTER(SkillManager)

void SkillManager::OnEnable() { Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit); }

void SkillManager::OnDisable() {
    if (auto* updates = Engine::GetService<IUpdateManager>()) updates->RemoveUpdateHandler(this);
}

}  // namespace game
