// The message boxes of start-up. They use built-in texts because the message table is not loaded yet.
#include "framework/core/asset_manager.h"
#include "framework/core/build_info.h"
#include "framework/core/default_res_string.h"
#include "framework/net/network_manager.h"
#include "framework/ui/ui_manager.h"
#include "game/server/game_server_settings.h"
#include "game/server/records/banner_data.h"
#include "game/shell/boot/await_callback.h"
#include "game/shell/boot/bootup_scene.h"
#include "game/shell/boot/ui_maintenance.h"
#include "game/shell/file_notices.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/ui/common/ui_message_box.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/device/application.h"
#include "runtime/device/device.h"

namespace game {
namespace {

// The notice sent by a server under maintenance.
struct MaintenanceData {
    std::string url;
    Shared<BannerData> data;
    FIELDS(url, data)
};
REGISTER(MaintenanceData)

MaintenanceData ReadNotice(const std::string& text) {
    MaintenanceData notice;
    try {
        FromJson(text, notice, "notice of maintenance");
    } catch (const DataError& e) {
        LogWarning(e.what());
        // Returns a fresh notice because the failed read may have filled part of the first one;
        // SetServerMaintenance then finds neither a link nor a body and changes nothing.
        return {};
    }
    return notice;
}

}  // namespace

// Falls back to the default message box if the scene does not provide one.
UIMessageBox& BootupScene::Box() {
    // The default box is created on first use as a child of this object and then kept, so later
    // calls reuse it.
    if (!uiMessageBox) {
        auto sample = GetContent(Template::rtContent, UIMessageBox::AssetName, &UIMessageBox::rtType);
        auto& copy = Instantiate(*static_cast<Template&>(*sample).object, &GetObject());
        uiMessageBox = copy.Get<UIMessageBox>();
    }
    return *uiMessageBox;
}

void BootupScene::ListenForErrors() {
    auto& events = Game::EventManager();
    events.AddEventHandler(ENetworkEvent::HttpError, {this, &BootupScene::ShowHttpError}, CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(ENetworkEvent::DataParseError, {this, &BootupScene::ShowDataParseError},
                           CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(EKeyloadEvent::VersionNotMatch, {this, &BootupScene::ShowAddressableFailed},
                           CacheMethod::CacheUntilSceneExit);
}
// Mirrors ListenForErrors pair by pair: a handler added there needs the same event and method
// removed here, or it stays registered.
void BootupScene::IgnoreErrors() {
    auto& events = Game::EventManager();
    events.RemoveHandler(ENetworkEvent::HttpError, {this, &BootupScene::ShowHttpError});
    events.RemoveHandler(ENetworkEvent::DataParseError, {this, &BootupScene::ShowDataParseError});
    events.RemoveHandler(EKeyloadEvent::VersionNotMatch, {this, &BootupScene::ShowAddressableFailed});
}

void BootupScene::ShowHttpError(const EventArguments& error) {
    // The pointer is null when the event carries no int as its first argument; the box then shows
    // -1 in place of the status.
    auto* status = error.Get<int>(0);
    // "The server cannot be reached ({0})", "OK"
    StopWith(MessageBoxDefaultResString("NETWORK_ERROR", "253", {this, &BootupScene::TryAgain}, "1427", {status ? *status : -1}));
}
void BootupScene::ShowDataParseError() {
    // "The server's answer could not be understood"
    StopWith(MessageBoxDefaultResString("NETWORK_ERROR", "252", Action<>(this, &BootupScene::TryAgain)));
}
void BootupScene::ShowAddressableFailed() {
    MessageBoxDefaultResString box("PATCH_NOT_MATCH", "PATCH_NOT_MATCH", Action<>(this, &BootupScene::TryAgain));
    auto& version = GameServerSettings::ClientVersion;
    // Puts the version on a line above the message: device version 2.0, build 15 and patch 3 give
    // "2.0.15/3". Without a client version the part after the slash is empty.
    box.ContentMessage = Format("{0}.{1}/{2}\n{3}", ThisDevice().version, BuildInfo::Instance().buildVersion,
                                version ? version->patch_version : "", box.ContentMessage);
    StopWith(box);
}
// The button restarts the game directly instead of going through TryAgain.
void BootupScene::ShowTableVersionNotFound() { StopWith(MessageBoxDefaultResString("TABLE_PATCH_ERR", &Game::ReStart)); }

// Common end of the error handlers: marks start-up as not in order, gives input back and shows the
// box.
void BootupScene::StopWith(const MessageBoxDefaultResString& box) {
    isProcessGreen = false;
    Game::Connecting(false);  // the indicator would cover the box
    EnableInput();
    auto shown = box;
    // A recent write error replaces the title and the content, while the button and its action
    // stay those of the box passed in. This is why a copy is changed.
    if (auto error = FileNotices::RecentWriteError(); !error.empty()) {
        shown.TitleMessage = DefaultResString::Get(MessageBoxArguments::MESSAGEID_TITLE, Game::Settings().GameLanguage());
        shown.ContentMessage = std::move(error);
    }
    Box().Init(shown);
}

// Once the remote path is set, only a full restart is used; before that, the start-up steps can
// simply be run again in place.
void BootupScene::TryAgain() {
    if (isAddressableRemotePathSet) {
        Game::ReStart();
        return;
    }
    // Without this, the waiting step could resume later and run alongside the new sequence.
    StopRoutines(this);  // a step may still be waiting
    BeginStartUp();
}

Routine BootupScene::StartShowNetworkMsgBox(Norvane::ReturnCode returnCode) {
    co_await AwaitCallback(
        // "The server refused the request", "Try again"
        [&](Action<> confirm) { Box().Init({"NETWORK_ERROR", "api_500", std::move(confirm), "api_502", {returnCode.Text()}}); });
}

// The store page is opened before the box appears, and the routine ends only when the box is
// confirmed.
Routine BootupScene::ShowVersionMismatch(std::string storeUrl) {
    Application::OpenAddress(storeUrl);
    co_await AwaitCallback([&](Action<> confirm) {
        // "A new version of the game is available"
        Box().Init(
            {MessageBoxArguments::MESSAGEID_TITLE, "2412", std::move(confirm), "ok", {EReturnCodeCommon::VERSION_INCONSISTENT}});
    });
}

Routine BootupScene::AskToDownload(std::int64_t bytes) {
    // Divides by 1048576, so 5767168 bytes are shown as "5.50".
    auto megabytes = ToText(float(bytes) / (1 << 20), "F2");
    // "New content is available ({0} MB)"
    co_await AwaitCallback([&](Action<> confirm) { Box().Init({"1519", std::move(confirm), &Game::ReStart, {megabytes}}); });
}

// Not a coroutine itself: the hint is hidden at the call, and the routine of uiMaintenance is
// handed to the caller. The callback copies the notice because it can run after this function has
// returned.
Routine BootupScene::WaitForMaintenance(std::string notice) {
    HideHint();
    return uiMaintenance->StartWaitMaintance({this, [=, this] { SetServerMaintenance(notice); }});
}

// The link and the text are independent: a notice with only a url sets the forward link and shows
// no box, and of several body entries only the first is shown.
void BootupScene::SetServerMaintenance(const std::string& text) {
    auto notice = ReadNotice(text);
    if (!notice.url.empty()) uiMaintenance->SetForwardUrl(notice.url);
    if (!notice.data || notice.data->body.empty()) return;
    // "Under maintenance"
    MessageBoxDefaultResString box("EMERGENCY_TITLE", "1437", {this, [=] { Application::OpenAddress(notice.url); }});
    // Replaces the built-in content with the server's text; the built-in title stays.
    box.ContentMessage = notice.data->body.front().content;
    Box().Init(box);
}

}  // namespace game
