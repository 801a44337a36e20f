#include "game/shell/ui_root.h"

#include "game/shell/ui_connecting.h"
#include "game/ui/common/popup_message.h"
#include "runtime/base/type.h"
#include "runtime/object/transform.h"

namespace game {

REGISTER(UIRoot)

}  // namespace game
