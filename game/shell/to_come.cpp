// Bodies that are written next. This file must be gone in the end.
#include "game/shell/game.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/log.h"

namespace game {

void GameTimers::SetupRefreshMailTimer() {}
void GameTimers::SetupRefreshAuthTimer(const AuthUserInfo&) {}
void GameTimers::UpdatePatrolTimer(const PlayerPatrolData&) {}
void GameTimers::RefreshEnergyTimer(std::int64_t) {}
void GameTimers::RefreshWorldWarItemTimer(std::int64_t, int) {}
void GameTimers::RefreshTempleManaTimer(std::int64_t) {}
void GameTimers::SetupTempleResetTimer() {}

void GameState::UpdatePlayerData(std::shared_ptr<game::PlayerData> source) { AssignPlayerData(std::move(source)); }

}  // namespace game
