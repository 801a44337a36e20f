// Voices are recorded once for each language: "hello_jp".
#pragma once
#include "game/shell/game_settings.h"

namespace game {

struct VoiceAudioUtils {
    static std::string ToVoiceLangString(EVoiceLanguage voice);
    // Uses the selected voice language.
    static std::string AppendVoiceLangSuffix(const std::string& name);
    static std::string_view Code(EVoiceLanguage voice);  // "jp"
};

}  // namespace game
