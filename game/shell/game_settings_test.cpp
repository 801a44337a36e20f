/*
 * Checks that settings start from device and table defaults, survive a save and reload, drop
 * values they do not accept and derive a default quality from the device. The remaining cases
 * cover the played-story list and the short forms of numbers and times. The reference from the
 * first Load stays valid across later loads, so the tests read reloaded values through the same
 * variable.
 */
#include "game/shell/game_settings.h"

#include "framework/net/io_utils.h"
#include "game/shell/text/general_utilities.h"
#include "game/test_game.h"
#include "runtime/ui/canvas.h"

namespace game {
namespace {

class SettingsTest : public GameTest {};

TEST_F(SettingsTest, FirstStartUsesDeviceAndParameterDefaults) {
    ThisDevice().language = SystemLanguage::Japanese;
    auto& settings = GameSettings::Load();
    settings.SetDefaultLanguageSetting();
    settings.SetDefaultGameSetting();
    EXPECT_EQ(settings.GameLanguage(), SystemLanguage::Korean);
    EXPECT_EQ(settings.VoiceLanguage(), EVoiceLanguage::JP);
    // The table holds the volume in tenths, so an entry of 7 would give 0.7.
    EXPECT_EQ(settings.BgmVolume(), Game::GetParameterTableValue("145") * 0.1f);
    EXPECT_FALSE(GameSettings::ShouldSetDefault);
}

TEST_F(SettingsTest, SavesAndLoadsAndLeavesOutWrongValues) {
    log.ExpectError("GameSettings.sav");
    auto& settings = GameSettings::Load();
    settings.SetQuality(EGameQuality::High);
    settings.SetVoiceLanguage(EVoiceLanguage::EN);
    // 7 is not a known voice, so the setter must ignore it and keep EN, which is checked after the
    // reload.
    settings.SetVoiceLanguage(EVoiceLanguage(7));
    settings.SetSfxVolume(0.25f);
    settings.Save();
    // Zeroed so that the 60 expected below can only come from the reload.
    ThisDevice().frameRate = 0;
    GameSettings::Load();
    EXPECT_EQ(settings.Quality(), EGameQuality::High);
    EXPECT_EQ(ThisDevice().frameRate, 60);
    EXPECT_EQ(settings.VoiceLanguage(), EVoiceLanguage::EN);
    EXPECT_EQ(settings.SfxVolume(), 0.25f);
    EXPECT_FALSE(GameSettings::ShouldSetDefault);
    // One bad entry must not spoil the rest: the unknown quality name falls back to Medium rather
    // than the earlier High, while the valid volume beside it is still read.
    IOUtils::SaveFile(R"({"Quality": "best", "SfxVolume": 0.5})", GameSettings::GAME_SETTINGS_SAV);
    GameSettings::Load();
    EXPECT_EQ(settings.Quality(), EGameQuality::Medium);
    EXPECT_EQ(settings.SfxVolume(), 0.5f);
    EXPECT_FALSE(GameSettings::ShouldSetDefault);
}

TEST_F(SettingsTest, QualityFollowsTheGraphicsChip) {
    // The same Adreno 506 is Low at a width of 1080 but Medium at 1920, so the width counts as
    // well as the chip.
    struct {
        const char* chip;
        float width;
        EGameQuality quality;
    } cases[] = {{"Adreno (TM) 640", 1080, EGameQuality::Medium}, {"Adreno (TM) 506", 1080, EGameQuality::Low},
                 {"Adreno (TM) 506", 1920, EGameQuality::Medium}, {"Mali-G31", 1080, EGameQuality::Medium},
                 {"Apple A10 GPU", 1080, EGameQuality::Low},      {"Apple A14 GPU", 1080, EGameQuality::Medium}};
    for (auto& [chip, width, quality] : cases) {
        ThisDevice().graphics = chip;
        SetScreen({width, 720});
        Game::Settings().SetDefaultQuality();
        EXPECT_EQ(Game::Settings().Quality(), quality) << chip;
    }
}

TEST_F(SettingsTest, StoriesAreRememberedByWholeIds) {
    Game::SavePlayedStory(12);
    Game::SavePlayedStory(3);
    Game::SavePlayedStory(12);
    // 1 and 2 are digits of the saved 12, so a plain text search in the list would wrongly find
    // them.
    for (auto [id, played] : {std::pair{1, false}, {2, false}, {3, true}, {12, true}}) EXPECT_EQ(Game::IsStoryPlayed(id), played);
}

TEST(GeneralUtilities, ShortensNumbersAndTimes) {
    EXPECT_EQ(GeneralUtilities::ToBigNumberString(99'999), "99999");
    EXPECT_EQ(GeneralUtilities::ToBigNumberString(100'000), "100K");
    EXPECT_EQ(GeneralUtilities::ToBigNumberString(123'456'789), "123M");
    // 97,509 seconds are 27 * 3600 + 5 * 60 + 9, and the hours run past 24 instead of turning into
    // days.
    EXPECT_EQ(GeneralUtilities::ToHourTimeFormat(TimeSpan::Seconds(97'509)), "27:05:09");
}

}  // namespace
}  // namespace game
