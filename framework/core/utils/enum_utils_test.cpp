/*
 * Checks the order of enumeration members and the lookup of their attributes.
 */
#include "framework/core/utils/enum_utils.h"

#include <gtest/gtest.h>

namespace Norvane {
namespace {

struct Price {
    int Value;
};
// Declared out of order and with a negative value, so that sorting by value and by declaration
// give different results.
ENUM(EShelf, Top = 5, Low = -1, Middle = 2)
ATTRIBUTES(EShelf, Price, {Low, 30}, {Top, 10})
ATTRIBUTES(EShelf, DescriptionAttribute, {Top, "out of reach"})
ENUM(EPlain, Only)

TEST(EnumUtilsTest, MembersHaveAnOrder) {
    EXPECT_EQ(EnumUtils::AllValues<EShelf>(), (std::vector{EShelf::Low, EShelf::Middle, EShelf::Top}));
    // The position in the sorted list, not the value 5.
    EXPECT_EQ(EnumUtils::Index(EShelf::Top), 2);
    EXPECT_EQ(EnumUtils::MoveNext(EShelf::Low), EShelf::Middle);
    EXPECT_EQ(EnumUtils::MoveNext(EShelf::Top), EShelf::Top);
    EXPECT_EQ(EnumUtils::MovePrev(EShelf::Low), EShelf::Low);
    // Index 0 minus 1 is below the list, so cycling jumps to the last member.
    EXPECT_EQ(EnumUtils::MovePrev(EShelf::Low, true), EShelf::Top);
    EXPECT_EQ(EnumExtension::NextValue(EShelf::Top), EShelf::Low);
    // A non-member has index -1, and one step forward from there is index 0.
    EXPECT_EQ(EnumExtension::NextValue(EShelf(77)), EShelf::Low);
}

TEST(EnumUtilsTest, MembersCarryAttributes) {
    EXPECT_EQ(EnumUtils::Attribute<Price>(EShelf::Low)->Value, 30);
    EXPECT_FALSE(EnumUtils::Attribute<Price>(EShelf::Middle));
    EXPECT_EQ(EnumUtils::Description(EShelf::Top), "out of reach");
    // The enumeration has descriptions but none for this member; EPlain below has none at all.
    EXPECT_EQ(EnumUtils::Description(EShelf::Low), "Low");
    EXPECT_EQ(EnumUtils::Description(EPlain::Only), "Only");
}

}  // namespace
}  // namespace Norvane
