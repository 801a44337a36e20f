/*
 * Fills a panel with one toggle per voice language and saves the one the player confirms. A caller
 * first awaits PrepareChooseVoicePanel, then WaitForVoiceConfirm, which ends once the button
 * handler has set isConfirm. A toggle's position in the group stands for its enumeration value, so
 * filling the panel and reading the choice back depend on the same order.
 */
#include "game/shell/boot/bootup_choose_voice.h"

#include "framework/core/default_res_string.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "game/shell/game.h"
#include "game/shell/text/voice_audio_utils.h"
#include "runtime/base/type.h"
#include "runtime/content/bundles.h"
#include "runtime/object/object.h"
#include "runtime/ui/label.h"

namespace game {

REGISTER(BootupChooseVoice)

namespace {

std::string Text(const char* id, const std::vector<FormatArg>& arguments = {}) {
    return DefaultResString::Get(id, Game::Settings().GameLanguage(), arguments);
}

// The size still to be downloaded, in units of 2^20 bytes with two decimals: 3145728 missing bytes
// give "3.00".
std::string Megabytes(EVoiceLanguage voice) {
    if (voice == EVoiceLanguage::None) return {};
    auto bytes = Bundles::MissingBytes({"voice_" + std::string(VoiceAudioUtils::Code(voice))});
    return ToText(float(bytes) / (1 << 20), "F2");
}

}  // namespace

Routine BootupChooseVoice::PrepareChooseVoicePanel() {
    titleText->SetText(Text("Audio_Title"));
    hintText->SetText(Text("Audio_Desc"));
    confirmText->SetText(Text("1427"));
    chooseVoiceLanTG->RemoveAllToggle();
    for (auto& choice : EnumerationOf<EVoiceLanguage>().Entries()) {
        auto voice = EVoiceLanguage(choice.value);
        auto& toggle = chooseVoiceLanTG->Add().GetObject();
        toggle.GetInChildren<Label>()->SetText(GetVoiceString(voice, Megabytes(voice)));
        toggle.SetActive(true);
        if (voice == EVoiceLanguage::JP) toggle.Get<NorvaneToggle>()->SetIsOn(true);
    }
    GetObject().SetActive(true);
    co_return;
}

Routine BootupChooseVoice::WaitForVoiceConfirm() {
    co_await Until([this] { return isConfirm; });
}

void BootupChooseVoice::OnButtonConfirmClick() {
    // Index 2 is saved as EVoiceLanguage(2), so the values must run from 0 without gaps, in the
    // order of Entries(). With no toggle on, the setting stays as it was.
    for (int i = 0; i < chooseVoiceLanTG->Count(); ++i)
        if ((*chooseVoiceLanTG)[i].IsOn()) Game::Settings().SetVoiceLanguage(EVoiceLanguage(i));
    GetObject().SetActive(false);
    // Only sets a flag: the waiting routine sees it when it is next polled, after Save has been
    // called.
    isConfirm = true;
    Game::Settings().Save();
}

std::string BootupChooseVoice::GetVoiceString(EVoiceLanguage voiceLanguage, const std::string& size) {
    switch (voiceLanguage) {
        case EVoiceLanguage::JP: return Text("Audio_JPN", {size});
        case EVoiceLanguage::EN: return Text("Audio_ENG", {size});
        case EVoiceLanguage::CHT: return Text("Audio_CHT", {size});
        default: return Text("Audio_Mute");
    }
}

}  // namespace game
