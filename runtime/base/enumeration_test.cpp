#include "runtime/base/enumeration.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

ENUM(EPart, None, Head = 1 << 0, Arm = 1 << 3, Both = Head | Arm, Next, Minus = -1, AfterMinus)
struct Robot {
    INNER_ENUM(State, Idle, Busy = 4)
};
constexpr Attached<EPart, std::string_view> messages[] = {{EPart::Head, "1503"}, {EPart::Arm, "1504"}};

TEST(EnumerationTest, ReflectsNamesAndValues) {
    EXPECT_EQ(NameOf(EPart::Next), "Next");
    EXPECT_EQ(int(EPart::Next), 10);
    EXPECT_EQ(NameOf(EPart(5)), "");
    EXPECT_EQ(EnumerationOf<EPart>().Entries().size(), 7u);
    EXPECT_EQ(EnumerationOf<EPart>().Find("AfterMinus")->value, 0);
    EXPECT_EQ(NameOf(Robot::State::Busy), "Busy");
    EXPECT_EQ(*Find(messages, EPart::Arm), "1504");
    EXPECT_FALSE(Find(messages, EPart::Both));
}

}  // namespace
}  // namespace rt
