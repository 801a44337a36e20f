#include "game/shell/text/srt_parser.h"

#include <gtest/gtest.h>

#include "runtime/base/log.h"

namespace game {
namespace {

constexpr auto film =
    "1\r\n00:00:01,000 --> 00:00:03,500\r\nLong ago\r\nthere was a town.\r\n\r\nnoise\n2\nnever\n00:00:05.000-->00:01:00\nThe "
    "end";

TEST(SRTParser, FindsTheBlockForEachTime) {
    LogWatch log;
    SRTParser subtitles(film);
    auto at = [&](double time) {
        auto* block = subtitles.GetForTime(time);
        return block ? block->Text : "over";
    };
    EXPECT_EQ(at(0.5), "");
    EXPECT_EQ(at(1), "Long ago\r\nthere was a town.");
    EXPECT_EQ(at(4), "") << "between two lines";
    EXPECT_EQ(at(60), "The end");
    EXPECT_EQ(at(2), "Long ago\r\nthere was a town.");
    EXPECT_TRUE(log.Has("time input(2) is not in sequence"));
    EXPECT_EQ(at(60), "The end");
    EXPECT_EQ(at(0), "Long ago\r\nthere was a town.") << "the first call after seeking back returns the first line";
    EXPECT_EQ(at(0), "");
    EXPECT_EQ(at(61), "over");
    EXPECT_TRUE(log.Has("[Parse Fail] Index: noise"));
    EXPECT_FALSE(SRTParser("").HasBlocks());
    EXPECT_FALSE(SRTParser(std::nullopt).IsValid());
    EXPECT_TRUE(log.Has("Subtitle file is null"));
}

}  // namespace
}  // namespace game
