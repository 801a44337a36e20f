// Lets a new player choose the voice language (or no voices), and shows the download size of each choice.
#pragma once
#include "game/common.h"
#include "game/shell/game_settings.h"
#include "runtime/frame/routine.h"
#include "runtime/object/component.h"

namespace game {

class BootupChooseVoice : public Component {
    COMPONENT(BootupChooseVoice, Component)
    FIELDS(titleText, hintText, confirmText, chooseVoiceLanTG)
    METHODS(OnButtonConfirmClick)

public:
    Routine PrepareChooseVoicePanel();
    Routine WaitForVoiceConfirm();
    void OnButtonConfirmClick();
    static std::string GetVoiceString(EVoiceLanguage voiceLanguage, const std::string& size);

private:
    Ref<NorvaneText> titleText, hintText, confirmText;
    Ref<NorvaneToggleGroup> chooseVoiceLanTG;
    bool isConfirm = false;

public:
    // Unused interface (docs/architecture.md)
    static bool IsVoiceFirstBootup() { return GameSettings::ShouldSetDefault; }
};

}  // namespace game
