#include "runtime/base/ordered_map.h"

#include <gtest/gtest.h>
#include <algorithm>
#include <random>

namespace rt {
namespace {

// Compares with a plain vector as the reference.
TEST(OrderedMapTest, KeepsOrderThroughAddingAndErasing) {
    std::mt19937 dice(7);
    OrderedMap<std::string, int> map;
    std::vector<std::pair<std::string, int>> list;
    for (int i = 0; i < 20000; ++i) {
        auto key = std::to_string(dice() % 300);
        auto found = std::ranges::find(list, key, &std::pair<std::string, int>::first);
        ASSERT_EQ(map.Contains(key), found != list.end());
        if (dice() % 5 < 3) {
            map[key] = i;
            if (found == list.end()) list.emplace_back(key, i);
            else found->second = i;
        } else {
            ASSERT_EQ(map.Erase(key), found != list.end());
            if (found != list.end()) list.erase(found);
        }
        if (i % 100 == 0) ASSERT_TRUE(std::ranges::equal(map, list));
    }
    for (auto& [key, value] : list) EXPECT_EQ(map.At(key), value);
    EXPECT_THROW(map.At("no such key"), std::out_of_range);
}

}  // namespace
}  // namespace rt
