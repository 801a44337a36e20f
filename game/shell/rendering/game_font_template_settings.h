// The font template settings for the game's languages.
#pragma once
#include "framework/ui/controls/text/font_settings.h"

namespace game {

ENUM(EGameLanguage, EN, CHT, CHS, JP, KR, TH, VI)

struct GameFontTemplateSettings : Norvane::NorvaneFontTemplateSettings<EGameLanguage> {};

}  // namespace game
