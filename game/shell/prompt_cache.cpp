#include "game/shell/prompt_cache.h"

#include "game/shell/user_file.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PromptCache)

std::string PromptCache::FileOf(std::string_view userId) { return UserFile("promptCache_", userId); }

}  // namespace game
