// The sample game's tables, packed as the client fetches them.
#pragma once
#include <string>
#include <vector>
#include "localserver/game_server.h"
#include "runtime/files/archive.h"

namespace localserver {

struct TableArchive {
    std::vector<rt::ArchiveFile> files;  // tests may damage them

    static TableArchive Of(const std::string& folder = "content/tables");
    // Another one for other files, or a changed table would never reach a client that keeps the old archive.
    std::string Version() const;
    std::string Pack(const std::string& password) const;
};

// Packed whenever somebody asks. Answers the version.
std::string ServeTables(GameServer& server, TableArchive archive, std::string password);

}  // namespace localserver
