// Quality, languages and volumes in the player record. The effective values are those of GameSettings.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/device/device.h"

namespace game {

ENUM(EGraphicOption, Medium, High, Low)

struct PlayerSettings {
    EGraphicOption graphicOption = EGraphicOption::Medium;
    SystemLanguage gameLanguage = SystemLanguage::ChineseTraditional;
    SystemLanguage voiceLanguage = SystemLanguage::ChineseTraditional;
    float bgmVolume = 1;
    float sfxVolume = 1;
    float voiceVolume = 1;
    FIELDS(graphicOption, gameLanguage, voiceLanguage, bgmVolume, sfxVolume, voiceVolume)
};

}  // namespace game
