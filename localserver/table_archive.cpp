#include "localserver/table_archive.h"

#include "runtime/crypto/digest.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/random_bytes.h"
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
    auto path = rt::DataFolder() + "/packing " + rt::RandomId();
    rt::WriteArchive(path, password, rt::ArchiveCipher::Aes, files);
    auto bytes = rt::ReadFile(path).value();
    rt::DeleteTree(path);
    return bytes;
}

std::string ServeTables(GameServer& server, TableArchive archive, std::string password) {
    auto version = archive.Version();
    server.web.Route("/files/table/" + version + "/table_patch.zip",
                     [=](const Request&) { return Reply{.body = archive.Pack(password)}; });
    return version;
}

}  // namespace localserver
