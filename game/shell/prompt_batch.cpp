/*
 * Collects requests to re-check red dots and runs them when the outermost batch is destroyed. A
 * nested batch never becomes current, so requests made inside it wait for the outer one.
 */
#include "game/shell/prompt_batch.h"

#include <algorithm>

#include "game/shell/facade/game_prompts.h"

namespace game {

PromptBatch::PromptBatch() {
    if (!current) current = this;
}

PromptBatch::~PromptBatch() {
    if (current != this) return;
    // Cleared before the updates run, so a Defer during them returns false instead of growing the
    // list being walked.
    current = nullptr;
    using Prompt = GamePrompts::Prompt;
    using enum Prompt::PromptType;
    auto isPending = [&](Prompt::PromptType type) {
        return std::ranges::count(pending, std::pair<const PromptControl*, bool>(&Prompt::GetPromptControl(type), true)) > 0;
    };
    // Only a card request that includes the children counts here, because only that one also
    // reaches the bond and closet nodes.
    bool wholeCards = isPending(heroCardUpgrade), upgradesChanged = wholeCards || isPending(heroCardBond);
    for (auto& [control, withChildren] : pending) {
        // A card's node is the parent of its bond and closet nodes.
        bool covered = wholeCards && (control == &Prompt::GetPromptControl(heroCardBond) ||
                                      control == &Prompt::GetPromptControl(heroCardCloset));
        if (!covered) control->UpdateAllNodes(withChildren);
    }
    // Checked once, after the card nodes have been updated.
    if (auto node = upgradesChanged ? Prompt::GetBattleUnitCanUpgradeNode() : nullptr) node->Check();
}

bool PromptBatch::Defer(const PromptControl& control, bool withChildren) {
    if (!current) return false;
    // The same control with and without its children counts as two different requests.
    std::pair request(&control, withChildren);
    if (!std::ranges::count(current->pending, request)) current->pending.push_back(request);
    return true;
}

}  // namespace game
