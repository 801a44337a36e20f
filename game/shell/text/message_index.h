// Messages composed from table rows.
#pragma once
#include "game/shell/facade/game_texts.h"

namespace game {

struct MessageIndex {
    static std::string GetStoryUnlockMsg(int questId);  // names the story quest that unlocks a feature
};

// The message that an enumerator names, such as a story's difficulty.
struct MessageExtension {
    template <Enumerated E, class... T> static std::string GetMessage(E value, const T&... arguments) {
        return GameTexts::GetEnumMessage(value, arguments...);
    }
};

}  // namespace game
