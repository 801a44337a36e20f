#include "game/platform/analytics/event_tokens.h"

#include <gtest/gtest.h>

#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

TEST(EventTokenMap, FindsTokensOfPassedThresholds) {
    SetTestContent({{"DefaultRes/Settings/EventTokensNAAndroid.json",
                     R"({"level": {"2": "aa", "3": "bb", "30": "cc"}, "combatPower": {"2500": "dd", "5000": "ee"}})"}});
    auto map = EventTokenMap::Load(EEventEdition::NA);
    auto levels = [&](int from, int to) {
        std::string tokens;
        for (auto& [level, token] : map.LevelTokens(from, to)) tokens += token;
        return tokens;
    };
    EXPECT_EQ(levels(1, 3), "aabb");
    EXPECT_EQ(levels(29, 40), "cc");
    EXPECT_EQ(levels(30, 31) + levels(5, 5), "");
    EXPECT_EQ(map.CombatPowerToken(2400, 5200).token, "dd");
    EXPECT_EQ(map.CombatPowerToken(5000, 5000).token + map.ChapterToken(1), "");
    ClearAll();
}

}  // namespace
}  // namespace game
