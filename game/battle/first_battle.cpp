// A stub for the new player's first battle: a button wins it and returns to the screen where the player names the
// character.
#include "framework/core/scene/scene_manager.h"
#include "game/shell/bootup_scene_argument.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

class FirstBattle : public NorvaneSceneBase {
    COMPONENT(FirstBattle, NorvaneSceneBase)
    FIELDS()
    METHODS(Win)

public:
    void OnEnterScene(SceneArguments, Action<> ready) override { ready(); }
    void OnExitScene(Action<> completed) override { completed(); }

private:
    void Win() {
        Preferences::SetInt(PlayerPrefsKey::FIRST_BATTLE_TUTORIAL, 1);
        Game::LoadScene(MakeShared<BootupSceneArgument>(true));
    }
};
REGISTER(FirstBattle)

}  // namespace

void GameScenes::EnterFirstTutorialQuest() {
    Game::LoadScene(MakeShared<GeneralSceneArguments>(Game::SceneManager().MainSceneName(), "battle_scene", ""));
}

}  // namespace game
