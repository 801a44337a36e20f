// The game servers among which the player chooses.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct ServerGroupData {
    std::string server_group, name;
    FIELDS(server_group, name)
};

struct ServerData {
    std::string server_id, server_group;
    std::string server_area;  // part of the camp's chat channel
    std::string name;
    int status = 1;  // 2: shown only to players who have a character there
    bool recommend = false;
    float traffic = 0;  // load from 0 to 1, interpreted by ServerChoice
    std::string host, socket_url;
    std::vector<std::string> langList;
    FIELDS(server_id, server_group, server_area, name, status, recommend, traffic, host, socket_url, langList)
};

struct DServerInfo : DBase {
    DServerInfo() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<Shared<ServerGroupData>> group;
    std::vector<Shared<ServerData>> list;
    FIELDS(BASE(DBase), group, list)
};

}  // namespace game
