#include "runtime/base/format.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

ENUM(Tint, Red, Blue = 5)

TEST(FormatTest, Numbers) {
    struct {
        FormatArg value;
        const char *format, *text;
    } cases[] = {
        {7, "00", "07"},
        {123, "00", "123"},
        {-7, "00", "-07"},
        {3, "D2", "03"},
        {12.345f, "F", "12.35"},
        {2.5f, "f0", "3"},
        {-2.5f, "F0", "-3"},
        {1234567.0, "N0", "1,234,567"},
        {std::int64_t(1234567890123), "#,0", "1,234,567,890,123"},
        {999, "#,0", "999"},
        {0, "#,0", "0"},
        {1.25f, "P0", "125%"},
        {0.5f, "P", "50.00%"},
        {12.5f, "0.##", "12.5"},
        {0.333f, "0.##", "0.33"},
        {3.0f, "0.##", "3"},
        {0.999f, "0.##", "1"},
        {0.5f, "#.##", ".5"},
        {0.1234f, "#0.##%", "12.34%"},
        {9.95f, "0.0", "10.0"},
        {3.456f, "00.00", "03.46"},
        {0, "+0.#%;-#.#%", "+0%"},
        {0.125f, "+0.#%;-#.#%", "+12.5%"},
        {-0.125f, "+0.#%;-#.#%", "-12.5%"},
        {-0.005f, "+0.#%;-#.#%", "-.5%"},
        {-0.0001f, "+0.#%;-#.#%", "+0%"},
        {0.3f, "-0%;-#%", "-30%"},
        {12, "0\\0'no.'", "120no."},
        {-0.001f, "F2", "0.00"},
        {Decimal(0.4f) * 3, "0.0", "1.2"},
        {"07", "00", "07"},
        {Tint::Blue, "", "Blue"},
        {Tint::Blue, "D", "5"},
        {true, "", "True"},
        // The default format has no exponent, no trailing zeros and only significant digits.
        {0.1f, "", "0.1"},
        {123456789.0f, "", "123456800"},
        {1e-5f, "", "0.00001"},
        {0.1 + 0.2, "", "0.3"},
        {-5.0, "", "-5"},
        {std::uint64_t(-1), "", "18446744073709551615"},
        {std::int64_t(1) << 63, "", "-9223372036854775808"},
    };
    for (auto& c : cases) EXPECT_EQ(ToText(c.value, c.format), c.text) << c.format;
}

TEST(FormatTest, Times) {
    DateTime date(2024, 2, 29, 17, 5, 9);
    TimeSpan span = TimeSpan::Hours(27) + TimeSpan::Seconds(309);
    EXPECT_EQ(ToText(date, "yyyy/MM/dd HH:mm"), "2024/02/29 17:05");
    EXPECT_EQ(ToText(date, "M/d h:m:s yy"), "2/29 5:5:9 24");
    EXPECT_EQ(Format("{0:00}:{1:mm\\:ss}", int(span.TotalHours()), span), "27:05:09");
    EXPECT_EQ(ToText(span, "m\\:ss"), "5:09");
    EXPECT_EQ(ToText(span), "1.03:05:09");
    EXPECT_EQ(date.Weekday(), 4);
    EXPECT_EQ(DateTime::Unix(-1).Year(), 1969);
    EXPECT_EQ(DateTime::Unix(date.UnixSeconds()), date);
    EXPECT_EQ((date + TimeSpan::Days(1)).Date(), DateTime(2024, 3, 1));
}

TEST(FormatTest, Placeholders) {
    EXPECT_EQ(Format("{1}{0}{{0}}", "a", 2), "2a{0}");
    EXPECT_EQ(Format("plain"), "plain");
    for (auto* bad : {"{0} {1}", "{", "}", "{0", "{a}", "{-1}", "{0:Q2}", "{0,}"})
        EXPECT_THROW(Format(bad, 1), FormatError) << bad;
}

}  // namespace
}  // namespace rt
