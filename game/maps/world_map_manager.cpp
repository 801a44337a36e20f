#include "game/maps/world_map_manager.h"

#include "game/shell/game.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(WorldMapManager)

void WorldMapManager::OnEnterScene(SceneArguments, Action<> onSceneReady) {
    Game::PlayBGM("bgm_020_bedivere", 1);
    IsLogin = false;
    onSceneReady();
}

}  // namespace game
