// Loads what the login screen needs: content packs, tables, atlases and sounds.
#include "framework/core/default_res_string.h"
#include "framework/ui/ui_manager.h"
#include "game/platform/analytics/event_log.h"
#include "game/shell/boot/await_callback.h"
#include "game/shell/boot/bootup_scene.h"
#include "game/shell/boot/ui_loading.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/shell/text/voice_audio_utils.h"
#include "game/tables/game_table.h"
#include "runtime/base/log.h"
#include "runtime/content/bundles.h"

namespace game {
namespace {

// Ids for DefaultResString rather than the message table, because the tables are themselves loaded
// further down.
constexpr const char *checking = "1401", *downloading = "1402", *loading = "1440";

// With the voice language None the list holds "preload" alone; otherwise a second pack is added,
// named "voice_" plus the language's code.
std::vector<std::string> BundlesToDownload() {
    auto voice = Game::Settings().VoiceLanguage();
    if (voice == EVoiceLanguage::None) return {"preload"};
    return {"preload", "voice_" + std::string(VoiceAudioUtils::Code(voice))};
}

void SendLoadingEvent(EventLogPoint point) { Game::EventLogProcessor().SendEvent(point); }

// The text is set first because SetProgress builds the label from it; the call with 0 also makes a
// hidden bar visible again.
void Begin(UILoading& screen, const char* what) {
    screen.SetFormatString(DefaultResString::Get(what, Game::Settings().GameLanguage()));
    screen.SetProgress(0);
}

}  // namespace

Routine BootupScene::StartLoadingUI() {
    LogInfo("StartLoadingUI");
    co_await AwaitCallback([this](Action<> ready) {
        auto onLoaded = [=, this](UILoading& screen) {
            // Must be set before ready() resumes the coroutine, since the later steps use
            // uiLoading without testing it.
            uiLoading = &screen;
            ready();
        };
        Game::UIManager().GetUICanvas<UILoading>(UILoading::AssetName, {this, onLoaded});
    });
}

Action<float> BootupScene::Progress() { return {uiLoading.get(), &UILoading::SetProgress}; }

Routine BootupScene::PreloadGameAssets() {
    auto packs = BundlesToDownload();
    co_await WaitForDownloadCheck(packs);
    HideHint();
    uiLoading->Open();
    // Open hides the bar, so a progress of 0 is needed to bring it back.
    uiLoading->SetProgress(0);
    uiLoading->SetStaticImageActive(true);
    co_await WaitForBundleDownload(packs);
    co_await ShowLoading("WaitForTableCache",
                         GameTable::InitAllTableData(Progress(), {}, {this, &BootupScene::ShowTableVersionNotFound}));
    co_await ShowLoading("WaitForAtlasCache", Game::PreloadDynamicAtlases(Progress(), {}));
    co_await ShowLoading("WaitForUISFXCache", Game::AddSFXCache("sfx_common", Progress(), {}));
    Game::Settings().SetDefaultGameSetting();
}

// Wraps one loading step: the bar restarts at 0, the step reports through Progress(), and the bar
// is set to full at the end whatever value was reported last.
Routine BootupScene::ShowLoading(const char* name, Routine part) {
    LogInfo(std::string(name) + " start");
    Begin(*uiLoading, loading);
    co_await std::move(part);
    uiLoading->SetProgress(1);
}

Routine BootupScene::WaitForDownloadCheck(std::vector<std::string> packs) {
    Begin(*uiLoading, checking);
    auto size = Bundles::MissingBytes(packs);
    LogInfo(Format("downloadSizeAsync.Result={0}", size));
    if (size > 0) {
        // Resumes only on confirmation, so the start event is not sent for a download the player
        // has not accepted.
        co_await AskToDownload(size);
        SendLoadingEvent(EventLogPoint::UpdateResourceStart);
    }
    Begin(*uiLoading, size > 0 ? downloading : loading);
}

// Content that fails to download is fetched on demand later, or replaced by its placeholder.
Routine BootupScene::WaitForBundleDownload(std::vector<std::string> packs) {
    auto download = Bundles::Download(packs);
    // Polls once a frame. A failure ends the loop too but does not stop start-up, so the remaining
    // steps still run.
    while (!download->done && !download->failed) {
        uiLoading->SetProgress(download->fraction);
        co_await NextFrame();
    }
    if (download->failed) SendLoadingEvent(EventLogPoint::UpdateResourceFailed);
    uiLoading->SetProgress(1);
    // Sent after a failure as well, and also when nothing was missing, so this event alone does
    // not mean that a download succeeded.
    SendLoadingEvent(EventLogPoint::UpdateResourceEnd);
    LogInfo("WaitForBundleDownload end");
}

}  // namespace game
