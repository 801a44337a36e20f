// The way into the side activities, and what their buttons look like.
#pragma once
#include "game/common.h"

namespace Norvane {
class NorvaneText;
}

namespace game {

class GameProgressButton;
enum class EMiniGame : int;

struct GameMiniGames {
    static void OpenMiniGame(int mainstoryId);  // or says why not
    static bool CheckMiniGameRequest(EMiniGame mode);
    static void SetMiniGameBtnStatus(int stageId, GameProgressButton& button, NorvaneText* miniGameTitle = nullptr);
};

}  // namespace game
