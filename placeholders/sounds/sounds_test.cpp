/*
 * Checks the descriptions of sounds at three levels: the files in content/sounds, small made-up
 * descriptions with exact results, and the addresses used by the game's tables. The first two read
 * scores directly, while the tests of mistakes and tables go through GetContent and watch for
 * logged errors.
 */
#include "game/tables/battle/scene_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/story/dialog_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/test_game.h"
#include "placeholders/sounds/descriptions.h"
#include "runtime/content/test_content.h"
#include "runtime/media/clip.h"

namespace rt::sounds {
namespace {

TEST(SoundDescriptionsTest, EverySampleDescriptionIsPlayable) {
    auto effects = ReadDescriptions(*ReadFile("content/sounds/effects.txt"));
    auto music = ReadDescriptions(*ReadFile("content/sounds/music.txt"));
    for (auto& [address, description] : effects) {
        auto samples = Render(ReadEffect(description));
        auto [lowest, highest] = std::ranges::minmax(samples);
        // The difference between the highest and the lowest sample shows that the effect is not
        // silent.
        EXPECT_GT(highest - lowest, 200) << address;
    }
    // Rendering all the music would take too long.
    for (auto& [address, description] : music)
        if (address.starts_with('b')) EXPECT_GT(ReadTune(description, music).events.size(), 50u) << address;
}

// Covers an exact address, two patterns that both match, and no match. For sfx_h012_ult_0 the
// pattern "sfx_*_ult_0" wins over the shorter "sfx_*". The leading spaces in the results are part
// of the stored descriptions.
TEST(SoundDescriptionsTest, TheMostSpecificPatternWins) {
    auto all = ReadDescriptions("# comment\nsfx_* a\nsfx_*_ult_0 b\n  more\nsfx_h011_ult_0 c\n");
    EXPECT_EQ(*FindDescription(all, "sfx_h011_ult_0"), " c");
    EXPECT_EQ(*FindDescription(all, "sfx_h012_ult_0"), " b\n  more");
    EXPECT_EQ(*FindDescription(all, "sfx_h012_ult_1"), " a");
    EXPECT_EQ(FindDescription(all, "sou_1"), nullptr);
}

TEST(SoundDescriptionsTest, AVariationOverridesItsOriginal) {
    auto all = ReadDescriptions(
        "one tempo=60 key=0 bars=2\n  harp 0 1 0 melody 1.......\n  drum 0 1 0 beat x.......\n"
        "two like=one tempo=120 key=3 harp=bell drum=silent\n");
    auto original = ReadTune(all["one"], all), variation = ReadTune(all["two"], all);
    // 2 bars of 8 eighths at 30 / 60 = 0.5 seconds make 8 seconds. The variation inherits the bars
    // but doubles the tempo, which makes 4.
    EXPECT_EQ(original.seconds, 8);
    EXPECT_EQ(variation.seconds, 4);
    // Each part has one note in a pattern of 8 eighths, which is played once a bar: two parts in
    // two bars give 4. The variation silences the drum and keeps 2.
    EXPECT_EQ(original.events.size(), 4u);
    ASSERT_EQ(variation.events.size(), 2u);
    auto& note = std::get<Note>(variation.events[0]);
    EXPECT_EQ(note.instrument, Instrument::Bell);
    // The base of 60, 3 for the variation's key and 0 for the first note of the scale.
    EXPECT_EQ(note.pitch, 63);
}

// In turn: an unknown class of loudness, an unknown instrument, a note outside 1 to 7, a melody
// that does not exist, and an address without a description.
TEST(SoundDescriptionsTest, AMistakeIsReportedWithItsAddress) {
    SetTestContent(
        {{"sounds/effects.txt", "sou_1 .5 loud 0 | bell 1 .1 1\nsou_2 .5 touch 0 | gong 1 .1 1\nsou_3 .5 touch 0 | bell 9 .1 1"},
         {"sounds/music.txt", "bgm_1 mode=major\n  harp 0 .3 0 tune"}});
    LogWatch log;
    for (auto* address : {"sou_1", "sou_2", "sou_3", "bgm_1", "sou_4"}) {
        // A clip with a positive length shows that the substitute sound was used.
        EXPECT_GT(GetContent<Clip>(address)->seconds, 0);
        // Asserted, because the next check reads the first line. Clearing the log afterwards lets
        // the count start from zero for each address.
        ASSERT_EQ(log.lines.size(), 1u) << address;
        EXPECT_TRUE(log.Has(address)) << log.lines[0].text;
        log.lines.clear();
    }
}

class TableSoundsTest : public game::GameTest {};

// An address with neither a file nor a description logs an error, which fails the test.
TEST_F(TableSoundsTest, EverySoundOfTheTablesExists) {
    // An empty address and "end" name no sound and are skipped. Getting the clip parses its
    // description without rendering it, so the test can go through whole tables quickly.
    auto require = [](const std::string& address) {
        if (!address.empty() && address != "end") GetContent<Clip>(address);
    };
    for (auto& [id, scene] : game::GameTable::Scene->DataMap) require(scene->Bgm);
    for (auto& [id, chapter] : game::GameTable::MainStory->DataMap) require(chapter->BGM);
    for (auto& [id, line] : game::GameTable::Dialog->DataMap) require(line->BgmId);
    for (auto& [id, skill] : game::GameTable::Skill->DataMap)
        for (auto& address : {skill->InvokeSfxId, skill->GetCutSceneSfxId(), skill->AreaSfxId, skill->ApplySfxId})
            require(address);
}

}  // namespace
}  // namespace rt::sounds
