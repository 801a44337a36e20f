/*
 * Checks that a random name is put together from its parts in the chosen language, and that absent
 * rows come back as null.
 */
#include "game/tables/texts/random_name_table.h"

#include <gtest/gtest.h>

#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/table_file.h"

namespace game {
namespace {

TEST(RandomNames, AreJoinedFromTheirPartsInThePlayersLanguage) {
    // Both first names have the same texts, so the result does not depend on the draw. No row has
    // type 2, which leaves the middle name empty.
    auto names = ReadTable<RandomNameTable>(R"([{"id": 1, "type": 3, "value_kr": "강", "value_en": "Stone"},
        {"id": 2, "type": 1, "value_kr": "보라", "value_en": "Mara "}, {"id": 3, "type": 1, "value_kr": "보라", "value_en": "Mara "}])");
    struct Case {
        SystemLanguage language;
        const char* name;
    };
    // French has no column of its own and therefore expects the English text.
    for (auto [language, name] : {Case{SystemLanguage::Korean, "보라강"}, {SystemLanguage::French, "Mara Stone"}}) {
        Game::Settings().SetGameLanguage(language);
        EXPECT_EQ(names.GetRandomName(), name);
    }
    EXPECT_FALSE(names.GetDataByType(2));
    EXPECT_FALSE(names.Get(9));
}

}  // namespace
}  // namespace game
