#include "runtime/base/number.h"

#include "runtime/base/decimal.h"
#include "runtime/base/random.h"
#include "runtime/base/utf.h"

#include <gtest/gtest.h>
#include <set>

namespace rt {
namespace {

TEST(NumberTest, Saturates) {
    constexpr double endless = std::numeric_limits<double>::infinity();
    EXPECT_EQ(ToInt(-2.9), -2);
    EXPECT_EQ(ToInt(endless), std::numeric_limits<int>::max());
    EXPECT_EQ(ToInt(-1e30), std::numeric_limits<int>::min());
    EXPECT_EQ(ToInt(std::nan("")), 0);
    EXPECT_EQ(ToInteger<std::int64_t>(9.3e18), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(ToInteger<std::uint8_t>(-1), 0);
}

TEST(DecimalTest, ArithmeticIsExact) {
    EXPECT_EQ((Decimal(0.4f) * 3).Ceiling(), 2);
    EXPECT_EQ((Decimal(1.1f) * 10).Ceiling(), 11);
    EXPECT_EQ((Decimal(1.35f) * 100).Floor(), 135);
    EXPECT_EQ((Decimal(-0.5f)).Floor(), -1);
    EXPECT_EQ((Decimal(0.1f) + Decimal(0.2f)).Text(), "0.3");
    EXPECT_EQ((Decimal(-0.05f)).Text(), "-0.05");
    EXPECT_EQ(Decimal(123456789.f).Floor(), 123456800);
    EXPECT_LT(Decimal(0.999f), Decimal(1));
    EXPECT_EQ(Decimal(1e-30f), Decimal(0));
    EXPECT_THROW(Decimal(1e30f), std::overflow_error);
}

TEST(RandomTest, Bounds) {
    Random random(7);
    struct {
        int first, second;
        std::set<int> all;
    } cases[] = {{0, 3, {0, 1, 2}}, {4, 4, {4}}, {10, 7, {10, 9, 8}}, {-2, 0, {-2, -1}}};
    for (auto& c : cases) {
        std::set<int> drawn;
        for (int i = 0; i < 200; ++i) drawn.insert(random.Range(c.first, c.second));
        EXPECT_EQ(drawn, c.all);
    }
    constexpr auto least = std::numeric_limits<std::int64_t>::min(), most = std::numeric_limits<std::int64_t>::max();
    EXPECT_NE(random.Range(least, most), random.Range(least, most));
    for (int i = 0; i < 200; ++i) EXPECT_LE(random.InCircle().Length(), 1);
}

TEST(UtfTest, CountsUnitsAndNeverSplitsACharacter) {
    std::string text = "aé한😀b";
    EXPECT_EQ(Utf16Length(text), 6);
    EXPECT_EQ(Utf16Substring(text, 0, 3), "aé한");
    EXPECT_EQ(Utf16Substring(text, 0, 4), "aé한");
    EXPECT_EQ(Utf16Substring(text, 3, 2), "😀");
    EXPECT_EQ(Utf16Substring(text, 5, 9), "b");
    EXPECT_EQ(WithoutByteOrderMark("\xEF\xBB\xBFx"), "x");
    std::string again;
    for (std::string_view rest = text; !rest.empty();) AddCharacter(again, TakeCharacter(rest));
    EXPECT_EQ(again, text);
    // Overlong, surrogate, truncated, stray continuation byte, out of range.
    for (std::string_view bad : {"\xC0\x80", "\xED\xA0\x80", "\xF0\x9F", "\x80", "\xF5\x80\x80\x80"}) {
        EXPECT_EQ(Utf16Length(bad), int(bad.size()));
        EXPECT_EQ(TakeCharacter(bad), char32_t(0xFFFD));
    }
}

}  // namespace
}  // namespace rt
