#include "game/shell/prompt_cache.h"

#include "runtime/base/type.h"

#include <cctype>

namespace game {

REGISTER(PromptCache)

// The id comes from a server: whatever could lead to another folder is written as a number. Two ids never share a file.
std::string PromptCache::FileOf(std::string_view userId) {
    std::string name = "promptCache_";
    for (unsigned char c : userId)
        if (std::isalnum(c) || c == '-' || c == '_') name += char(c);
        else name += "%" + std::to_string(1000 + c).substr(1);
    return name + ".sav";
}

}  // namespace game
