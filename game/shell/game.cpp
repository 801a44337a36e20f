/*
 * Starts the game's shell when the Game component awakes: settings first, then texts and audio,
 * then the battle module. It also has the cache data saved on pause, focus and quit events.
 */
#include "game/shell/game.h"

#include "framework/ui/controls/text/glyphcraft_manager.h"
#include "game/player/records/server_general_data.h"
#include "game/shell/game_settings.h"
#include "game/ui/common/text_presets.h"
#include "runtime/base/type.h"
#include "runtime/device/application.h"
#include "runtime/device/device.h"
#include "runtime/input/input.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(Game)

namespace {

void InitGameSettings() {
    ThisDevice().sleeps = false;
    Input::multiTouch = false;
    // The order matters: Load decides whether defaults are needed, the device's language is then
    // applied if so, and the launcher's language replaces either.
    GameSettings::Load().SetDefaultLanguageSetting();
    GameSettings::Instance().ApplyLauncherLanguage();
    // Subscribed after the start-up languages are set, so only later changes reset the download
    // time of the localized server data.
    GameSettings::OnGameLanguageChanged += [](SystemLanguage) {
        if (auto& general = Game::ServerGeneralData()) general->ResetLocalizationDataCdnTime();
    };
}

// The accounts and purchases managers are created when they are first used.
void InitDefaultServices() {
    Game::InitAudioTracks();
    GlyphcraftManager::InitTextInitializeFunc(
        [](const std::string& id, std::span<const FormatArg> args) { return Game::GetMessage(id, args); });
    GlyphcraftManager::InitTextTypes<EFontSize, ETextColor>();
}

}  // namespace

void Game::Awake() {
    instance = this;
    GetObject().MakePersistent();
    InitGameSettings();
    InitDefaultServices();
    InitBattleModule();
    Application::onPause += {this, &Game::SaveCacheData};
    Application::onFocus += {this, &Game::SaveCacheData};
    Application::onQuit += {this, &Game::SaveCacheData};
}

}  // namespace game
