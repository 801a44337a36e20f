/*
 * Reads and writes ZIP files through libarchive, holding one unpacked entry in memory at a time.
 * ReadArchive takes each entry through the same steps: header, name, file count, type, content,
 * and only then the callback. UnpackArchive is the same walk with a callback that writes files.
 * Check turns libarchive's result codes into ArchiveError, and the handles are owned by
 * unique_ptr, so a throw at any step frees them.
 */
#include "runtime/files/archive.h"

#include "runtime/files/files.h"

#include <archive.h>
#include <archive_entry.h>
#include <locale.h>
#include <filesystem>

namespace rt {
namespace {

// Without a UTF-8 locale libarchive returns null for non-ASCII file names.
struct Utf8Names {
    // `own` must be declared before `before`, as members are initialized in this order. uselocale
    // affects the calling thread alone, and with a null locale, after a failed newlocale, it
    // changes nothing.
    locale_t own = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    locale_t before = uselocale(own);
    ~Utf8Names() {
        uselocale(before);
        if (own) freelocale(own);
    }
};

void Check(archive* a, la_ssize_t result) {
    // Warnings pass, and so do positive results such as the byte count of archive_write_data. The
    // error codes lie below ARCHIVE_WARN.
    if (result >= ARCHIVE_WARN) return;
    auto* reason = archive_error_string(a);
    throw ArchiveError(reason ? reason : "unreadable archive");
}

void CheckName(std::string_view name) {
    auto good = [](std::string_view part) {
        return !part.empty() && part != "." && part != ".." && part.find('\\') == part.npos && part.find('\0') == part.npos;
    };
    // Checks the parts between slashes. "/etc" and "a//b" fail because they contain an empty part,
    // and so does an empty name. The last part ends at npos, which also ends the loop.
    for (std::size_t begin = 0, end = 0; end != name.npos; begin = end + 1) {
        end = name.find('/', begin);
        if (!good(name.substr(begin, end - begin))) throw ArchiveError("invalid file name: " + std::string(name));
    }
}

std::string ReadContent(archive* a, std::size_t limit) {
    std::string content;
    char block[1 << 16];
    // Read to the end: the final, empty read verifies the checksum.
    while (auto size = archive_read_data(a, block, sizeof block)) {
        // libarchive reports a wrong checksum only as a warning.
        if (size < 0) Check(a, ARCHIVE_FATAL);
        // Tested before appending, so the content never grows beyond the limit, whatever size the
        // header claims.
        if (content.size() + std::size_t(size) > limit) throw ArchiveError("archive too large");
        content.append(block, std::size_t(size));
    }
    return content;
}

}  // namespace

void ReadArchive(const std::string& path, const std::string& password, const std::function<void(ArchiveFile)>& take,
                 ArchiveLimits limits) {
    Utf8Names names;
    std::unique_ptr<archive, decltype(&archive_read_free)> a(archive_read_new(), archive_read_free);
    archive_read_support_format_zip_seekable(a.get());
    if (!password.empty()) archive_read_add_passphrase(a.get(), password.c_str());
    Check(a.get(), archive_read_open_filename(a.get(), path.c_str(), 1 << 16));

    archive_entry* entry = nullptr;
    for (int result; (result = archive_read_next_header(a.get(), &entry)) != ARCHIVE_EOF;) {
        Check(a.get(), result);
        auto* given = archive_entry_pathname(entry);
        // A missing name becomes an empty one, which CheckName rejects.
        std::string name = given ? given : "";
        auto type = archive_entry_filetype(entry);
        // Directories are stored as "icons/", and the slash would leave an empty last part.
        if (type == AE_IFDIR && name.ends_with('/')) name.pop_back();
        CheckName(name);
        // Directories count too. With a limit of 1 the first entry passes and the second throws.
        if (limits.files-- == 0) throw ArchiveError("too many files");
        if (type == AE_IFDIR) continue;
        if (type != AE_IFREG || archive_entry_hardlink(entry)) throw ArchiveError(name + " is not a regular file");
        auto content = ReadContent(a.get(), limits.bytes);
        // The limit is for the sum of the files. This cannot wrap around, since ReadContent
        // returns at most limits.bytes.
        limits.bytes -= content.size();
        take({std::move(name), std::move(content)});
    }
}

void UnpackArchive(const std::string& path, const std::string& password, const std::string& folder, ArchiveLimits limits) {
    // Names have passed CheckName by now, so the joined path has no ".." in it.
    ReadArchive(path, password, [&](ArchiveFile file) { WriteFile(folder + "/" + file.name, file.content); }, limits);
}

void WriteArchive(const std::string& path, const std::string& password, ArchiveCipher cipher,
                  const std::vector<ArchiveFile>& files) {
    Utf8Names names;
    std::unique_ptr<archive, decltype(&archive_write_free)> a(archive_write_new(), archive_write_free);
    archive_write_set_format_zip(a.get());
    if (cipher != ArchiveCipher::None) {
        auto* option = cipher == ArchiveCipher::Aes ? "zip:encryption=aes256" : "zip:encryption=zipcrypt";
        Check(a.get(), archive_write_set_options(a.get(), option));
        Check(a.get(), archive_write_set_passphrase(a.get(), password.c_str()));
    }
    // A failure here is not reported, but opening the file then fails and throws.
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    Check(a.get(), archive_write_open_filename(a.get(), path.c_str()));
    for (auto& file : files) {
        std::unique_ptr<archive_entry, decltype(&archive_entry_free)> entry(archive_entry_new(), archive_entry_free);
        archive_entry_set_pathname(entry.get(), file.name.c_str());
        archive_entry_set_size(entry.get(), la_int64_t(file.content.size()));
        archive_entry_set_filetype(entry.get(), AE_IFREG);
        archive_entry_set_perm(entry.get(), 0644);
        Check(a.get(), archive_write_header(a.get(), entry.get()));
        Check(a.get(), archive_write_data(a.get(), file.content.data(), file.content.size()));
    }
    // Closing writes the ZIP directory at the end of the file. Left to the deleter, an error in
    // this step would go unnoticed.
    Check(a.get(), archive_write_close(a.get()));
}

}  // namespace rt
