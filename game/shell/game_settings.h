// Per-device settings: languages, volumes and graphics quality. The file is written only by Save. At the first start the
// defaults come from the device and the parameter table.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/static_reset.h"
#include "runtime/device/device.h"

namespace game {

ENUM(EGameQuality, Medium, High, Low, Debug)
ENUM(EVoiceLanguage, None, JP, EN, CHT)

class GameSettings {
public:
    static constexpr const char* GAME_SETTINGS_SAV = "GameSettings.sav";

    static GameSettings& Instance();
    static GameSettings& Load();
    void Save() const;

    // Defaults are applied only if no settings file exists; SetDefaultGameSetting needs the tables.
    static inline bool ShouldSetDefault = false;
    void SetDefaultLanguageSetting();
    void SetDefaultGameSetting();
    void SetDefaultQuality();

    // The language given on the command line. It replaces the stored one.
    static inline std::optional<SystemLanguage> launcherLanguage;
    void ApplyLauncherLanguage();

    EGameQuality Quality() const { return quality; }
    void SetQuality(EGameQuality to);
    SystemLanguage GameLanguage() const { return gameLanguage; }
    void SetGameLanguage(SystemLanguage to);
    EVoiceLanguage VoiceLanguage() const { return voiceLanguage; }
    void SetVoiceLanguage(EVoiceLanguage to);  // ignores invalid values
    float BgmVolume() const { return bgmVolume; }
    void SetBgmVolume(float to);
    float SfxVolume() const { return sfxVolume; }
    void SetSfxVolume(float to);
    float VoiceVolume() const { return voiceVolume; }
    void SetVoiceVolume(float to);

    static inline Event<EGameQuality> OnQualityChanged;
    static inline Event<SystemLanguage> OnGameLanguageChanged;
    static inline Event<EVoiceLanguage> OnVoiceLanguageChanged;
    static inline Action<float> OnBgmVolumeChanged, OnSfxVolumeChanged, OnVoiceVolumeChanged;  // set by the audio tracks

private:
    static void Forget();
    static const StaticReset reset;

    EGameQuality quality = EGameQuality::Medium;
    SystemLanguage gameLanguage = ThisDevice().language;
    EVoiceLanguage voiceLanguage = EVoiceLanguage::JP;
    float bgmVolume = 1, sfxVolume = 1, voiceVolume = 1;
};

}  // namespace game
