// Voices are recorded once for each language: "hello_jp".
#pragma once
#include "game/shell/game_settings.h"

namespace game {

struct VoiceAudioUtils {
    static std::string ToVoiceLangString(EVoiceLanguage voice);
    // With the language that the player has chosen.
    static std::string AppendVoiceLangSuffix(const std::string& name);
    static std::string_view Code(EVoiceLanguage voice);  // "jp"
};

}  // namespace game
