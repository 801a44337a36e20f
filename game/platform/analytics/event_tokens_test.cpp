/*
 * Checks which thresholds count as passed, using the token map of one edition and settings given
 * inline. Tokens are supplied for Android only, so the expectations rest on the lookups reading
 * the Android maps here.
 */
#include "game/platform/analytics/event_tokens.h"

#include <gtest/gtest.h>

#include "runtime/content/test_content.h"

namespace game {
namespace {

TEST(EventTokenMap, FindsTokensOfPassedThresholds) {
    SetTestContent({{"DefaultRes/Settings/EventTokensNAAndroid.json",
                     R"({"level": {"2": "aa", "3": "bb", "30": "cc"}, "combatPower": {"2500": "dd", "5000": "ee"}})"}});
    VaskNAEventTokenMap map;
    // Joins the tokens in the order found, so one string checks both selection and order.
    auto levels = [&](int from, int to) {
        LevelTokenPairs pairs;
        std::string tokens = map.TryGetAllLevelToken(from, to, pairs) ? "" : "false";
        for (auto& [level, token] : pairs) tokens += token;
        return tokens;
    };
    EXPECT_EQ(levels(1, 3), "aabb");
    EXPECT_EQ(levels(29, 40), "cc");
    // The starting level is excluded: 30 was reached before.
    EXPECT_EQ(levels(30, 31), "false");
    EXPECT_EQ(levels(5, 5), "false");
    std::string token;
    int threshold = 0;
    // Both 2500 and 5000 are passed, and the lower one is expected.
    EXPECT_TRUE(map.TryGetCombatPowerToken(2400, 5200, token, threshold));
    EXPECT_EQ(std::pair(threshold, token), std::pair(2500, std::string("dd")));
    EXPECT_FALSE(map.TryGetCombatPowerToken(5000, 5000, token, threshold));
    EXPECT_FALSE(map.TryGetChapterToken(1, token));
}

}  // namespace
}  // namespace game
