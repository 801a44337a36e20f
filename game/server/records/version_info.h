// The response to a version check: whether this client may run, and the server addresses.
#pragma once
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

struct IconData {
    std::string name, imgUrl, linkUrl;
    FIELDS(name, imgUrl, linkUrl)
};

struct DVersionInfo : DBase {
    DVersionInfo() : DBase(MessageMode::D_GET_VERSION_INFO) {}
    std::string change;  // the name of the connection settings to overwrite, or empty
    std::string server_name, bundle_name, cdn_name, socket_name, notify_uri;
    Maybe<std::string> log_name;
    int timezone = 0;    // of the server, in hours
    bool cdkey = false;  // gift codes can be entered
    std::vector<IconData> socialIcon;
    std::string store_url, patch_version;
    std::string table_version;  // the directory of the table archive
    bool question = false;      // a questionnaire is offered
    FIELDS(BASE(DBase), change, server_name, bundle_name, cdn_name, socket_name, log_name, notify_uri, timezone, cdkey,
           socialIcon, store_url, patch_version, table_version, question)
};

}  // namespace game
