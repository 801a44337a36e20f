#include "localserver/table_archive.h"

#include <cstdio>

#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/files/files.h"

namespace localserver {

TableArchive TableArchive::Of(const std::string& folder) {
    TableArchive archive;
    for (auto& name : rt::ListFiles(folder)) archive.files.push_back({name, rt::ReadFile(folder + "/" + name).value_or("")});
    return archive;
}

std::string TableArchive::Version() const {
    std::string all;
    for (auto& file : files) all += file.name + '\n' + rt::Sha256(file.content);
    return rt::ToHex(rt::Sha256(all)).substr(0, 16);
}

std::string TableArchive::Pack(const std::string& password) const {
    // An anonymous file, so that a killed process leaves nothing behind.
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::tmpfile(), &std::fclose);
    if (!file) throw std::runtime_error("cannot create a temporary file for the table archive");
    auto path = "/proc/self/fd/" + std::to_string(fileno(file.get()));
    rt::WriteArchive(path, password, rt::ArchiveCipher::Aes, files);
    return rt::ReadFile(path).value();
}

std::string ServeTables(GameServer& server, TableArchive archive, std::string password) {
    auto version = archive.Version();
    server.web.Route("/files/table/" + version + "/table_patch.zip",
                     [=](const Request&) { return Reply{.body = archive.Pack(password)}; });
    return version;
}

}  // namespace localserver
