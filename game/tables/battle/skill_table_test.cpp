#include "game/tables/battle/skill_table.h"

#include <gtest/gtest.h>

#include "game/tables/table_file.h"

namespace game {
namespace {

TEST(Skills, LinesAndVoicesAreChosenTogether) {
    auto table = ReadTable<SkillTable>(R"([
        {"id": 1, "kind": 2, "invoke_sfx_id": "sfx_ult_0", "invoke_args": "1;2|x_y.z 능,-4",
         "dialog_id": "a", "dialog_id_3": "c", "invoke_vo_id": "u", "invoke_vo_id_2": "v"},
        {"id": 2, "dialog_id": "a", "dialog_id_2": "b", "invoke_vo_id": "u", "invoke_sfx_id": "sfx_0"}])");
    auto& super = *table.Get(1);
    EXPECT_EQ(super.SkillArguments, (std::vector<std::string>{"1", "2", "x_y.z", "-4"}));
    EXPECT_EQ(super.GetCutSceneSfxId(), "sfx_ult_1");
    std::set<std::string> spoken;
    for (int i = 0; i < 100; ++i) {
        super.SetRandomIndex();
        spoken.insert(super.GetDialogueId() + super.GetVoiceId());
    }
    EXPECT_EQ(spoken, (std::set<std::string>{"au", "cv"}));
    auto& basic = *table.Get(2);
    for (int i = 0; i < 10; ++i) {
        basic.SetRandomIndex();
        EXPECT_EQ(basic.GetDialogueId(), "a");
    }
    EXPECT_EQ(basic.GetCutSceneSfxId(), "");
}

TEST(Skills, GroupsAreSortedByLevel) {
    auto table = ReadTable<SkillTable>(R"([{"id": 3, "group_id": 5, "skill_lv": 3}, {"id": 1, "group_id": 5, "skill_lv": 1},
                                           {"id": 2, "group_id": 5, "skill_lv": 2}])");
    auto& levels = table.GetGroup(5);
    EXPECT_TRUE(std::ranges::equal(levels, std::vector{1, 2, 3}, {}, [](auto& skill) { return skill->Level; }));
}

}  // namespace
}  // namespace game
