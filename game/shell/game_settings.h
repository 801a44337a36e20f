// What the player has chosen on this device: languages, volumes, how finely things are drawn. Kept in a file that is written only
// when somebody saves. At the first start the device and the parameter table choose.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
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

    // They do something after a start without a file only; the second once the tables are there.
    static inline bool ShouldSetDefault = false;
    void SetDefaultLanguageSetting();
    void SetDefaultGameSetting();
    void SetDefaultQuality();

    EGameQuality Quality() const { return quality; }
    void SetQuality(EGameQuality to);
    SystemLanguage GameLanguage() const { return gameLanguage; }
    void SetGameLanguage(SystemLanguage to);
    EVoiceLanguage VoiceLanguage() const { return voiceLanguage; }
    void SetVoiceLanguage(EVoiceLanguage to);  // what is no member changes nothing
    float BgmVolume() const { return bgmVolume; }
    void SetBgmVolume(float to);
    float SfxVolume() const { return sfxVolume; }
    void SetSfxVolume(float to);
    float VoiceVolume() const { return voiceVolume; }
    void SetVoiceVolume(float to);

    static inline Event<EGameQuality> OnQualityChanged;
    static inline Event<SystemLanguage> OnGameLanguageChanged;
    static inline Event<EVoiceLanguage> OnVoiceLanguageChanged;
    static inline Action<float> OnBgmVolumeChanged, OnSfxVolumeChanged, OnVoiceVolumeChanged;  // the audio tracks'

private:
    static void Forget();
    static const bool forgotten;

    EGameQuality quality = EGameQuality::Medium;
    SystemLanguage gameLanguage = ThisDevice().language;
    EVoiceLanguage voiceLanguage = EVoiceLanguage::JP;
    float bgmVolume = 1, sfxVolume = 1, voiceVolume = 1;
};

}  // namespace game
