/*
 * Writes archives to one path in the data folder and reads them back, whole, damaged, with wrong
 * passwords and with forbidden entries. The round trip and damage tests run once per cipher; the
 * name and limit tests use unencrypted files. Each test writes its own archive first, because the
 * path is shared.
 */
#include "runtime/files/archive.h"

#include <archive.h>
#include <archive_entry.h>
#include <gtest/gtest.h>

#include "runtime/files/files.h"

namespace rt {
namespace {

// Covers a name outside ASCII, a content larger than the 64 KiB read block, and an empty file.
const std::vector<ArchiveFile> tables = {
    {"버프.json", "[{\"name\":\"버프\"}]"}, {"sub/Unit.json", std::string(300000, 'u') + "end"}, {"None.json", ""}};

std::string Place() { return DataFolder() + "/tables.zip"; }

std::vector<ArchiveFile> ReadAll(const std::string& password, ArchiveLimits limits = {}) {
    std::vector<ArchiveFile> all;
    ReadArchive(Place(), password, [&](ArchiveFile file) { all.push_back(std::move(file)); }, limits);
    return all;
}

class ArchiveTest : public testing::TestWithParam<ArchiveCipher> {};
INSTANTIATE_TEST_SUITE_P(Ciphers, ArchiveTest,
                         testing::Values(ArchiveCipher::None, ArchiveCipher::Traditional, ArchiveCipher::Aes));

TEST_P(ArchiveTest, RoundTrips) {
    WriteArchive(Place(), "Tr0ub%4d", GetParam(), tables);
    auto read = ReadAll("Tr0ub%4d");
    ASSERT_EQ(read.size(), tables.size());
    for (std::size_t i = 0; i < read.size(); ++i) {
        EXPECT_EQ(read[i].name, tables[i].name);
        // EXPECT_EQ would print both contents on failure, up to 300,000 characters.
        EXPECT_TRUE(read[i].content == tables[i].content);
    }
    UnpackArchive(Place(), "Tr0ub%4d", DataFolder() + "/out");
    EXPECT_EQ(ReadFile(DataFolder() + "/out/sub/Unit.json"), tables[1].content);
}

TEST_P(ArchiveTest, RefusesDamage) {
    WriteArchive(Place(), "good", GetParam(), tables);
    auto whole = *ReadFile(Place());
    for (auto size : {std::size_t(0), std::size_t(10), whole.size() / 2, whole.size() - 1}) {
        WriteFile(Place(), whole.substr(0, size));
        EXPECT_THROW(ReadAll("good"), ArchiveError) << size;
    }
    auto number = [&](std::size_t at) { return std::size_t(static_cast<unsigned char>(whole[at])); };
    // A ZIP entry starts with 30 fixed bytes, with the name length at 26 and the extra field
    // length at 28. Reading the low byte of each is enough for lengths below 256.
    auto data = 30 + number(26) + number(28);  // after the first file's name and extra field
    for (auto i = data + 13; i < data + 18; ++i) {
        // Starts from the whole file each time, so exactly one bit is wrong.
        auto changed = whole;
        changed[i] = char(changed[i] ^ 1);
        WriteFile(Place(), changed);
        EXPECT_THROW(ReadAll("good"), ArchiveError) << i;
    }
    // Back to the undamaged file, so that the password alone is wrong. With 600 attempts at 1 in
    // 256, about two can be expected to get past the cipher's check.
    WriteFile(Place(), whole);
    // The traditional cipher's check accepts one wrong password in 256; the checksum must catch those.
    if (GetParam() != ArchiveCipher::None)
        for (int i = 0; i < 600; ++i) EXPECT_THROW(ReadAll("wrong" + std::to_string(i)), ArchiveError) << i;
}

TEST(ArchiveNamesTest, EntriesCannotEscapeTheDirectory) {
    for (auto* name : {"../evil", "/etc/evil", "a/../../evil", "..\\evil", "a//b", "."}) {
        // WriteArchive stores names unchecked, which lets the test create these archives.
        WriteArchive(Place(), "", ArchiveCipher::None, {{name, "x"}});
        EXPECT_THROW(UnpackArchive(Place(), "", DataFolder() + "/out"), ArchiveError) << name;
    }
    EXPECT_TRUE(ListFiles(DataFolder() + "/out").empty());
}

TEST(ArchiveNamesTest, RefusesLinksAndBombs) {
    // Uses libarchive directly, because WriteArchive creates nothing but regular files.
    auto* a = archive_write_new();
    archive_write_set_format_zip(a);
    archive_write_open_filename(a, Place().c_str());
    auto* entry = archive_entry_new();
    archive_entry_set_pathname(entry, "link");
    archive_entry_set_filetype(entry, AE_IFLNK);
    archive_entry_set_symlink(entry, "/etc");
    archive_write_header(a, entry);
    archive_entry_free(entry);
    // Also closes the archive, which completes the file before it is read.
    archive_write_free(a);
    EXPECT_THROW(ReadAll(""), ArchiveError);

    WriteArchive(Place(), "", ArchiveCipher::None, {{"a", std::string(6 << 20, 'b')}, {"b", std::string(6 << 20, 'b')}});
    EXPECT_LT(ReadFile(Place())->size(), 20000u);
    // The first file leaves 4 of the 10 MiB, too little for the 6 MiB of the second. Either file
    // alone would fit, so this shows that the limit covers the sum.
    EXPECT_THROW(ReadAll("", {.bytes = 10 << 20}), ArchiveError);
    EXPECT_THROW(ReadAll("", {.files = 1}), ArchiveError);
    EXPECT_EQ(ReadAll("").size(), 2u);
}

}  // namespace
}  // namespace rt
