// The sample game's tables, packed into the archive that the client downloads.
#pragma once
#include <string>
#include <vector>
#include "localserver/game_server.h"
#include "localserver/served.h"
#include "runtime/files/archive.h"

namespace localserver {

struct TableArchive {
    std::vector<rt::ArchiveFile> files;  // tests may corrupt them

    static TableArchive Of(const std::string& folder = ContentPath("tables"));
    // A hash of the files, so that a changed table invalidates the client's cached archive.
    std::string Version() const;
    std::string Pack(const std::string& password) const;
};

// Packs the archive on each request. Returns its version.
std::string ServeTables(GameServer& server, TableArchive archive, std::string password);

}  // namespace localserver
