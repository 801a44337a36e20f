/*
 * Checks in a running duel that a one-shot effect goes back to its pool when its time is up, and
 * that the library throws for keys it does not hold.
 */
#include "game/battle/effects/battle_resource_library.h"

#include "game/battle/skills/test_duel.h"

namespace game {
namespace {

using BattleResourceLibraryTest = DuelTest;

TEST_F(BattleResourceLibraryTest, OneShotEffectReturnsToItsPool) {
    auto& library = *Game::BattleResourceLibrary;
    Run(3);  // the summon effects end
    auto effect = library.GetOneShotVisualEffect("e_death_14");
    // A duration of 2 at speed 2 lasts 1 second: the effect is still out after 0.9 seconds and
    // back after 1.1.
    effect->duration = 2;
    effect->LaunchEffect(2);
    Run(0.9);
    EXPECT_EQ(library.CountEffectsInUse(), 1);
    Run(0.2);
    EXPECT_EQ(library.CountEffectsInUse(), 0);
    EXPECT_FALSE(effect->GetObject().ActiveSelf());
    EXPECT_EQ(library.GetOneShotVisualEffect("e_death_14"), effect);
}

TEST_F(BattleResourceLibraryTest, PreloadFollowsBuffsAndNothingLoadsLater) {
    auto& library = *Game::BattleResourceLibrary;
    EXPECT_TRUE(library.GetSkillData(GameTable::BattleUnitData(spiritUnit)->AttackSkillIndex));
    EXPECT_THROW(library.GetSkillData(GameTable::BattleUnitData(1301)->SpecialSkillIndex), std::runtime_error);
    // The effect is loaded, but as a one-shot, and each getter searches only its own pools.
    EXPECT_THROW(library.GetLoopedVisualEffect("e_death_14"), std::runtime_error);
}

}  // namespace
}  // namespace game
