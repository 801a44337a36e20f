#include "runtime/standin/words.h"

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

TEST(Words, CaptionsSayWhatAControlIsFor) {
    struct {
        const char *name, *korean, *english;
    } cases[] = {
        {"btnSwitchServer", "서버 변경", "Switch Server"},  // the verb comes last
        {"sortToggles", "정렬", "Sort"},
        {"firstPackageButton", "첫 패키지", "First Package"},
        {"chickenRaceButton", "Chicken Race", "Chicken Race"},  // one unknown word, and all is English
        {"missionQuestPanel", "임무", "Mission Quest"},
    };
    for (auto& c : cases) {
        EXPECT_EQ(Caption(Meaning(SplitName(c.name))), c.korean);
        SetCaptionsInKorean(false);
        EXPECT_EQ(Caption(Meaning(SplitName(c.name))), c.english);
        SetCaptionsInKorean(true);
    }
}

}  // namespace
}  // namespace rt
