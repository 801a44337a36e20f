// The server selection panel: groups on one side, the selected group's servers on the other. It is part of the login screen,
// which acts on the selection.
#pragma once
#include "game/common.h"
#include "game/shell/entry/server_choice.h"
#include "runtime/base/action.h"
#include "runtime/object/component.h"

namespace game {

class ServerListLayout : public Component {
    COMPONENT(ServerListLayout, Component)
    FIELDS(serverOptionGroup, serverTagOptionGroup)
    METHODS(OnBtnClickClose, OnOKBtnClick)

public:
    using Groups = std::vector<Shared<ServerGroupData>>;
    using Servers = ServerChoice::Servers;

    // The callback gets the id that the player has confirmed.
    void Set(const Groups& serverGroups, const Servers& serverDatas, const std::vector<RoleData>& CharacterList,
             Action<const std::string&> callback);
    void RefreshServerList(const Groups& serverGroups, const Servers& serverDatas);
    void Show(bool on);
    bool TryClose();  // false if it was not open
    void OnBtnClickClose() { Show(false); }
    void OnOKBtnClick();

private:
    void ServerGroupSelected(bool isOn, const std::string& group, const std::string& name);
    void ServerTagSelected(bool isOn, const std::string& id, const std::string& name);
    void Confirm();

    Ref<NorvaneToggleGroup> serverOptionGroup, serverTagOptionGroup;

    Action<const std::string&> callback;
    ServerChoice choice;
    Servers sortedServers;
    std::string lastLoginServerId;
    std::string serverGroup, serverGroupName, serverId, serverName;
};

}  // namespace game
