/*
 * Loads, applies and saves the device's settings. Load resets the single instance and passes each
 * usable stored value through its setter, which updates the field, the device or fonts where
 * needed, and the listeners. ShouldSetDefault ties the start-up steps together: Load sets it when
 * no settings could be read, the language steps consult it, and SetDefaultGameSetting clears it
 * once the parameter table is there.
 */
#include "game/shell/game_settings.h"

#include "framework/net/io_utils.h"
#include "game/player/records/server_general_data.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "runtime/base/fields.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/base/values.h"
#include "runtime/files/files.h"
#include "runtime/files/saved_file.h"
#include "runtime/ui/canvas.h"

#include <charconv>

namespace game {
namespace {

// The file format. Enumerations are stored as numbers; a missing or wrong value keeps its default.
struct StoredSettings {
    // Kept as raw JSON so that each value is parsed on its own: a malformed volume then doesn't
    // cost the player the stored languages.
    RawJson Quality, GameLanguage, VoiceLanguage;
    RawJson BgmVolume, SfxVolume, VoiceVolume;
    FIELDS(Quality, GameLanguage, VoiceLanguage, BgmVolume, SfxVolume, VoiceVolume)
};
REGISTER(StoredSettings)

std::string SettingsPath() { return IOUtils::GetFullPath(GameSettings::GAME_SETTINGS_SAV); }

// Gives an empty result for a missing value and, after logging it, for a malformed one. Load then
// leaves the default in place.
template <class T> Maybe<T> Parse(const RawJson& stored) {
    Maybe<T> value;
    try {
        if (!stored.text.empty()) FromJson(stored.text, value, GameSettings::GAME_SETTINGS_SAV);
    } catch (const DataError& e) {
        LogError(e.what());
        return {};
    }
    return value;
}

template <Enumerated E> bool IsMember(int value) { return EnumerationOf<E>().Find(value); }

GameSettings& Current() {
    static GameSettings settings;
    return settings;
}

}  // namespace

const StaticReset GameSettings::reset(Lifetime::Run, &GameSettings::Forget);

// Drops the listeners along with the values. launcherLanguage is left alone, so it can be applied
// again after a restart within the same process.
void GameSettings::Forget() {
    ShouldSetDefault = false;
    OnQualityChanged.Clear();
    OnGameLanguageChanged.Clear();
    OnVoiceLanguageChanged.Clear();
    OnBgmVolumeChanged = OnSfxVolumeChanged = OnVoiceVolumeChanged = {};
    Current() = GameSettings();
}

GameSettings& GameSettings::Instance() { return Current(); }

GameSettings& GameSettings::Load() {
    auto& settings = Current() = GameSettings();
    StoredSettings stored;
    // Any result other than Read counts as a first start, not just a missing file.
    ShouldSetDefault = LoadSavedJson(SettingsPath(), stored) != Loaded::Read;
    if (ShouldSetDefault) return settings;
    if (auto value = Parse<int>(stored.Quality); value && IsMember<EGameQuality>(*value))
        settings.SetQuality(EGameQuality(*value));
    if (auto value = Parse<int>(stored.GameLanguage); value && IsMember<SystemLanguage>(*value))
        settings.SetGameLanguage(SystemLanguage(*value));
    // Needs no membership check here, because SetVoiceLanguage makes it itself.
    if (auto value = Parse<int>(stored.VoiceLanguage)) settings.SetVoiceLanguage(EVoiceLanguage(*value));
    if (auto value = Parse<float>(stored.BgmVolume)) settings.SetBgmVolume(*value);
    if (auto value = Parse<float>(stored.SfxVolume)) settings.SetSfxVolume(*value);
    if (auto value = Parse<float>(stored.VoiceVolume)) settings.SetVoiceVolume(*value);
    return settings;
}

void GameSettings::Save() const {
    auto raw = [](auto value) { return RawJson{ToJson(value)}; };
    // The values are matched to the fields by position, so their order must be that of
    // StoredSettings.
    StoredSettings stored{raw(int(quality)), raw(int(gameLanguage)), raw(int(voiceLanguage)),
                          raw(bgmVolume),    raw(sfxVolume),         raw(voiceVolume)};
    StoreSaved(SettingsPath(), ToJson(stored));
}

void GameSettings::SetDefaultLanguageSetting() {
    if (!ShouldSetDefault) return;
    SetGameLanguage(Game::GetDefautlLanguages(ThisDevice().language));
    SetVoiceLanguage(EVoiceLanguage::JP);
}

void GameSettings::SetDefaultGameSetting() {
    // Does nothing until the parameter table is loaded, and leaves the flag set so that a later
    // call can still apply the defaults.
    if (!ShouldSetDefault || !GameTable::Parameter) return;
    // The table holds volumes in tenths: 7 becomes 0.7.
    SetBgmVolume(Game::GetParameterTableValue("145") * 0.1f);
    SetSfxVolume(Game::GetParameterTableValue("146") * 0.1f);
    SetVoiceVolume(Game::GetParameterTableValue("147") * 0.1f);
    SetDefaultQuality();
    ShouldSetDefault = false;
    // Makes up for the save that ApplyLauncherLanguage left out on a first start.
    if (launcherLanguage) Save();
}

// On a first start the file is saved later: an existing file would keep the other defaults from being applied.
void GameSettings::ApplyLauncherLanguage() {
    // The comparison has to precede SetGameLanguage, after which both languages would be equal and
    // the old cache would stay.
    if (!launcherLanguage) return;
    // The cached news and shop texts are in the previous language.
    if (*launcherLanguage != gameLanguage && !ShouldSetDefault) DeleteTree(DataFolder() + "/" + ServerGeneralData::CACHE_FILE);
    SetGameLanguage(*launcherLanguage);
    if (!ShouldSetDefault) Save();
}

namespace {

// The lowest model number of a GPU family that counts as fast.
struct FastGpu {
    std::string_view maker;
    int from;
};
// The first maker found in the chip's name decides. A limit of 0 accepts the whole family without
// reading a number.
constexpr FastGpu fastGpus[] = {{"Apple", 11}, {"Adreno", 630}, {"Mali-G", 0}};

bool IsFastGpu(const std::string& chip) {
    for (auto& [maker, from] : fastGpus) {
        if (chip.find(maker) == chip.npos) continue;
        if (from == 0) {
            LogInfo(std::string(maker) + " GPU");
            return true;
        }
        // Reads the first run of digits in the name: "Adreno (TM) 640" gives 640, which reaches
        // 630 and is fast. A name without digits leaves the number at 0 and counts as slow.
        auto digits = std::min(chip.find_first_of("0123456789"), chip.size());
        int number = 0;
        std::from_chars(chip.data() + digits, chip.data() + chip.size(), number);
        LogInfo(Format("{0} GPU:{1}", maker, number));
        return number >= from;
    }
    return false;
}

}  // namespace

void GameSettings::SetDefaultQuality() {
    // Low quality takes both a GPU that isn't known to be fast and a screen narrower than 1600
    // pixels. An unknown GPU with exactly 1600 gets Medium; High is never a default.
    bool isSlow = !IsFastGpu(ThisDevice().graphics) && ScreenPixels().x < 1600;
    SetQuality(isSlow ? EGameQuality::Low : EGameQuality::Medium);
}

void GameSettings::SetQuality(EGameQuality to) {
    quality = to;
    ThisDevice().quality = int(to);
    // Debug keeps the current frame rate; High runs at 60, Medium and Low at 30.
    if (to != EGameQuality::Debug) ThisDevice().frameRate = to == EGameQuality::High ? 60 : 30;
    OnQualityChanged(to);
}

void GameSettings::SetGameLanguage(SystemLanguage to) {
    gameLanguage = to;
    // The fonts are switched before the listeners run, so texts they refresh can already use the
    // new fallbacks.
    Game::SetFontFallbackList(to);
    OnGameLanguageChanged(to);
}

void GameSettings::SetVoiceLanguage(EVoiceLanguage to) {
    // An invalid number leaves the old language in place and raises no event.
    if (!IsMember<EVoiceLanguage>(int(to))) return;
    voiceLanguage = to;
    OnVoiceLanguageChanged(to);
}

void GameSettings::SetBgmVolume(float to) {
    bgmVolume = to;
    OnBgmVolumeChanged(to);
}

void GameSettings::SetSfxVolume(float to) {
    sfxVolume = to;
    OnSfxVolumeChanged(to);
}

void GameSettings::SetVoiceVolume(float to) {
    voiceVolume = to;
    OnVoiceVolumeChanged(to);
}

}  // namespace game
