/*
 * Fills a panel with two linked toggle lists and reports the server that the player confirms. Set
 * stores the last login, the characters and the callback, then RefreshServerList ranks the servers
 * and builds the groups. Selecting a group builds its server toggles from the same ranked list,
 * and selecting a server fills the id and name that the OK button reads. The callback runs only
 * from Confirm, after the message box.
 */
#include "game/shell/entry/server_list_layout.h"

#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "game/platform/analytics/event_log.h"
#include "game/server/records/server_data.h"
#include "game/shell/entry/server_option.h"
#include "game/shell/entry/server_tag_option.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"
#include "runtime/object/object.h"

#include <algorithm>

namespace game {

REGISTER(ServerListLayout)

void ServerListLayout::Set(const Groups& serverGroups, const Servers& serverDatas, const std::vector<RoleData>& CharacterList,
                           Action<const std::string&> onChosen) {
    if (serverGroups.empty()) {
        LogError("Server group list is empty");
        return;
    }
    if (serverDatas.empty()) {
        LogError("Server list is empty");
        return;
    }
    // Read before the refresh, which passes it to Sorted as the leader. The two early returns
    // above leave the earlier lists and callback in place.
    lastLoginServerId = Preferences::GetText(PlayerPrefsKey::LAST_LOGIN_SERVERID);
    choice.AddCharacters(CharacterList);
    callback = std::move(onChosen);
    RefreshServerList(serverGroups, serverDatas);
}

void ServerListLayout::RefreshServerList(const Groups& serverGroups, const Servers& serverDatas) {
    sortedServers = choice.Sorted(serverDatas, lastLoginServerId);
    // Hidden servers go before the groups are built, so a group with nothing else to offer gets no
    // toggle.
    std::erase_if(sortedServers, [&](auto& server) { return choice.IsHidden(*server); });
    serverOptionGroup->RemoveAllToggle();
    bool hasDefault = false;
    for (auto& group : serverGroups) {
        if (std::ranges::find(sortedServers, group->server_group, &ServerData::server_group) == sortedServers.end()) continue;
        auto& option = serverOptionGroup->Add().GetObject().GetOrAdd<ServerOption>();
        option.Set(group->server_group, group->name, 0, false, {this, &ServerListLayout::ServerGroupSelected});
        // Groups are set with traffic 0, so SetAsDefault accepts the first one. Set has to come
        // before it, because an option's traffic starts at 1, which counts as full.
        if (!hasDefault) hasDefault = option.SetAsDefault();
    }
}

void ServerListLayout::ServerGroupSelected(bool isOn, const std::string& group, const std::string& name) {
    // The toggle that is switched off reports too, and must not overwrite the new selection.
    if (!isOn) return;
    LogInfo("ServerGroupSelected group:" + group + " name:" + name);
    serverGroup = group;
    serverGroupName = name;
    // Forgets the server picked in the previous group, so that OK cannot confirm it under the new
    // group's name. This has to precede the new toggles, whose selection fills both fields again.
    serverId = serverName = "";
    serverTagOptionGroup->RemoveAllToggle();
    for (auto& server : sortedServers) {
        if (server->server_group != group) continue;
        auto& option = serverTagOptionGroup->Add().GetObject().GetOrAdd<ServerTagOption>();
        option.Set(server->server_id, server->name, server->traffic, {this, &ServerListLayout::ServerTagSelected},
                   choice.HasCharacterOn(*server), server->server_id == lastLoginServerId, server->recommend);
    }
    serverTagOptionGroup->NotifyToggles(0);
}

void ServerListLayout::ServerTagSelected(bool isOn, const std::string& id, const std::string& name) {
    if (!isOn) return;
    LogInfo("ServerTagSelected id:" + id + " name:" + name);
    serverId = id;
    serverName = name;
}

void ServerListLayout::Show(bool on) { GetObject().SetActive(on); }

bool ServerListLayout::TryClose() {
    bool open = GetObject().ActiveSelf();
    Show(false);
    return open;
}

void ServerListLayout::OnOKBtnClick() {
    if (serverId.empty() || serverName.empty()) {
        Game::ShowMessageBox("464", Action<>());  // "Choose a server first"
        return;
    }
    Game::EventLogProcessor().SendEvent(EventLogPoint::ClickChooseServer);
    // "Change server"
    Game::ShowMessageBox(MessageBoxDirectly(Game::GetMessage("414"), Game::GetMessage("415", serverGroupName, serverName),
                                            {this, &ServerListLayout::Confirm}, [] {}));
}

void ServerListLayout::Confirm() {
    Game::EventLogProcessor().SendEvent(EventLogPoint::ClickChooseServerConfirm);
    callback(serverId);
}

}  // namespace game
