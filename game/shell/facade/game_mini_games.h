// Opens the mini-games and sets up their buttons.
#pragma once
#include "game/common.h"

namespace game {

struct GameMiniGames {
    static void OpenMiniGame(int mainstoryId);  // shows a message if unavailable
    static bool CheckMiniGameRequest(EMiniGame mode);
    static void SetMiniGameBtnStatus(int stageId, GameProgressButton& button, NorvaneText* miniGameTitle = nullptr);
};

}  // namespace game
