#include "game/player/records/games/class_list.h"

#include "game/shell/game.h"
#include "runtime/base/log.h"

namespace game {

void ReportMissingClass(EMiniGame game, int number) { LogError(Format("{0} has no class {1}", game, number)); }
void CheckMiniGame(EMiniGame game) { Game::PromptMiniGame.AddOrUpdateNode(int(game)); }

}  // namespace game
