#include "localserver/served.h"

#include <gtest/gtest.h>

#include "localserver/calendar.h"

namespace localserver {
namespace {

TEST(Served, AnEventKeepsItsEndAndReturnsAfterFourWeeks) {
    auto endAt = [](std::int64_t now) {
        auto data = ReadServed("lookups/generalData", now);
        return (*data["collab"].Find("collabId", 1))["endTime"].Int();
    };
    constexpr std::int64_t wednesday = 1'799'204'400;
    auto end = endAt(wednesday);
    EXPECT_GT(end, wednesday);
    EXPECT_EQ(endAt(end + day), end);
    EXPECT_EQ(endAt(end + week), end + 4 * week);
}

}  // namespace
}  // namespace localserver
