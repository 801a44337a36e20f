#include "game/ui/common/game_progress_button.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(GameProgressButton)

}  // namespace game
