#include "placeholders/words.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

std::string Join(const Words& words) {
    std::string all;
    for (auto& word : words) all += (all.empty() ? "" : " ") + word;
    return all;
}

TEST(Words, NamesAreSplit) {
    for (auto& [name, words] : {std::pair{"btnSummonOne", "btn summon one"},
                                {"UIMart", "ui mart"},
                                {"TEMP_arpgButton", "temp arpg button"},
                                {"productName2", "product name 2"},
                                {"ic_item_20", "ic item 20"},
                                {"playerHP", "player hp"},
                                {"", ""}})
        EXPECT_EQ(Join(SplitName(name)), words);
}

}  // namespace
}  // namespace rt
