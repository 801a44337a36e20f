// While a batch exists, requests to re-check all red dots of a kind are collected, and each kind is checked once at its end.
// Merging one response may otherwise check every hero several times.
#pragma once

#include <utility>
#include <vector>
#include "game/forward.h"

namespace game {

class [[nodiscard]] PromptBatch {
public:
    PromptBatch();
    PromptBatch(const PromptBatch&) = delete;
    ~PromptBatch();

    // Returns false outside a batch.
    static bool Defer(const PromptControl& control, bool withChildren);

private:
    static inline PromptBatch* current = nullptr;  // the outermost
    std::vector<std::pair<const PromptControl*, bool>> pending;
};

}  // namespace game
