// The red dots of a player with many heroes, as they are built after every login.
#include <benchmark/benchmark.h>

#include "framework/core/prompt/prompt_node.h"

namespace Norvane {
namespace {

struct BenchChecks {
    // Depends on the id's length alone, so each run lights the same dots: "heroCardUpgrade&7" has
    // 17 characters and is lit, "heroCardUpgrade&10" has 18 and is not.
    static bool Odd(PromptNode& node) { return node.Id().size() % 2; }
};
PROMPT_CHECKS(BenchChecks, Odd)

void BuildHeroNodes(benchmark::State& state) {
    constexpr int heroes = 300, dots = 6;
    auto sample = [](const char* id) { return PromptNode::Create(id, EPromptNodeType::Dynamic, {}, "BenchChecks", "Odd"); };
    auto upgrade = sample("heroCardUpgrade"), part = sample("heroCardBond");
    auto root = PromptNode::Create("heroes", EPromptNodeType::Static, {upgrade, part}, "", "");
    for (auto _ : state) {
        std::vector<PromptNode::Pointer> cards;
        for (int hero = 0; hero < heroes; ++hero) {
            auto& card = cards.emplace_back(upgrade->Clone(std::to_string(hero)));
            // The suffixes stay unique across heroes: hero 2, dot 3 gives 15.
            for (int dot = 0; dot < dots; ++dot) part->Clone(std::to_string(hero * dots + dot), card);
        }
        root->Check(true);
        // Destroying a card moves its six dots up to its parent, so a second loop has to empty the
        // root, down to the two prototypes.
        for (auto& card : cards) card->Destroy();
        while (root->Children().size() > 2) root->Children().back()->Destroy();
    }
    state.SetItemsProcessed(state.iterations() * heroes * (dots + 1));
}
BENCHMARK(BuildHeroNodes)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Norvane
