#include "game/shell/text/voice_audio_utils.h"

#include "game/shell/game.h"

namespace game {

std::string VoiceAudioUtils::ToVoiceLangString(EVoiceLanguage voice) {
    switch (voice) {
        case EVoiceLanguage::JP: return Game::GetMessage("1639");
        case EVoiceLanguage::EN: return Game::GetMessage("1640");
        case EVoiceLanguage::CHT: return Game::GetMessage("1638");
        default: return Game::GetMessage("3572");
    }
}

std::string_view VoiceAudioUtils::Code(EVoiceLanguage voice) {
    constexpr std::array codes = {"none", "jp", "en", "cht"};
    return codes.at(std::size_t(voice));
}

std::string VoiceAudioUtils::AppendVoiceLangSuffix(const std::string& name) {
    auto voice = Game::Settings().VoiceLanguage();
    return name.empty() || voice == EVoiceLanguage::None ? name : name + "_" + std::string(Code(voice));
}

}  // namespace game
