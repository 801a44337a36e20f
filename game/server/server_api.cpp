/*
 * Holds the choice of game server and helpers shared by the commands. SetGameServerId() finds an
 * entry in gameList, passes its addresses to the connection settings and keeps it in the static
 * fields, so the list must be filled first. The reset clears those fields together.
 * ShowErrorMessageBox() turns a failed response into one text for both the log and the player.
 */
#include "game/server/server_api.h"

#include "framework/core/utils/localization_utils.h"
#include "framework/net/connect_settings.h"
#include "framework/net/network_manager.h"
#include "game/server/game_server_settings.h"
#include "game/server/records/server_data.h"
#include "game/server/responses/d_base.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"

#include <algorithm>

namespace game {
namespace {

const StaticReset resetServerSelection(Lifetime::Run, [] {
    ServerAPI::groupList.clear();
    ServerAPI::gameList.clear();
    ServerAPI::serverData = nullptr;
    ServerAPI::server_id = ServerAPI::server_area = ServerAPI::userId = ServerAPI::notify_url = "";
    GameServerSettings::ServerVersion = GameServerSettings::ClientVersion = nullptr;
});

}  // namespace

std::string& ServerAPI::language() {
    // Initialized on the first call only; a later change of the game language has no effect on it,
    // but callers can assign through the returned reference.
    static std::string code(LocalizationUtils::GetCountryCode(Game::Settings().GameLanguage()));
    return code;
}

void ServerAPI::SetGameServerId(const std::string& serverId) {
    auto found = std::ranges::find(gameList, serverId, [](auto& server) { return server->server_id; });
    if (found == gameList.end()) return;
    auto& settings = NetworkConnectSettings::Instance();
    // Both addresses are set without being saved, before SetupConnectSettings() is called with the
    // server's id.
    settings.SetServerIPDontSave(settings.GetServerIndex("server-host"), (*found)->host);
    settings.SetServerIPDontSave(settings.GetServerIndex("server-socket"), (*found)->socket_url);
    Engine::NetworkManager()->SetupConnectSettings((*found)->server_id);
    serverData = *found;
    server_id = serverData->server_id;
    server_area = serverData->server_area;
}

void ServerAPI::ShowErrorMessageBox(const IResponse& response, Action<> callback) {
    auto text = Game::GetMessage("252") + "\n" + response.ReturnCode().Text();  // "The request could not be completed"
    // Only responses derived from DBase carry a server message; for others the text ends with the
    // return code.
    if (auto* record = dynamic_cast<const DBase*>(&response)) text += "\nDBase.ErrorMsg:" + record->ErrorMsg();
    LogError(text);
    MessageBoxDirectly box("Network Error", text, std::move(callback));
    box.IsError = true;
    Game::ShowMessageBox(box);
}

void ServerAPI::UpdateCommonPromptNode() {
    for (auto kind :
         {ECareerQuestType::NoviceQuest, ECareerQuestType::HardQuest, ECareerQuestType::PeakQuest, ECareerQuestType::LevelPass})
        Game::AddOrUpdateNoviceQuestNode(kind, 0);
    // Sent after the loop, so listeners find all four quest kinds already updated.
    Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
    Game::EventManager().SendEvent(EUIEvent::UpdateCycleRewardPrompt);
}

}  // namespace game
