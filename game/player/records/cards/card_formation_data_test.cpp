/*
 * Checks that a line-up holds a card once, which edits notify the owner, and that a wrong number
 * of ids throws.
 */
#include "game/player/records/cards/card_formation_data.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(CardFormationData, ACardOccupiesOneSlot) {
    int notified = 0;
    Entity owner;
    CardFormationData formation("A", {1, 2, 3, 0, 0, 0, 0, 0});
    formation.Init({&owner, [&] { ++notified; }});
    formation.SetTableIdAt(5, 3);
    EXPECT_EQ(formation.CardTableIds(), (std::vector{1, 2, 0, 0, 0, 3, 0, 0}));
    // The same id in the same slot is cleared and written again, so it stays and notifies once
    // more.
    formation.SetTableIdAt(5, 3);
    EXPECT_EQ(formation.CardTableIds().at(5), 3);
    EXPECT_EQ(notified, 2);
    formation.ClearTableAt(0);
    EXPECT_EQ(notified, 2);
    formation.Clear();
    EXPECT_EQ(formation.DisplayName(), "");
    EXPECT_EQ(notified, 3);
    EXPECT_THROW(CardFormationData("B", std::vector<int>(7)), std::invalid_argument);
}

}  // namespace
}  // namespace game
